import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { readTexts } from '../../e2e/screens/readTexts'
import { definitionFiles } from './files'

const folder = 'resource/device-setting'

test('the definition files say what their source says', () => {
  const stored = readdirSync(folder).map((name) => [name, readFileSync(`${folder}/${name}`, 'utf8')])
  // Otherwise `npm run definitions` wasn't run after a change.
  expect(Object.fromEntries(stored)).toEqual(definitionFiles())
})

test('every text of the definition files is there', () => {
  const texts = readTexts('en')
  const named = Object.values(definitionFiles()).flatMap((file) => file.match(/(?<=")STR_\w+(?=")/g) ?? [])
  expect(named.length).toBeGreaterThan(1000)
  expect([...new Set(named)].filter((key) => !(key in texts))).toEqual([])
})
