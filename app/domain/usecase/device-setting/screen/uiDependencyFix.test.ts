/*
 * Puts single rows through uiDependencyFix on a made-up model and checks the fields that their
 * rule sets. The helper fixed builds the model from a table of values and a list of set names, so
 * each case states only what its watch knows. The cases dwell on settings that are missing, on
 * sets without names and on the record from which a value is read.
 */
import { expect, test } from 'vitest'
import { defaultEntitiy, type PreferenceCellFormat } from '@/domain/entity/deviceSetting/cellFormats'
import type { SettingValue } from '@/domain/entity/deviceSetting/dataKeys'
import { DataClass } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import { ControllerType, DynamicView as Rule } from '@/domain/entity/deviceSetting/SettingForm'
import { uiDependencyFix } from './uiDependencyFix'

const own = [{ value: 9, name: 'As defined' }]

/** The row after the rule, on a watch that has nothing but these settings, and numbered sets with these names. */
function fixed(
  rule: Rule,
  values: Readonly<Record<string, SettingValue>>,
  names: readonly string[] = [],
  key = 'row_index:run',
): PreferenceCellFormat {
  const model = {
    // A key that ends in .name is answered from the names by the low byte of the index, so 0x0101
    // gives the second one. Values of later records are listed as 'key 2', those of the first
    // under the plain key. What isn't listed reads as an empty text.
    getValue: ({ key: name, index, arrayIndex }: { key: string; index: number; arrayIndex: number }) =>
      (name.endsWith('.name') ? names[index & 0xff] : values[arrayIndex ? `${name} ${arrayIndex}` : name]) ?? '',
    getAddIndexList: () => names.map((_, place) => 0x0100 + place),
  }
  // A new row for each call, since uiDependencyFix writes into the row it gets.
  const row = { ...defaultEntitiy.preferenceCellFormatInterface(), key, dependency: rule, selectList: own }
  return uiDependencyFix(model, [row])[0]
}

const [enabled, disabled] = [{ isEnable: true }, { isEnable: false }]
const [shown, hidden] = [{ isDisplay: true }, { isDisplay: false }]
const { system, timeFormat, Measurement } = DataClass.key
const { timeZoneAutoOnOff: automatic, syncSmartPhoneOnOff: fromPhone } = timeFormat

// With no values at all, a rule that compares strictly finds no match, while one that counts a
// missing setting as 0 does. That is why both interval rows are hidden but one of the race rows is
// shown. Rule 5 has no entry, so its row stays as it was.
test.each<[rule: Rule, values: Record<string, SettingValue>, row: Partial<PreferenceCellFormat>]>([
  [Rule.no, {}, { isEnable: true, isDisplay: true, selectList: own }],
  [5 as Rule, {}, { isEnable: true, isDisplay: true, selectList: own }],
  [Rule.watchTimeZoneManual, { [system.timeZoneMethod]: 1 }, disabled],
  [Rule.watchTimeZoneManual, {}, enabled],
  [Rule.watchTimeZoneManual3, {}, enabled],
  [Rule.watchTimeZoneManual3, { [automatic]: 1, [fromPhone]: 0 }, disabled],
  [Rule.watchTimeZoneManual3, { [automatic]: 0, [fromPhone]: 1 }, disabled],
  [Rule.timeFormat, { [system.timeFormat]: 0 }, { controller: ControllerType.timePicker }],
  [Rule.timeFormat, {}, { controller: ControllerType.timePicker24 }],
  // Neither is there where the watch doesn't say.
  [Rule.intervalProgrammableOff, {}, hidden],
  [Rule.intervalProgrammableOn, {}, hidden],
  // One of them is always there.
  [Rule.raceAlarmMethodTime, {}, shown],
  [Rule.raceAlarmMethodDistance, {}, hidden],
  [Rule.autoLapTypeDistance, {}, shown],
])('rule %i with %j', (rule, values, row) => {
  // Only the fields named in the case are compared.
  expect(fixed(rule, values)).toMatchObject(row)
})

// A set without a name is left out, but the others keep their numbers: ['', 'B'] offers B with
// value 1. The pace rule looks at its switch alone, so it stays enabled with no named set, and the
// row keeps its own choices.
test.each<[rule: Rule, switchKey: string | null, names: string[], row: Partial<PreferenceCellFormat>]>([
  [Rule.measureTargetAutoLapOn, Measurement.autoLapOnOff, [], { isEnable: false, selectList: own }],
  [
    Rule.measureTargetAutoLapOn,
    Measurement.autoLapOnOff,
    ['', 'B'],
    { isEnable: true, selectList: [{ value: 1, name: 'B' }] },
  ],
  [Rule.measureTargetTargetPaceOn, Measurement.targetPaceOnOff, ['', ''], { isEnable: true, selectList: own }],
  [Rule.showSettingName, null, ['A'], { selectList: own }],
  [Rule.targetPaceSettingNameList, null, [''], { isEnable: false, selectList: own }],
])('rule %i, %s on, with sets called %j', (rule, switchKey, names, row) => {
  expect(fixed(rule, switchKey ? { [switchKey]: 1 } : {}, names)).toMatchObject(row)
})

test('a step of an interval goes by its own settings, but all of them by the switch of the list', () => {
  // Record 0 has method 0 and record 2 has method 1, while the switch of the list is given for
  // record 0 only.
  const values = { 'interval.timing': 1, 'interval.sprint.method': 0, 'interval.sprint.method 2': 1 }
  const step = (rule: Rule) => fixed(rule, values, [], 'row_index:runNo1_arrayIndex:2').isDisplay
  // Read in record 2, the method is 1, so distance is shown; record 0 would have given the
  // opposite.
  expect([step(Rule.intervalSprintMethodDistance), step(Rule.intervalSprintMethodTime)]).toEqual([true, false])
  // The row belongs to record 2 too, but this rule reads record 0.
  expect(step(Rule.intervalProgrammableOn)).toBe(true)
})
