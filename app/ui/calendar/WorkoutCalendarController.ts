/*
 * Keeps the state of the workout calendar: the month on show, its weeks, the distances of the
 * chosen sport and what was done on the chosen day. These are read apart from each other and may
 * answer in any order, so figures and days are compared with the present choice before they are
 * taken. A change of month goes through one method, which keeps it between the oldest month and
 * today, then reads figures and lays weeks. Weeks in sight are laid first and those around them a
 * moment later. The chosen day is handed to the days service when a workout or an activity is
 * opened, and the next screen starts from there.
 */
import { DateTime, formatDate, isoDay, localDate } from '@/base/dates'
import { onShellEvent } from '@/base/shell'
import { after } from '@/base/timers'
import { translate } from '@/base/translation'
import { DateMaxMinValue, withoutMind } from '@/domain/entity/constant/settings'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { CalendarActivityData } from '@/domain/usecase/calendar/CalendarActivityData'
import type { CalendarWorkoutData } from '@/domain/usecase/calendar/CalendarWorkoutData'
import { DispMode, eventOf } from '@/domain/usecase/calendar/DispMode'
import calendar from '@/domain/usecase/calendar/module'
import { weekAt, weekOf, type Week } from '@/domain/usecase/calendar/weeks'
import type { WorkoutCalendarDispModeUseCaseServiceImplement } from '@/domain/usecase/calendar/WorkoutCalendarDispModeUseCaseServiceImplement'
import type {
  TermFigures,
  WorkoutCalendarTermsDataUseCaseServiceImplement,
} from '@/domain/usecase/calendar/WorkoutCalendarTermsDataUseCaseServiceImplement'
import type { WorkoutCalendarUseCaseServiceImplement } from '@/domain/usecase/calendar/WorkoutCalendarUseCaseServiceImplement'
import { categorizeAndAggregateWorkoutData, type WorkoutDailyInfo } from '@/domain/usecase/calendar/WorkoutDailyInfo'
import type { ReviewPrompterUseCaseServiceImplement } from '@/domain/usecase/review-prompt/ReviewPrompterUseCaseServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { TabDestination, TabItem } from '@/domain/usecase/shared/navigation/tabs'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { CustomPickerServiceImplement } from '@/domain/usecase/shared/picker/CustomPickerServiceImplement'
import {
  WorkoutTransitionPattern,
  type WorkoutDetailSharedServiceImplement,
} from '@/domain/usecase/shared/workout/WorkoutDetailSharedServiceImplement'
import type { Filters } from '@/filter/Filters'
import { systemOf } from '@/filter/measure'
import { MainScreen } from '@/ui/shared/tab-control/MainScreen'

const OLDEST = localDate(DateMaxMinValue.MIN_DATE)!
/** The keys of the units on land and in the pool end so. */
const units = { METER: ['051', '437'], MILE: ['050', '438'] }
/** Weeks beyond those in sight, so that the next month is there when a finger pulls it. */
const REACH = 5
/** They come once the month stands, also on a slow phone. */
const STANDS = 150

/** All workouts by their days. Days are "2024-06-09"; the month on show is its first day. */
export class WorkoutCalendarController extends MainScreen {
  static readonly feature = calendar
  /**
   * In the order of the constructor's parameters. The number of weeks in sight isn't among them
   * and has to be given by whoever makes the screen.
   */
  static readonly inject = [
    'workoutCalendarUseCaseService',
    'workoutCalendarTermsDataUseCaseService',
    'workoutCalendarDispModeUseCaseService',
    'ApplicationSettingCallService',
    'customPickerService',
    'viewHistoryUseCaseService',
    'WorkoutDetailSharedService',
    'filters',
    'reviewPrompterUseCaseService',
  ] as const

