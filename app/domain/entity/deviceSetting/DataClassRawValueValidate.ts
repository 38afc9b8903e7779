/*
 * Turns the numbers the watch stores into those people see, and back, while keeping them within
 * limits. Both directions first ask getValidateFormat which limits are in force: it picks an entry
 * by the unit in use, then lets a rule change it according to other settings. Limits are in shown
 * units, so reading converts before it checks, and storing checks before it converts. The model is
 * the shared state: limits are worked out from it, and reading a value outside them also writes
 * the corrected one to it.
 */
import { UnitConvertUtil } from '@/base/UnitConvertUtil'
import { Correct, type DataCellFormatInterface, type ValidateItemInterface } from './cellFormats'
import { Limit, MeasuredIn, Shown, Unit } from './codes'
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
/**
 * The digits count for reading only. Storing rounds to whole metres, so 5 km become 5000 * 256 =
 * 1,280,000.
 */
const kilometers = (digits: number): Conversion => [
  (stored) => round(stored / 2 ** 8 / 1000, digits),
  (shown) => Math.round(shown * 1000) * 2 ** 8,
]
/**
 * Here storing rounds what was entered, not the product, so the result needn't be whole: 59.9 kg
 * give 3,925,606.4.
 */
const kilograms = (digits: number): Conversion => [
  (stored) => round(stored / 2 ** 16, digits),
  (shown) => round(shown, digits) * 2 ** 16,
]
/** The watch keeps a pace as a speed. */
const pace = (size: number): Conversion => {
  // Dividing a constant by the value undoes itself, so one function serves both ways. With a size
  // of 4096 it is 14,745,600 / 49,152 = 300 seconds, and 14,745,600 / 300 = 49,152 again. A value
  // of 0 gives Infinity, which is above any finite maximum.
  const turn = (value: number) => Math.floor((second_per_hour * size) / value)
  return [turn, turn]
}
/** What was entered must show the same afterwards, so one way is cut down and the other filled up. */
const paceAsSpeed = (size: number): Conversion => [
  (stored) => floor(stored / size, 1),
  (shown) => Math.ceil(shown * size),
]

/**
 * A unit that isn't listed has no conversion, and the callers then keep the value as it is, texts
 * included. For seconds the size is a fraction, because one second is a sixtieth of the stored
 * minute: 7 / (1 / 60) = 420.
 */
const conversions: Readonly<Partial<Record<number, Conversion>>> = {
  [Shown.cmToInch]: scaled(inch),
  [Shown.meterToYard]: scaled(yard),
  [Shown.meterToKilometerFirstDecimalPlace]: kilometers(1),
  [Shown.meterToKilometerSecondDecimalPlace]: kilometers(2),
  [Shown.meterToMileFirstDecimalPlace]: scaled(mile, 1),
  [Shown.meterToMileSecondDecimalPlace]: scaled(mile, 2),
  [Shown.cmToCm]: scaled(2 ** 12),
  [Shown.meterToMeter]: scaled(2 ** 12),
  [Shown.meterToMeterFirstDecimalPlace]: scaled(2 ** 12, 1, 1),
  [Shown.meterToYardFirstDecimalPlace]: scaled(yard, 1, 1),
  [Shown.kgToLbInteger]: scaled(pounds),
  [Shown.kgToLbFirstDecimalPlace]: scaled(pounds, 1, 1),
  [Shown.kgToLbSecondDecimalPlace]: scaled(pounds, 2, 2),
  [Shown.kgToKgInteger]: kilograms(0),
  [Shown.kgToKgFirstDecimalPlace]: kilograms(1),
  [Shown.kgToKgSecondDecimalPlace]: kilograms(2),
  [Shown.paceKmToMile]: pace(pace_mile),
  [Shown.speedKmToMileFirstDecimalPlace]: scaled(mile_integer, 1),
  [Shown.paceKm]: pace(2 ** 12),
  [Shown.speedKmToKmFirstDecimalPlace]: scaled(2 ** 8, 1),
  [Shown.paceToSpeedKmFirstDecimalPlace]: paceAsSpeed(2 ** 12),
  [Shown.paceToSpeedMileFirstDecimalPlace]: paceAsSpeed(pace_mile),
  [Shown.minToSec]: scaled(1 / 60),
  [Shown.latLon]: [(stored) => stored / 2 ** 22, (shown) => shown * 2 ** 22],
}

