/*
 * Reads workouts from two sides: whole records from the web by id, and lists, single records and
 * details from the phone's database. Nearly every method splits on whether the event is
 * MULTI_SPORTS, since sessions have calls and records of their own, and `Of` gives the caller the
 * matching type. Two kinds of id run through it: the web's, which are strings, and the phone's own
 * numbers. The methods at the end start from a web id, find the record, and use its number to
 * reach the detail or the legs.
 */
import { formatDate, type DateTime } from '@/base/dates'
import { inSlices } from '@/base/inSlices'
import { ExportingDataService } from '@/domain/data/ExportingDataService'
import { reasonsOf } from '@/domain/data/reasonsOf'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { MultiSportsAllInformationData } from '@/domain/entity/workout/MultiSportsAllInformationData'
import type { MultiSportsDetailInformationData } from '@/domain/entity/workout/MultiSportsDetailInformationData'
import type { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import type { MultiSportsSummaryInformationData } from '@/domain/entity/workout/MultiSportsSummaryInformationData'
import { WorkoutAllInformationData } from '@/domain/entity/workout/WorkoutAllInformationData'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { WorkoutSummaryInformationData } from '@/domain/entity/workout/WorkoutSummaryInformationData'
import { WorkoutSearchData } from '@/gateway/datastore/WorkoutSearchData'
import { DashboardDAOConstants } from './DashboardDAOConstants'

/** A workout of any sport, a leg of a session among them, or the session itself. */
export interface WorkoutEntry {
  readonly event: WorkoutEvent
  /** On the web. */
  readonly id: string
}

/** Sessions have records of their own. */
type Of<Event, Workout, Session> = Event extends WorkoutEvent.MULTI_SPORTS ? Session : Workout

const { DATASTORE_DATE_FORMAT, DATASTORE_DEFAULT, WEB_ACCESS_DEFAULT } = DashboardDAOConstants

/**
 * Each name is put into two error codes below, so RUN becomes GET_RUN_WORKOUT_VALIDATION_ERROR and
 * GET_RUN_WORKOUT_SERVICE_USER_NOT_FOUND. `as const` keeps the names as literals, which lets the
 * compiler check that each code exists; a new sport needs both.
 */
const lists = [
  ...(['RUN', 'TRAILRUN', 'TREKKING', 'WALK', 'BIKE', 'SKI', 'TREADMILL', 'POOL_SWIM', 'OPEN_WATER_SWIM'] as const),
  ...(['INDOOR_RUN', 'INDOOR_BIKE', 'OTHER1', 'OTHER2', 'MULTISPORTS', 'MULTISPORTS_RUN', 'MULTISPORTS_BIKE'] as const),
  ...(['MULTISPORTS_OPEN_WATER_SWIM', 'MULTISPORTS_TRANSITION'] as const),
]

/**
 * Null and undefined both come out as null, so a search has one way to say that it is open at that
 * end.
 */
const dayOf = (date: DateTime | null | undefined): string | null =>
  date ? formatDate(date, DATASTORE_DATE_FORMAT) : null

/** Workouts as the web and the phone's database know them. */
export abstract class WorkoutReads extends ExportingDataService {
  static override readonly classifyWebAPISpecificError = reasonsOf(
    lists.map((list) => WebErrorCode[`GET_${list}_WORKOUT_VALIDATION_ERROR`]),
    lists.map((list) => WebErrorCode[`GET_${list}_WORKOUT_SERVICE_USER_NOT_FOUND`]),
  )

  /** From the web, with all that belongs to them but the legs of sessions. */
  fetchWorkouts<Event extends WorkoutEvent>(
    event: Event,
    ids: readonly string[],
  ): Promise<Of<Event, WorkoutAllInformationData, MultiSportsAllInformationData>[]>
  fetchWorkouts(
    event: WorkoutEvent,
    ids: readonly string[],
  ): Promise<(WorkoutAllInformationData | MultiSportsAllInformationData)[]> {
    // The overload above ties the result to the event, but the body sees only the union. Swapping
    // the branches would still compile and hand sessions to callers that expect workouts.
    return event === WorkoutEvent.MULTI_SPORTS
      ? this.fetchMultiSportsWorkoutsFromWebManager(ids)
      : this.fetchWorkoutsFromWebManager(event, ids)
  }

  /** What the watch gave to the phone has no track, and laps point into tracks and graphs of these levels. */
  private fetchWorkoutsFromWebManager(
    event: WorkoutEvent,
    all: readonly string[],
  ): Promise<WorkoutAllInformationData[]> {
    const fetch = (ids: readonly string[]) =>
      this.web('getWorkoutsFromWebManager', this.webManager.getWorkouts, this.userId, event, {
        ids,
        containsWorkoutDetail: true,
        containsLaps: true,
        containsGraph: true,
        containsGPS: true,
        containsDeviceSettings: true,
        gpsInfoLevel: WEB_ACCESS_DEFAULT.GPS_INFO_LEVEL,
        graphInfoLevel: WEB_ACCESS_DEFAULT.GRAPH_INFO_LEVEL,
      })
    // A failure passes two names on its way out, that of the single request and then this one.
    return this.passing('fetchWorkoutsFromWebManager', fetchInSlices(all, fetch))
  }

  private fetchMultiSportsWorkoutsFromWebManager(all: readonly string[]): Promise<MultiSportsAllInformationData[]> {
    // Laps and graphs are not asked for here, and so no graph level is given, unlike for a single
    // workout.
    const fetch = (ids: readonly string[]) =>
      this.web('getMultiSportsWorkoutsFromWebManager', this.webManager.getMultiSportsWorkouts, this.userId, {
        ids,
        containsWorkoutDetail: true,
        containsGPS: true,
        containsDeviceSettings: true,
        gpsInfoLevel: WEB_ACCESS_DEFAULT.GPS_INFO_LEVEL,
      })
    return this.passing('fetchMultiSportsWorkoutsFromWebManager', fetchInSlices(all, fetch))
  }

  /** The web's ids of all that the phone holds: workouts and legs, then sessions. */
  async getIDList(): Promise<string[]> {
    // The two reads run one after the other, each without a limit. A limit would make the list
    // look complete when it is not, and this list is what tells a caller which workouts the phone
    // holds.
    const { EVENT_ANY, LIMIT_NONE } = DATASTORE_DEFAULT
    const { getWorkoutIdList, getMultiSportsIdList } = this.datastore
    const workouts = await this.read(
      'getIDListFromDataStore',
      getWorkoutIdList,
      this.userId,
      null,
      EVENT_ANY,
      LIMIT_NONE,
      null,
    )
    const sessions = await this.read(
      'getMultiSportsIDListFromDataStore',
      getMultiSportsIdList,
      this.userId,
      null,
      LIMIT_NONE,
      null,
    )
    return [...workouts, ...sessions]
  }

  /** Those of the phone from one day to another, the newest first. Without a sport all but sessions. */
  getWorkouts<Event extends WorkoutEvent | null = null>(
    event?: Event,
    from?: DateTime | null,
    to?: DateTime | null,
    limit?: number | null,
    offset?: number | null,
  ): Promise<Of<Event, WorkoutSummaryInformationData, MultiSportsSummaryInformationData>[]>
  getWorkouts(
    event?: WorkoutEvent | null,
    from?: DateTime | null,
    to?: DateTime | null,
    limit?: number | null,
    offset?: number | null,
  ): Promise<(WorkoutSummaryInformationData | MultiSportsSummaryInformationData)[]> {
    // Zero counts as not given for both numbers: a limit of 0 means no limit, not an empty list,
    // and an offset of 0 is sent as null. A limit of 20 with an offset of 40 goes through as it
    // is.
    const search = Object.assign(new WorkoutSearchData(), {
      from: dayOf(from),
      to: dayOf(to),
      limit: limit || DATASTORE_DEFAULT.LIMIT_NONE,
      offset: offset || null,
    })
    const { getWorkoutInfoList, getMultiSportsInfoList } = this.datastore
    // Sessions leave before the event is set, for their list holds nothing else.
    if (event === WorkoutEvent.MULTI_SPORTS) {
      return this.read('getMultiSportsWorkoutsFromDataStore', getMultiSportsInfoList, this.userId, search)
    }
    // With null or undefined here the search is not narrowed to one sport.
    search.event = event
    return this.read('getWorkoutsFromDataStore', getWorkoutInfoList, this.userId, search)
  }

  /** By the phone's own id, whatever the name says; so is the next one. */
  getWorkoutDataByResourceID<Event extends WorkoutEvent>(
    event: Event,
    id: number,
  ): Promise<Of<Event, WorkoutInformationData, MultiSportsInformationData> | null>
  getWorkoutDataByResourceID(
    event: WorkoutEvent,
    id: number,
  ): Promise<WorkoutInformationData | MultiSportsInformationData | null> {
    // The two lookups want the same number in different forms: a session's 7 goes down as '7', a
    // workout's as 7. The detail lookups below both take it as a number.
    const { getWorkoutInfoWithWorkoutId, getMultiSportsInfoWithMultiSportsId } = this.datastore
    return event === WorkoutEvent.MULTI_SPORTS
      ? this.read('getDataByResourceIDFromDataStore', getMultiSportsInfoWithMultiSportsId, String(id))
      : this.read('getDataByResourceIDFromDataStore', getWorkoutInfoWithWorkoutId, id)
  }

  getWorkoutDetailDataByResourceID<Event extends WorkoutEvent>(
    event: Event,
    id: number,
  ): Promise<Of<Event, WorkoutDetailInformationData, MultiSportsDetailInformationData> | null>
  getWorkoutDetailDataByResourceID(
    event: WorkoutEvent,
    id: number,
  ): Promise<WorkoutDetailInformationData | MultiSportsDetailInformationData | null> {
    const { getWorkoutDetailInfo, getMultiSportsDetailInfo } = this.datastore
    return event === WorkoutEvent.MULTI_SPORTS
      ? this.read('getDataByResourceIDFromDataStore', getMultiSportsDetailInfo, id)
      : this.read('getDataByResourceIDFromDataStore', getWorkoutDetailInfo, id)
  }

  /**
   * By the web's id. The record that comes back carries `workoutId`, the phone's number, which the
   * detail is read by.
   */
  getWorkoutInfoWithId(resourceId: string): Promise<WorkoutInformationData | null> {
    return this.read('getWorkoutInfoWithId', this.datastore.getWorkoutInfoWithId, resourceId)
  }

  /**
   * Also by the web's id; the `multiSportsId` in the answer is what leads to the legs.
   */
  getMultiSportsInfoWithId(resourceId: string): Promise<MultiSportsInformationData | null> {
    return this.read('getMultiSportsInfoWithId', this.datastore.getMultiSportsInfoWithId, resourceId)
  }

  /**
   * Takes the phone's number of the session, so a caller with only a web id must look up the
   * session first.
   */
  getMultiSportsChildWorkoutInfoList(multiSportsId: number): Promise<WorkoutSummaryInformationData[]> {
    const { getMultiSportsChildWorkoutInfoList } = this.datastore
    return this.read('getMultiSportsChildWorkoutInfoList', getMultiSportsChildWorkoutInfoList, multiSportsId)
  }

  getWorkoutDetailInfo(workoutId: number): Promise<WorkoutDetailInformationData | null> {
    return this.read('getWorkoutDetailInfo', this.datastore.getWorkoutDetailInfo, workoutId)
  }

  /** With its detail and no other part. */
  async getWorkoutAllInfoWithId(resourceId: string): Promise<WorkoutAllInformationData | null> {
    // Two reads, as the detail can't be reached by the web's id. When the workout is gone the
    // second read is not made.
    const workout = await this.getWorkoutInfoWithId(resourceId)
    if (!workout) return null
    const detailInformation = await this.getWorkoutDetailInfo(workout.workoutId!)
    // The detail is assigned last, so it wins over one that the workout may bring along. A workout
    // without a detail is still returned, with null in that place.
    return Object.assign(new WorkoutAllInformationData(), workout, { detailInformation })
  }

  /** The legs of a session. */
  async getMultiSportsChildWorkoutAllInfoList(resourceId: string): Promise<WorkoutAllInformationData[]> {
    const session = await this.getMultiSportsInfoWithId(resourceId)
    // An unknown session gives an empty list and not an error, the same as a session without legs.
    const legs = session ? await this.getMultiSportsChildWorkoutInfoList(session.multiSportsId!) : []
    // The legs go back through the method that may have called this one. That ends because a leg
    // has a sport of its own; a leg marked MULTI_SPORTS would be looked up as a session again.
    return this.listUpWorkoutAllInfoList(legs as WorkoutEntry[])
  }

  /** Sessions become their legs. What the phone doesn't hold any more is left out. */
  async listUpWorkoutAllInfoList(entries: readonly WorkoutEntry[]): Promise<WorkoutAllInformationData[]> {
    const workouts: (WorkoutAllInformationData | null)[] = []
    // One entry at a time, so the result keeps the order of the entries, with legs where their
    // session stood. Given a run, a session of two legs and a walk that was deleted, three
    // workouts come back: the run and the two legs. An entry given twice comes back twice.
    for (const { event, id } of entries) {
      if (event === WorkoutEvent.MULTI_SPORTS) workouts.push(...(await this.getMultiSportsChildWorkoutAllInfoList(id)))
      else workouts.push(await this.getWorkoutAllInfoWithId(id))
    }
    return workouts.filter((workout) => workout !== null)
  }
}

/** All at once; the list is in the order in which the answers came. What has no readable start has no place on the phone. */
async function fetchInSlices<Item extends { readonly startDateTime?: DateTime | null }>(
  ids: readonly string[],
  fetch: (ids: readonly string[]) => Promise<Item[]>,
): Promise<Item[]> {
  // All the requests share this one list. Each adds its whole answer in one go, so answers don't
  // mix, but a later slice may stand before an earlier one; whoever needs an order has to sort.
  const items: Item[] = []
  // An item whose start is null or undefined is dropped without an error, so fewer items than ids
  // can come back.
  const add = async (slice: readonly string[]) =>
    void items.push(...(await fetch(slice)).filter(({ startDateTime }) => startDateTime))
  // One request that fails rejects the whole fetch, and what the others brought is not returned.
  await Promise.all(inSlices(ids, WEB_ACCESS_DEFAULT.NUMBER_LIMIT).map(add))
  return items
}
