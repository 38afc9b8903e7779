/*
 * Lists, stores, changes and deletes sessions made of several sports. A listed entry nests its
 * parts, so reading goes through small readers for summary, detail, track, settings and legs,
 * which are put together into one entity. Changes take the shorter way of a reader that also looks
 * at the session sent. Registering writes the entry names alone; updating adds the sharing names
 * and passes the session's etag, by which an outdated copy is refused.
 */
import { MultiSportsAllInformationData } from '@/domain/entity/workout/MultiSportsAllInformationData'
import { MultiSportsDetailInformationData } from '@/domain/entity/workout/MultiSportsDetailInformationData'
import { MultiSportsEventIndex } from '@/domain/entity/workout/MultiSportsEventIndex'
import { MultiSportsGpsData } from '@/domain/entity/workout/MultiSportsGpsData'
import { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import { MultiSportsProductInformationData } from '@/domain/entity/workout/MultiSportsProductInformationData'
import { UpdateStatus, type WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { MultisportsApi } from '@/gateway/web/client/orvantaApi'
import { listOf, readMembers, type Entry } from '@/gateway/web/members'
import type { MultiSportsSearchCondition } from '@/gateway/web/MultiSportsSearchCondition'
import { part, parts, reader } from '@/gateway/web/parts'
import { nothing, type User, type WebComponentFrame } from '@/gateway/web/WebComponentFrame'
import { noFilters, selectionOf } from '@/gateway/web/workoutLists'
import {
  changeReader,
  entryNames,
  productMembers,
  sharingNames,
  summaryMembers,
  trackMembers,
  writeEntry,
} from '@/gateway/web/workoutMembers'

const readDetail = reader(MultiSportsDetailInformationData, {
  calorie: 'calorie',
  pulse: 'pulse',
  maxHeartRate: 'max_heart_rate',
  minHeartRate: 'min_heart_rate',
  stayTimeHrzone1: 'stay_time_hrzone1',
  stayTimeHrzone2: 'stay_time_hrzone2',
  stayTimeHrzone3: 'stay_time_hrzone3',
  stayTimeHrzone4: 'stay_time_hrzone4',
  stayTimeHrzone5: 'stay_time_hrzone5',
  trainingEffect: 'training_effect',
  trainingEffectId: 'training_effect_id',
})
/**
 * A session's track has the members of any track and, beyond them, a list of index and event
 * pairs, one for each leg in the order of the legs.
 */
const readTrack = reader(MultiSportsGpsData, {
  ...trackMembers,
  eventIndex: parts('event_index', reader(MultiSportsEventIndex, { index: 'index', event: 'event' })),
})
/**
 * A leg is no more than a reference here. Its id and event are what getWorkouts needs to fetch the
 * leg as a workout of its own. The casts check nothing at run time.
 */
const readLeg = ({ id, event }: Entry) => ({ id: id as string, event: event as WorkoutEvent })

/**
 * The summary sits one level deeper than the rest of an entry, under workout_info, and so needs a
 * reader apart.
 */
const readSummary = reader(MultiSportsAllInformationData, summaryMembers)
/**
 * The summary reader creates the entity, and readMembers then fills the same object from the outer
 * entry, where the id, the etag and the parts are. The last assignment sets what no entry tells:
 * multiSportsId is null even for a session registered with 3, and everything listed counts as
 * synced.
 */
const readSession = (item: Entry): MultiSportsAllInformationData =>
  Object.assign(
    readMembers(readSummary(item.workout_info as Entry), item, {
      id: 'id',
      etag: 'etag',
      detailInformation: part('workout_detail', readDetail),
      gpsData: part('gps', readTrack),
      productInformation: part('settings', reader(MultiSportsProductInformationData, productMembers)),
      sportsInformation: parts('sports', readLeg),
    }),
    { multiSportsId: null, updateStatus: UpdateStatus.SYNCED, workoutIndex: null, totalBinarySize: null },
  )

/**
 * The two names are members that return as they were sent: a session with multiSportsId 3 and
 * dayLightSavingsTime 60 has both again after registering and after an update.
 */
const readChange = changeReader(MultiSportsInformationData, {}, ['multiSportsId', 'dayLightSavingsTime'])

/** Sessions of several sports as a whole. */
export const multiSportsOperations = (web: WebComponentFrame) => ({
  getMultiSportsWorkouts: web.operation(
    (user: User, condition: MultiSportsSearchCondition | null) =>
      web
        .orvanta(MultisportsApi)
        .getMultisportsWorkouts(
          ...user,
          ...selectionOf(condition),
          condition?.containsGPS,
          condition?.containsDeviceSettings,
          condition?.gpsInfoLevel,
          ...noFilters,
        ),
    listOf(readSession),
  ),

  registerMultiSportsWorkout: web.operation(
    (user: User, session: MultiSportsInformationData) =>
      web.orvanta(MultisportsApi).postMultiSportsWorkouts(...user, writeEntry(session, entryNames)),
    readChange,
  ),

  updateMultiSportsWorkout: web.operation(
    (user: User, session: MultiSportsInformationData) =>
      web
        .orvanta(MultisportsApi)
        .putMultisportsWorkouts(
          ...user,
          session.id,
          writeEntry(session, { ...entryNames, ...sharingNames }),
          session.etag,
        ),
    readChange,
  ),

  /** The legs go with it. */
  deleteMultiSportsWorkout: web.operation(
    (user: User, id: string) => web.orvanta(MultisportsApi).deleteMultisportsWorkouts(...user, id, null),
    nothing,
  ),
})
