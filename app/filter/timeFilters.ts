import { DateTime, formatDate } from '@/base/dates'
import { currentLanguage, translate } from '@/base/translation'
import { LAPTIME, TIMEINTERVAL, TIMEPOINT } from '@/domain/entity/constant/limits'
import { LanguageCode, TimeStyle } from '@/domain/entity/constant/settings'
import { atLeast, bounded, inCapitals, periodOf, type Keyword, type Settings, type Value } from './measure'

export const twoDigits = (value: number): string => String(Math.floor(value)).padStart(2, '0')

/** "1:02:05", "1:02'05"" and the like: each language has its own marks after hours, minutes and seconds. */
export const lapMarks = (): string[] => ['001', '002', '003'].map((number) => translate(`STR_DATETIME_LAP_${number}`))

/** In these languages the last part of a shorter time has its mark too. */
const fullyMarked: ReadonlySet<string> = new Set([LanguageCode.JA, LanguageCode.ZH_TW])

/** `type` is "hm", "ms", "s" or, for all three parts, "hms". */
export const laptimeFilter =
  (settings: Settings) =>
  (seconds: Value, type?: Keyword, mode?: Keyword): string => {
    const [h, m, s] = lapMarks()
    const { MIN, MAX } = LAPTIME.RANGE
    const time = bounded(seconds ?? 0, { least: MIN, most: MAX[inCapitals(mode) === 'TOTAL' ? 'TOTAL' : 'NORMAL'] })
    const hoursAndMinutes = (minutes: number) => Math.floor(minutes / 60) + h + twoDigits(minutes % 60)
    const last = (mark: string) => (fullyMarked.has(settings.getLanguage()) ? mark : '')
    switch (inCapitals(type)) {
      case 'HM':
        return hoursAndMinutes(Math.round(time / 60)) + last(m)
      case 'MS':
        return twoDigits(time / 60) + m + twoDigits(time % 60) + last(s)
      case 'S':
        return time + s
      default:
        return atLeast(MIN, seconds) === null
          ? [h, m, s].map((mark) => LAPTIME.NULLSTRING + mark).join('')
          : hoursAndMinutes(time / 60) + m + twoDigits(time % 60) + s
    }
  }

/** Hours and whole minutes. */
export function timeinterval(seconds: Value, mode?: Keyword): string {
  const { NULLSTRING, RANGE } = TIMEINTERVAL
  const minutes = Math.min(seconds ?? 0, RANGE.MAX[periodOf(mode)]) / 60
  const isMissing = atLeast(RANGE.MIN, seconds) === null
  const parts = isMissing ? [NULLSTRING, NULLSTRING] : [Math.floor(minutes / 60), twoDigits(minutes % 60)]
  return parts.join(translate('STR_DATETIME_SYMBOL_001'))
}

/** Each language has its own place for the half of the day: "7:05 am", "午前7:05". */
export const inHalfOfDay = (hour: number, time: string): string =>
  translate(hour < 12 ? 'STR_DATETIME_AM' : 'STR_DATETIME_PM', { time })

/** On a clock of twelve hours. A Japanese one begins at 0. */
export const hourOnDial = (hour: number): number => hour % 12 || (currentLanguage() === 'ja' ? 0 : 12)

export function writeClock({ hour, minute }: { hour: number; minute: number }, is12Hours: boolean): string {
  const write = (shown: number) => `${shown}:${twoDigits(minute)}`
  return is12Hours ? inHalfOfDay(hour, write(hourOnDial(hour))) : write(hour)
}

/** By the date's own clock, as the user reads one. */
export const clockText = (date: DateTime, settings: Settings<'getTimeStyle'>): string =>
  writeClock(date, settings.getTimeStyle() === TimeStyle.TWELVE_TENSE)

/** A time of the day, given as "HH:mm". */
export const timepointFilter =
  (settings: Settings<'getTimeStyle'>) =>
  (text: string | null | undefined): string => {
    if (!text?.includes(':')) return TIMEPOINT.NULLSTRING
    const [hours, minutes] = text.split(':').map(Number)
    const { MIN, MAX } = TIMEPOINT.RANGE
    const time = bounded(hours * 60 + minutes, { least: MIN, most: MAX })
    const is12Hours = settings.getTimeStyle() === TimeStyle.TWELVE_TENSE
    return writeClock({ hour: Math.floor(time / 60), minute: time % 60 }, is12Hours)
  }

/** The day as the user writes it, in the date's own offset. Not everybody has said how. */
export const dayText = (date: DateTime, settings: Settings<'getDateTimeFormat'>): string =>
  formatDate(date, (settings.getDateTimeFormat() || 'yyyy/mm/dd').toUpperCase())

/** The same without its year. */
export const shortDayText = (date: DateTime, settings: Settings<'getDateTimeFormat'>): string =>
  dayText(date, settings).replace(/^\d{4}\D|\D\d{4}$/, '')

/** This year's days go by their names. */
export const dayFilter =
  (settings: Settings<'getDateTimeFormat'>) =>
  (date: DateTime): string =>
    date.year === DateTime.local().year ? formatDate(date, translate('STR_SYW_FORMAT-001')) : dayText(date, settings)
