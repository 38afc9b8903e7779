/*
 * Lists, stores, changes and deletes workouts, where each sport has its own client and its own
 * method names. `ask` finds both in `clients`, puts the method name together from verb and sport,
 * and throws before sending if there is no such request. Lists are read by `readWorkouts`; the
 * answers to a new or changed workout go through `readStored`, which combines them with the record
 * that was sent. Which members an update sends depends on the record's `editType`.
 */
import type { HttpAnswer } from '@/base/http'
import { DeviceSummerTime } from '@/domain/entity/device/DeviceDataDefine'
import { EditType, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import {
  BikeworkoutApi,
  IndoorbikeworkoutApi,
  IndoorrunworkoutApi,
  MultisportsApi,
  OpenwaterswimworkoutApi,
  OtherworkoutApi,
  PoolswimworkoutApi,
  RunworkoutApi,
  SkiworkoutApi,
  TrailrunworkoutApi,
  TreadmillworkoutApi,
  TrekkingworkoutApi,
  WalkworkoutApi,
} from '@/gateway/web/client/orvantaApi'
import type { HttpClient } from '@/gateway/web/client/RestClient'
import type { Entry, ServerNames } from '@/gateway/web/members'
import { readWorkouts } from '@/gateway/web/readWorkouts'
import { nothing, type WebComponentFrame, type User } from '@/gateway/web/WebComponentFrame'
import { noFilters, selectionOf } from '@/gateway/web/workoutLists'
import {
  changeReader,
  entryNames,
  remarkNames,
  sharingNames,
  timeNames,
  writeEntry,
} from '@/gateway/web/workoutMembers'
import type { WorkoutSearchCondition } from '@/gateway/web/WorkoutSearchCondition'

/** Every client has these, each with the name of its sport behind the verb. */
interface Requests {
  /**
   * The bike's signatures stand for those of all sports. They check the callers of `ask`, but not
   * the client that is finally called, since that one is found by text.
   */
  readonly get: BikeworkoutApi['getBikeWorkouts']
  readonly post: BikeworkoutApi['postBikeWorkouts']
  readonly put: BikeworkoutApi['putBikeWorkouts']
  readonly delete: BikeworkoutApi['deleteBikeWorkouts']
}
/**
 * The clients share no method names, so `object` is all that can be said of them here; `ask` casts
 * them to a record of functions.
 */
type SportClient = new (http: HttpClient, basePath?: string) => object

/**
 * The names are joined to the verb as they stand, capitals included: 'get' and 'treadmillWorkouts'
 * make 'gettreadmillWorkouts'. A misspelt one is not caught by the compiler and ends as a
 * `RangeError` in `ask`. Sports may share a client, as the two others and the legs do, and then
 * only the name tells them apart.
 */
const clients = new Map<WorkoutEvent, readonly [Api: SportClient, name: string]>([
  [WorkoutEvent.RUN, [RunworkoutApi, 'RunWorkouts']],
  [WorkoutEvent.WALK, [WalkworkoutApi, 'WalkWorkouts']],
  [WorkoutEvent.BIKE, [BikeworkoutApi, 'BikeWorkouts']],
  [WorkoutEvent.SKI, [SkiworkoutApi, 'SkiWorkouts']],
  [WorkoutEvent.TREKKING, [TrekkingworkoutApi, 'TrekkingWorkouts']],
  [WorkoutEvent.TRAILRUN, [TrailrunworkoutApi, 'TrailrunWorkouts']],
  [WorkoutEvent.OTHER1, [OtherworkoutApi, 'Other1Workouts']],
  [WorkoutEvent.OTHER2, [OtherworkoutApi, 'Other2Workouts']],
  [WorkoutEvent.TREADMILL, [TreadmillworkoutApi, 'treadmillWorkouts']],
  [WorkoutEvent.POOL_SWIM, [PoolswimworkoutApi, 'PoolSwimWorkouts']],
  [WorkoutEvent.OPEN_WATER_SWIM, [OpenwaterswimworkoutApi, 'OpenWaterSwimWorkouts']],
  [WorkoutEvent.INDOOR_RUN, [IndoorrunworkoutApi, 'IndoorRunWorkouts']],
  [WorkoutEvent.INDOOR_BIKE, [IndoorbikeworkoutApi, 'IndoorBikeWorkouts']],
  [WorkoutEvent.MULTI_TRANSITION, [MultisportsApi, 'MultisportsTransitionWorkouts']],
  [WorkoutEvent.MULTI_RUN, [MultisportsApi, 'MultisportsRunWorkouts']],
  [WorkoutEvent.MULTI_BIKE, [MultisportsApi, 'MultisportsBikeWorkouts']],
  [WorkoutEvent.MULTI_OPEN_WATER_SWIM, [MultisportsApi, 'MultisportsOpenWaterSwimWorkouts']],
])

type Level = number | null | undefined
/** The lists of these take the two levels of detail the other way round. */
const isGraphFirst = (event: WorkoutEvent): boolean =>
  event === WorkoutEvent.OPEN_WATER_SWIM || WorkoutInformationData.isChildWorkout(event)

/** What may be corrected beside the remarks, by how the workout was measured. */
const correctable: Readonly<Partial<Record<EditType, ServerNames<WorkoutInformationData>>>> = {
  [EditType.ALL_EDIT]: { ...timeNames, distance: 'distance' },
  [EditType.INDOOR_BIKE_EDIT]: { distance: 'distance' },
}

/**
 * Mapping `event` takes the sport from the answer, so a run that became a trail run comes back as
 * one. `readStored` uses this for new and changed workouts alike.
 */
const readChange = changeReader(WorkoutInformationData, { event: 'event' }, [
  'workoutId',
  'swimTime',
  'swimTimeCentisecond',
  'swimDistance',
  'poolSize',
  'poolSizeUnit',
  'isChildWorkout',
])

/** The start is the one that was sent. */
const readStored = (answer: Entry, workout: WorkoutInformationData, isMoved = true): WorkoutInformationData =>
  Object.assign(readChange(answer, workout), {
    startDateTime: isMoved ? workout.startDateTime : null,
    dayLightSavingsTime: DeviceSummerTime.TIME_0,
  })

/** Legs come and go with their session, so not every sport has every request. */
function ask<Verb extends keyof Requests>(
  web: WebComponentFrame,
  verb: Verb,
  event: WorkoutEvent,
  ...given: Parameters<Requests[Verb]>
): Promise<HttpAnswer> {
  // A sport that isn't in the table leaves both undefined instead of failing on the destructuring.
  const [Api, sport] = clients.get(event) ?? []
  const client = Api && (web.orvanta(Api) as Readonly<Record<string, (...given: unknown[]) => Promise<HttpAnswer>>>)
  const send = `${verb}${sport}`
  // One check for two cases: a sport without a client, and a client without this method, such as
  // 'postMultisportsRunWorkouts'. It throws at once, before any request, and the operation reports
  // that as a failure.
  if (!client?.[send]) throw new RangeError(`No request can ${verb} workouts of the sport ${event}`)
  // Called as a member of `client`, so that the method keeps its `this`.
  return client[send](...given)
}

/** Workouts of one sport, and the legs of sessions. */
export const workoutOperations = (web: WebComponentFrame) => ({
  getWorkouts: web.operation((user: User, event: WorkoutEvent, condition: WorkoutSearchCondition | null) => {
    // Both are plain numbers passed by position, so the compiler can't notice a swap. With 200 for
    // the track and 0 for the graph, a ride gets 200, 0 and an open water swim 0, 200.
    const levels: [Level, Level] = [condition?.gpsInfoLevel, condition?.graphInfoLevel]
    if (isGraphFirst(event)) levels.reverse()
    return ask(
      web,
      'get',
      event,
      ...user,
      ...selectionOf(condition),
      condition?.containsLaps,
      condition?.containsGraph,
      condition?.containsGPS,
      condition?.containsDeviceSettings,
      ...levels,
      ...noFilters,
    )
  }, readWorkouts),

  registerWorkout: web.operation(
    (user: User, event: WorkoutEvent, workout: WorkoutInformationData) =>
      ask(web, 'post', event, ...user, writeEntry(workout, entryNames)),
    (answer: Entry, _, workout) => readStored(answer, workout),
  ),

  /** The sport is the one under which the workout is stored; the record may name another, which it then becomes. */
  updateWorkout: web.operation(
    (user: User, id: string, event: WorkoutEvent, etag: string | null, workout: WorkoutInformationData) => {
      // An `editType` without an entry in `correctable` adds nothing, as spreading undefined is
      // harmless. For an indoor ride only the distance joins the remarks, so a start or time
      // changed in the record stays behind unsent.
      const names = {
        name: 'name',
        event: 'event',
        type: 'type',
        ...correctable[workout.editType!],
        ...remarkNames,
        ...sharingNames,
      }
      // `event` picks the client and the method, while the sport in the body comes from the
      // record. The same `editType` later decides about the start in the result: it is the
      // caller's only if it was sent, and otherwise null.
      return ask(web, 'put', event, ...user, id, writeEntry(workout, names), etag)
    },
    (answer: Entry, _id, _event, _etag, workout) => readStored(answer, workout, workout.editType === EditType.ALL_EDIT),
  ),

  deleteWorkout: web.operation(
    (user: User, id: string, event: WorkoutEvent, etag: string | null) => ask(web, 'delete', event, ...user, id, etag),
    nothing,
  ),
})
