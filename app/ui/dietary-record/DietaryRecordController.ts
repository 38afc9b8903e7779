import { DateTime, formatDate, isoDay, localDate } from '@/base/dates'
import type { Parameters } from '@/base/location'
import { DateMaxMinValue } from '@/domain/entity/constant/settings'
import type { CalendarModalUseCaseServiceImplement } from '@/domain/usecase/shared/calendar/CalendarModalUseCaseServiceImplement'
import calendar from '@/domain/usecase/shared/calendar/module'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import { TabItem } from '@/domain/usecase/shared/navigation/tabs'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { onNewDay } from '@/ui/shared/onNewDay'
import { MainScreen } from '@/ui/shared/tab-control/MainScreen'
import { DayInput } from './DayInput'

const OLDEST = localDate(DateMaxMinValue.VitrelRange.MIN_DATE)!

/** What both screens of the diet have: the day between its arrows, and the ways out. They share a place in the history. */
export abstract class DietaryRecordController extends MainScreen {
  static readonly feature = calendar
  static readonly inject = ['viewHistoryUseCaseService', 'calendarModalUseCaseService', 'backKeyService'] as const

  /** Opened from another screen, to which it leads back, and not by its tab. */
  readonly isNavigationMode: boolean
  input: DayInput
  private readonly stopListening = onNewDay((former) => {
    if (isoDay(this.baseTime) === former) this.show(this.todayDate)
  })

  constructor(
    history: ViewHistoryUseCaseServiceImplement,
    private readonly calendar: CalendarModalUseCaseServiceImplement,
    backKey: BackKeyService,
    { baseTime, isNavigationMode }: Parameters,
  ) {
    super(history)
    this.input = new DayInput((baseTime && localDate(baseTime)) || this.todayDate)
    this.isNavigationMode = isNavigationMode === 'true'
    if (this.isNavigationMode) backKey.updateBackKeyDownAction(this.back, () => !this.input.isLoading)
  }

  ended(): void {
    this.stopListening()
  }

  /** The screen may have stood open overnight, and the morning's weight belongs to the morning. */
  get todayDate(): DateTime {
    return DateTime.local()
  }

  get baseTime(): DateTime {
    return this.input.baseTime
  }

  yearString(): string {
    return formatDate(this.baseTime, 'YYYY')
  }

  monthDayString(): string {
    return formatDate(this.baseTime, 'M / D')
  }

  isMoveLeftEnabled(): boolean {
    return this.baseTime > OLDEST
  }

  isMoveRightEnabled(): boolean {
    return isoDay(this.baseTime) < isoDay(this.todayDate)
  }

  onMoveLeftClick(): void {
    if (this.isMoveLeftEnabled()) this.show(this.baseTime.minus({ days: 1 }))
  }

  onMoveRightClick(): void {
    if (this.isMoveRightEnabled()) this.show(this.baseTime.plus({ days: 1 }))
  }

  readonly onDateClicked = () =>
    this.calendar.openCalendarModal(
      (day) => this.show(day),
      () => {},
      this.baseTime,
    )

  readonly back = () => this.history.pop('popToBottomAnimation')

  currentTab(): TabItem {
    return TabItem.DIETARY_RECORD
  }

  /** The other of the two screens, for the same day. */
  protected switchTo(route: string): void {
    const mode = this.isNavigationMode ? '&isNavigationMode=true' : ''
    this.history.replace(`${route}?baseTime=${isoDay(this.baseTime)}${mode}`)
  }

  /** The calendar offers every day, also the one on show: its input stays, with what it has told. */
  private show(day: DateTime): void {
    const shown = DateTime.max(OLDEST, DateTime.min(day, this.todayDate))
    if (isoDay(shown) !== isoDay(this.baseTime)) this.input = new DayInput(shown)
  }
}