/** Which limits count where the watch is set to kilometres, and which where it is set to miles. */
const variants: Readonly<Partial<Record<number, readonly [metric: Unit, imperial: Unit]>>> = {
  [MeasuredIn.centimetresOrInches]: [Unit.lengthUnitCentimeter, Unit.lengthUnitInch],
  [MeasuredIn.metresOrYards]: [Unit.lengthUnitMeter, Unit.lengthUnitYard],
  [MeasuredIn.kilometresOrMiles]: [Unit.lengthUnitKiloMeter, Unit.lengthUnitMile],
  [MeasuredIn.kilogramsOrPounds]: [Unit.weightUnitKilogram, Unit.weightUnitPound],
  [MeasuredIn.pace]: [Unit.paceUnitMinPerKm, Unit.paceUnitMinPerMile],
  [MeasuredIn.speed]: [Unit.speedUnitKmPerHour, Unit.speedUnitMilePerHour],
}

/**
 * Gives only the fields it changes; getValidateFormat lays them over the entry.
 */
type Rule = (
  model: SettingsModel,
  entry: ValidateItemInterface,
  at: DataKeyStructureInterface,
) => Partial<ValidateItemInterface>

/**
 * The limit itself is excluded: with an upper limit of 150 the lower one may go up to 149.
 */
const below =
  (key: string): Rule =>
  (model) => ({ max: Number(model.getValue(converDataKeyStructure(key))) - 1 })

/**
 * The places of one setting in all records that have been added, within the class of the given
 * place. With three records these are the array indexes 0 to 2; with none the list is empty, and a
 * limit built on it stays as it was.
 */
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
/**
 * Holds indexes of classes, which the rule for the GPS default compares with the index of the
 * cell's place.
 */
const outdoors = new Set<number>([run, walk, bike, TREKKING, ows, trailrun, other1, other2, triathlon])

/** How other settings change the limits of one. */
const rules: Readonly<Partial<Record<number, Rule>>> = {
  [Limit.Hr1UnderLimitMaxIsUnderHr1UpperLimit]: below(user.hr1max),
  [Limit.Hr2UnderLimitMaxIsUnderHr2UpperLimit]: below(user.hr2max),
  [Limit.Hr3UnderLimitMaxIsUnderHr3UpperLimit]: below(user.hr3max),
  [Limit.Hr4UnderLimitMaxIsUnderHr4UpperLimit]: below(user.hr4max),
  [Limit.Hr5UnderLimitMaxIsUnderHr5UpperLimit]: below(user.hr5max),
  // What the other records leave over of the 99 repeats for the whole set. With 10, 20 and 30 the
  // second may have up to 59. Its own repeats are left out, or raising them would lower their own
  // limit.
  [Limit.intervalProgrammableRepeatLimit]: (model, _, at) => {
    const others = records(model, at, DataClass.addKey.interval, Interval.programableRepeat)
      .filter(({ arrayIndex }) => arrayIndex !== at.arrayIndex)
      .map((record) => Number(model.getRawValue(record)))
    return { max: others.reduce((left, repeats) => left - repeats, DataClass.addKey.MaxCount.interval) }
  },
  [Limit.UpperLimitIsUnderMaxHr]: below(user.userHrMax),
  // The default has an effect only where a wrong value is replaced by it, not where it is moved to
  // the nearest limit.
  [Limit.gpsMesureOutdoorDefault]: (_, entry, { index }) => ({ default: outdoors.has(index) ? 5 : entry.default }),
  [Limit.targetPaceRangeUpperLimit]: atMostLeast(DataClass.addKey.targetPace, TargetPace.pace),
  [Limit.targetSpeedRangeUpperLimit]: atMostLeast(DataClass.addKey.targetSpeed, targetSpeed.speed),
}

