/*
 * Declares the clients for workouts, goals, records and plans. Small functions make the operations
 * that sports have in common from the name of the sport in the path, and the classes put them
 * together under the method names callers use. Arguments go by position after the authorization
 * and the user, so the name lists at the top fix the signature of many methods at once. Inserting
 * or moving a name there shifts the arguments of all callers of those lists.
 */
import { client, ofUser, page } from './RestClient'

/**
 * The part that sessions of several sports share with single workouts. `as const` keeps the names
 * as literals in a fixed order, where a plain array would widen them to `string[]`.
 */
const usual = ['ids', 'from', 'to', 'limit', 'offset', 'order_type', 'order', 'workout_detail'] as const
/**
 * Twelve names, which makes them arguments 3 to 14 of a list method.
 */
const parts = [...usual, 'laps', 'graph', 'gps', 'settings'] as const
/**
 * Arguments 17 to 22 of the lists for single sports, behind the two levels of detail.
 */
const filters = ['search_word', 'distance_from', 'distance_to', 'time_from', 'time_to', 'race_type'] as const

/**
 * `gps_detail` is the 15th argument and `graph_detail` the 16th. Passing 1, 2 there asks for GPS
 * detail 1 and graph detail 2; the same call to a method made by `listGraphFirst` asks for the
 * reverse.
 */
const list = (sport: string) => ofUser(`GET /${sport}/workouts/`, ...parts, 'gps_detail', 'graph_detail', ...filters)
/** Open water and the legs of a session take the two levels of detail the other way round. */
const listGraphFirst = (sport: string) =>
  ofUser(`GET /${sport}/workouts/`, ...parts, 'graph_detail', 'gps_detail', ...filters)
const register = (sport: string) => ofUser(`POST /${sport}/workouts/`, 'body')
/**
 * The id fills the path, then come body and tag: `putBikeWorkouts('me', 7, 'w', { rank: 0 }, '')`
 * becomes a PUT to `/users/7/bike/workouts/w/`. An empty tag is still sent as `If-Match`; null
 * leaves the header out.
 */
const change = (sport: string) => ofUser(`PUT /${sport}/workouts/{id}/`, 'id', 'body', 'If-Match')
/**
 * Without a body the tag moves up to the fourth argument, one place earlier than in `change`.
 */
const remove = (sport: string) => ofUser(`DELETE /${sport}/workouts/{id}/`, 'id', 'If-Match')

export class BikeworkoutApi extends client({
  getBikeWorkouts: list('bike'),
  postBikeWorkouts: register('bike'),
  putBikeWorkouts: change('bike'),
  deleteBikeWorkouts: remove('bike'),
}) {}

export class IndoorbikeworkoutApi extends client({
  getIndoorBikeWorkouts: list('indoor_bike'),
  postIndoorBikeWorkouts: register('indoor_bike'),
  putIndoorBikeWorkouts: change('indoor_bike'),
  deleteIndoorBikeWorkouts: remove('indoor_bike'),
}) {}

export class IndoorrunworkoutApi extends client({
  getIndoorRunWorkouts: list('indoor_run'),
  postIndoorRunWorkouts: register('indoor_run'),
  putIndoorRunWorkouts: change('indoor_run'),
  deleteIndoorRunWorkouts: remove('indoor_run'),
}) {}

/**
 * Its list comes from `listGraphFirst`, unlike those of the other classes for one sport, so a call
 * copied from them needs its 15th and 16th arguments swapped.
 */
export class OpenwaterswimworkoutApi extends client({
  getOpenWaterSwimWorkouts: listGraphFirst('open_water_swim'),
  postOpenWaterSwimWorkouts: register('open_water_swim'),
  putOpenWaterSwimWorkouts: change('open_water_swim'),
  deleteOpenWaterSwimWorkouts: remove('open_water_swim'),
}) {}

/**
 * Two sports in one class, with paths of their own: a workout registered under `other1` is listed,
 * changed and deleted through the `Other1` methods.
 */
