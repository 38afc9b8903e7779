import { DateTime, isoDay, parseDate } from '@/base/dates'
import type { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import { SleepUpdateStatus } from '@/domain/entity/wellness/SleepUpdateStatus'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { SleepDateDifferenceData } from '@/gateway/web/SleepDateDifferenceData'
import type { SleepDifferenceInformationData } from '@/gateway/web/SleepDifferenceInformationData'
import { DataSyncResult } from './DataSyncResult'
import type { Step } from './DataSyncSteps'
import { WorkoutSync } from './WorkoutSync'

/** How the values of one kind come from the web. */
interface BodyValues<Value> {
  readonly getRecord: () => Promise<DateTime | null>
  readonly look: (since: DateTime | null) => Promise<readonly unknown[]>
  readonly fetch: (since: DateTime | null) => Promise<Value[]>
  readonly clear: (since: DateTime | null) => Promise<unknown>
  readonly store: (values: Value[]) => Promise<unknown>
  readonly updateRecord: () => Promise<unknown>
}

const { RUN, WALK, BIKE, SKI, TREKKING, TRAILRUN, OTHER1, OTHER2, TREADMILL } = WorkoutEvent
const { POOL_SWIM, OPEN_WATER_SWIM, INDOOR_RUN, INDOOR_BIKE } = WorkoutEvent
const landSports = [RUN, WALK, BIKE, SKI, TREKKING, TRAILRUN, OTHER1, OTHER2, TREADMILL]
const sportsWithGoals = [...landSports, POOL_SWIM, OPEN_WATER_SWIM, INDOOR_RUN, INDOOR_BIKE]

/** The tag tells what was changed; only what the web has given has one. */
const isSame = (one: SleepInformationData, other: SleepInformationData): boolean =>
  Number(one.startDatetime) === Number(other.startDatetime) &&
  Number(one.endDatetime) === Number(other.endDatetime) &&
  (!other.etag || other.etag === one.etag)

/** Everything but workouts. */
export abstract class DailyDataSync extends WorkoutSync {
  /** What a sibling service knows of the user's days. */
  syncPacemiraActivityData(): Step<DataSyncResult> {
    return this.inTurn('syncPacemiraActivityData', async () => {
      const { activity } = this
      const since = await activity.getPacemiraSyncRecord()
      const { addedActivities, modifiedActivities = [], acceptDatetime } = await activity.getPacemiraDifference(since)
      const result = new DataSyncResult(addedActivities.length, modifiedActivities.length)
      const days = [...addedActivities, ...modifiedActivities].map(({ date }) => date!)
      const store = this.unit(() => activity.storePacemiraList(addedActivities), 'last')
      await this.passing('storePacemiraListWithTransaction', store)
      this.count(1)
      const update = this.unit(() => activity.updatePacemiraList(modifiedActivities), 'last')
      await this.passing('updatePacemiraListWithTransaction', update)
      this.count(1)
      await activity.setPacemiraSyncRecord(acceptDatetime!)
      await activity.exportPacemiraListToHealthPlatform(days)
      return result
    })
  }

  syncWellnessActivityData(): Step<DataSyncResult> {
    return this.inTurn('syncWellnessActivityData', async () => {
      const { activity } = this
      const difference = await activity.getWellnessDifference(await activity.getWellnessSyncRecord())
      const days = difference.addedActivities.map(({ date }) => date!)
      await activity.setWellnessDifferenceInfo(difference)
      this.count(1)
      await activity.setWellnessSyncRecord(difference.acceptDatetime!)
      await activity.exportWellnessListToHealthPlatform(days)
      return new DataSyncResult(days.length)
    })
  }

  protected syncWorkoutPlanData(): Step {
    return this.inTurn('syncWorkoutPlanData', async () => {
      const { plans } = this
      await this.refreshData({
        look: () => plans.getWorkoutPlans(),
        fetch: () => plans.fetchWorkoutPlans(),
        clear: (fetched) => plans.deleteAllWorkoutPlans(fetched),
        write: (fetched) => plans.addWorkoutPlans(fetched),
      })
      this.count(1)
    })
  }

  protected syncPersonalRecordData(): Step {
    return this.inTurn('syncPersonalRecordData', async () => {
      const { medals } = this
      await this.refreshData({
        look: () => medals.getPersonalRecords(),
        fetch: () => medals.fetchPersonalRecords(),
        clear: (fetched) => medals.deleteAllPersonalRecords(fetched),
        write: (fetched) => medals.addPersonalRecords(fetched),
      })
      this.count(1)
    })
  }

  syncBodyConditionData(): Step {
    return this.inTurn('syncBodyConditionData', async () => {
      const { body } = this
      await body.importBodyConditionFromHealthPlatform()
      await this.syncBodyValues({
        getRecord: body.getWeightSyncRecord,
        look: body.getWeightList,
        fetch: body.fetchWeightList,
        clear: body.clearWeight,
        store: body.storeWeightList,
        updateRecord: body.updateWeightSyncRecord,
      })
      await this.syncBodyValues({
        getRecord: body.getFatSyncRecord,
        look: body.getFatList,
        fetch: body.fetchFatList,
        clear: body.clearFat,
        store: body.storeFatList,
        updateRecord: body.updateFatSyncRecord,
      })
      await this.syncBodyValues({
        getRecord: body.getVO2MaxSyncRecord,
        look: body.getVO2MaxList,
        fetch: body.fetchVO2MaxList,
        clear: body.clearVO2Max,
        store: body.storeVO2MaxList,
        updateRecord: body.updateVO2MaxSyncRecord,
      })
    })
  }

  private async syncBodyValues<Value>(values: BodyValues<Value>): Promise<void> {
    const since = await values.getRecord()
    await this.refreshData({
      look: () => values.look(since),
      fetch: () => values.fetch(since),
      clear: () => values.clear(since),
      write: values.store,
    })
    this.count(1)
    await values.updateRecord()
  }

  syncActivityGoals(): Step {
    return this.inTurn('syncActivityGoals', async () => {
      const { activityGoals } = this
      const since = await activityGoals.getLastSyncRecord()
      await activityGoals.storeGoalList(await activityGoals.fetchGoalList(since))
      await activityGoals.setLastSyncRecord(DateTime.now())
      this.count(1)
    })
  }

  protected syncWorkoutGoals(): Step {
    return this.inTurn('syncWorkoutGoals', async () => {
      const record = await this.workoutGoals.getSyncRecord()
      // A change can reach back across the turn of a month.
      const since = record?.minus({ months: 1 }).startOf('month') ?? null
      await this.passing('syncWorkoutGoalsProcess', this.syncWorkoutGoalsProcess(since))
    })
  }

  private async syncWorkoutGoalsProcess(since: DateTime | null): Promise<void> {
    const { workoutGoals } = this
    for (const event of sportsWithGoals) {
      await workoutGoals.storeGoalList(await workoutGoals.fetchGoalList(event, since))
    }
    await workoutGoals.setSyncRecord(DateTime.now())
    this.count(1)
  }

  /** `updated` tells how many days have changed. */
  syncSleepData(): Step<DataSyncResult> {
    return this.inTurn('syncSleepData', async () => {
      const { sleeps } = this
      const since = await sleeps.getSleepSyncRecord()
      const seen = new Set<string>()
      let difference = await sleeps.getSleepDifference(since)
      while (!(await this.replaceDays(difference, seen))) difference = await sleeps.getSleepDifference(since)
      const { sleepsDifferenceList: days, acceptDatetime } = difference
      const bedtimes = days.flatMap(({ sleepList }) => sleepList.map(({ startDatetime }) => startDatetime!))
      const bedtimeDays = new Set(bedtimes.map(isoDay))
      await sleeps.setSleepSyncRecord(acceptDatetime ?? null)
      await sleeps.exportSleepListToHealthPlatform([...bedtimeDays].map((day) => parseDate(day)!))
      this.count(1)
      return new DataSyncResult(0, days.length)
    })
  }

  /** Answers whether the web has known all nights of these days, so that it needn't be asked again. */
  private async replaceDays(
    { sleepsDifferenceList: days }: SleepDifferenceInformationData,
    seen: Set<string>,
  ): Promise<boolean> {
    let isDone = true
    for (const day of days) {
      const replacing = this.unit(() => this.replaceSleeps(day, seen))
      isDone = (await this.passing('syncSleepDataProcess', replacing)) && isDone
    }
    return isDone
  }

  /**
   * What the web doesn't know yet stays. What it should know and doesn't name was deleted there, or has come there only since
   * it was asked, by the phone's other page too. That shows when it is asked once more after the phone was `seen` to have it.
   */
  private async replaceSleeps({ date, sleepList }: SleepDateDifferenceData, seen: Set<string>): Promise<boolean> {
    const stored = await this.sleeps.getSleepList(date!)
    const isNamed = (sleep: SleepInformationData) => sleepList.some((named) => isSame(named, sleep))
    const known = stored.filter((sleep) => sleep.updateStatus !== SleepUpdateStatus.NOT_UPLOAD || isNamed(sleep))
    const all = JSON.stringify(stored)
    if (!known.every(isNamed) && !seen.has(all)) {
      seen.add(all)
      return false
    }
    await this.sleeps.deleteSleepList(known)
    await this.sleeps.storeSleepList([...sleepList])
    return true
  }

  protected syncMealData(): Step {
    return this.inTurn('syncMealData', async () => {
      const { meals } = this
      const measured = this.health.importExternalCalorieConsumeWithLastSyncDatetime()
      await this.linked('importExternalCalorieFromHealthcare', measured)
      const since = await meals.getSyncRecord()
      await this.refreshData({
        look: async () => (await meals.getList(since)).flatMap(({ mealItems }) => mealItems ?? []),
        fetch: () => meals.fetchList(since),
        clear: () => meals.clear(since),
        write: (fetched) => meals.storeList(fetched),
      })
      await meals.updateSyncRecord()
      this.count(1)
    })
  }
}
