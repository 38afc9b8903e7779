import { inSlices } from '@/base/inSlices'
import { RequestSize } from '@/base/requestSizes'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { WorkoutDifference, WorkoutsBySport } from '@/gateway/web/WorkoutDifference'
import { DataSyncResult } from './DataSyncResult'
import { DataSyncSteps, type Step } from './DataSyncSteps'

/** What the other steps count. */
const OTHER_STEPS = 12

const isLeg = (event: WorkoutEvent): boolean => WorkoutInformationData.isChildWorkout(event)
/** The sports ascend, as an object's keys always do when they are whole numbers. */
const sportsOf = (workouts: WorkoutsBySport): [event: WorkoutEvent, ids: string[]][] =>
  Object.entries(workouts).map(([event, ofSport]) => [Number(event), ofSport.map(({ id }) => id)])

/** The web's workouts, in small portions: there may be ten thousand. */
export abstract class WorkoutSync extends DataSyncSteps {
  syncWorkoutData(): Step<DataSyncResult> {
    return this.inTurn('syncWorkoutData', async () => {
      const difference = await this.passing('getUnsyncWorkoutDataList', this.getUnsyncWorkoutDataList())
      const { addedWorkoutList, modifiedWorkoutList, deletedWorkoutIdList, acceptDatetime } = difference
      this.statusInformation.progress.total = this.countSyncSubject(difference)
      this.notify()
      const added = await this.passing('addWorkouts', this.addWorkouts(addedWorkoutList))
      const updated = await this.passing('updateWorkouts', this.updateWorkouts(modifiedWorkoutList))
      await this.workouts.deleteWorkouts(deletedWorkoutIdList)
      this.count(deletedWorkoutIdList.length)
      await this.workoutRecord.setRecord(acceptDatetime)
      await this.exportWorkouts(addedWorkoutList)
      return new DataSyncResult(added, updated, deletedWorkoutIdList.length)
    })
  }

  /** What there is to do in a run that finds this difference. A session counts as one with its legs, unless they changed. */
  countSyncSubject({ addedWorkoutList, modifiedWorkoutList, deletedWorkoutIdList }: WorkoutDifference): number {
    const added = sportsOf(addedWorkoutList).filter(([event]) => !isLeg(event))
    const counts = [...added, ...sportsOf(modifiedWorkoutList)].map(([, ids]) => ids.length)
    return counts.reduce((sum, count) => sum + count, deletedWorkoutIdList.length + OTHER_STEPS)
  }

  private async getUnsyncWorkoutDataList(): Promise<WorkoutDifference> {
    const since = await this.workoutRecord.getRecord()
    return this.workoutDifference.getDifference(since, await this.workouts.getIDList())
  }

  /** Answers how many there were beside sessions, with which their legs are stored. */
  private async addWorkouts(workouts: WorkoutsBySport): Promise<number> {
    let added = 0
    for (const [event, ids] of sportsOf(workouts)) {
      if (event === WorkoutEvent.MULTI_SPORTS) await this.passing('addMultiSports', this.addMultiSports(ids))
      else if (!isLeg(event)) {
        await this.passing(
          'addWorkoutsProcess',
          this.addWorkoutsProcess(event, inSlices(ids, RequestSize.NEW_WORKOUTS)),
        )
        added += ids.length
      }
    }
    return added
  }

  private async addWorkoutsProcess(event: WorkoutEvent, slices: readonly string[][]): Promise<void> {
    for (const ids of slices) {
      const workouts = await this.workouts.fetchWorkouts(event, ids)
      await this.workouts.addWorkouts(workouts)
      this.count(workouts.length)
    }
  }

  /** What the web lists but doesn't give was deleted there a moment ago. */
  private async addMultiSports(ids: readonly string[]): Promise<void> {
    for (const id of ids) {
      const [multisports] = await this.workouts.fetchWorkouts(WorkoutEvent.MULTI_SPORTS, [id])
      if (!multisports) continue
      const childWorkoutList = []
      for (const leg of multisports.sportsInformation ?? []) {
        childWorkoutList.push(...(await this.workouts.fetchWorkouts(leg.event, [leg.id])))
      }
      await this.workouts.addFullSetMultiSportsWorkout({ multisports, childWorkoutList })
      this.count(1)
    }
  }

  /** Answers how many there were beside sessions. Legs are workouts here. */
  private async updateWorkouts(workouts: WorkoutsBySport): Promise<number> {
    let updated = 0
    for (const [event, all] of sportsOf(workouts)) {
      if (event === WorkoutEvent.MULTI_SPORTS) {
        await this.passing('updateMultiSports', this.updateMultiSports(all))
        continue
      }
      for (const ids of inSlices(all, RequestSize.CHANGED_WORKOUTS)) {
        const changed = await this.workouts.fetchWorkouts(event, ids)
        this.count(changed.length)
        await this.workouts.updateWorkouts(changed)
      }
      updated += all.length
    }
    return updated
  }

  private async updateMultiSports(ids: readonly string[]): Promise<void> {
    for (const id of ids) {
      // Another session that now has its times may have taken its place.
      if (!(await this.workouts.getMultiSportsInfoWithId(id))) {
        await this.addMultiSports([id])
        continue
      }
      const sessions = await this.workouts.fetchWorkouts(WorkoutEvent.MULTI_SPORTS, [id])
      await this.workouts.updateMultiSportsWorkouts(sessions)
      this.count(sessions.length)
    }
  }

  private exportWorkouts(workouts: WorkoutsBySport): Promise<void> {
    const { MULTI_SPORTS, MULTI_TRANSITION } = WorkoutEvent
    const exported = sportsOf(workouts).filter(([event]) => event !== MULTI_SPORTS && event !== MULTI_TRANSITION)
    const entries = exported.flatMap(([event, ids]) => ids.map((id) => ({ event, id })))
    return this.workouts.exportWorkoutListToHealthPlatform(entries)
  }
}
