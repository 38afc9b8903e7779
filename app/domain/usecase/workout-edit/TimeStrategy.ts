/*
 * Turns the start and the duration of a workout into text, keeps both within their limits, and
 * opens the wheels on which a duration is chosen. Durations are plain seconds, split into hours,
 * minutes and seconds by one helper that the text and the wheels share. A chosen duration is put
 * together again and limited before the caller gets it.
 */
import { formatDate, localDate, type DateTime } from '@/base/dates'
import { translate } from '@/base/translation'
import { DateMaxMinValue, TimeStyle } from '@/domain/entity/constant/settings'
import type {
  ColumnSetting,
  CustomPickerServiceImplement,
} from '@/domain/usecase/shared/picker/CustomPickerServiceImplement'
import { writeClock } from '@/filter/timeFilters'

/** A second less than a thousand hours. */
const TIME_MAX = 3_599_999
const padded = (value: number): string => String(value).padStart(2, '0')
/**
 * Options count up from 0, so a value is also its index and can be passed as the selected one.
 */
const wheel = (length: number, selectedIndex: number, write = padded): ColumnSetting => ({
  options: Array.from({ length }, (_, value) => ({ text: write(value), value })),
  selectedIndex,
})

/** What stands after hours, minutes and seconds. */
const delimiters = (): string[] =>
  ['HOURS', 'MINUTES', 'SECONDS'].map((part) => translate(`STR_WORKOUT-DATA-TIME-DELIMITER-${part}`))

/** How the start and the length of a workout are written and chosen. */
export class TimeStrategy {
  private constructor(
    readonly dateTimeFormat: string,
    readonly timeStyle: TimeStyle,
  ) {}

  static create(this: void, dateTimeFormat?: string | null, timeStyle?: TimeStyle | null): TimeStrategy {
    // An empty format falls back to the default too, which ?? would not do.
    return new TimeStrategy(dateTimeFormat || 'YYYY-MM-DD', timeStyle || TimeStyle.DEFAULT_TENSE)
  }

  dateString(date: DateTime | null | undefined): string {
    // Upper case makes a pattern such as "yyyy-mm-dd" usable, but it also means that only date
    // parts can stand in it, since "mm" is read as the month.
    return date ? formatDate(date, this.dateTimeFormat.toUpperCase()) : ''
  }

  startTimeString(startTime: DateTime | null | undefined): string {
    return startTime ? writeClock(startTime, this.timeStyle !== TimeStyle.FULL_TENSE) : ''
  }

  /**
   * Zero is written out, and only a missing number gives an empty text. Hours are not padded: 3725
   * gives 1, 02 and 05, each followed by its word.
   */
  measurementTimeString(measurementTime: number | null | undefined): string {
    if (typeof measurementTime !== 'number') return ''
    const [hour, ...others] = partsOf(measurementTime)
    const words = delimiters()
    return [String(hour), ...others.map(padded)].map((part, index) => part + words[index]).join('')
  }

  /** The clock time at which it was recorded, as if that had been here. */
  dateFromDateTime(time: DateTime): DateTime {
    // Keeping the local time changes the instant: 07:30 recorded in another zone becomes 07:30
    // here.
    return time.setZone('local', { keepLocalTime: true }).startOf('minute')
  }

  dateTimeFromDate(startDate: DateTime, startTime: DateTime): DateTime {
    const { hour, minute } = startTime
    // Only hour and minute come from the time; the day and the zone are those of the date.
    return startDate.set({ hour, minute, second: 0, millisecond: 0 })
  }

  roundDate(date: DateTime | null | undefined, todayDate: DateTime): DateTime {
    // The upper limit carries a time of day so that times during the last day still fall within
    // it.
    const [first, last] = [localDate(DateMaxMinValue.MIN_DATE)!, localDate(`${DateMaxMinValue.MAX_DATE}T23:59:59`)!]
    const given = date ?? todayDate
    return given < first ? first : given > last ? last : given
  }

  roundTime(time: number): number {
    // The shortest duration is one second, so wheels left at zero yield 1.
    return Math.min(Math.max(time, 1), TIME_MAX)
  }

  showMeasurementTimePicker(
    pickers: Pick<CustomPickerServiceImplement, 'custom'>,
    measurementTime: number | null | undefined,
    callback: (measurementTime: number) => void,
  ): void {
    const [hour, minute, second] = partsOf(measurementTime ?? 0)
    const words = delimiters()
    const columns = [wheel(1000, hour, String), wheel(60, minute), wheel(60, second)]
    pickers.custom(
      columns.flatMap((column, index) => [column, words[index]]),
      (result) => {
        // The result also holds the words between the wheels as strings. Dropping them leaves the
        // three values in the order of the columns.
        const [hours, minutes, seconds] = result.flatMap((one) => (typeof one === 'string' ? [] : [Number(one.value)]))
        callback(this.roundTime(hours * 3600 + minutes * 60 + seconds))
      },
      { leftPad: 1, rightPad: 1 },
    )
  }
}

const partsOf = (seconds: number): [hour: number, minute: number, second: number] => [
  Math.floor(seconds / 3600),
  Math.floor(seconds / 60) % 60,
  Math.floor(seconds % 60),
]
