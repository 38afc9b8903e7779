/*
 * Makes scales from activity values, then hands them to the drawing helpers for bars, axes, goal
 * and the mark of the present. The caller keeps the scales and passes them from one method to the
 * next. What changes inside the service is only the goal: it raises the top of the vertical scale
 * and is drawn as line and flag, so it must be set before `getScaleY` and stay the same until the
 * goal is drawn. Language, clock style and first weekday are asked for whenever a label or the
 * present bar needs them.
 */
import { translate } from '@/base/translation'
import { COMMONLIMIT } from '@/domain/entity/constant/limits'
import { LanguageCode, TimeStyle, WeekdayId } from '@/domain/entity/constant/settings'
import { clockNow, DateType, DateUtil, type HalcyxDate } from '@/domain/entity/graph/forScreens'
import type { ActivityMode } from '@/domain/usecase/activity-detail/ActivityDetailData'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { hourOnDial, inHalfOfDay } from '@/filter/timeFilters'
import { drawAxisBelow, drawAxisBeside, drawBars, drawFlag, drawLevel, drawPill } from './draw'
import { linear, slots, type Margin, type Range, type Scale } from './plot'
import { TimeTickValuesUtil } from './TimeTickValuesUtil'

/**
 * Adds the service to the registry's types only; nothing is registered here at run time.
 */
declare module '@/base/registry' {
  interface Services {
    activityDetailGraphUseCaseService: ActivityDetailGraphUseCaseServiceImplement
  }
}

export type GraphId = 'step' | 'calorie' | 'sleep' | 'exercise' | 'mind'
export type GraphMode = ActivityMode | '1month' | '3month' | '1year'
type SideMargin = Pick<Margin, 'left' | 'right'>

export interface BarPoint {
  /** Clock time, such as "2024-06-09T18:00:00". */
  readonly time: string
  readonly value: number
}

/** Gives where the room of a time begins. */
export interface BandScale {
  /**
   * Undefined for a time that has no bar.
   */
  (time: string): number | undefined
  readonly bandwidth: number
  readonly times: readonly string[]
  /** The middle of each room, by its number. */
  readonly middles: Scale
}

/**
 * Outside the day mode, the values of these graphs are seconds.
 */
const isTimeGraph = (graphId: GraphId): boolean => graphId !== 'step' && graphId !== 'calorie'
const { LANGCODE, DIGITS_BREAK } = COMMONLIMIT

/** Draws the bars of daily activity one thing after the other, and writes what stands at the axes of all its graphs. */
export class ActivityDetailGraphUseCaseServiceImplement {
  static readonly inject = ['ApplicationSettingCallService'] as const
  /** The goal of the graph that is being drawn. */
  private targetValue?: number | null

  constructor(
    private readonly settings: Pick<
      ApplicationSettingCallServiceImplement,
      'getLanguage' | 'getTimeStyle' | 'getWeekdayId'
    >,
  ) {}

  /** Whoever draws with a goal sets it right before. */
  setTargetValue(graphId: GraphId, goals: { goalSteps?: number | null; goalCalorie?: number | null }): void {
    // Each graph other than steps takes the calorie goal. Null, undefined and 0 all mean that
    // there is no goal.
    this.targetValue = graphId === 'step' ? goals.goalSteps : goals.goalCalorie
  }

  getGraphData(graphId: GraphId, days: readonly { time: string; step: number; cal: number }[]): BarPoint[] {
    return days.map(({ time, step, cal }) => ({ time, value: graphId === 'step' ? step : cal }))
  }

  getBarScaleX({ left, right }: SideMargin, width: number, points: readonly BarPoint[]): BandScale {
    // A repeated time gets one room, at the place where it first stood.
    const times = [...new Set(points.map(({ time }) => time))]
    const middles = linear(slots(times.length), [left, width - right])
    // Bars are numbered by their middles, so half a number less is the left edge. With margins of
    // 50 and 10 in a width of 300, two bars have their middles at 110 and 230 and begin at 50 and
    // 170.
    const starts = new Map(times.map((time, index) => [time, middles(index - 0.5)]))
    return Object.assign((time: string) => starts.get(time), { bandwidth: middles(1) - middles(0), times, middles })
  }

