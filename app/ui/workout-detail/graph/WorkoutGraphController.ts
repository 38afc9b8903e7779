/*
 * Reads the samples and laps of one workout and hands out `draw`, a function that puts its graph
 * into an element. Construction starts the loading, which fills the fields and ends in the first
 * `draw`; a change of axis or series replaces that function. Calling it sets `graph`, on which the
 * read-out and its place depend. From then on fingers and a timer go through one method, which
 * moves the cursor, reads the point, tells the rest of the app and has the read-out drawn.
 */
import { rootScope } from '@/base/Scope'
import { after, delay } from '@/base/timers'
import { translate } from '@/base/translation'
import { isSwimBasedEvent } from '@/domain/entity/workout/isSwimBasedEvent'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutGraphLapIndexData } from '@/domain/entity/workout/WorkoutGraphLapIndexData'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import {
  firstAxis,
  heartRateStatusOf,
  recordedKinds,
  type RecordedKinds,
} from '@/domain/usecase/workout-detail/graph/recordedKinds'
import type {
  GraphChoice,
  WorkoutDetailGraphUseCaseServiceImplement,
} from '@/domain/usecase/workout-detail/graph/WorkoutDetailGraphUseCaseServiceImplement'
import type { GraphPoint } from '@/domain/usecase/workout-detail/graphPoints'
import workoutDetail from '@/domain/usecase/workout-detail/module'
import type { XKind, YKind } from '@/domain/usecase/workout-detail/partsOfSport'
import type { WorkoutDetailDataUseCaseServiceImplement } from '@/domain/usecase/workout-detail/WorkoutDetailDataUseCaseServiceImplement'
import { HEART_RATE_STATUS_ALL } from '@/domain/usecase/workout-detail/workoutDetailDefine'
import type { WorkoutDetailUseCaseServiceImplement } from '@/domain/usecase/workout-detail/WorkoutDetailUseCaseServiceImplement'
import type { Filters } from '@/filter/Filters'
import { isSkipped, type Points } from './axisRanges'
import { drawProfile } from './drawProfile'
import { drawWorkoutGraph, type DrawnWorkout } from './drawWorkoutGraph'
import { linesOfAxis, linesOfSeries, type ReadOutLine } from './readOut'

/** Milliseconds: the screen comes in first, then the graph, and then what it says of its beginning. */
const BEFORE_GRAPH = 700
const BEFORE_READ_OUT = 750
/** The tap that opened the read-out doesn't close it. */
const SAME_TAP = 350

interface ReadOut {
  readonly index: number
  readonly openedAt: number
  readonly series: readonly ReadOutLine[]
  readonly axis: readonly ReadOutLine[]
}

/** Samples or laps: as stored, for what is read, and in the user's units, for the drawing. */
interface Drawable {
  /**
   * Both lists are read with the same index: the cursor finds it among the shown points, and the
   * read-out takes it from the stored ones.
   */
  readonly stored: Points
  readonly shown: Points
}
const none: Drawable = { stored: [], shown: [] }

/** The series of a workout over its distance, time or laps, with what a finger reads there. */
export class WorkoutGraphController {
  static readonly feature = workoutDetail
  static readonly inject = [
    'WorkoutDetailUseCaseService',
    'WorkoutDetailDataUseCaseService',
    'WorkoutDetailGraphUseCaseService',
    'ApplicationSettingCallService',
    'filters',
  ] as const

  /** Another one draws the graph anew. Null where there is nothing to draw, nothing until that is known. */
  draw?: ((host: HTMLElement) => void) | null = this.workout.isCustomWorkout ? null : undefined
  axis?: XKind
  choice: GraphChoice = { series: [], due: 0 }
  recorded: RecordedKinds = new Set()
  readOut?: ReadOut
  profile?: (host: HTMLElement) => void
  /** Seconds from the start of the session to the end of this leg. */
  splitTime?: number
  private heartRateStatus = HEART_RATE_STATUS_ALL.OK
  private samples = none
  private laps = none
  private lapIndex: readonly WorkoutGraphLapIndexData[] = []
  private graph?: DrawnWorkout
  /** Where the finger was, for each axis. */
  private readonly cursors: { [Kind in XKind]?: number } = {}
  /**
   * Turned off by letting go of the graph, and on again by reading a point. Until then a redraw
   * brings no read-out.
   */
  private isReadOutWanted = true
  private stopWaiting?: () => void
  private isEnded = false
  private readonly units = this.data.getUnitData(this.event, true) as { readonly [Kind in XKind | YKind]?: string }

