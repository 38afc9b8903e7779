/*
 * Chooses which wheels open for a row and brings what they answer back to one number. The caller
 * looks up the row's kind, hands over the wheels, the row, the text of its unit and a callback,
 * and gets the picked value through that callback. Kinds that have no wheels are absent from the
 * table, so a lookup may yield undefined.
 */
import { ControllerType } from '@/domain/entity/deviceSetting/SettingForm'
import { SettingUnitType } from '@/domain/entity/deviceSetting/unitText'
import type { SettingCellFormat } from '@/domain/usecase/device-setting/screen/settingScreens'
import type { CustomPickerServiceImplement } from '@/domain/usecase/shared/picker/CustomPickerServiceImplement'
import { clockWords } from '@/domain/usecase/shared/picker/timePickers'

type Open = (
  wheels: CustomPickerServiceImplement,
  cell: SettingCellFormat,
  unit: string,
  done: (value: number) => void,
) => void
interface ValuePicker {
  readonly open: Open
  /** In which a limit is told, where the setting itself has no unit. */
  readonly unitType?: SettingUnitType
}

/**
 * Joins two wheels into one number of seconds: 4 minutes and 30 seconds give 4 * 60 + 30 = 270.
 */
const minutesAndSeconds =
  (done: (seconds: number) => void) =>
  (minutes: number, seconds: number): void =>
    done(minutes * 60 + seconds)

/** The wheels for each kind of row. */
export const valuePickers: Readonly<Partial<Record<ControllerType, ValuePicker>>> = {
  [ControllerType.integerPicker]: {
    open: (wheels, { min, max, step, unitType, value }, unit, done) =>
      unitType
        ? wheels.integerUnit(min, max, step, unit, Number(value), done)
        : wheels.integer(min, max, step, Number(value), done),
  },
  [ControllerType.decimalPicker]: {
    open(wheels, { min, max, step, unitType, value }, unit, done) {
      if (!unitType) return wheels.decimal(min, max, step, Number(value), done)
      // A step of 0.05 needs a second decimal place, while 0.1 is served by the wheels with one.
      const picker = step < 0.1 ? 'secondDecimalPlaceUnit' : 'decimalUnit'
      wheels[picker](min, max, step, unit, Number(value), done)
    },
  },
  [ControllerType.mmssPicker]: {
    // With a limit of 59 the minutes could only be 0, so one wheel is enough and its answer
    // already is the seconds. From 60 on both wheels are needed.
    open: (wheels, { min, max, step, value }, _, done) =>
      max < 60
        ? wheels.ss(min, max, step, Number(value), done)
        : wheels.mmss(min, max, step, Number(value), minutesAndSeconds(done)),
    unitType: SettingUnitType.mmss_time,
  },
  [ControllerType.pacePicker]: {
    // A pace has both wheels whatever its limit, and shows its unit beside them.
    open: (wheels, { min, max, step, value }, unit, done) =>
      wheels.mmss(min, max, step, Number(value), minutesAndSeconds(done), unit),
  },
  [ControllerType.hhmmPicker]: {
    // The answer is in seconds as well: 1 hour and 30 minutes give 3600 + 1800 = 5400.
    open: (wheels, { min, max, step, value }, _, done) =>
      wheels.hhmm(min, max, step, Number(value), (hours, minutes) => done(hours * 3600 + minutes * 60)),
    unitType: SettingUnitType.hhmm_time,
  },
  [ControllerType.timePicker]: {
    // The limits are those of a twelve-hour clock; the row's own min, max and step are not used.
    open: (wheels, { value }, _, done) => wheels.time(1, 12, 1, clockWords(), Number(value), done),
    unitType: SettingUnitType.hhmm_time,
  },
  [ControllerType.timePicker24]: {
    // Here too the clock sets the limits, with hours from 0 to 23.
    open: (wheels, { value }, _, done) => wheels.time24(0, 23, 1, [':'], Number(value), done),
    unitType: SettingUnitType.hhmm_time,
  },
  [ControllerType.integerSplitDigitsPicker]: {
    open: (wheels, { min, max, step, value }, unit, done) =>
      wheels.integerSplitDigitsPicker(min, max, step, unit, Number(value), done),
  },
}
