import type { DataCellFormatInterface } from './cellFormats'
import { Convert } from './codes'
import type { DataClassFormatVo } from './DataClassFormatVo'
import type { DataClassKeyValueStore } from './DataClassKeyValueStore'
import { converDataKeyStructure, type DataKeyStructureInterface, type SettingValue } from './dataKeys'
import { DataClass } from './DeviceSettingConst'
import type { SettingsModel } from './SettingsModel'

// The watch packs its settings: seven days into one byte, a switch and its value into one number. Screens show plain ones.

/** The settings beside a cell, in the same record. What isn't there reads as the empty text, and takes nothing. */
interface Neighbours {
  get(key: string): SettingValue
  set(key: string, value: SettingValue): void
}

interface Conversion {
  /** Classes have come from the watch. */
  input?(cell: { value: SettingValue }, near: Neighbours): void
  /** Classes are about to be written. */
  output?(cell: { value: SettingValue }, near: Neighbours): void
  /** What somebody sees who reads the cell. */
  show?(model: SettingsModel, dataKey: DataKeyStructureInterface): SettingValue
  /** What else changes when somebody sets the cell. */
  follow?(value: SettingValue, near: Neighbours, key: string): void
}

/** One bit for each switch, the lowest first. */
const flags = (...keys: readonly string[]): Conversion => ({
  input: ({ value }, near) => keys.forEach((key, bit) => near.set(key, (Number(value) >> bit) & 1)),
  output: (cell, near) => (cell.value = keys.reduce((sum, key, bit) => sum + Number(near.get(key)) * 2 ** bit, 0)),
})

/** Codes of the watch for 0 and 1. Any other leaves the setting alone, or counts as the one named last. */
const codes = (key: string, own: readonly [number, number], otherwise?: 0 | 1): Conversion => ({
  input({ value }, near) {
    const shown = own.includes(Number(value)) ? own.indexOf(Number(value)) : otherwise
    if (shown !== undefined) near.set(key, shown)
  },
  output(cell, near) {
    cell.value = own[Number(near.get(key))] ?? (otherwise === undefined ? cell.value : own[otherwise])
  },
})

/** A time of day in two cells. Both are 0 while its switch is off. */
const time = (hour: string, minute: string, onOff?: string): Conversion => ({
  input: (cell, near) => (cell.value = Number(near.get(hour)) * 100 + Number(near.get(minute))),
  output({ value }, near) {
    const shown = onOff && near.get(onOff) === 0 ? 0 : Number(value)
    near.set(hour, Math.floor(shown / 100))
    near.set(minute, shown % 100)
  },
})

/** A value that is 0 while it is switched off. Some have a meaning only while another setting says so. */
const switched = (onOff: string, key: string, applies?: (near: Neighbours) => boolean): Conversion => ({
  input({ value }, near) {
    if (applies?.(near) === false) return
    near.set(onOff, value === 0 ? 0 : 1)
    near.set(key, value)
  },
  output(cell, near) {
    if (applies?.(near) !== false) cell.value = near.get(onOff) ? Number(near.get(key)) : 0
  },
})

/** A value whose meaning another setting tells. Null stands for none; what isn't listed is left alone. */
const chosen = (selector: string, keys: Readonly<Partial<Record<number, string | null>>>): Conversion => ({
  input({ value }, near) {
    const key = keys[Number(near.get(selector))]
    if (key) near.set(key, value)
  },
  output(cell, near) {
    const key = keys[Number(near.get(selector))]
    if (key !== undefined) cell.value = key === null ? 0 : Number(near.get(key))
  },
})

/** The shift is half an hour on Lord Howe Island, and an hour everywhere else. */
const summerTime = (lordHoweIsland: number, half: number, full: number): Conversion => ({
  input: ({ value }, near) => near.set(system.summerTimeOnOff, value === 0 ? 0 : 1),
  output(cell, near) {
    const shift = near.get(system.timeZoneTime) === lordHoweIsland ? half : full
    cell.value = near.get(system.summerTimeOnOff) ? shift : 0
  },
})

const days = ['sunday', 'saturday', 'friday', 'thursday', 'wednesday', 'tuesday', 'monday']
const alarms = [1, 2, 3, 4, 5].flatMap((number): [number, Conversion][] => [
  [Convert.alarm1Weekly + number - 1, flags(...days.map((day) => `wakeUpAlarm${number}.date.${day}`))],
  [Convert.alarm1Time + number - 1, time(`wakeUpAlarm${number}.hour`, `wakeUpAlarm${number}.minute`)],
])