  today = isoDay(DateTime.local())
  showMonth: DateTime
  lastShowDay: string
  /** Those in sight, and as far as a finger can pull others there. */
  weeks: readonly Week[] = []
  /**
   * Holds until the stored mode has been read.
   */
  mode = DispMode.DIST
  modes: readonly DispMode[] = []
  /** None until they are read. */
  monthFigures?: TermFigures
  /**
   * By the number of the week. They hold for the present mode only, but stay when the month
   * changes.
   */
  weekFigures: ReadonlyMap<number, TermFigures> = new Map()
  showWorkouts: readonly CalendarWorkoutData[] = []
  /** Null where nothing is known of the day; not there yet until the first answer. */
  showActivity?: CalendarActivityData | null
  /** Of each week, by its number, whether its days were read since the screen was opened. */
  readonly readings = new Map<number, boolean>()
  /**
   * Read once, because the numbers of the weeks are counted from it and would no longer fit those
   * already laid.
   */
  readonly firstDay = this.settings.getWeekdayId()
  /** Whoever comes back to the app may do so on another day. */
  private readonly stopListening = onShellEvent('resume', () => this.checkToday())

  constructor(
    private readonly days: WorkoutCalendarUseCaseServiceImplement,
    private readonly terms: WorkoutCalendarTermsDataUseCaseServiceImplement,
    private readonly dispModes: WorkoutCalendarDispModeUseCaseServiceImplement,
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly pickers: CustomPickerServiceImplement,
    history: ViewHistoryUseCaseServiceImplement,
    private readonly detail: WorkoutDetailSharedServiceImplement,
    private readonly filters: Filters,
    private readonly reviews: Pick<ReviewPrompterUseCaseServiceImplement, 'setCanReviewFromCalendar'>,
    /** How many weeks are in sight. */
    readonly showWeek: number,
  ) {
    super(history)
    // The user must be known before the weeks and the day are read below.
    days.setUserId(settings.getUserId())
    this.lastShowDay = days.lastShowDay ?? this.today
    // The month is moved into the range of the calendar, the chosen day isn't.
    this.showMonth = this.monthOf(localDate(this.lastShowDay)!)
    this.layWeeks(0)
    after(STANDS, () => this.layWeeks(REACH))
    // This also reads the first figures, as they depend on the mode.
    void this.readMode()
    void this.selectCell(this.lastShowDay)
  }

  /**
   * Without this the listener would go on calling a screen that is closed, and its requests to the
   * web would run on.
   */
  ended(): void {
    this.stopListening()
    this.days.cancelWebCommunication()
  }

  get event(): WorkoutEvent {
    return eventOf(this.mode)
  }

  get title(): string {
    return translate('STR_CALENDAR-MONTH', { month: formatDate(this.showMonth, 'MMM'), year: this.showMonth.year })
  }

  /** The first week of the month on show. */
  get topWeek(): number {
    // Weeks are numbered on without a break over months and years, so others are found by adding
    // to this number.
    return weekOf(isoDay(this.showMonth), this.firstDay)
  }

  get hasMind(): boolean {
    return !withoutMind.has(this.settings.getCountry())
  }

  get unit(): string {
    // The first key of a pair is for land, the second for the pool.
    return translate(`STR_WORKOUT_DETAIL-${units[systemOf(this.settings)][this.mode === DispMode.POOL_SWIM ? 1 : 0]}`)
  }

  /** A distance in the unit of the mode, which stands beside it. */
  lengthOf(meters: number | null, period: 'day' | 'week' | 'month'): string {
    const isPool = this.mode === DispMode.POOL_SWIM
    return isPool ? this.filters.pooldistance(meters, period, true) : this.filters.distance(meters, period, 1, true)
  }

  /** Mostly a whole number. */
  goalOf(meters: number, period: 'week' | 'month'): string {
    // Takes away a last zero only behind a point or comma: "40.0" and "40,0" become "40", while
    // "42.5" and "100" stay.
    return this.lengthOf(meters, period).replace(/[.,]0$/, '')
  }

  infoOf(day: string): WorkoutDailyInfo {
    return categorizeAndAggregateWorkoutData(this.days.getWorkouts(day, this.event))
  }

  canMove(months: number): boolean {
    // A step that the range undoes leads nowhere. On 21 June, with June on show, one month on is
    // brought back to June. The plus signs compare the times, since two date objects are never
    // equal themselves.
    return +this.monthOf(this.showMonth.plus({ months })) !== +this.showMonth
  }