/** The limits in force, which other settings may change. */
export function getValidateFormat(
  model: SettingsModel,
  { dynamicValidateTypeId, validateList }: DataCellFormatInterface,
  dataKey: DataKeyStructureInterface,
): ValidateItemInterface {
  const units = variants[dynamicValidateTypeId]
  const wanted = units && units[isImperial(model, dynamicValidateTypeId, dataKey) ? 1 : 0]
  // Without variants, or without an entry for the wanted unit, the first entry counts. The list
  // therefore needs at least one.
  const entry = validateList.find(({ validateId }) => validateId === wanted) ?? validateList[0]
  const rule = rules[entry.dynamicValid]
  // The rule's fields go into a copy, so the format, which other reads use too, keeps its own
  // limits.
  return rule ? { ...entry, ...rule(model, entry, dataKey) } : entry
}

function isImperial(model: SettingsModel, typeId: number, dataKey: DataKeyStructureInterface): boolean {
  // The pool has a unit of its own, kept beside the cell in the same class. Everything else,
  // weights included, follows the one distance unit of the system.
  const unit =
    typeId === MeasuredIn.metresOrYards
      ? { ...dataKey, key: Measurement.poolSizeUnit }
      : converDataKeyStructure(system.distanceUnit)
  // An unset unit is the empty text, which makes 0 and so metric.
  return Number(model.getValue(unit)) === 1
}

/** Either will do: to lie in the range, or to stand in the list. */
export const validate = ({ min, max, selectList }: ValidateItemInterface, value: SettingValue): boolean =>
  !(Number(value) < min || Number(value) > max) ||
  selectList.some((item) => (typeof item === 'number' ? Number(value) : value) === item)

/**
 * Expects a value that has already failed validation: one inside the range would come out as the
 * minimum. Between 10 and 20, 25 becomes 20 and 5 becomes 10.
 */
const nearest = ({ correct, min, max }: ValidateItemInterface, value: SettingValue): SettingValue =>
  correct === Correct.no ? value : Number(value) > max ? max : min

/** What people see of a stored value. One outside its limits is put right in the model too. */
export function toUserShowUnit(
  model: SettingsModel,
  format: DataCellFormatInterface,
  dataKey: DataKeyStructureInterface,
  value: SettingValue,
): SettingValue {
  const entry = getValidateFormat(model, format, dataKey)
  // The limits are in shown units, so the conversion has to come before the check.
  const shown = conversions[entry.unitConvert]?.[0](Number(value)) ?? value
  // Coordinates are returned whatever the limits say.
  if (entry.unitConvert === Shown.latLon || validate(entry, shown)) return shown
  const right = entry.correct === Correct.default ? entry.default : nearest(entry, shown)
  // With correction switched off the value comes back unchanged, and nothing is written.
  if (right !== shown) model.setValue(dataKey, right)
  return right
}

/** Whoever sets too much or too little gets the limit. */
export function correctAndConvertOriginUnit(
  model: SettingsModel,
  format: DataCellFormatInterface,
  dataKey: DataKeyStructureInterface,
  value: SettingValue,
): SettingValue {
  const entry = getValidateFormat(model, format, dataKey)
  // Storing moves a wrong value to the nearest limit even where reading would take the default:
  // with a range of 10 to 20 and a default of 12, 25 is stored as 20 but read as 12. A text that
  // is no number compares false with both limits, so it passes.
  const right = validate(entry, value) ? value : nearest(entry, value)
  return conversions[entry.unitConvert]?.[1](Number(right)) ?? right
}