  constructor(
    private readonly details: WorkoutDetailUseCaseServiceImplement,
    private readonly data: WorkoutDetailDataUseCaseServiceImplement,
    private readonly graphs: WorkoutDetailGraphUseCaseServiceImplement,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getLanguage'>,
    private readonly filters: Filters,
    private readonly workout: WorkoutInformationData,
    private readonly session: number | null,
    private readonly drawReadOut: () => void,
  ) {
    void this.load()
  }

  /** The next workout has a graph of its own. */
  ended(): void {
    // A load under way can't be called back. It looks at this after its last wait and then leaves
    // the graph as it was.
    this.isEnded = true
    this.stopWaiting?.()
  }

  get event(): WorkoutEvent {
    return this.workout.event ?? WorkoutEvent.UN_DEFINE
  }

  isShowLowHeartRateMessage(): boolean {
    return !isSwimBasedEvent(this.event) && this.heartRateStatus !== HEART_RATE_STATUS_ALL.OK
  }

  readonly chooseAxis = (axis: XKind): void => {
    this.axis = axis
    // Kept in the service with the workout's id: a later controller with the same service takes
    // the axis up, for this workout only.
    this.graphs.chosenAxis = { workoutId: this.workout.workoutId!, axis }
    this.drawAnew()
  }

  readonly toggleSeries = (kind: YKind): void => {
    this.choice = this.graphs.setIsGraph(kind, this.choice, this.event)
    this.drawAnew()
  }

  readonly onToolTipClicked = (): void => {
    // Without an index `show` closes the read-out. A tap 200 ms after the opening is ignored, one
    // after 400 ms closes it.
    if (performance.now() - this.readOut!.openedAt > SAME_TAP) this.show()
  }

  /** Where the read-out stands between the edges of the graph, from 0 to 1. */
  get place(): number {
    return this.graph!.placeOf(this.readOut!.index)
  }

  private async load(): Promise<void> {
    const id = this.workout.workoutId!
    // The legs are fetched during the pause, so the wait is the longer of the two: legs after 200
    // ms still leave it at 700, legs after 900 make it 900.
    const [before] = await Promise.all([this.readLegs(), delay(BEFORE_GRAPH)])
    const [series, laps] = await Promise.all([this.details.getWorkoutGraphData(id), this.details.getWorkoutLapData(id)])
    if (this.isEnded) return
    this.samples = this.drawable(this.data.getGraphData(series, this.event, before))
    if (!series || !this.samples.stored.length) return void (this.draw = null)
    this.laps = this.drawable(this.data.getLapGraphData(laps ?? [], this.event))
    this.lapIndex = series.lapIndex ?? []
    this.heartRateStatus = heartRateStatusOf(this.samples.stored)
    this.recorded = recordedKinds(series, this.laps.stored, this.event)
    const { chosenAxis: chosen } = this.graphs
    const isSame = chosen?.workoutId === id && this.recorded.has(chosen.axis)
    this.axis = isSame ? chosen.axis : firstAxis(this.recorded, this.event, this.laps.stored.length)
    this.choice = this.graphs.initIsGraph(this.event, (kind) => this.recorded.has(kind))
    if (this.recorded.has('altitude')) this.profile = (host) => drawProfile(host, this.samples.shown)
    this.drawAnew()
  }

  /** Returns the seconds of the session that had passed before this leg. */
  private async readLegs(): Promise<number> {
    const legs = (this.session && (await this.details.getMultiSportsChildren(this.session))) || []
    const place = legs.findIndex(({ workoutId }) => workoutId === this.workout.workoutId)
    // Sums in hundredths and rounds down once at the end. Legs of 600.50 and 300.70 seconds make
    // 901, while their whole seconds alone would make 900.
    const timeOf = (count: number): number => {
      const times = legs.slice(0, count).map((leg) => [leg.measurementTime ?? 0, leg.measurementTimeCentisecond ?? 0])
      return Math.floor(times.reduce((sum, [seconds, hundredths]) => sum + seconds * 100 + hundredths, 0) / 100)
    }
    // With legs of 600, 1200 and 900 seconds, the second has a split time of 1800 and 600 before
    // it. A workout that isn't among the legs gets the sum of them all, 2700, for both.
    if (legs.length) this.splitTime = timeOf(place < 0 ? legs.length : place + 1)
    return timeOf(place < 0 ? legs.length : place)
  }

