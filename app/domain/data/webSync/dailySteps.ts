/*
 * Brings the user's days, plans, medals, body values, goals, sleep and meals from the web to the
 * phone, one step for each kind. A step runs through `sync.inTurn`, and apart from plans and
 * medals it reads the record of its last run, asks for what came since, stores that and only then
 * moves the record. A failure before that point leaves the record alone, so the next run asks for
 * the same again. Plain lists are replaced through `sync.refreshData`, while sleep is merged day
 * by day, because the phone may hold nights that the web doesn't know. The steps share the
 * services and the progress of the one `sync` they are given.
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
import type { DataSyncSteps } from './DataSyncSteps'

/** How the values of one kind come from the web. */
interface BodyValues<Value> {
  readonly getRecord: () => Promise<DateTime | null>
  /**
   * `look`, `fetch` and `clear` get the same `since`. They have to cover the same range: if
   * `clear` reached further back than `fetch`, older values would go and not come back.
   */
  readonly look: (since: DateTime | null) => Promise<readonly unknown[]>
  readonly fetch: (since: DateTime | null) => Promise<Value[]>
  readonly clear: (own: BodyConditionDataServiceImplement, since: DateTime | null) => Promise<unknown>
  /**
   * Like `clear`, this works on the `own` service that it is handed, not on `sync.body`.
   */
  readonly store: (own: BodyConditionDataServiceImplement, values: Value[]) => Promise<unknown>
  readonly updateRecord: () => Promise<unknown>
}

const { RUN, WALK, BIKE, SKI, TREKKING, TRAILRUN, OTHER1, OTHER2, TREADMILL } = WorkoutEvent
const { POOL_SWIM, OPEN_WATER_SWIM, INDOOR_RUN, INDOOR_BIKE } = WorkoutEvent
const landSports = [RUN, WALK, BIKE, SKI, TREKKING, TRAILRUN, OTHER1, OTHER2, TREADMILL]
/**
 * Goals are asked for sport by sport, thirteen in all. A sport that is missing here never gets its
 * goals from the web; sessions of several sports aren't among them.
 */
const sportsWithGoals = [...landSports, POOL_SWIM, OPEN_WATER_SWIM, INDOOR_RUN, INDOOR_BIKE]

/** The tag tells what was changed; only what the web has given has one. */
const isSame = (one: SleepInformationData, other: SleepInformationData): boolean =>
  Number(one.startDatetime) === Number(other.startDatetime) &&
  Number(one.endDatetime) === Number(other.endDatetime) &&
  (!other.etag || other.etag === one.etag)

