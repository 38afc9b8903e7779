import { UnitConvertUtil } from '@/base/UnitConvertUtil'
import { Correct, type DataCellFormatInterface, type ValidateItemInterface } from './cellFormats'
import { converDataKeyStructure, type DataKeyStructureInterface, type SettingValue } from './dataKeys'
import { DataClass, sports } from './DeviceSettingConst'
import type { SettingsModel } from './SettingsModel'

const { inch, mile, mile_integer, pounds, second_per_hour, pace_mile, yard } = DataClass.unit_coversion_factor
const { system, user, Measurement, TargetPace, targetSpeed, Interval } = DataClass.key
const { roundFractionDigits: round, floorFractionDigits: floor } = UnitConvertUtil

/** Between the fixed-point numbers of the watch and what people see. */
type Conversion = readonly [toShown: (stored: number) => number, toStored: (shown: number) => number]

/** So many of the watch's units make one that is shown. */
const scaled = (size: number, digits = 0, storedDigits = 0): Conversion => [
  (stored) => round(stored / size, digits),
  (shown) => round(shown * size, storedDigits),
]
const kilometers = (digits: number): Conversion => [
  (stored) => round(stored / 2 ** 8 / 1000, digits),
  (shown) => Math.round(shown * 1000) * 2 ** 8,
]
const kilograms = (digits: number): Conversion => [
  (stored) => round(stored / 2 ** 16, digits),
  (shown) => round(shown, digits) * 2 ** 16,
]
/** The watch keeps a pace as a speed. */
const pace = (size: number): Conversion => {
  const turn = (value: number) => Math.floor((second_per_hour * size) / value)
  return [turn, turn]
}
/** What was entered must show the same afterwards, so one way is cut down and the other filled up. */
const paceAsSpeed = (size: number): Conversion => [
  (stored) => floor(stored / size, 1),
  (shown) => Math.ceil(shown * size),
]
const DEGREES = 50

/** By the numbers that the definition files give them. */
const conversions: Readonly<Partial<Record<number, Conversion>>> = {
  10: scaled(inch),
  11: scaled(yard),
  12: kilometers(1),
  13: kilometers(2),
  14: scaled(mile, 1),
  15: scaled(mile, 2),
  16: scaled(2 ** 12),
  17: scaled(2 ** 12),
  18: scaled(2 ** 12, 1, 1),
  19: scaled(yard, 1, 1),
  20: scaled(pounds),
  21: scaled(pounds, 1, 1),
  22: scaled(pounds, 2, 2),
  23: kilograms(0),
  24: kilograms(1),
  25: kilograms(2),
  30: pace(pace_mile),
  31: scaled(mile_integer, 1),
  32: pace(2 ** 12),
  33: scaled(2 ** 8, 1),
  34: paceAsSpeed(2 ** 12),
  35: paceAsSpeed(pace_mile),
  40: scaled(1 / 60),
  [DEGREES]: [(stored) => stored / 2 ** 22, (shown) => shown * 2 ** 22],
}

/** Which limits count where the watch is set to kilometres, and which where it is set to miles. */
const variants: Readonly<Partial<Record<number, readonly [metric: number, imperial: number]>>> = {
  10: [10, 11],
  11: [13, 12],
  12: [14, 15],
  20: [20, 21],
  30: [30, 31],
  31: [32, 33],
}
const POOL_LENGTH = 11

type Rule = (
  model: SettingsModel,
  entry: ValidateItemInterface,
  at: DataKeyStructureInterface,
) => Partial<ValidateItemInterface>

const below =
  (key: string): Rule =>
  (model) => ({ max: Number(model.getValue(converDataKeyStructure(key))) - 1 })

const records = (model: SettingsModel, at: DataKeyStructureInterface, addKey: string, key: string) =>
  Array.from({ length: model.getAddedCount({ ...at, key: addKey }) }, (_, arrayIndex) => ({ ...at, arrayIndex, key }))

