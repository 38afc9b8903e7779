/*
 * Runs DeviceSettingFilters on a stub of the settings model and compares the texts that come back.
 * The stub answers from a plain object to which the tests write, while the language is switched in
 * the translation module. Both outlast a single test, so English is set again before each one and
 * the tests of units write the unit first.
 */
import { beforeEach, expect, test } from 'vitest'
import { changeLanguage } from '@/base/translation'
import type { DataKeyStructureInterface } from '@/domain/entity/deviceSetting/dataKeys'
import type { SettingsModel } from '@/domain/entity/deviceSetting/SettingsModel'
import { SettingUnitType as Unit } from '@/domain/entity/deviceSetting/unitText'
import { DeviceSettingFilters } from './DeviceSettingFilters'

/**
 * Just the distance unit is switched below. The pool unit stays 0, which is why the m_yard row
 * expects metres both times.
 */
const units = { 'systemSetting.unit.distance': 0, 'measure.individual.poolSize.unit': 0 }
/**
 * getValue looks into units at each call, so one instance can show both systems.
 */
const filters = new DeviceSettingFilters({
  getValue: ({ key }: DataKeyStructureInterface) => units[key as keyof typeof units],
} as SettingsModel)

beforeEach(() => changeLanguage('en'))

test.each<[unit: Unit, metric: string | number, imperial: string | number]>([
  [Unit.cm_inch, '5 cm', '5 in'],
  [Unit.km_mile, '5 km', '5 mi'],
  [Unit.kg_lb, '5 kg', '5 lb'],
  [Unit.pace, '5 /km', '5 /mi'],
  [Unit.speed, '5 km/h', '5 mph'],
  [Unit.tempo, '5 bpm', '5 bpm'],
  [Unit.noUnit, 5, 5],
  [Unit.mmss_time, 5, 5],
  // A pool has its own.
  [Unit.m_yard, '5 m', '5 m'],
])('unit %i is shown as %s or %s', (unit, metric, imperial) => {
  units['systemSetting.unit.distance'] = 0
  expect(filters.deviceSettingUnit(5, unit)).toBe(metric)
  units['systemSetting.unit.distance'] = 1
  expect(filters.deviceSettingUnit(5, unit)).toBe(imperial)
})

test('a distance has the decimal point of the user’s language', async () => {
  await changeLanguage('fr-CA')
  units['systemSetting.unit.distance'] = 0
  expect(filters.deviceSettingUnit(0.4, Unit.km_mile)).toBe('0,4 km')
})

// The hundreds are the hour and the rest the minutes: 1305 is hour 13, minute 5.
test.each([
  [null, '', ''],
  [0, '12:00 am', '0:00'],
  [5, '12:05 am', '0:05'],
  [1159, '11:59 am', '11:59'],
  [1200, '12:00 pm', '12:00'],
  [1305, '1:05 pm', '13:05'],
])('the time %s is shown as "%s" or "%s"', (time, twelve, twentyFour) => {
  expect([filters.deviceSettingTime(time), filters.deviceSettingTime24(time)]).toEqual([twelve, twentyFour])
})

// Seconds that don't fill a minute are cut off, so 59 gives 00:00. Hours neither wrap after a day
// nor stop at two digits: 360,000 s are 100 hours.
test.each([
  [undefined, '--:-- h'],
  [59, '00:00 h'],
  [3660, '01:01 h'],
  [360_000, '100:00 h'],
])('%s seconds are shown as "%s"', (seconds, text) => {
  expect(filters.deviceSettingTimeMinute(seconds)).toBe(text)
})

test('Japanese has the half of the day before the time, and begins it at 0', async () => {
  await changeLanguage('ja')
  expect([15, 1200, 1305].map((time) => filters.deviceSettingTime(time))).toEqual(['午前0:15', '午後0:00', '午後1:05'])
})

test('Japanese has no 時間 after a time with a colon', async () => {
  await changeLanguage('ja')
  expect(filters.deviceSettingTimeMinute(3660)).toBe('01:01 h')
})
