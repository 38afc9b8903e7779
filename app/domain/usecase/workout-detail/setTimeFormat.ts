import { LanguageCode } from '@/domain/entity/constant/settings'

/** The label of an axis. A leading zero before hours and minutes where they are asked for at the top. */
export function setTimeFormat(
  seconds: number | null,
  isHourTop: boolean,
  isHour: boolean,
  isMinuteTop: boolean,
  language: LanguageCode,
): string {
  if (seconds === null) return ''
  const [minuteMark, secondMark] = language === LanguageCode.JA ? ["'", '"'] : [':', '']
  const write = (value: number, isPadded: boolean) => String(value).padStart(isPadded ? 2 : 1, '0')
  const hours = isHour ? Math.floor(seconds / 3600) : 0
  const minutes = Math.floor((seconds - hours * 3600) / 60)
  return [
    isHour ? `${write(hours, isHourTop)}:` : '',
    write(minutes, isMinuteTop),
    minuteMark,
    write(seconds % 60, true),
    secondMark,
  ].join('')
}
