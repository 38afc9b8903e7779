/*
 * Takes the current day's totals in the form the watch gives them and converts them into a
 * `RealTimeProfileData` for the local database. The conversion reads the creation time once, uses
 * it for both the day and the update time, and gets each duration from the getter that joins its
 * hour, minute and second fields. Units and some names differ between the two records, and this is
 * where they are matched. The instance itself isn't changed.
 */
import { type DateTime, isoDay } from '@/base/dates'
import { RealTimeProfileData } from '@/domain/entity/wellness/RealTimeProfileData'
import { dateTimeOf, dateTimeText, secondsOf } from './clockMembers'

/** The watch's totals of the current day. */
export class DeviceRealTimeProfileData {
  /** When they were read, by the phone's clock. */
  createTimeYear!: number
  createTimeMonth!: number
  createTimeDay!: number
  createTimeHour!: number
  createTimeMinute!: number
  createTimeSecond!: number
  /** Tenths of a kilocalorie. */
  exerciseCalorieOut!: number
  restCalorieOut!: number
  steps!: number
  distance!: number
  aerobicZoneDurationHour!: number
  aerobicZoneDurationMinute!: number
  aerobicZoneDurationSecond!: number
  anaerobicZoneDurationHour!: number
  anaerobicZoneDurationMinute!: number
  anaerobicZoneDurationSecond!: number
  easyZoneDurationHour!: number
  easyZoneDurationMinute!: number
  easyZoneDurationSecond!: number
  fatBurnZoneDurationHour!: number
  fatBurnZoneDurationMinute!: number
  fatBurnZoneDurationSecond!: number
  maximumZoneDurationHour!: number
  maximumZoneDurationMinute!: number
  maximumZoneDurationSecond!: number
  mentalHighStressDurationHour!: number
  mentalHighStressDurationMinute!: number
  mentalHighStressDurationSecond!: number
  mentalLowStressDurationHour!: number
  mentalLowStressDurationMinute!: number
  mentalLowStressDurationSecond!: number
  deepSleepHour!: number
  deepSleepMinute!: number
  deepSleepSecond!: number
  restlessSleepHour!: number
  restlessSleepMinute!: number
  restlessSleepSecond!: number

  getRealTimeProfileCreateTime(): DateTime {
    // No zone is applied, since the fields already follow the phone's clock.
    return dateTimeOf(this, 'createTime')
  }

  getRealTimeProfileCreateTimeString(): string {
    return dateTimeText(this.getRealTimeProfileCreateTime())
  }

  /**
   * Calories go from tenths to whole kilocalories and lose the remainder, so 1239 becomes 123 and
   * anything below 10 becomes 0. Two durations change their names: the easy zone is stored as
   * `belowZoneDuration` and restless sleep as `shallowSleepDuration`. Steps and distance are taken
   * over as they are.
   */
  convertToDatastoreRealTimeProfileData(): RealTimeProfileData {
    const createTime = this.getRealTimeProfileCreateTime()
    return Object.assign(new RealTimeProfileData(), {
      createDate: isoDay(createTime),
      updateDate: createTime,
      exerciseCalorieOut: Math.floor(this.exerciseCalorieOut / 10),
      restCalorieOut: Math.floor(this.restCalorieOut / 10),
      steps: this.steps,
      distance: this.distance,
      aerobicZoneDuration: this.getAerobicZoneDurationSecond(),
      anaerobicZoneDuration: this.getAnAerobicZoneDurationSecond(),
      deepSleepDuration: this.getDeepSleepDurationSecond(),
      belowZoneDuration: this.getEasyZoneDurationSecond(),
      fatBurnZoneDuration: this.getFatBurnZoneDurationSecond(),
      maximumZoneDuration: this.getMaximumZoneDurationSecond(),
      mentalHighStressDuration: this.getMentalHighStressDurationSecond(),
      mentalLowStressDuration: this.getMentalLowStressDurationSecond(),
      shallowSleepDuration: this.getRestlessSleepDurationSecond(),
    })
  }

  getDurationSecond(hour: number, minute: number, second: number): number {
    return hour * 3600 + minute * 60 + second
  }

  /**
   * As in the getters below, the text is the common beginning of three field names, here
   * `aerobicZoneDurationHour`, `aerobicZoneDurationMinute` and `aerobicZoneDurationSecond`. Values
   * of 1, 0 and 1 give 3601. The compiler may not catch a prefix that belongs to another duration,
   * but the test does.
   */
  getAerobicZoneDurationSecond(): number {
    return secondsOf(this, 'aerobicZoneDuration')
  }

  getAnAerobicZoneDurationSecond(): number {
    return secondsOf(this, 'anaerobicZoneDuration')
  }

  getEasyZoneDurationSecond(): number {
    return secondsOf(this, 'easyZoneDuration')
  }

  getFatBurnZoneDurationSecond(): number {
    return secondsOf(this, 'fatBurnZoneDuration')
  }

  getMaximumZoneDurationSecond(): number {
    return secondsOf(this, 'maximumZoneDuration')
  }

  getMentalHighStressDurationSecond(): number {
    return secondsOf(this, 'mentalHighStressDuration')
  }

  getMentalLowStressDurationSecond(): number {
    return secondsOf(this, 'mentalLowStressDuration')
  }

  /**
   * The prefix lacks the word `Duration` because the sleep fields are called `deepSleepHour` and
   * so on; the same goes for restless sleep.
   */
  getDeepSleepDurationSecond(): number {
    return secondsOf(this, 'deepSleep')
  }

  getRestlessSleepDurationSecond(): number {
    return secondsOf(this, 'restlessSleep')
  }
}
