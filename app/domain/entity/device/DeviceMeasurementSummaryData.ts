/*
 * Carries the totals of one pulse measurement as the watch splits them up, with dates and
 * durations in separate number fields. The methods put the start and the end together from these
 * fields, move each from universal time to the watch's own time, and derive the texts and the
 * length from the results. The duration fields of the zones and of stress are only held here; no
 * method of the class adds them up.
 */
import type { DateTime } from '@/base/dates'
import { dateTimeOf, dateTimeText } from './clockMembers'
import type { MeasurementLogMode } from './DeviceDataDefine'

/** What a pulse measurement came to. */
export class DeviceMeasurementSummaryData {
  index!: number
  /** Start and end are in universal time; their zones and daylight saving in quarters of an hour. */
  measurementStartYear!: number
  measurementStartMonth!: number
  measurementStartDay!: number
  measurementStartHour!: number
  measurementStartMinute!: number
  measurementStartSecond!: number
  /**
   * Counted in quarters of an hour, so 36 stands for nine hours ahead of universal time and a
   * negative number for a zone behind it.
   */
  measurementStartTimezone!: number
  measurementStartDst!: number
  measurementEndYear!: number
  measurementEndMonth!: number
  measurementEndDay!: number
  measurementEndHour!: number
  measurementEndMinute!: number
  measurementEndSecond!: number
  measurementEndTimezone!: number
  measurementEndDst!: number
  measurementMode!: MeasurementLogMode
  measurementTimeHour!: number
  measurementTimeMinute!: number
  measurementTimeSecond!: number
  fatBurnZoneUpper!: number
  fatBurnZoneLower!: number
  basePulse!: number
  totalPulseCount!: number
  /** Whole kilocalories. */
  exerciseCalorieOut?: number | null
  restCalorieOut?: number | null
  /** Below all zones. */
  easyZoneDurationHour!: number
  easyZoneDurationMinute!: number
  easyZoneDurationSecond!: number
  fatBurnZoneDurationHour!: number
  fatBurnZoneDurationMinute!: number
  fatBurnZoneDurationSecond!: number
  aerobicZoneDurationHour!: number
  aerobicZoneDurationMinute!: number
  aerobicZoneDurationSecond!: number
  anaerobicZoneDurationHour!: number
  anaerobicZoneDurationMinute!: number
  anaerobicZoneDurationSecond!: number
  maximumZoneDurationHour!: number
  maximumZoneDurationMinute!: number
  maximumZoneDurationSecond!: number
  step!: number
  distance!: number
  physicalHighStressDurationHour!: number
  physicalHighStressDurationMinute!: number
  physicalHighStressDurationSecond!: number
  physicalLowStressDurationHour!: number
  physicalLowStressDurationMinute!: number
  physicalLowStressDurationSecond!: number
  mentalHighStressDurationHour!: number
  mentalHighStressDurationMinute!: number
  mentalHighStressDurationSecond!: number
  /** Relaxed. */
  mentalLowStressDurationHour!: number
  mentalLowStressDurationMinute!: number
  mentalLowStressDurationSecond!: number
  /** Between two values of the log's `pulse`. */
  measurementIntervalPulse!: number
  /** Between two values of its `actionAnalysis`. */
  measurementIntervalAction!: number
  totalUpFloorCount!: number
  /**
   * While this is false, `totalUpFloorCount` means nothing, and a 0 there is not a count.
   */
  isTotalUpFloorCount!: boolean
  totalDownFloorCount!: number
  isTotalDownFloorCount!: boolean
  byteData?: ArrayBuffer | null

  /** What the watch showed when the measurement began, at offset zero. */
  getMeasurementStartDateTime(): DateTime {
    // Zone and daylight saving share one unit and can be added before the conversion: 36 + 4 = 40
    // quarters, times 15 is 600 minutes, or ten hours.
    const quarters = this.measurementStartTimezone + this.measurementStartDst
    return dateTimeOf(this, 'measurementStart').plus({ minutes: quarters * 15 })
  }

  getMeasurementEndDateTime(): DateTime {
    // The end has its own zone and daylight saving, because either may change while the
    // measurement runs.
    const quarters = this.measurementEndTimezone + this.measurementEndDst
    return dateTimeOf(this, 'measurementEnd').plus({ minutes: quarters * 15 })
  }

  getMeasurementStartDateTimeString(): string {
    return dateTimeText(this.getMeasurementStartDateTime())
  }

  getMeasurementEndDateTimeString(): string {
    return dateTimeText(this.getMeasurementEndDateTime())
  }

  /** Seconds from start to end, as the watch's clock counted them. */
  getMeasurementTime(): number {
    // Both ends are shifted before they are subtracted, so a change of offset counts too: with
    // daylight saving 0 at the start and 4 at the end, the result is 3600 more than the time that
    // passed.
    return this.getMeasurementEndDateTime().diff(this.getMeasurementStartDateTime()).as('seconds')
  }
}
