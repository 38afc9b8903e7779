import { parseDate, recordText } from '@/base/dates'
import { inSlices } from '@/base/inSlices'
import { RequestSize } from '@/base/requestSizes'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { BrowserStorageKeys } from '@/gateway/browserStorage/BrowserStorageKeys'
import type { WorkoutDifference, WorkoutsBySport } from '@/gateway/web/WorkoutDifference'
import { DataSyncResult } from './DataSyncResult'
import type { DataSyncSteps } from './DataSyncSteps'

/** Together they count as much as all workouts: a first download takes about as long for them. */
const OTHER_STEPS = 12

/** What a run has still to fetch of all that the web has told it. */
interface Rest {
  readonly user: string
  /** When the web told it, by its own clock. */
  readonly asked: string | null
  readonly ids: readonly string[]
}

const isLeg = (event: WorkoutEvent): boolean => WorkoutInformationData.isChildWorkout(event)
/** The sports ascend, as an object's keys always do when they are whole numbers. */
const sportsOf = (workouts: WorkoutsBySport): [event: WorkoutEvent, ids: string[]][] =>
  Object.entries(workouts).map(([event, ofSport]) => [Number(event), ofSport.map(({ id }) => id)])
const idsOf = (workouts: WorkoutsBySport): string[] => sportsOf(workouts).flatMap(([, ids]) => ids)

/** Takes over the web's workouts once, in small portions: there may be ten thousand. */
export class WorkoutSync {
  private readonly workouts = this.sync.workouts
  private readonly storage = this.sync.storage
  private rest!: Rest

  constructor(private readonly sync: DataSyncSteps) {}

  async run(): Promise<DataSyncResult> {
    const { sync } = this
    const difference = await sync.passing('getUnsyncWorkoutDataList', this.getUnsyncWorkoutDataList())
    const { addedWorkoutList, modifiedWorkoutList, deletedWorkoutIdList, acceptDatetime } = difference
    const subjects = this.countSyncSubject(difference)
    sync.stepSize = Math.max(1, Math.ceil(subjects / OTHER_STEPS))
    sync.statusInformation.progress.total = subjects + OTHER_STEPS * sync.stepSize
    sync.notify()
    const added = await sync.passing('addWorkouts', this.addWorkouts(addedWorkoutList))
    const updated = await sync.passing('updateWorkouts', this.updateWorkouts(modifiedWorkoutList))
    await this.workouts.deleteWorkouts(deletedWorkoutIdList)
    sync.count(deletedWorkoutIdList.length)
    await sync.workoutRecord.setRecord(acceptDatetime)
    this.storage.removeItem(BrowserStorageKeys.UnfinishedWorkoutSync)
    return new DataSyncResult(added, updated, deletedWorkoutIdList.length)
  }

  /** How many workouts there are in this difference. A session counts as one with its legs, unless they changed. */
  private countSyncSubject({ addedWorkoutList, modifiedWorkoutList, deletedWorkoutIdList }: WorkoutDifference): number {
    const added = sportsOf(addedWorkoutList).filter(([event]) => !isLeg(event))
    const counts = [...added, ...sportsOf(modifiedWorkoutList)].map(([, ids]) => ids.length)
    return counts.reduce((sum, count) => sum + count, deletedWorkoutIdList.length)
  }

  /** What a broken run has stored comes again only if it has changed since: there may be years of it. */
  private async getUnsyncWorkoutDataList(): Promise<WorkoutDifference> {
    const { userId: user } = this.sync
    const since = await this.sync.workoutRecord.getRecord()
    const held = await this.workouts.getIDList()
    const difference = await this.sync.workoutDifference.getDifference(since, held)
    const { addedWorkoutList: added, modifiedWorkoutList: modified, acceptDatetime } = difference
    const broken = this.storage.getItem<Rest>(BrowserStorageKeys.UnfinishedWorkoutSync)
    if (broken?.user === user) {
      const later = await this.sync.workoutDifference.getDifference(parseDate(broken.asked) ?? since, held)
      const due = new Set([...broken.ids, ...idsOf(later.modifiedWorkoutList)])
      for (const [event] of sportsOf(modified)) modified[event] = modified[event]!.filter(({ id }) => due.has(id))
    }
    const ids = [...idsOf(added), ...idsOf(modified)]
    this.keepRest({ user, asked: acceptDatetime && recordText(acceptDatetime), ids })
    return difference
  }