const {
  system,
  DailyActivity,
  Measurement,
  AutoLap,
  TargetPace,
  targetSpeed,
  Interval,
  race,
  smartPhoneEvent,
  indicate,
} = DataClass.key

const conversions: Readonly<Partial<Record<number, Conversion>>> = {
  [Convert.yearMonthDateHourMinuteSecond]: {
    show(model, dataKey) {
      const wayPoint = /\d+/.exec(dataKey.key)?.[0]
      return ['year', 'month', 'day', 'hour', 'minute', 'second']
        .map((part) => model.getValue({ ...dataKey, key: `waypoint${wayPoint}.date.${part}` }))
        .join('_')
    },
  },
  [Convert.targetPaceRange]: switched(TargetPace.rangeOnOff, TargetPace.rangeTime),
  [Convert.referSettingUnit]: { show: (model) => String(model.getValue(converDataKeyStructure(system.distanceUnit))) },
  [Convert.summerTime1]: summerTime(630, 30, 60),
  [Convert.summerTime2]: summerTime(42, 2, 4),
  [Convert.timeZoneOnOff]: codes(DataClass.key.timeFormat.timeZoneAutoOnOff, [2, 1]),
  [Convert.intervalProgrammableRepeatAndRepeat]: {
    /** The first record takes over the repeats of the whole set, and gives them back. */
    follow(value, near) {
      // A watch may have another number than 1 for it.
      if (!Number(value) === !near.get(Interval.isProgrammable)) return
      const [from, to] =
        Number(value) === 1 ? (['repeat', 'programableRepeat'] as const) : (['programableRepeat', 'repeat'] as const)
      near.set(Interval[to], near.get(Interval[from]))
    },
  },
  [Convert.displayLightTiming]: flags(
    indicate.lightTimingWristTurn,
    indicate.lightTimingButton,
    indicate.lightTimingWorkout,
    indicate.lightTimingSmartphone,
  ),
  [Convert.smartPhoneEvent]: flags(
    smartPhoneEvent.notWorkoutOnOff,
    smartPhoneEvent.workoutOnOff,
    smartPhoneEvent.sleepOnOff,
  ),
  [Convert.vibrationTiming]: flags(system.hrTopAlarm, system.hrBottomAlarm),
  [Convert.intervalSprintTargetValue]: chosen(Interval.sprintTarget, {
    1: Interval.sprintTargetHrValue,
    2: Interval.sprintTargetPaceValue,
  }),
  [Convert.intervalRestTargetValue]: chosen(Interval.restTarget, {
    1: Interval.restTargetHrValue,
    2: Interval.restTargetPaceValue,
  }),
  [Convert.intervalSprintRangeValue]: switched(
    Interval.sprintTargetRangeOnOff,
    Interval.sprintTargetRangeTime,
    (near) => near.get(Interval.sprintTarget) === 2,
  ),
  [Convert.intervalRestRangeValue]: switched(
    Interval.restTargetRangeOnOff,
    Interval.restTargetRangeTime,
    (near) => near.get(Interval.restTarget) === 2,
  ),
  [Convert.raceAlarmValue]: chosen(race.alarmMethod, { 0: race.alarmTime, 1: race.alarmDistance }),
  [Convert.raceSpeedBarometerValue]: chosen(race.method, { 1: race.time, 2: race.pace }),
  [Convert.trainingParameter1]: chosen(Measurement.targetType, {
    0: null,
    1: Measurement.hrParameter1,
    2: Measurement.paceParameter1,
    3: null,
    4: null,
    5: Measurement.intervalParameter1,
    7: Measurement.raceParameter1,
    8: Measurement.bikeSpeedParameter1,
    9: Measurement.swimIntervalParameter1,
    10: null,
  }),
  [Convert.trainingParameter2]: chosen(Measurement.targetType, {
    0: null,
    1: null,
    2: null,
    3: Measurement.timeParameter2,
    4: Measurement.distanceParameter2,
    5: null,
    7: null,
    8: null,
    9: Measurement.swimIntervalParameter2,
    10: Measurement.swimDistanceParameter2,
  }),
  [Convert.metronome]: switched(Measurement.metronomeOnOff, Measurement.metronomeValue),
  [Convert.displayAutoChange]: flags(Measurement.displayChangeRegularlyOnOff, Measurement.displayChangeWristTurnOnOff),
  ...Object.fromEntries(alarms),
  [Convert.smartPhoneEventOnOff]: codes(smartPhoneEvent.onOff, [0, 255]),
  [Convert.distanceUnit]: codes(system.distanceUnit, [1, 2], 0),
  [Convert.time12or24]: codes(system.timeFormat, [1, 2]),
  [Convert.targetSpeedRange]: switched(targetSpeed.rangeOnOff, targetSpeed.rangeSpeed),
  [Convert.sleepStartTime]: time(
    DailyActivity.sleepStartTimeHour,
    DailyActivity.sleepStartTimeMinute,
    DailyActivity.sleepOnOff,
  ),
  [Convert.sleepEndTime]: time(
    DailyActivity.sleepEndTimeHour,
    DailyActivity.sleepEndTimeMinute,
    DailyActivity.sleepOnOff,
  ),
  [Convert.sleepDetermineOnOff]: {
    /** The watch has no such switch: nobody sleeps between two equal times. */
    input(cell, near) {
      const { sleepStartTimeHour, sleepStartTimeMinute, sleepEndTimeHour, sleepEndTimeMinute } = DailyActivity
      const isOff =
        near.get(sleepStartTimeHour) === near.get(sleepEndTimeHour) &&
        near.get(sleepStartTimeMinute) === near.get(sleepEndTimeMinute)
      cell.value = isOff ? 0 : 1
    },
  },
  [Convert.smartPhoneEventOnRefer]: {
    /** Notices that nobody would ever see make no sense. */
    follow(value, near, key) {
      const { notWorkoutOnOff, workoutOnOff, sleepOnOff } = smartPhoneEvent
      if (Number(value) !== 1 || near.get(key) === 1) return
      if ([notWorkoutOnOff, workoutOnOff, sleepOnOff].some((period) => near.get(period))) return
      near.set(notWorkoutOnOff, 1)
      near.set(workoutOnOff, 1)
    },
  },
  [Convert.autoLap]: {
    input(cell, near) {
      cell.value = near.get(AutoLap.isProgrammable) === 1 ? 2 : near.get(AutoLap.method) === 0 ? 1 : 0
    },
    follow(value, near) {
      near.set(AutoLap.isProgrammable, Number(value) === 2 ? 1 : 0)
      if (Number(value) !== 2) near.set(AutoLap.method, Number(value) === 1 ? 0 : 1)
    },
  },
}

