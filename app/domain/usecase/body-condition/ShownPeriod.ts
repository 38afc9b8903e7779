import { DateTime, formatDate, isoDay, localDate } from '@/base/dates'
import { translate } from '@/base/translation'
import { OLD_DATE } from '@/domain/usecase/activity-detail/terms'

export enum BodyConditionDispModeType {
  DISP_MODE_1MONTH = 0,
  DISP_MODE_3MONTH = 1,
  DISP_MODE_1YEAR = 2,
}

/** Both days are among those shown, at their midnight. */
export interface Period {
  readonly mode: BodyConditionDispModeType
  readonly start: DateTime
  readonly end: DateTime
}

/** A period that doesn't end today consists of whole months: of `ahead` more than one, or of a whole year. */
const blocks = {
  [BodyConditionDispModeType.DISP_MODE_1MONTH]: { months: 1, ahead: 0, unit: 'month' },
  [BodyConditionDispModeType.DISP_MODE_3MONTH]: { months: 3, ahead: 2, unit: 'month' },
  [BodyConditionDispModeType.DISP_MODE_1YEAR]: { months: 12, ahead: 0, unit: 'year' },
} as const

/** The months or the year whose trends somebody looks at, and where they can go from there. */
export class ShownPeriod implements Period {
  mode = BodyConditionDispModeType.DISP_MODE_1MONTH
  start!: DateTime
  end!: DateTime
  /** Whether it reaches back from today instead of from the end of a month. */
  private isTodayMode!: boolean

  constructor() {
    this.goToToday()
  }

  /** Without the day, and one month only once. */
  get title(): string {
    const { mode, start, end } = this
    const ends = mode === BodyConditionDispModeType.DISP_MODE_1MONTH ? [end] : [start, end]
    return ends.map((day) => formatDate(day, translate('STR_TRENDS_DATE_FORMAT'))).join(' - ')
  }

  get endsToday(): boolean {
    return isoDay(this.end) === isoDay(DateTime.local())
  }

  canGoBack(): boolean {
    return isoDay(this.start) > OLD_DATE
  }

  canGoForward(): boolean {
    return this.end < DateTime.local().endOf(this.block.unit).startOf('day')
  }

  showAs(mode: BodyConditionDispModeType): void {
    this.mode = mode
    this.endOn(this.end, this.isTodayMode)
  }

  goToToday(): void {
    this.endOn(DateTime.local().startOf('day'), true)
  }

  goBack(): void {
    const { ahead, unit } = this.block
    if (this.canGoBack()) this.endOn(this.end.startOf(unit).minus({ months: ahead, days: 1 }), false)
  }

  /** First to the end of the month or year that has begun. */
  goForward(): void {
    if (this.canGoForward()) this.endOn(this.endOfBlock(this.end.plus({ days: 1 })), false)
  }

  private get block() {
    return blocks[this.mode]
  }

  private endOfBlock(day: DateTime): DateTime {
    const { ahead, unit } = this.block
    return day.plus({ months: ahead }).endOf(unit).startOf('day')
  }

  private endOn(end: DateTime, isTodayMode: boolean): void {
    const { months } = this.block
    this.isTodayMode = isTodayMode
    this.end = end
    this.start = isTodayMode
      ? end.minus({ months }).plus({ days: 1 })
      : end.startOf('month').minus({ months: months - 1 })
    if (isTodayMode) return
    if (isoDay(this.start) < OLD_DATE) {
      this.start = localDate(OLD_DATE)!
      this.end = this.endOfBlock(this.start)
    } else if (this.start > DateTime.local()) this.goToToday()
  }
}
