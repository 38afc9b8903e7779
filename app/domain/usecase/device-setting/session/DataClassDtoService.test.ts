/*
 * Checks the settings store on its own, on a simulated T-400 with no session around it. Before
 * each test a fresh store gets three laps of 60, 120 and 180 seconds, and the tests sort, delete,
 * edit, write and roll back from there. The helper times reads the laps back as one array, so a
 * wrong order or a gap shows at once.
 */
import { beforeEach, expect, test } from 'vitest'
import { DateTime } from '@/base/dates'
import { DataClassFormatVo } from '@/domain/entity/deviceSetting/DataClassFormatVo'
import { converDataKeyStructure as at } from '@/domain/entity/deviceSetting/dataKeys'
import { catalogue } from '@sandbox/watch/catalogue'
import { settingsOn } from '@sandbox/watch/settingsMemory'
import { newWatch } from '@sandbox/watch/state'
import type { DataClassDtoServiceImplement } from './DataClassDtoServiceImplement'

const model = catalogue.find(({ name }) => name === 'T-400')!
const laps = at('add.autoLap')
let settings: DataClassDtoServiceImplement
beforeEach(() => {
  settings = settingsOn({ model, watch: newWatch(model, DateTime.now()) })
  // A lap has to be added before its time is set, because setValue drops a value whose key doesn't
  // exist yet.
  for (const minutes of [1, 2, 3]) {
    settings.add(laps)
    settings.setValue(at('lap.time', 0, minutes - 1), minutes * 60)
  }
})
/**
 * Place 3 lies one behind the last lap, where getValue answers '' for a missing key.
 */
const times = () => [0, 1, 2, 3].map((place) => settings.getValue(at('lap.time', 0, place)))

test('records are added with the values of the layout, sorted, and deleted without a gap', () => {
  expect([settings.getAddedCount(laps), settings.getValue(at('lap.distance'))]).toEqual([3, 1])
  settings.sortAddList(laps, [2, 0, 1])
  expect(times()).toEqual([180, 60, 120, ''])
  settings.delete({ ...laps, arrayIndex: 0 })
  expect([settings.getAddedCount(laps), ...times()]).toEqual([2, 60, 120, '', ''])
})

test('an edit is one only while it differs, and can be taken back with everything that came of it', () => {
  settings.startTransaction('edit')
  settings.setValue(at('lap.type'), 1)
  expect([settings.isUpdate('edit'), settings.getValue(at('lap.method')), settings.getValue(at('lap.timing'))]).toEqual(
    [true, 0, 0],
  )
  // isUpdate compares all values, so whatever followed from the lap type has to be back as well.
  settings.setValue(at('lap.type'), 0)
  expect(settings.isUpdate('edit')).toBe(false)
  settings.delete(laps)
  // The point is still open, so this second start keeps the old one; a new copy would make
  // isUpdate false.
  settings.startTransaction('edit')
  expect(settings.isUpdate('edit')).toBe(true)
  settings.rollback('edit')
  expect([times(), settings.isTransaction('edit')]).toEqual([[60, 120, 180, ''], false])
})

test('whoever has the settings written finds them as they were, but the watch keeps its clock', () => {
  settings.startTransaction('edit')
  const clock = settings.getDataClassSerialData().find(({ classId }) => classId === 0x2012)!
  // The year 65,535 goes into a copy, which gives two bytes of 0xff while the store itself shows
  // no edit.
  expect([...clock.body.slice(0, 2), settings.isUpdate('edit')]).toEqual([0xff, 0xff, false])
})

test('what is read later belongs to what an edit goes back to', () => {
  const binaries = settings.getDataClassSerialData()
  const [first, later] = [
    binaries.filter(({ classId }) => classId === 0x2805),
    binaries.filter(({ classId }) => classId === 0x2930),
  ]
  const formats = settings.formats.getAll()
  settings.clear()
  settings.addDataClassSerialData(new DataClassFormatVo(formats, first), first)
  settings.startTransaction('edit')
  settings.setValue(at('systemSetting.bgColor'), 2)
  settings.addDataClassSerialData(new DataClassFormatVo(formats, [...first, ...later]), later)
  // Without this the point would lack class 0x2930, and hr.ready would read '' after the rollback.
  settings.settle(later)
  settings.setValue(at('hr.ready'), 1)
  settings.rollback('edit')
  expect(['systemSetting.bgColor', 'hr.ready'].map((key) => settings.getValue(at(key)))).toEqual([1, 0])
})

test('the sets of a sport are told by its number', () => {
  // The sport is the part above the low byte: 0x4001 >> 8 is 64.
  expect([0, 1, 64].map((sport) => settings.getAddIndexList(at('add.autoLap', sport)))).toEqual([
    [0, 1, 2],
    [0x100, 0x101, 0x102],
    [0x4000, 0x4001, 0x4002],
  ])
})
