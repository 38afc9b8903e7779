import { Patience } from '@/base/requestSizes'
import { isPhone } from '@/base/shell'
import { delay } from '@/base/timers'
import { CachedMapType } from '@/domain/entity/workout/CachedMapType'
import type { MultiSportsEventIndex } from '@/domain/entity/workout/MultiSportsEventIndex'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutLapData } from '@/domain/entity/workout/WorkoutLapData'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { END_MARK, MapMessage, StaticMapKind, type LocationDetail } from './MapDataDefinitions'
import type { MapProvider, StillMap } from './MapProvider'
import type { Track } from './routeData'

declare module '@/base/registry' {
  interface Services {
    mapUseCaseService: MapUseCaseServiceImplement
  }
}

/** A kept picture is its language, this, and the address that holds its data. */
const MAP_LANGUAGE_TOKEN = 'map-language'

const cachedMapTypes: Readonly<Record<StaticMapKind, CachedMapType>> = {
  [StaticMapKind.dashboard]: CachedMapType.DASHBOARD,
  [StaticMapKind.workoutList]: CachedMapType.LIST,
  [StaticMapKind.calendar]: CachedMapType.CALENDAR,
}

/** Where a still picture appears; it counts in the pixels of the style sheet. */
export interface RouteCanvas {
  readonly locations: readonly LocationDetail[]
  readonly width: number
  readonly height: number
  /** Too small for pins. */
  readonly thumbnal: boolean
  /** Until something else is to be seen there. */
  isInUse(): boolean
  /** Shows a whole picture, route and all. */
  drawPicture(url: string): Promise<void>
  /** Draws the route on a map, or on the app's own ground. */
  drawRoute(map?: StillMap): Promise<void>
  toJPEG(quality: number): string
}

export interface StaticMapProperties {
  /** Of a session where `event` says so. */
  readonly workoutId: number
  readonly event: WorkoutEvent
  readonly type: StaticMapKind
  readonly canvas: RouteCanvas
}

/** Gives the tracks of workouts, and draws still pictures of them. */
export class MapUseCaseServiceImplement {
  static readonly inject = ['mapProvider', 'datastoreComponentService', 'ApplicationSettingCallService'] as const
  private mapSessionKey = this.provider.opensSessions ? '' : this.provider.licenceKey
  private settingUp: Promise<void> | null = null

  constructor(
    private readonly provider: MapProvider,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getLanguage'>,
  ) {}

  /** Opens a session where there is none. If that fails the app's own key will do, until somebody tries again. */
  async setupBingmaps(): Promise<void> {
    const hasSession = this.mapSessionKey && this.mapSessionKey !== this.provider.licenceKey
    if (hasSession || !this.provider.opensSessions) return
    this.settingUp ??= this.provider
      .prepare()
      .catch(() => this.provider.licenceKey)
      .then((key) => {
        this.mapSessionKey = key
        this.settingUp = null
      })
    return this.settingUp
  }

  /** The route stands at once. Rejects when its map can't be had. */
  async drawStaticMap({ workoutId, event, type, canvas }: StaticMapProperties): Promise<void> {
    const slot = [event === WorkoutEvent.MULTI_SPORTS ? 2 : 1, workoutId, cachedMapTypes[type]] as const
    const language = this.settings.getLanguage() + MAP_LANGUAGE_TOKEN
    const kept = await ask(this.datastore.getCachedMap, ...slot).catch(() => null)
    if (kept?.startsWith(language)) {
      const isShown = canvas.drawPicture(kept.slice(language.length)).then(() => true)
      if (await isShown.catch(() => false)) return
    }
    await canvas.drawRoute()
    if (!this.provider.hasPictures) return
    if (!this.mapSessionKey) await this.setupBingmaps()
    await this.drawStaticMapWithProvider(canvas)
    const picture = encode(canvas)
    if (picture) this.datastore.setCachedMap(...slot, language + picture)
  }

  /** The track of a workout or a session. */
  async getWorkoutGpsSummaryData(id: number, event: WorkoutEvent): Promise<Track | null> {
    if (!isSport(event)) return null
    const { getMultiSportsGpsSummaryData, getWorkoutGpsSummaryData } = this.datastore
    const read = event === WorkoutEvent.MULTI_SPORTS ? getMultiSportsGpsSummaryData : getWorkoutGpsSummaryData
    const found = await ask(read, id).catch(() => null)
    return found?.gpsLatitude && found.gpsLongitude ? found : null
  }

  /** The web works the track out of what the watch has recorded, so there is none before the workout is there. */
  async explainNoRoute(id: number, event: WorkoutEvent): Promise<MapMessage> {
    const { getMultiSportsInfoWithMultiSportsId, getWorkoutInfoWithWorkoutId } = this.datastore
    const read = event === WorkoutEvent.MULTI_SPORTS ? getMultiSportsInfoWithMultiSportsId : getWorkoutInfoWithWorkoutId
    const workout = await ask(read, id).catch(() => null)
    return workout && !workout.id && !workout.isCustomWorkout ? MapMessage.TO_COME : MapMessage.NO_DATA
  }

  /** The laps of a workout. A session has its legs instead, as its track names them, and an end. */
  async getWorkoutLapData(
    id: number,
    event: WorkoutEvent,
    legs?: readonly MultiSportsEventIndex[] | null,
  ): Promise<readonly (WorkoutLapData | MultiSportsEventIndex)[] | null> {
    if (event === WorkoutEvent.MULTI_SPORTS) return [...(legs ?? []), { index: END_MARK }]
    return isSport(event) ? ask(this.datastore.getWorkoutLapDataList, id).catch(() => null) : null
  }

  private async drawStaticMapWithProvider(canvas: RouteCanvas, attempt = 1): Promise<void> {
    const start = performance.now()
    try {
      const [country, sessionKey] = [this.settings.getLanguage(), this.mapSessionKey]
      await canvas.drawRoute(await this.provider.createMapWithRest(canvas, country, sessionKey))
    } catch (reason) {
      // Whoever has waited in vain is told so, and doesn't wait three times.
      const isLate = performance.now() - start >= Patience.MAP
      if (isLate || attempt === 3 || !canvas.isInUse()) throw reason
      await delay(200)
      await this.drawStaticMapWithProvider(canvas, attempt + 1)
    }
  }
}

const isSport = (event: WorkoutEvent): boolean => event !== WorkoutEvent.UN_DEFINE && event in WorkoutEvent

/** Null when it went wrong: then all is of one colour, and much shorter than a map. */
function encode(canvas: RouteCanvas): string | null {
  const picture = canvas.toJPEG(isPhone('Android') ? 0.94 : 0.7)
  const area = canvas.width * canvas.height
  return picture.length > area * (area > 10_000 ? 0.155 : 0.35) ? picture : null
}
