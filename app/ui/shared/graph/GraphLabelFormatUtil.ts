/*
 * Writes a number of whole seconds as clock text, with Japanese signs where the language asks for
 * them.
 */
import { LanguageCode } from '@/domain/entity/constant/settings'
import type { Value } from './plot'

const padded = (value: number, isPadded: boolean): string => (isPadded && value <= 9 ? '0' : '') + value

export class GraphLabelFormatUtil {
  /** Hours, minutes and seconds, or minutes beyond 59 without the hours. `…Top` fills up to two digits. */
  static setTimeFormat(
    seconds: Value,
    isHour: boolean,
    isHourTop: boolean,
    isMinuteTop: boolean,
    language: string,
  ): string {
    // A missing value gives empty text, while 0 is written as a time.
    if (typeof seconds !== 'number') return ''
    const hours = isHour ? Math.floor(seconds / 3600) : 0
    // With `isHour` off, `hours` is 0, so nothing is taken away and 3725 gives 62 minutes.
    const minutes = Math.floor((seconds - hours * 3600) / 60)
    const rest = padded(seconds - hours * 3600 - minutes * 60, true)
    const clock = (isHour ? `${padded(hours, isHourTop)}:` : '') + padded(minutes, isMinuteTop)
    return language === LanguageCode.JA ? `${clock}'${rest}"` : `${clock}:${rest}`
  }
}