/** Everything but workouts. */
export function dailySteps(sync: DataSyncSteps) {
  // Read once, when the steps are made, so `sync` must have its services by then.
  const { activity, plans, medals, body, activityGoals, workoutGoals, sleeps, meals, health } = sync
  return {
    /** What a sibling service knows of the user's days. */
    syncPacemiraActivityData: () =>
      sync.inTurn('syncPacemiraActivityData', async () => {
        const since = await activity.getPacemiraSyncRecord()
        // The web may leave out the modified days, which then count as none.
        const { addedActivities, modifiedActivities = [], acceptDatetime } = await activity.getPacemiraDifference(since)
        const result = new DataSyncResult(addedActivities.length, modifiedActivities.length)
        const days = [...addedActivities, ...modifiedActivities].map(({ date }) => date!)
        const store = activity.unit((own) => own.storePacemiraList(addedActivities), 'last')
        await sync.passing('storePacemiraListWithTransaction', store)
        // Counted once for either store. With the calls in the other steps, three of them for body
        // values, this makes the 12 that `OTHER_STEPS` in `WorkoutSync` adds to the total. With
        // 240 workouts a step weighs 20 and the total is 480. Whoever adds or removes a call must
        // change that number too.
        sync.countStep()
        const update = activity.unit((own) => own.updatePacemiraList(modifiedActivities), 'last')
        await sync.passing('updatePacemiraListWithTransaction', update)
        sync.countStep()
        await activity.setPacemiraSyncRecord(acceptDatetime!)
        await activity.exportPacemiraListToHealthPlatform(days)
        return result
      }),

    syncWellnessActivityData: () =>
      sync.inTurn('syncWellnessActivityData', async () => {
        const difference = await activity.getWellnessDifference(await activity.getWellnessSyncRecord())
        const days = difference.addedActivities.map(({ date }) => date!)
        await activity.setWellnessDifferenceInfo(difference)
        sync.countStep()
        // Comes after the days are stored: were it set first, a failed store would leave days that
        // the next run no longer asks for.
        await activity.setWellnessSyncRecord(difference.acceptDatetime!)
        await activity.exportWellnessListToHealthPlatform(days)
        return new DataSyncResult(days.length)
      }),

    syncWorkoutPlanData: () =>
      sync.inTurn('syncWorkoutPlanData', async () => {
        // Plans have no record, so the whole list is fetched in each run, and `clear` is told what
        // was fetched.
        await sync.refreshData({
          service: plans,
          look: () => plans.getWorkoutPlans(),
          fetch: () => plans.fetchWorkoutPlans(),
          clear: (own, fetched) => own.deleteAllWorkoutPlans(fetched),
          write: (own, fetched) => own.addWorkoutPlans(fetched),
        })
        sync.countStep()
      }),

    syncPersonalRecordData: () =>
      sync.inTurn('syncPersonalRecordData', async () => {
        await sync.refreshData({
          service: medals,
          look: () => medals.getPersonalRecords(),
          fetch: () => medals.fetchPersonalRecords(),
          clear: (own, fetched) => own.deleteAllPersonalRecords(fetched),
          write: (own, fetched) => own.addPersonalRecords(fetched),
        })
        sync.countStep()
      }),

    syncBodyConditionData: () =>
      sync.inTurn('syncBodyConditionData', async () => {
        // Awaited before the first record is read, so that the three kinds below look at their
        // lists as the import has left them.
        await body.importBodyConditionFromHealthPlatform()
        // The bare references are called on the `values` object and not on `body`, so those
        // methods must be bound to their service. `clear` and `store` are arrows because they have
        // to use `own`.
        await syncBodyValues(sync, {
          getRecord: body.getWeightSyncRecord,
          look: body.getWeightList,
          fetch: body.fetchWeightList,
          clear: (own, since) => own.clearWeight(since),
          store: (own, values) => own.storeWeightList(values),
          updateRecord: body.updateWeightSyncRecord,
        })
        await syncBodyValues(sync, {
          getRecord: body.getFatSyncRecord,
          look: body.getFatList,
          fetch: body.fetchFatList,
          clear: (own, since) => own.clearFat(since),
          store: (own, values) => own.storeFatList(values),
          updateRecord: body.updateFatSyncRecord,
        })
        await syncBodyValues(sync, {
          getRecord: body.getVO2MaxSyncRecord,
          look: body.getVO2MaxList,
          fetch: body.fetchVO2MaxList,
          clear: (own, since) => own.clearVO2Max(since),
          store: (own, values) => own.storeVO2MaxList(values),
          updateRecord: body.updateVO2MaxSyncRecord,
        })
      }),

    syncActivityGoals: () =>
      sync.inTurn('syncActivityGoals', async () => {
        const since = await activityGoals.getLastSyncRecord()
        await activityGoals.storeGoalList(await activityGoals.fetchGoalList(since))
        await activityGoals.setLastSyncRecord(DateTime.now())
        sync.countStep()
      }),

    syncWorkoutGoals: () =>
      sync.inTurn('syncWorkoutGoals', async () => {
        // A record of 15 March gives 1 February as `since`. Without a record it is null, with no
        // lower bound to reckon from.
        const record = await workoutGoals.getSyncRecord()
        // A change can reach back across the turn of a month.
        const since = record?.minus({ months: 1 }).startOf('month') ?? null
        await sync.passing('syncWorkoutGoalsProcess', syncWorkoutGoalsProcess(sync, since))
      }),

    /** `updated` tells how many days have changed. */
    syncSleepData: () =>
      sync.inTurn('syncSleepData', async () => {
        const since = await sleeps.getSleepSyncRecord()
        // Lives for one run only and carries what the phone held from one question to the next.
        const seen = new Set<string>()
        let difference = await sleeps.getSleepDifference(since)
        // `since` stays the same while the web is asked again, so a later answer covers the
        // earlier one. If the phone's nights don't change in between, the second answer settles
        // them. The record and the days below come from the last answer.
        while (!(await replaceDays(sync, difference, seen))) difference = await sleeps.getSleepDifference(since)
        const { sleepsDifferenceList: days, acceptDatetime } = difference
        // Who woke up on a day has gone to bed then or the day before. What was deleted says no more of it.
        const bedtimeDays = new Set(days.flatMap(({ date }) => [isoDay(date!.minus({ days: 1 })), isoDay(date!)]))
        await sleeps.setSleepSyncRecord(acceptDatetime ?? null)
        // Changed days 2 and 3 May give 1, 2 and 3 May, the shared day once. The set holds texts
        // because two DateTime objects of the same day would count as different.
        await sleeps.exportSleepListToHealthPlatform([...bedtimeDays].map((day) => parseDate(day)!))
        sync.countStep()
        return new DataSyncResult(0, days.length)
      }),

    syncMealData: () =>
      sync.inTurn('syncMealData', async () => {
        const measured = health.importExternalCalorieConsumeWithLastSyncDatetime()
        await sync.linked('importExternalCalorieFromHealthcare', measured)
        const since = await meals.getSyncRecord()
        await sync.refreshData({
          service: meals,
          // The phone keeps meals by day; they are laid out as one list here, and a day without
          // any adds nothing.
          look: async () => (await meals.getList(since)).flatMap(({ mealItems }) => mealItems ?? []),
          fetch: () => meals.fetchList(since),
          clear: (own) => own.clear(since),
          write: (own, fetched) => own.storeList(fetched),
        })
        await meals.updateSyncRecord()
        sync.countStep()
      }),
  }
}

