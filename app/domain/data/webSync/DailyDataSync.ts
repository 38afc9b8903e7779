/*
 * Brings the phone's goals, plans, personal records, body values, sleeps, meals and daily activity
 * in line with the web. Each step waits for its turn, asks the web, stores the answer and, where
 * it keeps a record of the last sync, moves that only afterwards, so that after a failure the next
 * run asks for the same time again. Plans, personal records, body values and meals go through
 * refreshData, which compares before it replaces. Sleeps have a way of their own, since nights
 * that still wait for their upload must survive.
 */
import { DateTime, isoDay, parseDate } from '@/base/dates'
import type { BodyConditionDataServiceImplement } from '@/domain/data/body/BodyConditionDataServiceImplement'
import type { ActivityTrackItemDataServiceImplement } from '@/domain/data/days/ActivityTrackItemDataServiceImplement'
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
  /**
   * Read once for each refresh; the same moment then goes to look, fetch and clear, so that they
   * speak of the same span.
   */
  readonly getRecord: () => Promise<DateTime | null>
  /**
   * Must give the values in the shape that fetch gives them: the two are compared by tag or,
   * without one, as a whole.
   */
  readonly look: (since: DateTime | null) => Promise<readonly unknown[]>
  readonly fetch: (since: DateTime | null) => Promise<Value[]>
  readonly clear: (own: BodyConditionDataServiceImplement, since: DateTime | null) => Promise<unknown>
  /**
   * Writes through the service that the unit hands over, as clear does, so that both take effect
   * or neither.
   */
  readonly store: (own: BodyConditionDataServiceImplement, values: Value[]) => Promise<unknown>
  readonly updateRecord: () => Promise<unknown>
}

