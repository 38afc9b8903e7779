/*
 * Moves the distance goals of each sport between web, datastore and app, and also keeps the sync
 * days of both kinds of goals. Fetching takes one sport at a time and stores nothing; the
 * inherited `storeGoalList` then passes each goal to `pushGoal`. Sync days go the same way as
 * goals: they are written with `pushGoal` and read with `getGoal`, so a change to either method
 * touches them too.
 */
import { DateTime, formatDate, isoDay, localDate } from '@/base/dates'
import { DataServiceConstants } from '@/domain/data/DataServiceConstants'
import { reasonsOf } from '@/domain/data/reasonsOf'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { WorkoutGoalInformationData } from '@/domain/entity/goal/WorkoutGoalInformationData'
import type { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { GoalDataService } from './GoalDataService'

declare module '@/base/registry' {
  interface Services {
    workoutGoalDataService: WorkoutGoalDataServiceImplement
  }
}

const { IndexDate, RecordDateFormat, Workout } = DataServiceConstants.GoalSyncRecord

/** How far to go in each sport in a week and in a month. */
export class WorkoutGoalDataServiceImplement extends GoalDataService<WorkoutGoalInformationData> {
  static readonly inject = ['ApplicationSettingCallService', 'webManagerService', 'datastoreComponentService'] as const
  /**
   * The first list is for refused conditions, the second for an unknown user. A sport whose code
   * is missing here, such as pool swimming, has its refusal reported as `UNDEFINED` instead of
   * `INVALID_DATA`.
   */
  static override readonly classifyWebAPISpecificError = reasonsOf(
    [
      WebErrorCode.GET_RUN_GOALS_VALIDATION_ERROR,
      WebErrorCode.GET_WALK_GOALS_VALIDATION_ERROR,
      WebErrorCode.GET_TRAILRUN_GOALS_VALIDATION_ERROR,
      WebErrorCode.GET_TREKKING_GOALS_VALIDATION_ERROR,
      WebErrorCode.GET_BIKE_GOALS_VALIDATION_ERROR,
      WebErrorCode.GET_SKI_GOALS_VALIDATION_ERROR,
      WebErrorCode.GET_TREADMILL_GOALS_VALIDATION_ERROR,
      WebErrorCode.GET_OTHER1_GOALS_VALIDATION_ERROR,
      WebErrorCode.GET_OTHER2_GOALS_VALIDATION_ERROR,
    ],
    [
      WebErrorCode.GET_RUN_GOALS_SERVICE_USER_NOT_FOUND,
      WebErrorCode.GET_WALK_GOALS_SERVICE_USER_NOT_FOUND,
      WebErrorCode.GET_TRAILRUN_GOALS_SERVICE_USER_NOT_FOUND,
      WebErrorCode.GET_TREKKING_GOALS_SERVICE_USER_NOT_FOUND,
      WebErrorCode.GET_BIKE_GOALS_SERVICE_USER_NOT_FOUND,
      WebErrorCode.GET_SKI_GOALS_SERVICE_USER_NOT_FOUND,
      WebErrorCode.GET_TREADMILL_GOALS_SERVICE_USER_NOT_FOUND,
      WebErrorCode.GET_OTHER1_GOALS_SERVICE_USER_NOT_FOUND,
      WebErrorCode.GET_OTHER2_GOALS_SERVICE_USER_NOT_FOUND,
    ],
  )

  /**
   * `event` is a plain number, as sync days are read under numbers that are no sport.
   */
  async getGoal(event: number, on: DateTime): Promise<WorkoutGoalInformationData | null> {
    return this.read('getDataFromDataStore', this.datastore.getWorkoutGoalInfo, this.userId, event, isoDay(on))
  }
  getRecentGoal(event: WorkoutEvent): Promise<WorkoutGoalInformationData | null> {
    return this.getGoal(event, DateTime.local())
  }
  async pushGoal(goal: WorkoutGoalInformationData): Promise<null> {
    return this.write('storeGoalToDataStore', this.datastore.setWorkoutGoalInfo, this.userId, goal)
  }

  async fetchGoalList(
    event: WorkoutEvent,
    from?: DateTime | null,
    to?: DateTime | null,
  ): Promise<WorkoutGoalInformationData[]> {
    const condition = this.createInitialFetchSearchCondition(from, to)
    return this.pages(condition, this.webManager.getWorkoutGoals, this.userId, event)
  }

  /** The day on which goals were last fetched. */
  getSyncRecord(): Promise<DateTime | null> {
    return this.passing('getSyncRecord', this.getSyncDay(Workout.Event))
  }
  setSyncRecord(date: DateTime): Promise<null> {
    return this.passing('setSyncRecord', this.setSyncDay(Workout.Event, date))
  }

  /** Each kind of goals keeps its day as the goal of a sport that doesn't exist. */
  async getSyncDay(event: number): Promise<DateTime | null> {
    // Reads on the same fixed day on which `setSyncDay` writes, so the record is found whatever
    // today is. Null means that nothing was stored yet.
    const record = await this.getGoal(event, localDate(IndexDate)!)
    // The month's distance holds the day as digits and has to become text before it can be read as
    // a date. A day still to come gives null, as if nothing had been fetched.
    const day = record && localDate(String(record.goalDistanceMonth))
    // The phone's clock was ahead at that time. Nobody knows since when goals are missing.
    return day && day > DateTime.local() ? null : day
  }
  setSyncDay(event: number, date: DateTime): Promise<null> {
    // Drops the time of day. `RecordDateFormat` has to give text that survives being a number:
    // with dashes, 2024-03-15 would end in NaN.
    const goalDistanceMonth = Number(formatDate(date, RecordDateFormat))
    // With the date fixed, a later call takes the place of the earlier one.
    return this.pushGoal({ date: IndexDate, event, goalDistanceWeek: 0, goalDistanceMonth })
  }
}
