import { formatDate, type DateTime } from '@/base/dates'
import { TimeStyle } from '@/domain/entity/constant/settings'
import type { ApplicationSettingCallServiceImplement } from './ApplicationSettingCallServiceImplement'

export { dayText } from '@/filter/timeFilters'

type Settings = Pick<ApplicationSettingCallServiceImplement, 'getTimeStyle'>

export const clockText = (date: DateTime, settings: Settings): string =>
  formatDate(date, settings.getTimeStyle() === TimeStyle.TWELVE_TENSE ? 'h:mm a' : 'H:mm')
