/*
 * Moves the daily goals between web, datastore and app. Fetching collects pages from the web and
 * reduces them to one goal a day but stores nothing; the caller hands the list to the inherited
 * `storeGoalList`, which puts each goal through `pushGoal`, and only then can the reading methods
 * find it. Fetching doesn't set the day of the last sync either: the caller records it, and it is
 * kept through the service for workout goals.
 */
import { DateTime, isoDay } from '@/base/dates'
import type { Services } from '@/base/registry'
import { DataServiceConstants } from '@/domain/data/DataServiceConstants'
import { reasonsOf } from '@/domain/data/reasonsOf'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { latestOfDays } from '@/gateway/web/GoalList'
import { GoalDataService } from './GoalDataService'
import type { WorkoutGoalDataServiceImplement } from './WorkoutGoalDataServiceImplement'

declare module '@/base/registry' {
  interface Services {
    activityGoalDataService: ActivityGoalDataServiceImplement
  }
}

/**
 * The number under which this service's sync day is kept, apart from the one of the workout goals.
 */
const { Event } = DataServiceConstants.GoalSyncRecord.Activity

/** What to reach each day: steps, calories, exercise, weight and body fat. */
export class ActivityGoalDataServiceImplement extends GoalDataService<ActivityGoalInformationData> {
  static readonly inject = [
    'ApplicationSettingCallService',
    'webManagerService',
    'datastoreComponentService',
    'workoutGoalDataService',
  ] as const
  static override readonly classifyWebAPISpecificError = reasonsOf(
    [WebErrorCode.GET_ACTIVITY_GOALS_VALIDATION_ERROR],
    [WebErrorCode.GET_ACTIVITY_GOALS_SERVICE_USER_NOT_FOUND],
  )

  constructor(
    settings: Pick<Services['ApplicationSettingCallService'], 'getUserId'>,
    webManager: WebManagerServiceImplement,
    datastore: DatastoreComponentServiceImplement,
    private readonly workoutGoals: WorkoutGoalDataServiceImplement,
  ) {
    super(settings, webManager, datastore)
  }

  async getGoal(on: DateTime): Promise<ActivityGoalInformationData | null> {
    return this.read('getGoalFromDataStore', this.datastore.getActivityGoalInfo, this.userId, isoDay(on))
  }
  getRecentGoal(): Promise<ActivityGoalInformationData | null> {
    return this.getGoal(DateTime.local())
  }
  async getGoalList(from: DateTime | null, to: DateTime | null): Promise<ActivityGoalInformationData[]> {
    const { getActivityGoalInfoList } = this.datastore
    // A missing end stays null and leaves the range open on that side; otherwise the day counts,
    // not the time.
    const days = [from && isoDay(from), to && isoDay(to)] as const
    return this.read('getGoalListFromDataStore', getActivityGoalInfoList, this.userId, ...days)
  }
  async pushGoal(goal: ActivityGoalInformationData): Promise<null> {
    return this.write('storeGoalToDataStore', this.datastore.setActivityGoalInfo, this.userId, goal)
  }

  async fetchGoalList(from?: DateTime | null, to?: DateTime | null): Promise<ActivityGoalInformationData[]> {
    const condition = this.createInitialFetchSearchCondition(from, to)
    // All pages must be there before the list is reduced. The order asked for goes along, since it
    // tells which of a day's goals is the latest: of 6000, 7000 and 8000 set in turn, 8000 stays.
    const goals = await this.pages(condition, this.webManager.getActivityGoals, this.userId)
    // Those of one day may stand on two pages.
    return latestOfDays(goals, condition.order)
  }

  /** The day on which goals were last fetched. */
  getLastSyncRecord(): Promise<DateTime | null> {
    return this.passing('getLastSyncRecord', this.workoutGoals.getSyncDay(Event))
  }
  setLastSyncRecord(date: DateTime): Promise<null> {
    // Only the day survives: the end of 2024-03-15 reads back as plain 2024-03-15, and a later
    // call replaces the earlier day.
    return this.passing('setLastSyncRecord', this.workoutGoals.setSyncDay(Event, date))
  }
}
