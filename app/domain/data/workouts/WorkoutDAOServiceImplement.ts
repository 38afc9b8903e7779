/*
 * Stores workouts and sessions by one pattern: remove another record with the same times, write
 * the bare record, then write its parts under the local id. Additions and updates enter through
 * whole(), which fixes the user and opens a unit; their steps run on the instance that it hands
 * over. Kind holds the operations in which workouts and sessions differ, so that duplicate check,
 * lookup and deletion exist once. The export goes the other way and reads through the base class.
 */
import type { DateTime } from '@/base/dates'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import type { MultiSportsAllInformationData } from '@/domain/entity/workout/MultiSportsAllInformationData'
import type { WorkoutAllInformationData } from '@/domain/entity/workout/WorkoutAllInformationData'
import { UpdateStatus, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { Operation } from '@/gateway/datastore/operation'
import { WorkoutReads, type WorkoutEntry } from './WorkoutReads'

declare module '@/base/registry' {
  interface Services {
    workoutDAOService: WorkoutDAOServiceImplement
  }
}

/** A session with its legs in order. */
export interface FullSetMultiSports {
  readonly multisports: MultiSportsAllInformationData
  /**
   * Their order here becomes the order of the legs in the database.
   */
  readonly childWorkoutList: readonly WorkoutAllInformationData[]
}

/**
 * What the duplicate check needs to know of a new record, be it a workout or a session.
 */
interface Measured {
  readonly id?: string | null
  readonly startDateTime?: DateTime | null
  readonly endDateTime?: DateTime | null
}
/**
 * What is read back of either kind. A workout has its local id in workoutId, a session in
 * multiSportsId; localIdOf picks the one that is there.
 */
interface Stored {
  readonly id?: string | null
  readonly workoutId?: number | null
  readonly multiSportsId?: number | null
  readonly updateStatus?: number | null
  readonly workoutIndex?: number | null
  readonly startDateTime?: DateTime | null
}
/** Workouts and their like, or sessions, in the phone's database. */
interface Kind {
  /**
   * The name of the step that a failed duplicate check reports, as getId is for a failed lookup.
   */
  readonly check: string
  readonly findSame: Operation<
    [userId: string, start: DateTime, end: DateTime | null, workoutIndex: number, totalBinarySize: number],
    Stored | null
  >
  readonly getId: string
  /**
   * Looks up by the id on the web, whereas getWatch and remove take the local one.
   */
  readonly find: Operation<[resourceId: string], Stored | null>
  readonly getWatch: Operation<[localId: number], DeviceInformationData | null>
  readonly remove: Operation<[localId: number]>
}

/** Any place on the watch, and any size there. */
const ANY = -1

/**
 * Workouts of the web come into the phone's database. The web's copy takes the place of whatever was measured from the same
 * moment to the same moment. Additions and updates hold together, one call each; deletions don't.
 */
export class WorkoutDAOServiceImplement extends WorkoutReads {
  /**
   * Built at each access, so that its operations come from the datastore of the instance that is
   * asked, also within a unit.
   */
  private get workouts(): Kind {
    return {
      check: 'checkDuplicateWorkout',
      findSame: this.datastore.getWorkoutInfoWithPrimaryColumns,
      getId: 'getWorkoutIDFromDataStore',
      find: this.datastore.getWorkoutInfoWithId,
      getWatch: this.datastore.getWorkoutDeviceInfo,
      remove: this.datastore.deleteWorkoutInfo,
    }
  }
  private get sessions(): Kind {
    return {
      check: 'checkDuplicateMultiSportsWorkout',
      findSame: this.datastore.getMultiSportsInfoWithPrimaryColumns,
      getId: 'getMultiSportsIDFromDataStore',
      find: this.datastore.getMultiSportsInfoWithId,
      getWatch: this.datastore.getMultiSportsDeviceInfo,
      remove: this.datastore.deleteMultiSportsInfo,
    }
  }

  /** Workouts and legs. Answers the ids that the phone's database gave them. */
  addWorkouts(workouts: readonly WorkoutAllInformationData[]): Promise<number[]> {
    return this.whole('addWorkoutsToDataStoreWithTransaction', (own, userId) => own.addWorkoutList(userId, workouts))
  }

  addFullSetMultiSportsWorkout({ multisports, childWorkoutList }: FullSetMultiSports): Promise<void> {
    return this.whole('addFullSetMultiSportsListToDataStore', async (own, userId) => {
      // The session comes first because its local id is needed to attach the legs, and the legs
      // can only be attached once they have ids themselves. A failure at any point undoes all of
      // it.
      const id = await own.passing('addMultiSportsWorkoutsToDataStore', own.addSession(userId, multisports))
      const legs = await own.addWorkoutList(userId, childWorkoutList)
      await own.addPart(own.datastore.setMultiSportsChildWorkoutIdList, id, legs)
    })
  }

  updateWorkouts(workouts: readonly WorkoutAllInformationData[]): Promise<void> {
    return this.whole('updateWorkoutsToDataStoreWithTransaction', (own, userId) => {
      const update = (workout: WorkoutAllInformationData) => own.updateWorkout(userId, workout)
      // Works on a copy of the list, but on the caller's own records: these receive their local
      // ids.
      return own.passing('updateWorkoutsInDataStore', own.each([...workouts], update))
    })
  }

  /** Without their legs, which are updated as workouts. */
  updateMultiSportsWorkouts(sessions: readonly MultiSportsAllInformationData[]): Promise<void> {
    // A session that the phone doesn't have is passed over, not added.
    return this.whole('updateMultiSportsToDataStoreWithTransaction', (own, userId) => {
      const update = (session: MultiSportsAllInformationData) => own.updateSession(userId, session)
      return own.passing('updateMultiSportsWorkoutsInDataStore', own.each([...sessions], update))
    })
  }

  /** By their ids on the web: workouts, legs, and sessions with their legs. */
  deleteWorkouts(ids: readonly string[]): Promise<void> {
    const remove = async (id: string) => {
      // An id doesn't tell its kind, so workouts are searched first and sessions only if nothing
      // was found. An id found in neither is ignored.
      for (const kind of [this.workouts, this.sessions]) {
        const localId = await this.findLocalId(kind, id)
        if (localId) return this.deleteStored(kind, localId)
      }
    }
    // There is no unit around this: what was deleted before a failure stays deleted.
    return this.passing('deleteWorkoutsFromDataStore', this.each([...ids], remove))
  }

  /** Into the phone's health store, when the user wants that. Transitions aren't workouts there. */
  async exportWorkoutListToHealthPlatform(entries: readonly WorkoutEntry[]): Promise<void> {
    const step = 'exportWorkoutListToHealthPlatform'
    // Nothing is read for those who don't want it.
    if (!(await this.linked(step, this.health.isCooperationEnabled()))) return
    // A session is replaced by its legs here, which is why transitions have to be sorted out
    // afterwards.
    const workouts = await this.listUpWorkoutAllInfoList(entries)
    const exported = workouts.filter(({ event }) => event !== WorkoutEvent.MULTI_TRANSITION)
    await this.exportEach(step, exported, (workout) => this.health.exportInternalWorkout(workout))
  }

  /** Whoever signs in meanwhile gets none of it. */
  private whole<Result>(name: string, steps: (own: this, userId: string) => Promise<Result>): Promise<Result> {
    // Read before the unit begins and handed to the steps, which mustn't read it again: by then
    // another user may be signed in.
    const { userId } = this
    return this.passing(
      name,
      this.unit((own) => steps(own, userId), 'last'),
    )
  }

  protected addWorkoutList(userId: string, workouts: readonly WorkoutAllInformationData[]): Promise<number[]> {
    const add = async () => {
      const ids: number[] = []
      // One at a time, so that the ids match the order of the workouts and each duplicate check
      // sees what was added before.
      for (const workout of workouts) ids.push(await this.addWorkout(userId, workout))
      return ids
    }
    return this.passing('addWorkoutsToDataStore', add())
  }

  private async addWorkout(userId: string, workout: WorkoutAllInformationData): Promise<number> {
    const { registerWorkoutInfo } = this.datastore
    await this.deleteDuplicate(this.workouts, userId, workout)
    // The parts are filed under the local id, which exists only after this write.
    const id = await this.write('addWorkoutToDataStore', registerWorkoutInfo, userId, withoutParts(workout))
    await this.addWorkoutParts(id, workout)
    return id
  }

  protected async addSession(userId: string, session: MultiSportsAllInformationData): Promise<number> {
    const { datastore } = this
    await this.deleteDuplicate(this.sessions, userId, session)
    const record = withoutParts(session)
    const id = await this.write('addWorkoutToDataStore', datastore.registerMultiSportsInfo, userId, record)
    // Laps and graphs aren't written for a session; they belong to its legs.
    await this.addPart(datastore.setMultiSportsDetailInfo, id, session.detailInformation)
    await this.addPart(datastore.setMultiSportsGpsSummaryData, id, session.gpsData)
    await this.addPart(datastore.setMultiSportsProductInfo, id, session.productInformation)
    return id
  }

  protected async updateWorkout(userId: string, workout: WorkoutAllInformationData): Promise<void> {
    // Has to come before the lookup, as it may free the times that this workout is moving to. The
    // workout's own record is spared, because it has the same id on the web.
    await this.deleteDuplicate(this.workouts, userId, workout)
    const id = await this.findLocalId(this.workouts, workout.id!)
    if (id) {
      // Set before withoutParts makes its copy, or the update wouldn't know which record is meant.
      workout.workoutId = id
      await this.write('updateWorkoutInDataStore', this.datastore.updateWorkoutInfo, withoutParts(workout))
      await this.addWorkoutParts(id, workout)
    } else if (!WorkoutInformationData.isChildWorkout(workout.event)) {
      // Where two workouts have swapped their times, the first has just taken the second for its duplicate.
      workout.workoutId = await this.addWorkout(userId, workout)
    }
  }

  protected async updateSession(userId: string, session: MultiSportsAllInformationData): Promise<void> {
    await this.deleteDuplicate(this.sessions, userId, session)
    const id = await this.findLocalId(this.sessions, session.id!)
    // Added from here, the session would stand without its legs.
    if (!id) return
    session.multiSportsId = id
    await this.write('updateWorkoutInDataStore', this.datastore.updateMultiSportsInfo, withoutParts(session))
    // Details and product information stay as they were stored.
    await this.addPart(this.datastore.setMultiSportsGpsSummaryData, id, session.gpsData)
  }

  /**
   * Used for new and for known workouts. With a known one, a part that is missing now leaves the
   * stored one in place.
   */
  private async addWorkoutParts(id: number, workout: WorkoutAllInformationData): Promise<void> {
    const { datastore } = this
    await this.addPart(datastore.setWorkoutDetailInfo, id, workout.detailInformation)
    await this.addPart(datastore.setWorkoutGpsSummaryData, id, workout.gpsData)
    await this.addPart(datastore.setWorkoutLapDataList, id, workout.lapDataList)
    await this.addPart(datastore.setWorkoutGraphData, id, workout.graphData)
    await this.addPart(datastore.setWorkoutProductInfo, id, workout.productInformation)
  }

  private async addPart<Part>(
    store: Operation<[localId: number, part: Part]>,
    id: number,
    part: Part | null | undefined,
  ): Promise<void> {
    // Null and undefined are skipped, but an empty list is written and so can replace a longer
    // one.
    if (part) await this.write('addExtendedWorkoutDataToDataStore', store, id, part)
  }

  private async deleteDuplicate(
    kind: Kind,
    userId: string,
    { startDateTime, endDateTime, id }: Measured,
  ): Promise<void> {
    // Place and size are left open, so start and end alone decide. A missing end is passed as
    // null.
    const same = await this.read(kind.check, kind.findSame, userId, startDateTime!, endDateTime ?? null, ANY, ANY)
    // The same id on the web means the same record at its old times, which is no duplicate.
    if (!same || same.id === id) return
    // Has to happen before the deletion, since the watch is looked up by the local id of the
    // record that is about to go.
    if (same.updateStatus === UpdateStatus.NOT_UPLOAD) await this.settle(kind, userId, same)
    await this.deleteStored(kind, localIdOf(same))
  }

  /** The web has it. The watch may not know that yet, and mustn't bring it back once it is deleted here. */
  private async settle(kind: Kind, userId: string, same: Stored): Promise<void> {
    const watch = await this.read(kind.check, kind.getWatch, localIdOf(same))
    // Place and start come from the stored record, because they have to match the recording on the
    // watch.
    const [place, start] = [same.workoutIndex!, same.startDateTime!]
    // Where no watch was stored with the record, the serial number is undefined and is passed on
    // as such.
    this.verdicts.settle({ userId, kind: 'workout', watch: watch?.hardwareInfo?.serialNumber, place, start })
  }

  private async findLocalId(kind: Kind, resourceId: string): Promise<number | null> {
    const stored = await this.read(kind.getId, kind.find, resourceId)
    // Null if the phone has no record with this id.
    return stored && localIdOf(stored)
  }

  /** With all that belongs to it. */
  private async deleteStored(kind: Kind, localId: number): Promise<void> {
    await this.write('deleteWorkoutFromDataStore', kind.remove, localId)
  }
}

/**
 * A record is expected to have at least one of the two; workoutId wins if both are there.
 */
const localIdOf = ({ workoutId, multiSportsId }: Stored): number => (workoutId ?? multiSportsId)!

/**
 * A part missing from this list would be written into the record itself.
 */
const parts = ['detailInformation', 'gpsData', 'lapDataList', 'graphData', 'productInformation', 'sportsInformation']

/** The record alone. Its parts are kept beside it, and lists read the whole record. */
const withoutParts = <Type extends object>(record: Type): Type => {
  // A shallow copy, so the caller's record keeps its parts, which are written right afterwards.
  // Only own members are copied, not the methods of the class.
  const alone = { ...record }
  for (const part of parts) delete alone[part as keyof Type]
  return alone
}
