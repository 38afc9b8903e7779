import { formatDate, type DateTime } from '@/base/dates'
import { TimeStyle } from '@/domain/entity/constant/settings'
import type { ApplicationSettingCallServiceImplement } from './ApplicationSettingCallServiceImplement'

type Settings = Pick<ApplicationSettingCallServiceImplement, 'getDateTimeFormat' | 'getTimeStyle'>

/** The day as the user writes it, in the date's own offset. Not everybody has said how. */
export const dayText = (date: DateTime, settings: Settings): string =>
  formatDate(date, (settings.getDateTimeFormat() || 'yyyy/mm/dd').toUpperCase())

export const clockText = (date: DateTime, settings: Settings): string =>
  formatDate(date, settings.getTimeStyle() === TimeStyle.TWELVE_TENSE ? 'h:mm a' : 'H:mm')