  private keepRest(rest: Rest): void {
    this.rest = rest
    this.storage.setItem(BrowserStorageKeys.UnfinishedWorkoutSync, rest)
  }

  /** The first are those that were asked for; the web may have given fewer. */
  private countStored(ids: readonly string[], count: number): void {
    const stored = new Set(ids)
    this.keepRest({ ...this.rest, ids: this.rest.ids.filter((id) => !stored.has(id)) })
    this.sync.count(count)
  }

  /** Answers how many there were beside sessions, with which their legs are stored. */
  private async addWorkouts(workouts: WorkoutsBySport): Promise<number> {
    let added = 0
    for (const [event, all] of sportsOf(workouts)) {
      if (isLeg(event)) continue
      const isSession = event === WorkoutEvent.MULTI_SPORTS
      for (const ids of inSlices(all, isSession ? 1 : RequestSize.STORED_WORKOUTS)) {
        if (isSession) await this.sync.passing('addMultiSports', this.addMultiSports(ids[0]))
        else await this.sync.passing('addWorkoutsProcess', this.addWorkoutsProcess(event, ids))
        await this.workouts.exportWorkoutListToHealthPlatform(ids.map((id) => ({ event, id })))
      }
      if (!isSession) added += all.length
    }
    return added
  }

  private async addWorkoutsProcess(event: WorkoutEvent, ids: readonly string[]): Promise<void> {
    const workouts = await this.workouts.fetchWorkouts(event, ids)
    await this.workouts.addWorkouts(workouts)
    this.countStored(ids, workouts.length)
  }

  /** What the web lists but doesn't give was deleted there a moment ago. */
  private async addMultiSports(id: string): Promise<void> {
    const [multisports] = await this.workouts.fetchWorkouts(WorkoutEvent.MULTI_SPORTS, [id])
    if (!multisports) return
    const legs = multisports.sportsInformation ?? []
    const childWorkoutList = []
    for (const leg of legs) childWorkoutList.push(...(await this.workouts.fetchWorkouts(leg.event, [leg.id])))
    await this.workouts.addFullSetMultiSportsWorkout({ multisports, childWorkoutList })
    this.countStored([id, ...legs.map((leg) => leg.id)], 1)
  }

  /** Answers how many there were beside sessions. Legs are workouts here. */
  private async updateWorkouts(workouts: WorkoutsBySport): Promise<number> {
    let updated = 0
    for (const [event, all] of sportsOf(workouts)) {
      if (event === WorkoutEvent.MULTI_SPORTS) {
        await this.sync.passing('updateMultiSports', this.updateMultiSports(all))
        continue
      }
      for (const ids of inSlices(all, RequestSize.STORED_WORKOUTS)) {
        const changed = await this.workouts.fetchWorkouts(event, ids)
        await this.workouts.updateWorkouts(changed)
        this.countStored(ids, changed.length)
      }
      updated += all.length
    }
    return updated
  }

  private async updateMultiSports(ids: readonly string[]): Promise<void> {
    for (const id of ids) {
      // Another session that now has its times may have taken its place.
      if (!(await this.workouts.getMultiSportsInfoWithId(id))) {
        await this.addMultiSports(id)
        continue
      }
      const sessions = await this.workouts.fetchWorkouts(WorkoutEvent.MULTI_SPORTS, [id])
      await this.workouts.updateMultiSportsWorkouts(sessions)
      this.countStored([id], sessions.length)
    }
  }
}
