import { DateTime, isoDay, parseDate } from '@/base/dates'
import type { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import { SleepUpdateStatus } from '@/domain/entity/wellness/SleepUpdateStatus'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { SleepDateDifferenceData } from '@/gateway/web/SleepDateDifferenceData'
import { DataSyncResult } from './DataSyncResult'
import type { Step } from './DataSyncSteps'
import { WorkoutSync } from './WorkoutSync'

/** How the values of one kind come from the web. */
interface Refresh<Value> {
  readonly getRecord: () => Promise<DateTime | null>
  readonly fetch: (since: DateTime | null) => Promise<Value[]>
  readonly clear: (since: DateTime | null) => Promise<unknown>
  readonly store: (values: Value[]) => Promise<unknown>
  readonly updateRecord: () => Promise<unknown>
}

const { RUN, WALK, BIKE, SKI, TREKKING, TRAILRUN, OTHER1, OTHER2, TREADMILL } = WorkoutEvent
const { POOL_SWIM, OPEN_WATER_SWIM, INDOOR_RUN, INDOOR_BIKE } = WorkoutEvent
const landSports = [RUN, WALK, BIKE, SKI, TREKKING, TRAILRUN, OTHER1, OTHER2, TREADMILL]
const sportsWithGoals = [...landSports, POOL_SWIM, OPEN_WATER_SWIM, INDOOR_RUN, INDOOR_BIKE]

const isSame = (one: SleepInformationData, other: SleepInformationData): boolean =>
  Number(one.startDatetime) === Number(other.startDatetime) && Number(one.endDatetime) === Number(other.endDatetime)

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
      await this.refreshData(
        () => plans.fetchWorkoutPlans(),
        () => plans.deleteAllWorkoutPlans(),
        (fetched) => plans.addWorkoutPlans(fetched),
      )
      this.count(1)
    })
  }

  protected syncPersonalRecordData(): Step {
    return this.inTurn('syncPersonalRecordData', async () => {
      const { medals } = this
      await this.refreshData(
        () => medals.fetchPersonalRecords(),
        () => medals.deleteAllPersonalRecords(),
        (fetched) => medals.addPersonalRecords(fetched),
      )
      this.count(1)
    })
  }

  syncBodyConditionData(): Step {
    return this.inTurn('syncBodyConditionData', async () => {
      const { body } = this
      await body.importBodyConditionFromHealthPlatform()
      await this.syncBodyValues({
        getRecord: body.getWeightSyncRecord,
        fetch: body.fetchWeightList,
        clear: body.clearWeight,
        store: body.storeWeightList,
        updateRecord: body.updateWeightSyncRecord,
      })
      await this.syncBodyValues({
        getRecord: body.getFatSyncRecord,
        fetch: body.fetchFatList,
        clear: body.clearFat,
        store: body.storeFatList,
        updateRecord: body.updateFatSyncRecord,
      })
      await this.syncBodyValues({
        getRecord: body.getVO2MaxSyncRecord,
        fetch: body.fetchVO2MaxList,
        clear: body.clearVO2Max,
        store: body.storeVO2MaxList,
        updateRecord: body.updateVO2MaxSyncRecord,
      })
    })
  }

  private async syncBodyValues<Value>({ getRecord, fetch, clear, store, updateRecord }: Refresh<Value>): Promise<void> {
    const since = await getRecord()
    await this.refreshData(
      () => fetch(since),
      () => clear(since),
      store,
    )
    this.count(1)
    await updateRecord()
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
      const difference = await sleeps.getSleepDifference(await sleeps.getSleepSyncRecord())
      const { sleepsDifferenceList: days, acceptDatetime } = difference
      const bedtimes = days.flatMap(({ sleepList }) => sleepList.map(({ startDatetime }) => startDatetime!))
      const bedtimeDays = new Set(bedtimes.map(isoDay))
      for (const day of days)
        await this.passing(
          'syncSleepDataProcess',
          this.unit(() => this.replaceSleeps(day)),
        )
      await sleeps.setSleepSyncRecord(acceptDatetime ?? null)
      await sleeps.exportSleepListToHealthPlatform([...bedtimeDays].map((day) => parseDate(day)!))
      this.count(1)
      return new DataSyncResult(0, days.length)
    })
  }

  /** What the web doesn't know yet stays. */
  private async replaceSleeps({ date, sleepList }: SleepDateDifferenceData): Promise<void> {
    const stored = await this.sleeps.getSleepList(date!)
    const own = stored.filter(
      (sleep) =>
        sleep.updateStatus === SleepUpdateStatus.NOT_UPLOAD && !sleepList.some((known) => isSame(known, sleep)),
    )
    await this.sleeps.deleteSleepList(stored)
    await this.sleeps.storeSleepList(sleepList)
    await this.sleeps.storeSleepList(own)
  }

  protected syncMealData(): Step {
    return this.inTurn('syncMealData', async () => {
      const { meals } = this
      const measured = this.health.importExternalCalorieConsumeWithLastSyncDatetime()
      await this.linked('importExternalCalorieFromHealthcare', measured)
      const since = await meals.getSyncRecord()
      await this.refreshData(
        () => meals.fetchList(since),
        () => meals.clear(since),
        (fetched) => meals.storeList(fetched),
      )
      await meals.updateSyncRecord()
      this.count(1)
    })
  }
}
