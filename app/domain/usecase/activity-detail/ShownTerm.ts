import { DateTime, formatDate, isoDay, localDate } from '@/base/dates'
import type { WeekdayId } from '@/domain/entity/constant/settings'
import { ActivityDetailDispModeType, getStartWeekByInterval, OLD_DATE, termAround, type Term } from './terms'

const { DISP_MODE_DAY, DISP_MODE_WEEK, DISP_MODE_MONTH } = ActivityDetailDispModeType

type ShownMode = Exclude<ActivityDetailDispModeType, ActivityDetailDispModeType.DISP_MODE_CUSTOM>

export enum TermMove {
  PREVIOUS = -1,
  NEXT = 1,
}

/** The day, week or month that somebody looks at, and where they can go from there. */
export class ShownTerm {
  private shownMode: ShownMode = DISP_MODE_DAY

  constructor(
    /** The first day of a week. In a month the day stays, for whoever goes on to a shorter term. */
    private shownReference: DateTime,
    private readonly weekdayId: WeekdayId,
  ) {}

  get mode(): ShownMode {
    return this.shownMode
  }

  get reference(): DateTime {
    return this.shownReference
  }

  get days(): Term {
    return termAround(this.mode, this.reference, this.weekdayId)
  }

  /** Where one tap leads. */
  get neighbours(): Term[] {
    const after = (tap: (from: ShownTerm) => void): Term => {
      const other = this.around(this.reference)
      tap(other)
      return other.days
    }
    const tabs = [DISP_MODE_DAY, DISP_MODE_WEEK, DISP_MODE_MONTH] as const
    const moves = [TermMove.PREVIOUS, TermMove.NEXT].filter((move) => this.canMove(move))
    return [
      ...moves.map((move) => after((from) => from.move(move))),
      ...tabs.map((mode) => after((from) => from.showAs(mode))),
    ]
  }

  /** The year stands apart. */
  get title(): { readonly term: string; readonly year: string } {
    const { mode, reference } = this
    const days = mode === DISP_MODE_WEEK ? this.weekOf(reference) : [reference]
    const term = days.map((day) => formatDate(day, mode === DISP_MODE_MONTH ? 'M' : 'M / D')).join(' - ')
    return { term, year: formatDate(days[0], 'YYYY') }
  }

  /** The same kind of term around another day. */
  around(day: DateTime): ShownTerm {
    const other = new ShownTerm(day, this.weekdayId)
    other.shownMode = this.mode
    return other
  }

  showAs(mode: ShownMode): void {
    this.shownMode = mode
    this.jumpTo(this.reference)
    if (isoDay(this.reference) < OLD_DATE) this.shownReference = localDate(OLD_DATE)!
  }

  /** To the term around a day, or around the nearest one that can be shown. */
  jumpTo(day: DateTime): void {
    const [first, last] = [localDate(OLD_DATE)!, DateTime.local()]
    const shown = isoDay(day) < OLD_DATE ? first : isoDay(day) > isoDay(last) ? last : day
    this.shownReference = this.mode === DISP_MODE_WEEK ? this.weekOf(shown)[0] : shown
  }

  canMove(move: TermMove): boolean {
    const { from, to } = this.days
    return move === TermMove.PREVIOUS ? from > OLD_DATE : to < isoDay(DateTime.local())
  }

  move(move: TermMove): void {
    if (this.canMove(move)) this.shownReference = this.moved(move)
  }

  private moved(move: TermMove): DateTime {
    const { mode, reference } = this
    if (mode === DISP_MODE_WEEK) {
      const [first, last] = this.weekOf(reference.plus({ weeks: move }))
      // The oldest week may begin before the oldest day.
      const isOldest = isoDay(first) <= OLD_DATE && isoDay(last) >= OLD_DATE
      return move === TermMove.PREVIOUS && isOldest ? localDate(OLD_DATE)! : first
    }
    if (mode !== DISP_MODE_MONTH) return reference.plus({ days: move })
    const today = DateTime.local()
    // A month after the end of the last one is still to come.
    const isLate = isoDay(reference) >= isoDay(today.minus({ months: 1 }))
    const isLastMonth = isLate && isoDay(reference) < isoDay(today.startOf('month'))
    return move === TermMove.NEXT && isLastMonth ? today : reference.plus({ months: move })
  }

  private weekOf(day: DateTime): [first: DateTime, last: DateTime] {
    return getStartWeekByInterval(day, this.weekdayId)
  }
}
