import { formatDate } from '@/base/dates'
import { LanguageCode, UnitSystem } from '@/domain/entity/constant/settings'
import { isSwimBasedEvent } from '@/domain/entity/workout/isSwimBasedEvent'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { WorkoutLapData } from '@/domain/entity/workout/WorkoutLapData'
import type { WorkoutSummaryInformationData } from '@/domain/entity/workout/WorkoutSummaryInformationData'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { Filters } from '@/filter/Filters'
import { clockText } from '@/filter/timeFilters'
import { getConvertGraphData, getGraphData, type GraphPoint } from './graphPoints'
import { getIntervalData, getLapData, getLapGraphData } from './lapRows'
import { getMultiSportsEventTitle } from './sports'

declare module '@/base/registry' {
  interface Services {
    WorkoutDetailDataUseCaseService: WorkoutDetailDataUseCaseServiceImplement
  }
}

const { POOL_SWIM, OPEN_WATER_SWIM, MULTI_OPEN_WATER_SWIM } = WorkoutEvent

/** A leg in the list of its session. */
export interface LegRow {
  readonly workoutId: number
  readonly eventId: WorkoutEvent
  /** The key of its title. */
  readonly event: string
  readonly distance: string
  readonly time: string
}

/** From the records of a workout to what its screen shows, in the user's units and language. Texts have no unit. */
export class WorkoutDetailDataUseCaseServiceImplement {
  static readonly inject = ['filters', 'ApplicationSettingCallService'] as const

  constructor(
    private readonly filters: Filters,
    private readonly settings: Pick<
      ApplicationSettingCallServiceImplement,
      'getUnitSystem' | 'getLanguage' | 'getTimeStyle' | 'getDateTimeFormat'
    >,
  ) {}

  /** The heading, by the clock of the place where the workout was. */
  getMapData({ name, startDateTime: start, endDateTime: end }: WorkoutInformationData) {
    const title = name ?? null
    if (!start) return { title, date: null, time: null }
    const days = [formatDate(start, 'ddd'), formatDate(start, this.settings.getDateTimeFormat().toUpperCase())]
    const date = (this.settings.getLanguage() === LanguageCode.JA ? days.toReversed() : days).join(' ')
    const time = [start, end].flatMap((at) => (at ? [clockText(at, this.settings)] : [])).join(' - ')
    return { title, date, time }
  }

  getTabData({ event, distance, swimDistance, measurementTime, poolSize, poolSizeUnit }: WorkoutInformationData) {
    const time = this.filters.laptime(measurementTime, 'hms')
    const swum = swimDistance ?? distance
    const isOpenWater = event === OPEN_WATER_SWIM || event === MULTI_OPEN_WATER_SWIM
    return {
      poolSize: this.filters.poolsize(poolSize, poolSizeUnit),
      poolSizeUnit,
      distance:
        event === POOL_SWIM
          ? this.filters.pooldistance(swum, 'day', true)
          : this.filters.distance(isOpenWater ? swum : distance, 'day', 3, true),
      time,
      multiTime: time,
    }
  }

  getPanelData(detail: WorkoutDetailInformationData | null, event: WorkoutEvent) {
    const data = detail ?? new WorkoutDetailInformationData()
    const { filters } = this
    const isSwim = isSwimBasedEvent(event)
    const bound = (rate: number | null | undefined) =>
      rate || event === POOL_SWIM ? filters.heartrate(rate, true) : ' '
    return {
      pace: isSwim ? filters.averagepoolpace(data.swimPace, true) : filters.averagepace(data.avePace, true),
      speed: filters.speed(data.aveSpeed, true),
      cadence: filters.pitch(data.avePitch, true),
      stride: filters.stride(data.aveStride, true),
      ascent: filters.altitude(data.totalAscentAltitude, 'accumulation', true),
      descent: filters.altitude(data.totalDescentAltitude, 'accumulation', true),
      strokes: filters.strokecount(data.averagesStroke, true),
      strokeRate: filters.strokerate(data.averagesStrokeRate, true),
      swolf: filters.swolf(data.averagesSwolf, true),
      aveHr: filters.heartrate(data.avePulse, true),
      minHr: bound(data.minHR),
      maxHr: bound(data.maxHR),
      calorie: filters.calorie(data.calorie, 'day', true),
    }
  }

  getMultiSportsSummaryData(legs: readonly WorkoutSummaryInformationData[]): LegRow[] {
    return legs.flatMap(({ workoutId, event: eventId, distance, swimDistance, measurementTime }) => {
      const event = getMultiSportsEventTitle(eventId)
      if (!workoutId || !event) return []
      const meters = eventId === MULTI_OPEN_WATER_SWIM ? (swimDistance ?? distance) : distance
      const time = this.filters.laptime(measurementTime, 'hms')
      return [{ workoutId, eventId: eventId!, event, distance: this.filters.distance(meters, 'day', 1, true), time }]
    })
  }

  /** The keys of the units; tables have little room for them. */
  getUnitData(event: WorkoutEvent, isNeedAbbreviation = false) {
    const isMetric = this.settings.getUnitSystem() === UnitSystem.METRIC
    const unit = (metric: string, imperial: string) => `STR_WORKOUT_DETAIL-${isMetric ? metric : imperial}`
    const distance = event === POOL_SWIM ? unit('437', '438') : unit('051', '050')
    return {
      distance,
      splitDistance: distance,
      pace: isSwimBasedEvent(event) ? unit('440', '441') : unit('053', '052'),
      speed: unit('054', '006'),
      cadence: 'STR_WORKOUT_DETAIL-055',
      stride: unit('056', '010'),
      altitude: unit('057', '012'),
      ascent: unit('057', '012'),
      descent: unit('057', '014'),
      hr: 'STR_WORKOUT_DETAIL-016',
      calorie: 'STR_WORKOUT_DETAIL-060',
      steps: 'FMT_DASHBOARD-UNIT-STEPS',
      strokes: `STR_WORKOUT_DETAIL-${isNeedAbbreviation ? '442' : '422'}`,
      strokeRate: `STR_WORKOUT_DETAIL-${isNeedAbbreviation ? '444' : '477'}`,
    }
  }

  /** In stored units, for what is told of a point. */
  readonly getGraphData = getGraphData
  readonly getLapGraphData = getLapGraphData

  getConvertGraphData(points: readonly GraphPoint[], event: WorkoutEvent): GraphPoint[] {
    return getConvertGraphData(points, event, this.settings.getUnitSystem())
  }

  getLapData(laps: readonly WorkoutLapData[], event: WorkoutEvent) {
    return getLapData(this.filters, laps, event)
  }

  getIntervalData(laps: readonly WorkoutLapData[]) {
    return getIntervalData(this.filters, laps)
  }
}
