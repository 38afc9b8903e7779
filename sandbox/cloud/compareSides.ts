/*
 * Gathers the same kinds of records from the web and from the phone and turns each record into one
 * line of text. The inner add does this for one kind at a time and files both lists under the same
 * name in the two sides. Workouts need several calls for each record, so two helpers collect their
 * rows first. Nothing is judged here: the caller gets both sides and compares them.
 */
import { formatDate, localDate, type DateTime } from '@/base/dates'
import type { Services } from '@/base/registry'
import type { WorkoutAllInformationData } from '@/domain/entity/workout/WorkoutAllInformationData'
import { ask } from '@/gateway/ask'
import { singleSports } from '@sandbox/cloud/workouts/sports'

type Get = <Name extends keyof Services>(name: Name) => Services[Name]
type Row = readonly unknown[]
type Side = Record<string, string[]>

/**
 * The day from which the difference calls are asked for changes.
 */
const beginning = localDate('2012-01-01')!
/**
 * Cuts times to the minute, so 07:30:10 and 07:30:55 both read 07:30. A missing time passes
 * through as it is.
 */
const clock = (date: DateTime | null | undefined) => date && formatDate(date, 'YYYY-MM-DD HH:mm')

/**
 * All that the web and the phone hold for the user, by the app's own ways to both: a text for each record, in one order.
 * What is there twice shows.
 */
export async function compareSides(get: Get): Promise<{ web: Side; phone: Side }> {
  const datastore = get('datastoreComponentService')
  const user = get('ApplicationSettingCallService').getUserId()
  const activity = get('activityDataService')
  const sleeps = get('activityTrackItemDataService')
  const body = get('bodyConditionDataService')
  const plans = get('workoutPlanDAOService')
  const medals = get('personalRecordsDAOService')
  const goals = get('activityGoalDataService')

  const sides = { web: {} as Side, phone: {} as Side }
  // Both promises are already under way when they are handed in, so the two sides of a kind load
  // together, while the kinds follow one another.
  async function add<Item>(
    kind: string,
    row: (item: Item) => Row,
    onWeb: Promise<Item[]>,
    onPhone: Promise<Item[]>,
  ): Promise<void> {
    // In a joined line null and undefined are both empty and 5 reads like '5', so such differences
    // between the sides don't show. Sorting makes the order of arrival irrelevant, and equal lines
    // stay side by side.
    const texts = (items: Item[]) =>
      items.map((item) => row(item).join(' | ')).toSorted((one, other) => (one < other ? -1 : 1))
    sides.web[kind] = texts(await onWeb)
    sides.phone[kind] = texts(await onPhone)
  }

  await add('workouts', (row) => row, workoutsOnWeb(get), workoutsOnPhone(get))
  // A day without an updateStatus counts as 0, so leaving it out on one side makes no difference.
  await add(
    'days',
    ({ date, steps, updateStatus = 0 }) => [date, steps, updateStatus],
    activity.getWellnessDifference(beginning).then(({ addedActivities }) => addedActivities),
    ask(datastore.getWellnessActivityInfoList, user, null, null, null, -1, 0),
  )
  await add(
    'days of the sibling service',
    ({ date, steps }) => [date, steps],
    activity.getPacemiraDifference(beginning).then(({ addedActivities }) => addedActivities),
    ask(datastore.getSimpleActivityInfoList, user, null, null),
  )
  // The web groups sleeps by day, and flattening gives one line for each sleep as on the phone.
  await add(
    'sleeps',
    ({ id, startDatetime, endDatetime, updateStatus }) => [id, clock(startDatetime), clock(endDatetime), updateStatus],
    sleeps.getSleepDifference(null).then((found) => found.sleepsDifferenceList.flatMap((day) => day.sleepList)),
    ask(datastore.getSleepInfoList, user, null, -1, 0),
  )
  await add(
    'weights',
    ({ date, bodyWeight }) => [date, bodyWeight],
    body.fetchWeightList(),
    ask(datastore.getBodyConditionWeightList, user, null, null),
  )
  await add(
    'body fats',
    ({ date, bodyFat }) => [date, bodyFat],
    body.fetchFatList(),
    ask(datastore.getBodyConditionFatList, user, null, null),
  )
  await add(
    'VO2max',
    ({ date, vo2Max, full }) => [date, vo2Max, full],
    body.fetchVO2MaxList(),
    ask(datastore.getBodyConditionVo2MaxList, user, null, null),
  )
  // Here it is the phone that groups by day; a day without meals adds no line.
  await add(
    'meals',
    ({ id, startDatetime, calorieIn }) => [id, clock(startDatetime), calorieIn],
    get('mealDataService').fetchList(),
    ask(datastore.getMealDailyInfoList, user, null, null).then((days) => days.flatMap((day) => day.mealItems ?? [])),
  )
  // The etag is part of the line, so an outdated copy shows even when id and name agree.
  await add('plans', ({ id, name, etag }) => [id, name, etag], plans.fetchWorkoutPlans(), plans.getWorkoutPlans())
  await add(
    'medals',
    ({ id, kind, etag }) => [id, kind, etag],
    medals.fetchPersonalRecords(),
    medals.getPersonalRecords(),
  )
  await add(
    'goals for days',
    ({ date, endDate, goalSteps }) => [date, endDate, goalSteps],
    goals.fetchGoalList(),
    goals.getGoalList(null, null),
  )
  for (const { event, word } of singleSports) {
    const workoutGoals = get('workoutGoalDataService')
    const onWeb = await workoutGoals.fetchGoalList(event)
    // The phone is asked for the goal of each day that the web lists, which gives both sides one
    // line for each of those days.
    const onPhone = onWeb.map(({ date }) => workoutGoals.getGoal(event, localDate(date!)!))
    // Every member is compared in the order the object holds it, so both sides must build their
    // goals alike: {a: 1, b: 2} reads "1 | 2", but {b: 2, a: 1} reads "2 | 1".
    await add(`goals for ${word}`, (goal) => Object.values(goal!), Promise.resolve(onWeb), Promise.all(onPhone))
  }
  return sides
}