  getLineScaleX({ left, right }: SideMargin, width: number): Scale {
    // 0 and 1 stand for the two ends of the field, which is what `createGoalLine` asks for.
    return linear([0, 1], [left, width - right])
  }

  getScaleY(yMargin: number, height: number, mode: GraphMode, points: readonly BarPoint[]): Scale {
    // The pixels run backwards because y grows downwards: with a height of 150 and a margin of 30,
    // zero lies at 120 and the top at 30.
    return linear([0, this.getTickConfig(mode, points)], [height - yMargin, yMargin])
  }

  /** The top of the values. A goal stays in sight, but not that of a whole day above its hours. */
  getTickConfig(mode: GraphMode, points: readonly BarPoint[]): number {
    const target = mode === 'day' ? 0 : (this.targetValue ?? 0)
    // Leaves 5 % of air above the highest value. The minimum of 5 keeps the scale from shrinking
    // to nothing when there are no points or all are 0.
    return Math.max(5, 1.05 * Math.max(target, ...points.map(({ value }) => value)))
  }

  createBarGraph(
    image: SVGElement,
    width: number,
    { middles }: BandScale,
    y: Scale,
    points: readonly BarPoint[],
  ): void {
    // The values go on without their times, so the points must be in the order of the times in the
    // band scale.
    const series = { values: points.map(({ value }) => value), fill: 'var(--fill)' }
    drawBars({ image, x: middles, y }, [series], { width, class: 'rect-graph-bar' })
  }

  createAxisX(image: SVGElement, gap: number, yMargin: number, height: number, mode: GraphMode, x: BandScale): void {
    const dates = x.times.map((time) => DateUtil.parse(time, 'UTC')!)
    // The outer edges of the first and last room, so that the axis spans whole bars and doesn't
    // end at their middles.
    const [left, right] = [-0.5, dates.length - 0.5].map(x.middles)
    const place = { image, x: x.middles, base: height - yMargin, left, right }
    const text = (index: number): string => this.setDateFormat(dates[index], mode)
    // Only a week tells the axis which bar is today's; it is -1 when today isn't among them.
    const now = mode === 'week' ? this.indexOfNow(x, mode) : undefined
    drawAxisBelow(place, { ticks: [...dates.keys()], text, gap, now })
  }

  createAxisY(
    image: SVGElement,
    { left, right }: SideMargin,
    width: number,
    y: Scale,
    mode: GraphMode,
    id: GraphId,
  ): void {
    const place = { image, y, left, right: width - right }
    const text = (value: number): string => this.setYAxisFormat(value, 'step', mode, true)
    drawAxisBeside(place, { ticks: y.ticks(4), text, gap: 11, unit: this.createAxisUnit(id, mode) })
  }

  createAxisUnit(graphId: GraphId, mode: GraphMode): string {
    if (!isTimeGraph(graphId)) return translate(`FMT_DASHBOARD-UNIT-${graphId === 'step' ? 'STEPS' : 'KCAL'}`).trim()
    // A day of sleep, exercise or mind shows beats per minute, which is why `setYAxisFormat`
    // doesn't write that day's values as hours and minutes.
    return mode === 'day' ? translate('FMT_DASHBOARD-UNIT-BPM').trim() : ''
  }

  /** Marks the present hour or day, where it is among the bars; the trends mark a week or a month too. */
  createTodayBar(
    image: SVGElement,
    width: number,
    yMargin: number,
    height: number,
    mode: GraphMode,
    x: BandScale,
  ): void {
    const start = this.getTodayBarX(x, mode)
    if (start === undefined) return
    // `start` is the left edge of the room; half a room is added to centre the pill on the bar.
    drawPill({ image, x: (left) => left + x.bandwidth / 2, base: height - yMargin }, start, { width })
  }

  getTodayBarX(x: BandScale, mode: GraphMode): number | undefined {
    // If nothing matches, the index is -1, the time read there is undefined, and so is the result
    // of the scale.
    return x(x.times[this.indexOfNow(x, mode)])
  }