export class OtherworkoutApi extends client({
  getOther1Workouts: list('other1'),
  postOther1Workouts: register('other1'),
  putOther1Workouts: change('other1'),
  deleteOther1Workouts: remove('other1'),
  getOther2Workouts: list('other2'),
  postOther2Workouts: register('other2'),
  putOther2Workouts: change('other2'),
  deleteOther2Workouts: remove('other2'),
}) {}

export class PoolswimworkoutApi extends client({
  getPoolSwimWorkouts: list('pool_swim'),
  postPoolSwimWorkouts: register('pool_swim'),
  putPoolSwimWorkouts: change('pool_swim'),
  deletePoolSwimWorkouts: remove('pool_swim'),
}) {}

export class RunworkoutApi extends client({
  getRunWorkouts: list('run'),
  postRunWorkouts: register('run'),
  putRunWorkouts: change('run'),
  deleteRunWorkouts: remove('run'),
}) {}

export class SkiworkoutApi extends client({
  getSkiWorkouts: list('ski'),
  postSkiWorkouts: register('ski'),
  putSkiWorkouts: change('ski'),
  deleteSkiWorkouts: remove('ski'),
}) {}

export class TrailrunworkoutApi extends client({
  getTrailrunWorkouts: list('trailrun'),
  postTrailrunWorkouts: register('trailrun'),
  putTrailrunWorkouts: change('trailrun'),
  deleteTrailrunWorkouts: remove('trailrun'),
}) {}

/**
 * The method names have a small `t` after the verb, unlike those of the other sports, and callers
 * have to spell them so.
 */
export class TreadmillworkoutApi extends client({
  gettreadmillWorkouts: list('treadmill'),
  posttreadmillWorkouts: register('treadmill'),
  puttreadmillWorkouts: change('treadmill'),
  deletetreadmillWorkouts: remove('treadmill'),
}) {}

export class TrekkingworkoutApi extends client({
  getTrekkingWorkouts: list('trekking'),
  postTrekkingWorkouts: register('trekking'),
  putTrekkingWorkouts: change('trekking'),
  deleteTrekkingWorkouts: remove('trekking'),
}) {}

export class WalkworkoutApi extends client({
  getWalkWorkouts: list('walk'),
  postWalkWorkouts: register('walk'),
  putWalkWorkouts: change('walk'),
  deleteWalkWorkouts: remove('walk'),
}) {}

/** Sessions of several sports, and their legs. A leg comes and goes with its session. */
export class MultisportsApi extends client({
  getMultisportsWorkouts: ofUser('GET /multisports/workouts/', ...usual, 'gps', 'settings', 'gps_detail', ...filters),
  postMultiSportsWorkouts: register('multisports'),
  putMultisportsWorkouts: change('multisports'),
  deleteMultisportsWorkouts: remove('multisports'),
  getMultisportsRunWorkouts: listGraphFirst('multisports_run'),
  putMultisportsRunWorkouts: change('multisports_run'),
  getMultisportsBikeWorkouts: listGraphFirst('multisports_bike'),
  putMultisportsBikeWorkouts: change('multisports_bike'),
  getMultisportsOpenWaterSwimWorkouts: listGraphFirst('multisports_open_water_swim'),
  putMultisportsOpenWaterSwimWorkouts: change('multisports_open_water_swim'),
  getMultisportsTransitionWorkouts: listGraphFirst('multisports_transition'),
  putMultisportsTransitionWorkouts: change('multisports_transition'),
}) {}

/**
 * Takes the arguments of `page` only, none of the filters that workout lists have.
 */
const goals = (sport: string) => ofUser(`GET /${sport}/goals/`, ...page)
const setGoal = (sport: string) => ofUser(`POST /${sport}/goals/`, 'body')

/**
 * Kept apart because `WorkoutApi` and `WorkoutgoalsApi` both spread it: an entry added here
 * appears in both, under the same name and with the same path.
 */