const { RUN, WALK, BIKE, SKI, TREKKING, TRAILRUN, OTHER1, OTHER2, TREADMILL } = WorkoutEvent
const { POOL_SWIM, OPEN_WATER_SWIM, INDOOR_RUN, INDOOR_BIKE } = WorkoutEvent
const landSports = [RUN, WALK, BIKE, SKI, TREKKING, TRAILRUN, OTHER1, OTHER2, TREADMILL]
/**
 * Goals are asked for one sport at a time, so a sport that isn't listed here gets none from
 * syncWorkoutGoals.
 */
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
      // For the export at the end. A day that is in both lists comes twice.
      const days = [...addedActivities, ...modifiedActivities].map(({ date }) => date!)
      const store = activity.unit((own) => own.storePacemiraList(addedActivities), 'last')
      await this.passing('storePacemiraListWithTransaction', store)
      this.countStep()
      const update = activity.unit((own) => own.updatePacemiraList(modifiedActivities), 'last')
      await this.passing('updatePacemiraListWithTransaction', update)
      this.countStep()
      // Added and modified ones are written in two units. If the second fails, the added ones
      // stay, but the record is still the old one and the next run gets them again.
      await activity.setPacemiraSyncRecord(acceptDatetime!)
      await activity.exportPacemiraListToHealthPlatform(days)
      return result
    })
  }

  /**
   * The days that the web names count as added, whether or not the phone had them before.
   */
  syncWellnessActivityData(): Step<DataSyncResult> {
    return this.inTurn('syncWellnessActivityData', async () => {
      const { activity } = this
      const difference = await activity.getWellnessDifference(await activity.getWellnessSyncRecord())
      const days = difference.addedActivities.map(({ date }) => date!)
      await activity.setWellnessDifferenceInfo(difference)
      this.countStep()
      await activity.setWellnessSyncRecord(difference.acceptDatetime!)
      await activity.exportWellnessListToHealthPlatform(days)
      return new DataSyncResult(days.length)
    })
  }

  protected syncWorkoutPlanData(): Step {
    return this.inTurn('syncWorkoutPlanData', async () => {
      const { plans } = this
      // There is no record to start from: all plans are compared, and clear gets the fetched ones
      // to tell what has to go.
      await this.refreshData({
        service: plans,
        look: () => plans.getWorkoutPlans(),
        fetch: () => plans.fetchWorkoutPlans(),
        clear: (own, fetched) => own.deleteAllWorkoutPlans(fetched),
        write: (own, fetched) => own.addWorkoutPlans(fetched),
      })
      this.countStep()
    })
  }

  /**
   * Works as for the plans: when the phone's records equal the web's, neither clear nor write is
   * called, but the step counts all the same.
   */
  protected syncPersonalRecordData(): Step {
    return this.inTurn('syncPersonalRecordData', async () => {
      const { medals } = this
      await this.refreshData({
        service: medals,
        look: () => medals.getPersonalRecords(),
        fetch: () => medals.fetchPersonalRecords(),
        clear: (own, fetched) => own.deleteAllPersonalRecords(fetched),
        write: (own, fetched) => own.addPersonalRecords(fetched),
      })
      this.countStep()
    })
  }

  syncBodyConditionData(): Step {
    return this.inTurn('syncBodyConditionData', async () => {
      const { body } = this
      // Comes before the first comparison, so that what the import changes on the phone is already
      // there when look runs.
      await body.importBodyConditionFromHealthPlatform()
      // Functions that are handed over bare get called on this object instead of the service, so
      // they must not rely on their receiver.
      await this.syncBodyValues({
        getRecord: body.getWeightSyncRecord,
        look: body.getWeightList,
        fetch: body.fetchWeightList,
        clear: (own, since) => own.clearWeight(since),
        store: (own, values) => own.storeWeightList(values),
        updateRecord: body.updateWeightSyncRecord,
      })
      await this.syncBodyValues({
        getRecord: body.getFatSyncRecord,
        look: body.getFatList,
        fetch: body.fetchFatList,
        clear: (own, since) => own.clearFat(since),
        store: (own, values) => own.storeFatList(values),
        updateRecord: body.updateFatSyncRecord,
      })
      await this.syncBodyValues({
        getRecord: body.getVO2MaxSyncRecord,
        look: body.getVO2MaxList,
        fetch: body.fetchVO2MaxList,
        clear: (own, since) => own.clearVO2Max(since),
        store: (own, values) => own.storeVO2MaxList(values),
        updateRecord: body.updateVO2MaxSyncRecord,
      })
    })
  }

  private async syncBodyValues<Value>(values: BodyValues<Value>): Promise<void> {
    const since = await values.getRecord()
    await this.refreshData({
      service: this.body,
      look: () => values.look(since),
      fetch: () => values.fetch(since),
      // The fetched values are left aside: clear goes by the moment, which stays the same when
      // refreshData has to start again.
      clear: (own) => values.clear(own, since),
      write: values.store,
    })
    this.countStep()
    // Reached also when nothing differed, but not after a failure.
    await values.updateRecord()
  }

  syncActivityGoals(): Step {
    return this.inTurn('syncActivityGoals', async () => {
      const { activityGoals } = this
      const since = await activityGoals.getLastSyncRecord()
      await activityGoals.storeGoalList(await activityGoals.fetchGoalList(since))
      // Set after the storing, so that a failed fetch or store leaves the old record.
      await activityGoals.setLastSyncRecord(DateTime.now())
      this.countStep()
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

  /**
   * Takes no turn itself, as syncWorkoutGoals holds one. The record is shared by all sports and
   * moves after the last of them; if one fails, the next run asks for each of them again.
   */
  private async syncWorkoutGoalsProcess(since: DateTime | null): Promise<void> {
    const { workoutGoals } = this
    for (const event of sportsWithGoals) {
      await workoutGoals.storeGoalList(await workoutGoals.fetchGoalList(event, since))
    }
    await workoutGoals.setSyncRecord(DateTime.now())
    this.countStep()
  }

  /** `updated` tells how many days have changed. */
  syncSleepData(): Step<DataSyncResult> {
    return this.inTurn('syncSleepData', async () => {
      const { sleeps } = this
      const since = await sleeps.getSleepSyncRecord()
      const seen = new Set<string>()
      let difference = await sleeps.getSleepDifference(since)
      // Asks from the same moment until no day is in doubt. It comes to an end because a day in
      // doubt leaves its state in `seen`, and the same state isn't doubted twice.
      while (!(await this.replaceDays(difference, seen))) difference = await sleeps.getSleepDifference(since)
      const { sleepsDifferenceList: days, acceptDatetime } = difference
      // Who woke up on a day has gone to bed then or the day before. What was deleted says no more of it.
      const bedtimeDays = new Set(days.flatMap(({ date }) => [isoDay(date!.minus({ days: 1 })), isoDay(date!)]))
      await sleeps.setSleepSyncRecord(acceptDatetime ?? null)
      // Kept as text until here, as a set wouldn't recognise equal dates as one. Nights of 10 and
      // 11 March give the 9th, 10th and 11th, each once.
      await sleeps.exportSleepListToHealthPlatform([...bedtimeDays].map((day) => parseDate(day)!))
      this.countStep()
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
      const replacing = this.sleeps.unit((own) => this.replaceSleeps(own, day, seen))
      // The await stands first so that a day in doubt doesn't keep the later ones from being
      // replaced. A day that is done is simply replaced again in the next round.
      isDone = (await this.passing('syncSleepDataProcess', replacing)) && isDone
    }
    return isDone
  }

  /**
   * What the web doesn't know yet stays. What it should know and doesn't name was deleted there, or has come there only since
   * it was asked, by the phone's other page too. That shows when it is asked once more after the phone was `seen` to have it.
   */
  private async replaceSleeps(
    sleeps: ActivityTrackItemDataServiceImplement,
    { date, sleepList }: SleepDateDifferenceData,
    seen: Set<string>,
  ): Promise<boolean> {
    const stored = await sleeps.getSleepList(date!)
    // A stored night with another tag than the web's counts as not named, even if its times agree;
    // one without a tag is matched by its times alone.
    const isNamed = (sleep: SleepInformationData) => sleepList.some((named) => isSame(named, sleep))
    // Leaves out only nights that wait for their upload and that the web doesn't name. A waiting
    // one that it does name is replaced by the web's.
    const known = stored.filter((sleep) => sleep.updateStatus !== SleepUpdateStatus.NOT_UPLOAD || isNamed(sleep))
    const all = JSON.stringify(stored)
    // If a synced night isn't named, the first round notes the state and writes nothing. If the
    // phone still has the same in the second, the night is deleted; if anything of that day has
    // changed meanwhile, the web is asked again.
    if (!known.every(isNamed) && !seen.has(all)) {
      seen.add(all)
      return false
    }
    // In the same unit as the storing, so that a failure there brings the deleted nights back.
    await sleeps.deleteSleepList(known)
    await sleeps.storeSleepList([...sleepList])
    return true
  }

  protected syncMealData(): Step {
    return this.inTurn('syncMealData', async () => {
      const { meals } = this
      const measured = this.health.importExternalCalorieConsumeWithLastSyncDatetime()
      await this.linked('importExternalCalorieFromHealthcare', measured)
      const since = await meals.getSyncRecord()
      await this.refreshData({
        service: meals,
        // Flattened to single meals, because they are compared one by one with what the web gives.
        // An entry without meals adds nothing.
        look: async () => (await meals.getList(since)).flatMap(({ mealItems }) => mealItems ?? []),
        fetch: () => meals.fetchList(since),
        clear: (own) => own.clear(since),
        write: (own, fetched) => own.storeList(fetched),
      })
      await meals.updateSyncRecord()
      this.countStep()
    })
  }
}
