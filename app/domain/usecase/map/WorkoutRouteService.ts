/*
 * Turns a recorded workout, session or leg into the points and lap marks that a map draws. Two
 * sources share one path: getStoredRoute reads the phone's thinned track, getWholeRoute the web's
 * full one, and both hand a reader to makeRoute. That reader runs once for the item and, for a
 * leg, again for its session, whose points close the gap to the next leg. Web answers pass through
 * fetchOnce, which keeps the latest workout and the latest session in the instance.
 */
import type { MultiSportsEventIndex } from '@/domain/entity/workout/MultiSportsEventIndex'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutLapData } from '@/domain/entity/workout/WorkoutLapData'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { MULTI_SPORTS_ONE_POSITION, type MapData, type ShownWorkout } from './MapDataDefinitions'
import type { MapUseCaseServiceImplement } from './MapUseCaseServiceImplement'
import { createLapPoint, createLocations, type Track } from './routeData'

/**
 * Types the key under which module.ts registers the class; the two names must agree.
 */
declare module '@/base/registry' {
  interface Services {
    workoutRouteService: WorkoutRouteService
  }
}

/** A workout, a session or one of its legs, by the phone's own ids. */
export interface MapItem {
  readonly workoutId: number
  readonly event: WorkoutEvent
  /** For a leg. */
  readonly multiSportsAllWorkoutId?: number | null
}

interface Recorded {
  readonly track: Track
  readonly laps: readonly (WorkoutLapData | MultiSportsEventIndex)[]
}
type Read = (id: number, event: WorkoutEvent) => Promise<Recorded | null>

/** What a map that moves shows of a workout; null where there is no route. */
export class WorkoutRouteService {
  static readonly inject = [
    'mapUseCaseService',
    'datastoreComponentService',
    'webManagerService',
    'ApplicationSettingCallService',
  ] as const
  /** For the large map. */
  mapItem: MapItem | null = null
  /**
   * One slot per kind, because a leg's map needs both its own track and that of its session; in a
   * single slot they would push each other out.
   */
  private readonly fetched = new Map<'workout' | 'session', { id: string; route: Recorded }>()

  constructor(
    private readonly maps: MapUseCaseServiceImplement,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly webManager: WebManagerServiceImplement,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId'>,
  ) {}

  /** As the phone has it: with some hundred points. */
  getStoredRoute(item: MapItem): Promise<ShownWorkout | null> {
    return this.makeRoute(item, async (id, event) => {
      const track = await this.maps.getWorkoutGpsSummaryData(id, event)
      // A missing track ends in null, while missing laps just leave the list empty, so the route
      // still shows.
      return track && { track, laps: (await this.maps.getWorkoutLapData(id, event, track.eventIndex)) ?? [] }
    })
  }

  /** With every point, from the web. */
  getWholeRoute(item: MapItem): Promise<ShownWorkout | null> {
    return this.makeRoute(item, (id, event) =>
      event === WorkoutEvent.MULTI_SPORTS ? this.fetchSession(id) : this.fetchWorkout(id, event),
    )
  }

  private async makeRoute(item: MapItem, read: Read): Promise<ShownWorkout | null> {
    const { workoutId, event, multiSportsAllWorkoutId: sessionId } = item
    const own = await read(workoutId, event)
    const data = own && dataOf(own)
    // A track whose points hold no position gives an empty list, which counts as no route.
    if (!data?.locationsList.length) return null
    const session = sessionId ? await read(sessionId, WorkoutEvent.MULTI_SPORTS) : null
    if (!session) return { event, data }

    // If the legs can't be read, the list is empty and place becomes -1; the leg still shows, but
    // without a position in its session.
    const legs = await ask(this.datastore.getMultiSportsChildWorkoutInfoList, sessionId!).catch(() => [])
    // The same place counts in eventIndex below, so both lists must have the legs in the same
    // order.
    const place = legs.findIndex((leg) => leg.workoutId === workoutId)
    const multiSportsAllData = dataOf(session)
    // A leg reaches to where the next one begins, if that has a track.
    const next = session.track.eventIndex?.slice(place + 1).find(({ index }) => index != null)
    // The slice yields one point or, for an index beyond the track, none. With place 1 and
    // beginnings at 0, 130, null and 300, the third leg has no track, so the second one is
    // extended to point 300.
    const end = place < 0 || !next ? [] : multiSportsAllData.locationsList.slice(next.index!, next.index! + 1)
    return {
      event,
      data: { ...data, locationsList: [...data.locationsList, ...end] },
      multiSportsAllData,
      multiSportsOnePosition: positionOf(place, legs.length, end.length > 0),
    }
  }

  private async fetchWorkout(localId: number, event: WorkoutEvent): Promise<Recorded | null> {
    const id = (await ask(this.datastore.getWorkoutInfoWithWorkoutId, localId))?.id
    return this.fetchOnce('workout', id, async () => {
      // The id is there, since fetchOnce returns before calling this function when there is none.
      const condition = { ids: [id!], containsLaps: true, containsGPS: true, gpsInfoLevel: EVERY_POINT }
      const [found] = await ask(this.webManager.getWorkouts, this.settings.getUserId(), event, condition)
      return found?.gpsData ? { track: found.gpsData, laps: found.lapDataList ?? [] } : null
    })
  }

  private async fetchSession(localId: number): Promise<Recorded | null> {
    const id = (await ask(this.datastore.getMultiSportsInfoWithMultiSportsId, localId))?.id
    return this.fetchOnce('session', id, async () => {
      const condition = { ids: [id!], containsGPS: true, gpsInfoLevel: EVERY_POINT }
      const [found] = await ask(this.webManager.getMultiSportsWorkouts, this.settings.getUserId(), condition)
      return found?.gpsData ? { track: found.gpsData, laps: found.gpsData.eventIndex ?? [] } : null
    })
  }

  /** The last workout and the last session are kept: nobody changes a track. */
  private async fetchOnce(
    kind: 'workout' | 'session',
    id: string | null | undefined,
    fetch: () => Promise<Recorded | null>,
  ): Promise<Recorded | null> {
    if (!id) return null
    const kept = this.fetched.get(kind)
    if (kept?.id === id) return kept.route
    // A failure passes to the caller and leaves the kept route in place. A null isn't kept either,
    // so the next call asks again.
    const route = await fetch()
    if (route) this.fetched.set(kind, { id, route })
    return route
  }
}

const EVERY_POINT = 99_999

const dataOf = ({ track, laps }: Recorded): MapData => ({
  locationsList: createLocations(track),
  lapPoint: createLapPoint(laps),
})

const { NOT_MULTI_SPORTS_ONE, FIRST, MIDDLE, LAST, FIRST_AND_LAST } = MULTI_SPORTS_ONE_POSITION

/** A leg without a track after it ends the route. */
function positionOf(place: number, count: number, goesOn: boolean): MULTI_SPORTS_ONE_POSITION {
  if (place < 0) return NOT_MULTI_SPORTS_ONE
  // The first of several legs stays FIRST even when no track follows; goesOn decides just for
  // later ones. Of five legs, the one at place 3 is LAST if it got no end point.
  if (place === 0) return count === 1 ? FIRST_AND_LAST : FIRST
  return goesOn ? MIDDLE : LAST
}
