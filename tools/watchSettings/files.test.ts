/*
 * Compares the stored definition files with what their source yields now, and checks that the
 * texts they name exist and that their times move by whole minutes.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import type { PreferenceCellFormat } from '@/domain/entity/deviceSetting/cellFormats'
import { ControllerType } from '@/domain/entity/deviceSetting/SettingForm'
import { readTexts } from '../../e2e/screens/readTexts'
import { definitionFiles } from './files'
import { layouts } from './layouts'

const folder = 'resource/device-setting'

test('the definition files say what their source says', () => {
  // A surplus file in the folder fails the comparison just as a missing one does.
  const stored = readdirSync(folder).map((name) => [name, readFileSync(`${folder}/${name}`, 'utf8')])
  // Otherwise `npm run definitions` wasn't run after a change.
  expect(Object.fromEntries(stored)).toEqual(definitionFiles())
})

test('every text of the definition files is there', () => {
  const texts = readTexts('en')
  const named = Object.values(definitionFiles()).flatMap((file) => file.match(/(?<=")STR_\w+(?=")/g) ?? [])
  // If the pattern found nothing, the next check would pass without having tested anything.
  expect(named.length).toBeGreaterThan(1000)
  expect([...new Set(named)].filter((key) => !(key in texts))).toEqual([])
})

test('a time in hours and minutes is set to whole minutes', () => {
  const { UIControlList } = JSON.parse(definitionFiles()['UICTRL_T-400_01.00.json']) as {
    UIControlList: PreferenceCellFormat[]
  }
  const rows = UIControlList.filter(({ controller }) => controller === ControllerType.hhmmPicker)
  // A row's key may go on with `_index`, while the cells know only the part before it.
  const keys = new Set(rows.map(({ key }) => key.split('_index')[0]))
  const cells = layouts.flatMap(({ headerDataCellList = [], addDataCellList = [] }) =>
    headerDataCellList.concat(addDataCellList),
  )
  const steps = cells.filter(({ key = '' }) => keys.has(key)).map(({ validateList }) => validateList?.[0].step)
  // A cell without a step adds undefined to the set and so fails too.
  expect(new Set(steps)).toEqual(new Set([60]))
})