  move(months: number): void {
    // Today is the upper end of the range, so it is read anew before a month is chosen. Otherwise
    // a new month couldn't be reached on an app left open overnight.
    this.checkToday()
    this.show(this.showMonth.plus({ months }))
  }

  readonly todayButton = () => {
    this.checkToday()
    this.show(localDate(this.today)!)
    void this.selectCell(this.today)
  }

  readonly changeMonthByPicker = () => {
    this.checkToday()
    const { year, month } = this.showMonth
    // Both ends count, hence the one added: 2012 to 2024 are 13 years, and 2024 has index 12.
    const years = Array.from({ length: localDate(this.today)!.year - OLDEST.year + 1 }, (_, at) => OLDEST.year + at)
    // The pattern of the title is filled without a month, so that what a language writes beside
    // the year is kept.
    const write = (value: number): string => translate('STR_CALENDAR-MONTH', { month: '', year: value }).trim()
    const wheels = [
      {
        options: Array.from({ length: 12 }, (_, at) => ({
          text: formatDate(OLDEST.set({ month: at + 1 }), 'MMMM'),
          value: at + 1,
        })),
        selectedIndex: month - 1,
      },
      { options: years.map((value) => ({ text: write(value), value })), selectedIndex: year - OLDEST.year },
    ]
    // The language says in which order.
    const isYearFirst = this.title.startsWith(String(year))
    this.pickers.custom(isYearFirst ? wheels.toReversed() : wheels, (result) => {
      const chosen = result.map((one) => (typeof one === 'string' ? 0 : Number(one.value)))
      const [chosenMonth, chosenYear] = isYearFirst ? chosen.toReversed() : chosen
      // The wheels also offer months still to come in this year; these end at the month of today.
      this.show(DateTime.local(chosenYear, chosenMonth))
    })
  }

  readonly changeShowItem = (mode: DispMode) => {
    this.dispModes.setCalendarDispMode(mode)
    this.mode = mode
    // The numbers of the weeks don't tell the sport, so old distances would stand under the new
    // one until its answer came.
    this.weekFigures = new Map()
    void this.readFigures()
  }

  /** What was shown before stays until all that is known of the day is there. */
  async selectCell(day: string): Promise<void> {
    // Set before anything is awaited: the day is marked at once, and answers can be checked
    // against it.
    this.lastShowDay = day
    const [workouts, activity] = await Promise.all([
      this.days.getWorkoutInfoListSelectDate(day),
      this.days.getActivityData(day).catch(() => null),
    ])
    // Another day was chosen in the meantime, and its own call will fill the screen.
    if (day !== this.lastShowDay) return
    this.showWorkouts = workouts
    this.showActivity = activity
    // Comes last, so that the list needn't wait for the web, and not at all for a day that was
    // left.
    await this.days.getGPSDataFromWeb()
  }

  readonly clickWorkout = ({ workoutId, workoutKind }: CalendarWorkoutData) => {
    this.detail.setTransition(WorkoutTransitionPattern.CALENDAR, workoutId)
    // Kept in the service because this screen is replaced. The one made on the way back starts
    // from this day.
    this.days.lastShowDay = this.lastShowDay
    const isSession = workoutKind === WorkoutEvent.MULTI_SPORTS
    this.history.replaceRootRoute(`/workout-detail${isSession ? '?isMultiSportsAll=true' : ''}`, 'pushAnimation')
  }

  readonly clickDailyActivity = () => {
    this.days.lastShowDay = this.lastShowDay
    // The day is passed on only where something is known of it.
    const query = this.showActivity ? [`selectedDate=${this.lastShowDay}`] : null
    this.history.push('/activity-detail', 'pushAnimation', query)
  }

  currentTab(): TabItem {
    return TabItem.CALENDAR
  }

  protected override leave(route: TabDestination): void {
    // Whoever looks at their goals finds the same day again.
    if (route === TabDestination.TARGET_SETTINGS) return super.leave(route)
    // There somebody who has looked back on a month may be asked what they think of the app.
    if ([TabDestination.DASHBOARD, TabDestination.TREND].includes(route)) this.reviews.setCanReviewFromCalendar()
    // Forgotten, so that the calendar next opens at today.
    this.days.lastShowDay = null
    this.history.replaceRootRoute(route)
  }

