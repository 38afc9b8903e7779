/*
 * Keeps the month that a calendar modal shows, with its days. The constructor, turn and showToday
 * go through show, which rebuilds the days and then reports the month to the modal's values.
 * Colours are asked of the same values by day key, and a chosen day is handed to them.
 */
import { DateTime, formatDate } from '@/base/dates'
import type { Modal } from '@/base/modals'
import type { WeekdayId } from '@/domain/entity/constant/settings'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { CalendarModal } from '@/domain/usecase/shared/calendar/CalendarModalUseCaseServiceImplement'

interface Day {
  readonly date: DateTime
  readonly key: string
  readonly isOutside: boolean
}

const keyOf = (date: DateTime): string => formatDate(date, 'YYYY-MM-DD')

/** Six weeks, whatever the month: the buttons above stay where the finger is. */
export function daysAround(month: DateTime, firstDay: WeekdayId): Day[] {
  // May 2017 starts on a Monday, so weeks from Sunday go back (1 - 1 + 8) % 7 = 1 day, to 30
  // April. With settings of 1 to 7 the 8 keeps the sum above zero; % would keep a minus sign.
  const first = month.startOf('month')
  // Here a Monday is 1, in the setting a Sunday.
  const start = first.minus({ days: (first.weekday - firstDay + 8) % 7 })
  return Array.from({ length: 42 }, (_, index) => {
    const date = start.plus({ days: index })
    return { date, key: keyOf(date), isOutside: date.month !== month.month }
  })
}

export class CalendarModalController {
  static readonly inject = ['ApplicationSettingCallService'] as const
  month!: DateTime
  days!: Day[]
  readonly today = keyOf(DateTime.local())
  readonly chosen: string | undefined
  private readonly calendar: CalendarModal

  constructor(
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getWeekdayId'>,
    private readonly modal: Modal<CalendarModal>,
  ) {
    this.calendar = modal.values
    const { showDay } = this.calendar
    this.chosen = showDay && keyOf(showDay)
    // Comes last, as show already calls the calendar set above.
    this.show(showDay ?? DateTime.local())
  }

  get title(): string {
    return formatDate(this.month, 'YYYY / MMM')
  }

  get weekdays(): string[] {
    return this.days.slice(0, 7).map(({ date }) => formatDate(date, 'ddd'))
  }

  colorOf({ key }: Day): string | undefined {
    return this.calendar.colorOf(key)
  }

  turn(months: number): void {
    this.show(this.month.plus({ months }))
  }

  showToday(): void {
    this.show(DateTime.local())
  }

  choose({ date }: Day): void {
    this.calendar.onDateSelected(date)
  }

  close(): void {
    this.modal.dismiss()
  }

  private show(day: DateTime): void {
    // Kept on the first, so that turning from a 31st isn't cut to the end of a shorter month.
    this.month = DateTime.local(day.year, day.month, 1)
    // The setting is read anew for each month shown.
    this.days = daysAround(this.month, this.settings.getWeekdayId())
    this.calendar.onMonthShown(this.month)
  }
}