async function syncBodyValues<Value>(sync: DataSyncSteps, values: BodyValues<Value>): Promise<void> {
  const since = await values.getRecord()
  await sync.refreshData({
    service: sync.body,
    look: () => values.look(since),
    fetch: () => values.fetch(since),
    clear: (own) => values.clear(own, since),
    write: values.store,
  })
  sync.countStep()
  // Moved only after the refresh has succeeded, so a failed one is repeated from the same `since`.
  await values.updateRecord()
}

async function syncWorkoutGoalsProcess(sync: DataSyncSteps, since: DateTime | null): Promise<void> {
  const { workoutGoals } = sync
  // The record is set after the last sport. If one fails, the next run goes through all of them
  // again from the same point.
  for (const event of sportsWithGoals) {
    await workoutGoals.storeGoalList(await workoutGoals.fetchGoalList(event, since))
  }
  await workoutGoals.setSyncRecord(DateTime.now())
  sync.countStep()
}

/** Answers whether the web has known all nights of these days, so that it needn't be asked again. */
async function replaceDays(
  sync: DataSyncSteps,
  { sleepsDifferenceList: days }: SleepDifferenceInformationData,
  seen: Set<string>,
): Promise<boolean> {
  let isDone = true
  for (const day of days) {
    const replacing = sync.sleeps.unit((own) => replaceSleeps(own, day, seen))
    // The await stands first on purpose: with `isDone` in front, one open day would keep the days
    // after it from being handled in this round.
    isDone = (await sync.passing('syncSleepDataProcess', replacing)) && isDone
  }
  return isDone
}

/**
 * What the web doesn't know yet stays. What it should know and doesn't name was deleted there, or has come there only since
 * it was asked, by the phone's other page too. That shows when it is asked once more after the phone was `seen` to have it.
 */
async function replaceSleeps(
  sleeps: ActivityTrackItemDataServiceImplement,
  { date, sleepList }: SleepDateDifferenceData,
  seen: Set<string>,
): Promise<boolean> {
  const stored = await sleeps.getSleepList(date!)
  // The stored sleep comes second, so its tag decides: without one, equal times are enough; with
  // one, the web's tag must be equal too.
  const isNamed = (sleep: SleepInformationData) => sleepList.some((named) => isSame(named, sleep))
  // A night that wasn't uploaded but is named by the web counts as known. It is then replaced by
  // the web's instead of standing beside it.
  const known = stored.filter((sleep) => sleep.updateStatus !== SleepUpdateStatus.NOT_UPLOAD || isNamed(sleep))
  const all = JSON.stringify(stored)
  // Say the phone has A and B, both synced, and the web names only A. The first time the day is
  // left as it is and its text remembered. If the next answer still lacks B and the phone's nights
  // are unchanged, B is taken as deleted. A night entered meanwhile changes the text and leads to
  // one more question.
  if (!known.every(isNamed) && !seen.has(all)) {
    seen.add(all)
    return false
  }
  // The lengths are compared because `every` is also true of an empty list: with no night on the
  // phone and one from the web, only 0 against 1 shows the change.
  if (known.length !== sleepList.length || !known.every(isNamed)) await sleeps.forgetCountedSleep(isoDay(date!))
  sleeps.settle(known)
  // Only known nights go, before the web's are written. Those still waiting for upload aren't in
  // `known` and stay. An empty `sleepList` leaves nothing but them.
  await sleeps.deleteSleepList(known)
  await sleeps.storeSleepList([...sleepList])
  return true
}