  private async readMode(): Promise<void> {
    // Asked for before the mode is awaited, so both are under way together, and the figures
    // needn't wait for the options.
    const options = this.dispModes.getDispSettingOptions()
    this.mode = await this.dispModes.getCalendarDispMode()
    void this.readFigures()
    this.modes = await options
  }

  /** The nearest month that the calendar has. */
  private monthOf(day: DateTime): DateTime {
    // First not after today, then not before the oldest day, and only then the start of the month:
    // 1 August 2024 seen on 21 June gives 1 June.
    return DateTime.max(OLDEST, DateTime.min(day, localDate(this.today)!)).startOf('month')
  }

  private show(day: DateTime): void {
    const month = this.monthOf(day)
    // The date object is replaced only for another month. Late figures are told apart by that
    // object, so an equal one put in its place would have good answers thrown away.
    if (+month === +this.showMonth) return
    this.showMonth = month
    // The figure of the old month must not stand under the new title. Those of the weeks can stay,
    // as a week has the same distance in either month.
    this.monthFigures = undefined
    void this.readFigures()
    // The first and last week in sight are enough to look for, as the weeks laid have no gaps. One
    // month on they are there already; after a leap by the picker they aren't and are laid at
    // once.
    const isLaid = [0, this.showWeek - 1].every((at) => this.weeks.some(({ number }) => number === this.topWeek + at))
    if (!isLaid) this.layWeeks(0)
    // Several quick steps leave several timers. Each lays the weeks around the month that is on
    // show when it fires.
    after(STANDS, () => this.layWeeks(REACH))
  }

  private layWeeks(reach: number): void {
    const known = new Map(this.weeks.map((week) => [week.number, week]))
    const first = this.topWeek - reach
    this.weeks = Array.from(
      { length: this.showWeek + 2 * reach },
      (_, at) => known.get(first + at) ?? weekAt(first + at, this.firstDay),
    )
    // Being asked for is enough, even if the answer isn't there yet.
    const unread = this.weeks.filter(({ number }) => !this.readings.has(number))
    // Weeks are read as one stretch from first to last. After the opening the unread ones lie on
    // both sides of those in sight, and a single stretch would read these again.
    void this.readWeeks(unread.filter(({ number }) => number < this.topWeek))
    void this.readWeeks(unread.filter(({ number }) => number >= this.topWeek))
  }

  private async readWeeks(weeks: readonly Week[]): Promise<void> {
    if (!weeks.length) return
    // Noted before waiting, so that a second laying doesn't ask for the same weeks again.
    for (const { number } of weeks) this.readings.set(number, false)
    await this.days.getWorkoutIDListWithTerm(weeks[0].from, weeks.at(-1)!.to)
    for (const { number } of weeks) this.readings.set(number, true)
  }

  private async readFigures(): Promise<void> {
    // Month, mode and weeks are held as they are now, since they may change while the answers are
    // awaited.
    const { showMonth: month, mode, event, topWeek, showWeek, firstDay } = this
    const weeks = Array.from({ length: showWeek }, (_, at) => weekAt(topWeek + at, firstDay))
    const [figures, ofWeeks] = await Promise.all([
      this.terms.getMonthlyDistanceData({ from: isoDay(month), to: isoDay(month.endOf('month')) }, event),
      this.terms.getWeeklyDistanceData(weeks, event),
    ])
    // Somebody may have gone on to another month or sport.
    if (month !== this.showMonth || mode !== this.mode) return
    this.monthFigures = figures
    // The answers belong to the weeks by position. New ones go over old ones of the same number,
    // and other weeks keep theirs.
    this.weekFigures = new Map([...this.weekFigures, ...weeks.map(({ number }, at) => [number, ofWeeks[at]] as const)])
  }

  private checkToday(): void {
    // Moves the mark and the upper end of the range, but neither the month on show nor the chosen
    // day.
    this.today = isoDay(DateTime.local())
  }
}
