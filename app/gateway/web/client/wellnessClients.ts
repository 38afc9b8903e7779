/*
 * Declares the clients for body and health data as tables of operations. `ofUser` puts the
 * authorization and the user in front, so the names listed here start at the third argument. Their
 * order is the order callers must keep, and it differs between operations that look alike.
 */
import { client, ofUser, page } from './RestClient'

/**
 * `target` comes before the arguments of `page` in `getSleeps`, while the daily summary starts
 * with `page` at once. `putSleeps` takes an id and a body but no `If-Match`.
 */
export class SleepsApi extends client({
  deleteSleeps: ofUser('DELETE /sleeps/{id}/', 'id'),
  getSleeps: ofUser('GET /sleeps/', 'target', ...page),
  getSleepsDailySummary: ofUser('GET /sleeps/daily_summary/', ...page),
  postCalcSleepsDifference: ofUser('POST /sleeps/calc_sleeps_difference/', 'body'),
  postSleeps: ofUser('POST /sleeps/', 'body'),
  putSleeps: ofUser('PUT /sleeps/{id}/', 'id', 'body'),
}) {}

export class MealsApi extends client({
  deleteMeals: ofUser('DELETE /meals/{id}/', 'id'),
  getMeals: ofUser('GET /meals/', ...page),
  getMealsCalorieMatrix: ofUser('GET /meals/calorie_matrix/'),
  getMealsDailySummary: ofUser('GET /meals/daily_summary/', ...page),
  postMeals: ofUser('POST /meals/', 'body'),
  putMeals: ofUser('PUT /meals/{id}/', 'id', 'body'),
}) {}

/**
 * Deleting takes a body between the id and the tag, so the tag is the fifth argument here but the
 * fourth in `deleteBodyFats`.
 */
export class BodyweightsApi extends client({
  deleteBodyWeights: ofUser('DELETE /body_weights/{id}/', 'id', 'body', 'If-Match'),
  getBodyWeights: ofUser('GET /body_weights/', ...page),
  postBodyWeights: ofUser('POST /body_weights/', 'body'),
  putBodyWeights: ofUser('PUT /body_weights/{id}/', 'id', 'body', 'If-Match'),
}) {}

export class BodyfatsApi extends client({
  deleteBodyFats: ofUser('DELETE /body_fats/{id}/', 'id', 'If-Match'),
  getBodyFats: ofUser('GET /body_fats/', ...page),
  postBodyFats: ofUser('POST /body_fats/', 'body'),
  putBodyFats: ofUser('PUT /body_fats/{id}/', 'id', 'body', 'If-Match'),
}) {}

export class VomaxiesApi extends client({ getVo2maxies: ofUser('GET /vo2maxies/', ...page) }) {}

/** Height and physical activity level. */
export class WellnessbasicinfoApi extends client({
  getWellnessBasicInfo: ofUser('GET /wellness_basic_info/'),
  putWellnessBasicInfo: ofUser('PUT /wellness_basic_info/', 'body'),
}) {}

/**
 * `detail_level` follows whatever `page` lists, so a change to `page` moves it for callers.
 */
export class ActivityApi extends client({
  usersUserIdActivitiesGet: ofUser('GET /activities/', ...page, 'detail_level'),
}) {}

/**
 * The two forms don't share their order: the GET starts with `from` and has `last_sync_datetime`
 * third, whereas the POST puts the body before `from` and takes neither `last_sync_datetime` nor
 * `detail_level`.
 */
export class ActivitydifferenceApi extends client({
  usersUserIdCalcActivitiesDifferenceGet: ofUser(
    'GET /calc_activities_difference/',
    'from',
    'to',
    'last_sync_datetime',
    'order',
    'detail_level',
  ),
  usersUserIdCalcActivitiesDifferenceEhPost: ofUser(
    'POST /calc_activities_difference/eh/',
    'body',
    'from',
    'to',
    'order',
  ),
}) {}

/** Daily goals in two forms: whole, and as the service first took them. */
export class ActivitygoalsApi extends client({
  usersUserIdActivityGoalsEhGet: ofUser('GET /activity_goals/eh/', ...page),
  usersUserIdActivityGoalsEhPost: ofUser('POST /activity_goals/eh/', 'body'),
  usersUserIdActivityGoalsGet: ofUser('GET /activity_goals/', ...page),
  usersUserIdActivityGoalsPost: ofUser('POST /activity_goals/', 'body'),
}) {}

/** What to burn and to eat a day to reach a weight in time. */
export class CalculategoalApi extends client({
  usersUserIdCalculateGoalPost: ofUser('POST /calculate_goal/', 'body'),
}) {}

/** A health insurer's guidance programmes. */
export class SupervisingApi extends client({ getSupervising: ofUser('GET /supervising/', ...page) }) {}