const goalsOfNineSports = {
  usersUserIdRunGoalsGet: goals('run'),
  usersUserIdRunGoalsPost: setGoal('run'),
  usersUserIdWalkGoalsGet: goals('walk'),
  usersUserIdWalkGoalsPost: setGoal('walk'),
  usersUserIdBikeGoalsGet: goals('bike'),
  usersUserIdBikeGoalsPost: setGoal('bike'),
  usersUserIdSkiGoalsGet: goals('ski'),
  usersUserIdSkiGoalsPost: setGoal('ski'),
  usersUserIdTrekkingGoalsGet: goals('trekking'),
  usersUserIdTrekkingGoalsPost: setGoal('trekking'),
  usersUserIdTrailrunGoalsGet: goals('trailrun'),
  usersUserIdTrailrunGoalsPost: setGoal('trailrun'),
  usersUserIdOther1GoalsGet: goals('other1'),
  usersUserIdOther1GoalsPost: setGoal('other1'),
  usersUserIdOther2GoalsGet: goals('other2'),
  usersUserIdOther2GoalsPost: setGoal('other2'),
  usersUserIdTreadmillGoalsGet: goals('treadmill'),
  usersUserIdTreadmillGoalsPost: setGoal('treadmill'),
}

/** What concerns the workouts of all sports, and the distance goals of nine. */
export class WorkoutApi extends client({
  getWorkouts: ofUser('GET /workouts/', ...parts, 'gps_detail', 'graph_detail', ...filters),
  calcWorkoutDifference: ofUser('POST /calc_workout_difference/', 'body', 'from', 'to'),
  ...goalsOfNineSports,
}) {}

/**
 * Adds indoor run, indoor bike, pool swim and open water to the nine, thirteen sports in all.
 * Goals of these four can't be reached through `WorkoutApi`.
 */
export class WorkoutgoalsApi extends client({
  ...goalsOfNineSports,
  usersUserIdIndoorRunGoalsGet: goals('indoor_run'),
  usersUserIdIndoorRunGoalsPost: setGoal('indoor_run'),
  usersUserIdIndoorBikeGoalsGet: goals('indoor_bike'),
  usersUserIdIndoorBikeGoalsPost: setGoal('indoor_bike'),
  usersUserIdPoolSwimGoalsGet: goals('pool_swim'),
  usersUserIdPoolSwimGoalsPost: setGoal('pool_swim'),
  usersUserIdOpenWaterSwimGoalsGet: goals('open_water_swim'),
  usersUserIdOpenWaterSwimGoalsPost: setGoal('open_water_swim'),
}) {}

/**
 * The path has no id, unlike the `remove` operations; the body is the one argument after the user.
 */
export class DeleteworkoutsApi extends client({ deleteWorkouts: ofUser('DELETE /workouts/', 'body') }) {}

export class WorkoutcountApi extends client({ getWorkoutCount: ofUser('GET /workout_count/') }) {}

/** Whether there is a race among the workouts that match a search. */
export class WorkoutstatusApi extends client({ getWorkoutStatus: ofUser('POST /workout_status/', 'body') }) {}

/** Medals. */
export class RecordsApi extends client({
  calcRecordsAchievement: ofUser('POST /calc_records_achievement/', 'body'),
  calcRecordsType: ofUser('POST /calc_records_type/', 'body'),
  deleteRecords: ofUser('DELETE /records/{id}', 'id', 'If-Match'),
  getRecords: ofUser('GET /records/', 'limit', 'offset', 'order_type'),
  putRecords: ofUser('PUT /records/{id}', 'id', 'body', 'If-Match'),
}) {}

/**
 * The list has an order of its own: `target_date` stands before `ids`, and `order_type` comes
 * last, after the two `need_result` arguments. The name lists at the top don't apply here.
 */
export class WorkoutplansApi extends client({
  deleteWorkoutPlans: ofUser('DELETE /workout_plans/{id}/', 'id', 'If-Match'),
  getWorkoutPlansList: ofUser(
    'GET /workout_plans/',
    'target_date',
    'ids',
    'limit',
    'offset',
    'need_result_distance',
    'need_result_details',
    'order_type',
  ),
  postWorkoutPlan: ofUser('POST /workout_plans/', 'body'),
  putWorkoutPlans: ofUser('PUT /workout_plans/{id}/', 'id', 'body', 'If-Match'),
}) {}
