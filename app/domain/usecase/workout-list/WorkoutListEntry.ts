import { formatDate, type DateTime } from '@/base/dates'
import { translate } from '@/base/translation'
import { TimeStyle } from '@/domain/entity/constant/settings'
import { Weather } from '@/domain/entity/constant/workoutEntry'
import type { MultiSportsSummaryInformationData } from '@/domain/entity/workout/MultiSportsSummaryInformationData'
import { UpdateStatus, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutSummaryInformationData } from '@/domain/entity/workout/WorkoutSummaryInformationData'
import { writeClock } from '@/filter/timeFilters'

const { BIKE, INDOOR_BIKE, POOL_SWIM, OPEN_WATER_SWIM, MULTI_SPORTS } = WorkoutEvent

const isInMonthOf = (date: DateTime, other: DateTime): boolean => date.year === other.year && date.month === other.month

/** One row of the list. Its texts are made when they are shown: whoever deletes reads ten thousand rows without them. */
export class WorkoutListEntry {
  readonly event: WorkoutEvent
  /** On the web; a workout that only the phone has lacks it. */
  readonly id: string | null
  /** On the phone; of a session, its own. */
  readonly workoutId: number
  readonly date: DateTime | null
  readonly distance: number | null | undefined
  readonly speed: number
  readonly pace: number | null | undefined
  readonly note: string
  readonly weather: Weather
  readonly weatherText: string
  readonly isMeasurePulse: boolean
  readonly hasNotUploaded: boolean
  /** A month begins with it, seen from above. */
  readonly isHeader: boolean

  constructor(
    /** The place among those that were read together. */
    readonly index: number,
    private readonly data: WorkoutSummaryInformationData & MultiSportsSummaryInformationData,
    /** The next newer one. */
    newer: { readonly startDateTime?: DateTime | null } | undefined,
    private readonly timeStyle: TimeStyle,
  ) {
    this.event = data.event ?? MULTI_SPORTS
    this.id = data.id || null
    this.workoutId = data.workoutId ?? data.multiSportsId!
    this.date = data.startDateTime ?? null
    const isSwim = this.event === POOL_SWIM || this.event === OPEN_WATER_SWIM
    this.distance = isSwim ? (data.swimDistance ?? data.distance) : data.distance
    this.pace = isSwim ? data.swimPace : data.avePace
    this.speed = this.event === BIKE || this.event === INDOOR_BIKE ? (data.aveSpeed ?? 0) : 0
    this.note = data.note || '-'
    this.weather = data.weather || Weather.NONE
    this.weatherText = data.weatherText || '-'
    this.isMeasurePulse = Boolean(data.avePulse || data.maxHR || data.minHR)
    this.hasNotUploaded = data.updateStatus === UpdateStatus.NOT_UPLOAD
    this.isHeader = !newer?.startDateTime || !this.date || !isInMonthOf(this.date, newer.startDateTime)
  }

  /** "June 2024". All texts say what the clock said where the workout began. */
  get monthString(): string {
    return this.date
      ? translate('STR_CALENDAR-MONTH', { month: formatDate(this.date, 'MMMM'), year: this.date.year })
      : ''
  }
  get dayString(): string {
    return this.write('DD ddd')
  }
  get timeString(): string {
    return this.date ? writeClock(this.date, this.timeStyle === TimeStyle.TWELVE_TENSE) : ''
  }
  private write(pattern: string): string {
    return this.date ? formatDate(this.date, pattern) : ''
  }
  get name() {
    return this.data.name
  }
  get totalTime() {
    return this.data.measurementTime
  }
  get pitch() {
    return this.data.pitch
  }
  get stride() {
    return this.data.stride
  }
  get calorie() {
    return this.data.calorie
  }
  get type() {
    return this.data.type
  }
  get steps() {
    return this.data.steps
  }
  get trainingEffect() {
    return this.data.trainingEffect
  }
  get aveHr() {
    return this.data.avePulse
  }
  get maxHr() {
    return this.data.maxHR
  }
  get minHr() {
    return this.data.minHR
  }
}
