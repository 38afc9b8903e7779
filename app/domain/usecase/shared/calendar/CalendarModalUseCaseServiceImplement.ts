import { formatDate, type DateTime } from '@/base/dates'
import { openDialog } from '@/domain/usecase/shared/dialog/openDialog'
import type { ColoringLogic, DateValues } from './ColoringLogic'

declare module '@/base/registry' {
  interface Services {
    calendarModalUseCaseService: CalendarModalUseCaseServiceImplement
  }
}

/** What the page of the calendar is given. */
export interface CalendarModal {
  /** The day whose month is shown first; today's where there is none. */
  readonly showDay?: DateTime
  /** The colour of each day that has one, by the day as "YYYY-MM-DD". */
  readonly colorOf: (day: string) => string | undefined
  readonly onDateSelected: (date: DateTime) => void
  readonly onMonthShown: (month: DateTime) => void
}

const dayKey = (date: DateTime): string => formatDate(date, 'YYYY-MM-DD')

/** Lets the user choose a day on a calendar, whose days may be coloured by what happened on them. */
export class CalendarModalUseCaseServiceImplement {
  /** Every day that was asked for; null has no value. */
  private dateValueDict: DateValues<unknown> = {}
  private colors: Record<string, string> = {}

  /** `closeAction` runs whenever the calendar goes, after a choice too. */
  openCalendarModal<Value>(
    onDateSelected: (date: DateTime) => void,
    closeAction: () => void,
    showDay?: DateTime | null,
    coloringLogic?: ColoringLogic<Value> | null,
  ): void {
    const choose = (date: DateTime): void => {
      onDateSelected(date)
      closeAction()
    }
    openDialog<CalendarModal>(
      'calendar-modal',
      ({ end }) => ({
        showDay: showDay ?? undefined,
        colorOf: (day) => this.colors[day],
        onDateSelected: (date) => end(() => choose(date))(),
        onMonthShown: (month) => void (coloringLogic && this.colorMonths(coloringLogic, month)),
      }),
      { windowClass: 'sheet', isLight: true, whenDismissed: closeAction },
    )
  }

  clearColoringData(): void {
    this.dateValueDict = {}
    this.colors = {}
  }

  private async colorMonths<Value>(logic: ColoringLogic<Value>, month: DateTime): Promise<void> {
    const duration = makeDuration(this.dateValueDict, logic.getDuration(), month)
    if (!duration) return
    const { from, to } = duration
    try {
      const values = replaceNoneDateValueWithNull(await logic.getDateValueDict(from, to), from, to)
      Object.assign(this.dateValueDict, values)
      for (const [day, value] of Object.entries(values)) {
        const color = logic.getEventDateColor(value)
        if (color !== null) this.colors[day] = color
      }
    } catch (error) {
      console.info('The days of the calendar stay without colour', error)
    }
  }
}

/** Whole months that end with the given one and don't reach into what is known, or nothing if that is known itself. */
function makeDuration(
  known: DateValues<unknown>,
  durationMonth: number,
  month: DateTime,
): { from: DateTime; to: DateTime } | null {
  let from = month.startOf('month')
  if (dayKey(from) in known) return null
  for (let count = 1; count < durationMonth; count++) {
    const before = from.minus({ months: 1 })
    if (dayKey(before) in known) break
    from = before
  }
  return { from, to: month.endOf('month') }
}

function replaceNoneDateValueWithNull<Value>(
  values: DateValues<Value>,
  from: DateTime,
  to: DateTime,
): Record<string, Value | null> {
  const all: Record<string, Value | null> = {}
  for (let day = from; day <= to; day = day.plus({ days: 1 })) all[dayKey(day)] = null
  for (const [day, value] of Object.entries(values)) all[day] = value ?? null
  return all
}
