import { DateTime, FixedOffsetZone, Settings } from 'luxon'

/** The only reader and writer of date text. */
export { DateTime, FixedOffsetZone, IANAZone } from 'luxon'

// Until the language is known; to look up the system's own takes a slow phone a third of a second.
Settings.defaultLocale = 'en'

const written =
  /^([1-9]\d{3})-(\d\d)-(\d\d)(?:[T ](\d\d):(\d\d)(?::(\d\d)(?:[.,](\d{1,9}))?)?(?:([+-])(\d\d):?(\d\d))?)?$/

/**
 * The clock time and the offset stay as written; text without an offset is clock time at offset zero, never in the
 * phone's zone. Text that holds no date gives null.
 */
export function parseDate(text: string | null | undefined): DateTime | null {
  if (!text) return null
  const body = text.endsWith('Z') ? text.slice(0, -1) : text.endsWith('+0000') ? text.slice(0, -5) : text
  const parts = written.exec(body)
  // Lists of ten thousand records come through here, and the library's own reader is many times slower.
  if (!parts) return orNull(DateTime.fromISO(body, { setZone: true, zone: 'utc' }))
  const [
    ,
    year,
    month,
    day,
    hour = 0,
    minute = 0,
    second = 0,
    fraction = '0',
    sign,
    offsetHours = 0,
    offsetMinutes = 0,
  ] = parts
  const offset = (sign === '-' ? -1 : 1) * (Number(offsetHours) * 60 + Number(offsetMinutes))
  const clock = Date.UTC(+year, +month - 1, +day, +hour, +minute, +second, Number(`0.${fraction}`) * 1000)
  // The calendar rolls over what it doesn't hold: 30 February would become 1 March.
  const isInMonth = new Date(Date.UTC(+year, +month - 1, +day)).getUTCMonth() === +month - 1
  const isInDay = +minute < 60 && +second < 60 && +hour * 3600 + +minute * 60 + +second <= 86_400
  if (!isInMonth || !isInDay) return null
  return DateTime.fromMillis(clock - offset * 60_000, { zone: FixedOffsetZone.instance(offset) })
}

const orNull = (date: DateTime): DateTime | null => (date.isValid ? date : null)

/** The same clock time on this phone: a day becomes its midnight here. */
export const localDate = (text: string): DateTime | null =>
  parseDate(text)?.setZone('local', { keepLocalTime: true }) ?? null

const padded = (value: number, length = 2): string => String(value).padStart(length, '0')
const offsetText = (minutes: number, between: string): string =>
  `${minutes < 0 ? '-' : '+'}${padded(Math.floor(Math.abs(minutes) / 60))}${between}${padded(Math.abs(minutes) % 60)}`
const named = (date: DateTime): DateTime => date.setLocale(Settings.defaultLocale)

const writers: Record<string, (date: DateTime) => string> = {
  YYYY: (date) => padded(date.year, 4),
  YY: (date) => padded(date.year % 100),
  MMMM: (date) => named(date).monthLong ?? '',
  MMM: (date) => named(date).monthShort ?? '',
  MM: (date) => padded(date.month),
  M: (date) => String(date.month),
  DD: (date) => padded(date.day),
  D: (date) => String(date.day),
  dddd: (date) => named(date).weekdayLong ?? '',
  ddd: (date) => named(date).weekdayShort ?? '',
  HH: (date) => padded(date.hour),
  H: (date) => String(date.hour),
  hh: (date) => padded(date.hour % 12 || 12),
  h: (date) => String(date.hour % 12 || 12),
  mm: (date) => padded(date.minute),
  m: (date) => String(date.minute),
  ss: (date) => padded(date.second),
  s: (date) => String(date.second),
  SSS: (date) => padded(date.millisecond, 3),
  A: (date) => (date.hour < 12 ? 'AM' : 'PM'),
  a: (date) => (date.hour < 12 ? 'am' : 'pm'),
  ZZ: (date) => offsetText(date.offset, ''),
  Z: (date) => offsetText(date.offset, ':'),
}
const tokens = new RegExp(`\\[([^\\]]*)\\]|${Object.keys(writers).join('|')}`, 'g')
const patterns = new Map<string, ((date: DateTime) => string)[]>()

/** Writes the date's own clock time in a pattern such as "YYYY-MM-DD" or "ddd, D MMM"; `[text]` stands as it is. */
export function formatDate(date: DateTime, pattern: string): string {
  let parts = patterns.get(pattern)
  if (!parts) patterns.set(pattern, (parts = readPattern(pattern)))
  return parts.map((write) => write(date)).join('')
}

function readPattern(pattern: string): ((date: DateTime) => string)[] {
  const parts: ((date: DateTime) => string)[] = []
  let end = 0
  for (const token of pattern.matchAll(tokens)) {
    const between = pattern.slice(end, token.index)
    parts.push(() => between, token[1] === undefined ? writers[token[0]] : () => token[1])
    end = token.index + token[0].length
  }
  const rest = pattern.slice(end)
  return [...parts, () => rest]
}

/** The day in the form in which records and lists name it. */
export const isoDay = (date: DateTime): string => formatDate(date, 'YYYY-MM-DD')

/** The form in which records keep a date: clock time to the second with its own offset. */
export const recordText = (date: DateTime): string => formatDate(date, 'YYYY-MM-DDTHH:mm:ssZ')

/** The form in which a bare date crosses to the phone: the instant in universal time. */
export const instantText = (date: DateTime): string => formatDate(date.toUTC(), 'YYYY-MM-DDTHH:mm:ss.SSS[Z]')

/** The names of months and weekdays follow the language of the texts. */
export function nameDatesIn(language: string): void {
  Settings.defaultLocale = language
}

/** How long ago it was, such as "5 minutes ago", in the language of the texts. */
export function relativeText(date: DateTime): string {
  const own = named(date)
  if (Math.abs(date.diffNow().as('minutes')) >= 1) {
    const text = own.toRelative() ?? ''
    return own.locale === 'ja' ? text.replace(' ', '') : text // "5分前", as all our Japanese
  }
  return new Intl.RelativeTimeFormat(own.locale ?? undefined, { numeric: 'auto' }).format(0, 'second')
}
