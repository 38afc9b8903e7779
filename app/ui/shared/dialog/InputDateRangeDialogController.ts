/*
 * Lets a start and an end date be picked, either of which may stay open. choose opens the calendar
 * for one end, and the date comes back through change, which keeps both ends within the limits and
 * in order. The buttons read a copy of the range at the moment they ask for it.
 */
import { formatDate, localDate, type DateTime } from '@/base/dates'
import { DateMaxMinValue } from '@/domain/entity/constant/settings'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { CalendarModalUseCaseServiceImplement } from '@/domain/usecase/shared/calendar/CalendarModalUseCaseServiceImplement'
import calendar from '@/domain/usecase/shared/calendar/module'
import type { DateRange, InputDialog } from '@/domain/usecase/shared/dialog/inputDialogs'
import type { DialogButton } from '@/domain/usecase/shared/dialog/openDialog'

type End = keyof DateRange

const DATE_MIN = localDate(DateMaxMinValue.MIN_DATE)!
/**
 * Up to the last second, so that a time on the last day isn't cut back to its midnight.
 */
const DATE_MAX = localDate(`${DateMaxMinValue.MAX_DATE}T23:59:59`)!

export class InputDateRangeDialogController {
  static readonly feature = calendar
  static readonly inject = ['ApplicationSettingCallService', 'calendarModalUseCaseService'] as const
  readonly buttons: readonly DialogButton[]
  private readonly range: DateRange

  constructor(
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getDateTimeFormat'>,
    private readonly calendar: CalendarModalUseCaseServiceImplement,
    { data, buttons }: InputDialog<DateRange, DateRange>,
  ) {
    const { customStartDate, customEndDate } = data
    // Dates beyond the limits stand as they came until one is chosen.
    this.range = { customStartDate, customEndDate }
    this.buttons = buttons(() => ({ ...this.range }))
  }

  text(end: End): string {
    const date = this.range[end]
    return date ? formatDate(date, this.settings.getDateTimeFormat().toUpperCase()) : ''
  }

  choose(end: End): void {
    this.calendar.openCalendarModal(
      (date) => this.change(end, date),
      () => {},
      this.range[end],
    )
  }

  clear(end: End): void {
    this.range[end] = undefined
  }

  /** The other end gives way, so that the range never runs backwards. */
  private change(end: End, date: DateTime): void {
    // Both ends are clamped next, as the one not chosen may still be out of bounds: a start of
    // 2010-05-01 becomes 2012-01-01 once an end is chosen.
    this.range[end] = date
    for (const one of ['customStartDate', 'customEndDate'] as const) this.range[one] = clamp(this.range[one])
    const { customStartDate: from, customEndDate: to } = this.range
    // Measured from the start of the day, so an end at midnight on the start's own day is in
    // order.
    if (!from || !to || to >= from.startOf('day')) return
    // With 3 to 9 May, choosing 1 May as the end makes both 1 May.
    this.range.customStartDate = this.range.customEndDate = this.range[end]
  }
}

function clamp(date: DateTime | undefined): DateTime | undefined {
  if (!date) return undefined
  if (date < DATE_MIN) return DATE_MIN
  return date > DATE_MAX ? DATE_MAX : date
}