/** A range can't be wider than what it is around. */
const atMostLeast =
  (addKey: string, key: string): Rule =>
  (model, { max }, at) => ({
    max: Math.min(max, ...records(model, at, addKey, key).map((record) => Number(model.getValue(record)))),
  })

const { run, walk, bike, ows, trailrun, other1, other2, triathlon } = sports
const TREKKING = 3
const outdoors = new Set<number>([run, walk, bike, TREKKING, ows, trailrun, other1, other2, triathlon])

/** How other settings change the limits of one. */
const rules: Readonly<Partial<Record<number, Rule>>> = {
  1: below(user.hr1max),
  2: below(user.hr2max),
  3: below(user.hr3max),
  4: below(user.hr4max),
  5: below(user.hr5max),
  6: (model, _, at) => {
    const others = records(model, at, DataClass.addKey.interval, Interval.programableRepeat)
      .filter(({ arrayIndex }) => arrayIndex !== at.arrayIndex)
      .map((record) => Number(model.getRawValue(record)))
    return { max: others.reduce((left, repeats) => left - repeats, DataClass.addKey.MaxCount.interval) }
  },
  7: below(user.userHrMax),
  10: (_, entry, { index }) => ({ default: outdoors.has(index) ? 5 : entry.default }),
  20: atMostLeast(DataClass.addKey.targetPace, TargetPace.pace),
  21: atMostLeast(DataClass.addKey.targetSpeed, targetSpeed.speed),
}

/** The limits in force, which other settings may change. */
export function getValidateFormat(
  model: SettingsModel,
  { dynamicValidateTypeId, validateList }: DataCellFormatInterface,
  dataKey: DataKeyStructureInterface,
): ValidateItemInterface {
  const units = variants[dynamicValidateTypeId]
  const wanted = units && units[isImperial(model, dynamicValidateTypeId, dataKey) ? 1 : 0]
  const entry = validateList.find(({ validateId }) => validateId === wanted) ?? validateList[0]
  const rule = rules[entry.dynamicValid]
  return rule ? { ...entry, ...rule(model, entry, dataKey) } : entry
}

function isImperial(model: SettingsModel, typeId: number, dataKey: DataKeyStructureInterface): boolean {
  const unit =
    typeId === POOL_LENGTH ? { ...dataKey, key: Measurement.poolSizeUnit } : converDataKeyStructure(system.distanceUnit)
  return Number(model.getValue(unit)) === 1
}

/** Either will do: to lie in the range, or to stand in the list. */
export const validate = ({ min, max, selectList }: ValidateItemInterface, value: SettingValue): boolean =>
  !(Number(value) < min || Number(value) > max) ||
  selectList.some((item) => (typeof item === 'number' ? Number(value) : value) === item)

const corrected = ({ correct, min, max, default: usual }: ValidateItemInterface, value: SettingValue): SettingValue => {
  if (correct === Correct.minMax) return Number(value) > max ? max : min
  return correct === Correct.default ? usual : value
}

/** What people see of a stored value. One outside its limits is put right in the model too. */
export function toUserShowUnit(
  model: SettingsModel,
  format: DataCellFormatInterface,
  dataKey: DataKeyStructureInterface,
  value: SettingValue,
): SettingValue {
  const entry = getValidateFormat(model, format, dataKey)
  const shown = conversions[entry.unitConvert]?.[0](Number(value)) ?? value
  if (entry.unitConvert === DEGREES || validate(entry, shown)) return shown
  const right = corrected(entry, shown)
  if (right !== shown) model.setValue(dataKey, right)
  return right
}

export function correctAndConvertOriginUnit(
  model: SettingsModel,
  format: DataCellFormatInterface,
  dataKey: DataKeyStructureInterface,
  value: SettingValue,
): SettingValue {
  const entry = getValidateFormat(model, format, dataKey)
  const right = validate(entry, value) ? value : corrected(entry, value)
  return conversions[entry.unitConvert]?.[1](Number(right)) ?? right
}