  createGoalLine(image: SVGElement, x: Scale, y: Scale): void {
    if (this.targetValue) drawLevel({ image, y, left: x(0), right: x(1) }, this.targetValue, 'goalLine')
  }

  createGoalFlag(image: SVGElement, { left }: SideMargin, y: Scale): void {
    if (this.targetValue) drawFlag({ image, y, left, right: 0 }, this.targetValue)
  }

  /** What stands below a bar; a dot where a day has no number. The trends write their own. */
  setDateFormat(date: HalcyxDate, mode: GraphMode): string {
    if (mode === 'day') return this.getHourTime(date.hour())
    if (mode === 'week') return this.getWeekDay(date.day())
    if (mode !== 'month') return ''
    const isFirstOfWeek = date.day() === (this.settings.getWeekdayId() === WeekdayId.MONDAY ? 1 : 0)
    return isFirstOfWeek ? String(date.date()) : '·'
  }

  /** 0 is Sunday. */
  getWeekDay(day: number): string {
    // The keys count from 1 and the days from 0, so Sunday is `…-061` and Saturday `…-067`. In
    // Japanese the common ending is cut off, which leaves a single character.
    const name = translate(`STR_DAILY_ACTIVITY-06${day + 1}`)
    return this.settings.getLanguage() === LanguageCode.JA ? name.replace('曜日', '') : name
  }

  getHourTime(hour: number): string {
    // Every third hour is written, and 23 as well, so that the last bar of the day has a label.
    if (hour % 3 && hour !== 23) return ''
    if (this.settings.getTimeStyle() !== TimeStyle.TWELVE_TENSE) return String(hour)
    // Only 0 and 12 have no remainder and carry their half of the day; 15 is just "3".
    return hour % 12 ? String(hour % 12) : inHalfOfDay(hour, String(hourOnDial(hour)))
  }

  setYAxisFormat(value: number, graphId: GraphId, mode: GraphMode, isShown: boolean): string {
    if (!isShown) return ''
    if (isTimeGraph(graphId) && mode !== 'day') {
      // Seconds left over are cut, not rounded: 11,159 becomes 3:05.
      return `${Math.trunc(value / 3600)}:${String(Math.trunc((value % 3600) / 60)).padStart(2, '0')}`
    }
    const isFrench = LANGCODE.some((language) => language === this.settings.getLanguage())
    // Puts the separator after each digit that is followed by full groups of three up to the end:
    // in 12500 that is the 2. It expects whole numbers.
    return String(value).replace(/\d(?=(\d{3})+$)/g, `$&${isFrench ? DIGITS_BREAK.FR : DIGITS_BREAK.NORMAL}`)
  }

  /** Seconds; the end of the range gets none. */
  createTimeTickValue([lower, upper]: Range, graphId: GraphId): number[] {
    const minutes = (upper - lower) / 60
    const span =
      graphId === 'mind'
        ? TimeTickValuesUtil.graphTickValuesHalfSpan(minutes)
        : TimeTickValuesUtil.graphTickValuesSpan(minutes)
    // Without a count there are no ticks, and `span` isn't read at all.
    const count = TimeTickValuesUtil.graphTickValueCount(minutes, span) ?? 0
    return Array.from({ length: count }, (_, index) => lower + index * span! * 60)
  }

  private indexOfNow({ times }: BandScale, mode: GraphMode): number {
    const week = this.settings.getWeekdayId() === WeekdayId.MONDAY ? DateType.WEEK_MONDAY : DateType.WEEK_SUNDAY
    // The unit is what one bar covers: an hour, a week, a month, or a day for the modes not named.
    // The present need only fall into the same unit, so 18:42 belongs to the bar of 18:00.
    const type = { day: DateType.HOUR, '3month': week, '1year': DateType.MONTH }[mode as string] ?? DateType.DAY
    const now = clockNow()
    return times.findIndex((time) => DateUtil.isMatchedDate(DateUtil.parse(time, 'UTC'), now, type))
  }
}