/** Each with the number of its laps, and whether it has a track. */
async function workoutsOnWeb(get: Get): Promise<Row[]> {
  const workouts = get('workoutDAOService')
  const difference = await get('workoutDifferenceDAOService').getDifference(beginning, [])
  // What the phone has counts as modified.
  const lists = [difference.addedWorkoutList, difference.modifiedWorkoutList].flatMap((list) => Object.entries(list))
  const rows: Row[] = []
  // The lists are keyed by sport, and Object.entries gives the keys as text, hence Number(event)
  // below.
  for (const [event, listed] of lists) {
    const ids = listed.map(({ id }) => id)
    for (const workout of await workouts.fetchWorkouts(Number(event), ids)) {
      const { id, etag, gpsData, lapDataList } = workout as WorkoutAllInformationData
      // The members must keep the order that workoutsOnPhone uses, or every line would differ. A
      // workout without a lap list counts as 0 laps.
      rows.push([id, etag, lapDataList?.length ?? 0, Boolean(gpsData)])
    }
  }
  return rows
}

/**
 * Goes through the phone's ids one by one and builds rows of the same shape as workoutsOnWeb.
 */
async function workoutsOnPhone(get: Get): Promise<Row[]> {
  const [workouts, datastore] = [get('workoutDAOService'), get('datastoreComponentService')]
  const rows: Row[] = []
  for (const id of await workouts.getIDList()) {
    const workout = await workouts.getWorkoutInfoWithId(id)
    if (workout) {
      // Laps and track are found by workoutId, while the row carries the id from the list.
      const laps = await ask(datastore.getWorkoutLapDataList, workout.workoutId!)
      const track = await ask(datastore.getWorkoutGpsSummaryData, workout.workoutId!)
      rows.push([id, workout.etag, laps.length, Boolean(track)])
    } else {
      // An id without a workout is taken for a multi-sport session, which must then exist. Its
      // laps aren't asked for and stand as 0.
      const session = await workouts.getMultiSportsInfoWithId(id)
      const track = await ask(datastore.getMultiSportsGpsSummaryData, session!.multiSportsId!)
      rows.push([id, session!.etag, 0, Boolean(track)])
    }
  }
  return rows
}