  private drawable(stored: Points): Drawable {
    return { stored, shown: this.data.getConvertGraphData(stored, this.event) }
  }

  /** Laps have no altitude of their own. */
  private get series(): readonly YKind[] {
    // The choice itself keeps the altitude, which comes back with another axis.
    return this.choice.series.filter((kind) => this.axis !== 'lap' || kind !== 'altitude')
  }

  /** A pool has its lengths among the samples. */
  private get drawn(): Drawable {
    return this.axis === 'lap' && this.event !== WorkoutEvent.POOL_SWIM ? this.laps : this.samples
  }

  private drawAnew(): void {
    const { axis, event } = this
    if (!axis) return void (this.draw = null)
    const { series } = this
    const points = this.drawn.shown
    // Axis, series and points are held by the function, so a change of them needs a new one. The
    // language is asked for at each call.
    this.draw = (host) => {
      // A timer left from the graph before would open its read-out on the new one, perhaps at an
      // index meant for another axis.
      this.stopWaiting?.()
      this.readOut = undefined
      const language = this.settings.getLanguage()
      const shown = { event, axis, series, points, language, unitOf: this.unitOf }
      this.graph = drawWorkoutGraph(host, shown, { show: this.show, moved: this.drawReadOut })
      const first = points.findIndex((point) => typeof point[axis] === 'number' && !isSkipped(point, axis, event))
      // A pool swim begins at its first length each time. Elsewhere the finger's last place on
      // this axis comes back, or the first usable point if there is none.
      const index = event === WorkoutEvent.POOL_SWIM ? first : (this.cursors[axis] ?? first)
      if (!this.isReadOutWanted || !series.length || index < 0) return
      // The cursor stands there at once. The read-out follows 750 ms later, unless a finger or
      // another drawing comes first.
      this.graph.moveCursor(index)
      this.stopWaiting = after(BEFORE_READ_OUT, () => this.show(index))
    }
  }

  /** The finger is at a point, or has let go of the last one. The map shows the same place. */
  private readonly show = (index?: number): void => {
    this.stopWaiting?.()
    // The same point again changes nothing, so `openedAt` keeps the time of the first. Letting go
    // passes on even with no read-out open.
    if (index !== undefined && index === this.readOut?.index) return
    const axis = this.axis!
    this.isReadOutWanted = index !== undefined
    this.cursors[axis] = index
    this.graph!.moveCursor(index)
    this.readOut = index === undefined ? undefined : this.read(index)
    // The index goes out with the length of its list, since the third of 10 laps and the third of
    // 3600 samples are different places.
    if (index === undefined) rootScope.broadcast('reset-graph')
    else rootScope.broadcast('change-graph', axis, index, this.drawn.stored.length)
    this.drawReadOut()
  }

  private read(index: number): ReadOut {
    const { event, axis, filters, unitOf } = this
    // The style comes last and replaces that of the sample, in a pool even when no lap is found.
    const point = { ...this.drawn.stored[index], ...this.styleOf(index) }
    const read = { event, axis: axis!, series: this.series, point }
    return {
      index,
      openedAt: performance.now(),
      series: linesOfSeries(filters, unitOf, read),
      axis: linesOfAxis(filters, unitOf, read),
    }
  }

  /** Only the laps know how a length was swum. */
  private styleOf(index: number): Pick<GraphPoint, 'style'> {
    if (this.event !== WorkoutEvent.POOL_SWIM) return {}
    // From the sample to its lap and on to the lap's style: an entry with `graphIndex` 4 and
    // `lapNumber` 3 gives sample 4 the style of lap 3.
    const lapNumber = this.lapIndex.find(({ graphIndex }) => graphIndex === index)?.lapNumber
    return { style: this.laps.stored.find(({ lap }) => lap === lapNumber)?.style }
  }

  private readonly unitOf = (kind: XKind | YKind): string => translate(this.units[kind])
}