type Values = Pick<SettingsModel, 'getValue' | 'setValue'>

const beside = (values: Values, place: Omit<DataKeyStructureInterface, 'key'>): Neighbours => {
  const at = (key: string) => ({ classId: place.classId, index: place.index, arrayIndex: place.arrayIndex, key })
  return { get: (key) => values.getValue(at(key)), set: (key, value) => values.setValue(at(key), value) }
}

const convertAll = (direction: 'input' | 'output') => (formats: DataClassFormatVo, store: DataClassKeyValueStore) => {
  for (const entry of store.getAll()) {
    conversions[formats.getValidFormat(entry).dynamicConvert]?.[direction]?.(entry, beside(store, entry))
  }
}

/** For values that have just come from the watch, and for those that are about to go there. */
export const dataClassRawValueList = {
  input: { oneTimeConvert: convertAll('input') },
  output: { oneTimeConvert: convertAll('output') },
} as const

export const dataClassRawValueConvert = (
  model: SettingsModel,
  { dynamicConvert }: DataCellFormatInterface,
  dataKey: DataKeyStructureInterface,
  rawValue: SettingValue,
): SettingValue => conversions[dynamicConvert]?.show?.(model, dataKey) ?? rawValue

/** Must run before the value itself is set. */
export function setWhatFollows(
  model: SettingsModel,
  { dynamicConvert }: DataCellFormatInterface,
  dataKey: DataKeyStructureInterface,
  value: SettingValue,
): void {
  // Reading a wrong value puts it right, which would bring us here again.
  const values: Values = { getValue: (at) => model.getRawValue(at), setValue: (at, own) => model.setValue(at, own) }
  conversions[dynamicConvert]?.follow?.(value, beside(values, { ...dataKey, arrayIndex: 0 }), dataKey.key)
}
