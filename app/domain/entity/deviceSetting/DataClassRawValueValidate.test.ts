/*
 * Checks that stored numbers turn into shown ones and back, and that limits are applied on the
 * way. The formats and the model are built by hand: the model answers from a plain table and
 * merely records what is set, so a test can tell whether a read has corrected something.
 * Conversion comes first, then limits and corrections, then the limits that other settings choose
 * or move.
 */
import { expect, test } from 'vitest'
import { Correct, defaultEntitiy, type ValidateItemInterface } from './cellFormats'
import { correctAndConvertOriginUnit, getValidateFormat, toUserShowUnit } from './DataClassRawValueValidate'
import { converDataKeyStructure, type SettingValue } from './dataKeys'
import type { SettingsModel } from './SettingsModel'

const at = converDataKeyStructure('a')
const formatOf = (...entries: Partial<ValidateItemInterface>[]) => ({
  ...defaultEntitiy.DataCellFormatInterface(),
  validateList: entries.map((entry) => Object.assign({}, defaultEntitiy.ValidateItemInterface(), entry)),
})

/** Settings by their key, and by their place where they stand in a list. */
function modelOf(values: Record<string, SettingValue | number[]> = {}) {
  // Values that were set don't go back into the table, so a later read still finds the old one.
  const set: SettingValue[] = []
  const read = ({ key, arrayIndex }: { key: string; arrayIndex: number }) => {
    // A setting that isn't in the table reads as the empty text, which counts as 0 once it is made
    // a number.
    const value = values[key] ?? ''
    return Array.isArray(value) ? value[arrayIndex] : value
  }
  const model: SettingsModel = {
    getValue: read,
    getRawValue: read,
    setValue: (_, value) => void set.push(value),
    // The number of records stands in the same table under its add key, apart from the list
    // itself, so a test has to give both.
    getAddedCount: ({ key }) => Number(values[key] ?? 0),
  }
  return { model, set }
}

// The last column differs from the stored one where rounding loses something: 696,320 shows as 67
// inches, and 67 inches are stored as 697,068.
test.each([
  ['cm to inches', 10, 696_320, 67, 697_068],
  ['m to km', 12, 1_280_000, 5, 1_280_000],
  ['m to miles', 14, 1_280_000, 3.1, 1_277_200],
  ['cm', 16, 697_068, 170, 696_320],
  ['kg to pounds', 20, 3_932_160, 132, 3_923_964],
  ['kg', 24, 3_923_964, 59.9, 59.9 * 2 ** 16],
  ['pace per km', 32, 49_152, 300, 49_152],
  ['pace per mile', 30, 49_152, 482, 49_234],
  ['km/h to mph', 31, 6400, 15.5, 6386],
  ['km/h', 33, 6386, 24.9, 6374],
  ['pace as speed', 34, 50_381, 12.3, 50_381],
  ['minutes to seconds', 40, 7, 420, 7],
  ['degrees', 50, 2 ** 21, 0.5, 2 ** 21],
])('%s', (_, unitConvert, stored, shown, again) => {
  const { model } = modelOf()
  // Limits this wide keep corrections out of the conversion tests.
  const format = formatOf({ unitConvert, min: -1e9, max: 1e9 })
  expect(toUserShowUnit(model, format, at, stored)).toBeCloseTo(shown, 9)
  expect(correctAndConvertOriginUnit(model, format, at, shown)).toBe(again)
})

test.each([
  [Correct.minMax, 25, 20, 20],
  [Correct.minMax, 5, 10, 10],
  [Correct.minMax, 99, 99, 99],
  [Correct.minMax, '15', '15', '15'],
  [Correct.default, 25, 20, 12],
  [Correct.no, 25, 25, 25],
])('with correction %i, %j is stored as %j and read as %j', (correct, value, stored, right) => {
  const { model, set } = modelOf()
  const format = formatOf({ correct, min: 10, max: 20, selectList: [0, 99], default: 12 })
  expect(correctAndConvertOriginUnit(model, format, at, value)).toBe(stored)
  // Storing returns the corrected value and leaves it to the caller to set it.
  expect(set).toEqual([])
  expect(toUserShowUnit(model, format, at, value)).toBe(right)
  // Whoever reads a wrong value puts it right in the model too.
  expect(set).toEqual(value === right ? [] : [right])
})

test('a pace of nothing is the slowest one', () => {
  // Dividing by a speed of 0 gives Infinity, which is above the maximum and so becomes 1800.
  const format = formatOf({ unitConvert: 32, correct: Correct.minMax, min: 120, max: 1800 })
  expect(toUserShowUnit(modelOf().model, format, at, 0)).toBe(1800)
})

test.each([
  [12, 'systemSetting.unit.distance', 14, 15],
  [11, 'measure.individual.poolSize.unit', 13, 12],
])('kind %i follows %s', (dynamicValidateTypeId, key, metric, imperial) => {
  const format = { ...formatOf({ validateId: metric }, { validateId: imperial }), dynamicValidateTypeId }
  // An unset unit counts as metric, and the text '1' counts as much as the number.
  const chosen = ['', 0, 1, '1'].map((unit) => getValidateFormat(modelOf({ [key]: unit }).model, format, at).validateId)
  expect(chosen).toEqual([metric, metric, imperial, imperial])
})

test.each<[string, number, Parameters<typeof modelOf>[0], number, number]>([
  ['a zone’s lower limit stays below its upper one', 1, { 'user.hr1.max': 150 }, 0, 149],
  ['all repeats together are 99', 6, { 'add.interval': 3, 'interval.programableRepeat': [10, 20, 30] }, 1, 59],
  ['also those of a new record', 6, { 'add.interval': 3, 'interval.programableRepeat': [10, 20, 30] }, 3, 39],
  ['a range is no wider than the fastest pace', 20, { 'add.targetPace': 2, 'targetPace.pace': [300, 280] }, 0, 280],
  ['without paces it stays', 20, {}, 0, 600],
])('%s', (_, dynamicValid, values, arrayIndex, max) => {
  // Record 1 may have 99 - 10 - 30 = 59 repeats, as its own 20 don't count against it. Record 3
  // isn't among the three yet, so all of them are taken off: 99 - 60 = 39.
  const entry = getValidateFormat(modelOf(values).model, formatOf({ dynamicValid, max: 600 }), { ...at, arrayIndex })
  expect(entry.max).toBe(max)
})
