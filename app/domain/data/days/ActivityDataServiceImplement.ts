/*
 * Answers summaries of days, takes over what the web has changed and hands days on to the health
 * store. A sync goes in a fixed order: the sync record tells from when on, the web is asked for
 * the difference since then, and setWellnessDifferenceInfo stores the days, then the new record,
 * and at last turns to the measurements. A day is stored as the web has it unless the phone holds
 * unsent measurements of it; then it is only marked. Database and web calls mostly go through
 * inherited helpers that take the name of the step, which shows up in the trail of an error.
 */
import { formatDate, localDate, type DateTime } from '@/base/dates'
import { DataServiceConstants } from '@/domain/data/DataServiceConstants'
import { reasonsOf } from '@/domain/data/reasonsOf'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { ActivityDailySummaryInformationData } from '@/domain/entity/wellness/ActivityDailySummaryInformationData'
import type { ActivityInformationData } from '@/domain/entity/wellness/ActivityInformationData'
import { ActivityKind } from '@/domain/entity/wellness/ActivityKind'
import { PulseUpdateStatus } from '@/domain/entity/wellness/PulseUpdateStatus'
import { WellnessActivityInformationData } from '@/domain/entity/wellness/WellnessActivityInformationData'
import { WellnessActivityUpdateStatus } from '@/domain/entity/wellness/WellnessActivityUpdateStatus'
import type { Operation } from '@/gateway/datastore/operation'
import type { ActivityDifferenceInformationData } from '@/gateway/web/ActivityDifferenceInformationData'
import { ActivityPulses, type WellnessDifference } from './ActivityPulses'
import { clearUnmeasured } from './clearUnmeasured'

declare module '@/base/registry' {
  interface Services {
    activityDataService: ActivityDataServiceImplement
  }
}

const { DataStore, WebAccess } = DataServiceConstants
/** The phone's database tells days apart by what measured them. */
const NOT_SPECIFIED = 'NOT_SPECIFIED'

/**
 * Days: those of the sibling service Pacemira, which counts steps, and those of watches that take the pulse. How far the
 * web's changes are known here is kept for each kind.
 */
export class ActivityDataServiceImplement extends ActivityPulses {
  /**
   * First the codes for a comparison with refused input, then those for an unknown user, for both
   * kinds of day.
   */
  static override readonly classifyWebAPISpecificError = reasonsOf(
    [
      WebErrorCode.POST_CALC_SIMPLE_ACTIVITIES_DIFFERENCE_VALIDATION_ERROR,
      WebErrorCode.POST_CALC_WELLNESS_ACTIVITIES_DIFFERENCE_VALIDATION_ERROR,
    ],
    [
      WebErrorCode.POST_CALC_SIMPLE_ACTIVITIES_DIFFERENCE_SERVICE_USER_NOT_FOUND,
      WebErrorCode.POST_CALC_WELLNESS_ACTIVITIES_DIFFERENCE_SERVICE_USER_NOT_FOUND,
    ],
  )

  /** Null for a day of which nothing is known. */
  async getSummary(on: DateTime): Promise<ActivityDailySummaryInformationData | null> {
    const { datastore, userId } = this
    const day = formatDate(on, DataStore.DateFormat)
    const { getActivityDailySummaryInfoList: list, getWellnessActivityInfoOfResettingCalorie: complete } = datastore
    // The day is both ends of the range and the limit is one, so a single summary or nothing comes
    // back.
    const [summary] = await this.read('getSummaryFromDataStore', list, userId, day, day, 1)
    if (!summary) return null
    clearUnmeasured(summary)
    const isMeasured = await this.read('checkExistWellness', datastore.existWellnessActivity, userId)
    // A day of the SIMPLE kind keeps its own calories, as does any day of a user without wellness
    // days: a total of 90 stays 90.
    if (!isMeasured || summary.activityKind === ActivityKind.SIMPLE) return summary
    // A body burns calories also while nothing measures it.
    const whole = await this.read('compRestCalorieOut', complete, userId, day)
    const { restCalorieOut, exerciseCalorieOut, totalCalorieOut } = whole
    // The three calorie fields are overwritten, while steps and kind stay as the summary had them.
    return Object.assign(summary, { restCalorieOut, exerciseCalorieOut, totalCalorieOut })
  }

  /** Whether any day is known until then. */
  async hasDays(until: DateTime): Promise<boolean> {
    const { getActivityDailySummaryInfoListOfDB: list } = this.datastore
    const last = formatDate(until, DataStore.DateFormat)
    // With no lower bound and a limit of one, a single day is enough for the answer.
    return (await this.read('getSummaryFromDataStore', list, this.userId, null, last, 1)).length > 0
  }

  /** When the phone last heard of any activity. */
  async getRecordDate(): Promise<DateTime | null> {
    return this.read('getRecordDateFromDataStore', this.datastore.getActivityLastUpdateDatetime, this.userId)
  }

  /** What is stored leaves the list. */
  storePacemiraList(list: ActivityInformationData[] | null | undefined): Promise<void> {
    // This changes the caller's objects: a missing or empty serial number becomes NOT_SPECIFIED, a
    // given one stays. Without it such days would lack what the database tells them apart by.
    list?.forEach((day) => (day.serialNumber ||= NOT_SPECIFIED))
    return this.storeEach(list, this.datastore.setSimpleActivityInfo)
  }
  /**
   * Updating is the same as storing, so the list is emptied here too.
   */
  updatePacemiraList(list: ActivityInformationData[] | null | undefined): Promise<void> {
    return this.storePacemiraList(list)
  }
  storeWellnessList(list: WellnessActivityInformationData[] | null | undefined): Promise<void> {
    return this.storeEach(list, this.datastore.setWellnessActivityInfo)
  }
  updateWellnessList(list: WellnessActivityInformationData[] | null | undefined): Promise<void> {
    return this.storeWellnessList(list)
  }

  /**
   * Being async, this turns a throw while its arguments are read, as by userId, into a rejected
   * promise.
   */
  async getPacemiraDifference(since: DateTime): Promise<ActivityDifferenceInformationData<ActivityInformationData>> {
    const { getSimpleActivitiesDifference } = this.webManager
    return this.web('getDifferenceFromWebManager', getSimpleActivitiesDifference, this.userId, since, null)
  }
  getPacemiraSyncRecord(): Promise<DateTime> {
    return this.getSyncRecord(this.datastore.getSimpleActivityDifferenceAcquireInfo)
  }
  async setPacemiraSyncRecord(date: DateTime | null): Promise<null> {
    const { setSimpleActivityDifferenceAcquireInfo } = this.datastore
    return this.write('setSyncRecordToDataStore', setSimpleActivityDifferenceAcquireInfo, this.userId, date)
  }

  async getWellnessDifference(since: DateTime): Promise<WellnessDifference> {
    const { getWellnessActivitiesDifference } = this.webManager
    return this.web('getDifferenceFromWebManager', getWellnessActivitiesDifference, this.userId, since, null)
  }
  getWellnessSyncRecord(): Promise<DateTime> {
    return this.getSyncRecord(this.datastore.getWellnessActivityDifferenceAcquireInfo)
  }
  async setWellnessSyncRecord(date: DateTime | null): Promise<null> {
    const { setWellnessActivityDifferenceAcquireInfo } = this.datastore
    return this.write('setSyncRecordToDataStore', setWellnessActivityDifferenceAcquireInfo, this.userId, date)
  }

  private async getSyncRecord(getLast: Operation<[userId: string], DateTime | null>): Promise<DateTime> {
    const last = await this.read('getSyncRecordFromDataStore', getLast, this.userId)
    // Before the first sync there is no record; the default, 2012-01-01, then makes the comparison
    // start that far back.
    return last ?? localDate(WebAccess.Parameters.Date.DEFAULT)!
  }

  /** Stores the days and how far they reach; then the measurements of the days that are to be computed. */
  async setWellnessDifferenceInfo(difference: WellnessDifference): Promise<void> {
    // The steps inside go through own, which the unit hands over, and not through this.
    await this.unit(async (own) => {
      for (const day of difference.addedActivities) await own.setWellnessActivityInfoByDiff(day)
      // The record comes after the days: when storing one of them fails, this isn't reached, and
      // the next comparison starts from the old record again. An answer without acceptDatetime
      // passes null on.
      await own.setWellnessSyncRecord(difference.acceptDatetime ?? null)
    })
    // This waits for the unit to end, so the days and their marks are already stored if the web
    // fails while measurements are fetched.
    await this.syncAllWellnessActivityPulseInfo(difference)
  }

  protected async setWellnessActivityInfoByDiff(day: WellnessActivityInformationData): Promise<void> {
    const date = day.date!
    // Both ends are the same date, so unsent measurements of other days don't matter here.
    const unsent = await this.days.getPulseInfoList(this.userId, [PulseUpdateStatus.NOT_UPLOAD], date, date)
    // The web's version of the day is dropped, as it can't include the unsent measurements.
    if (unsent.length) return this.markDay(date)
    day.updateStatus = WellnessActivityUpdateStatus.SYNCED
    await this.days.setWellnessActivityInfo(this.userId, day)
  }

  /** With measurements that the web doesn't have yet a day is computed here. */
  private async markDay(date: string): Promise<void> {
    const { ADD, UPDATE } = WellnessActivityUpdateStatus
    const stored = await this.days.getWellnessActivityInfo(this.userId, date)
    const day = stored ?? Object.assign(new WellnessActivityInformationData(), { date })
    // A stored day gets UPDATE whatever its status was and keeps its values; a new one holds
    // little more than its date and gets ADD.
    day.updateStatus = stored ? UPDATE : ADD
    await this.days.setWellnessActivityInfo(this.userId, day)
  }

  /** Takes days as "YYYY-MM-DD". */
  async exportPacemiraListToHealthPlatform(dates: readonly string[]): Promise<void> {
    return this.exportEach('exportPacemiraListToHealthPlatform', dates, async (date) => {
      const day = await this.read('getPacemiraActivityInfo', this.datastore.getSimpleActivityInfo, this.userId, date)
      // A day that is no longer stored is passed over without an error.
      if (day) await this.health.exportInternalSimpleActivity(day)
    })
  }
  /**
   * Looks among wellness days alone, so a date known just from Pacemira exports nothing here.
   */
  exportWellnessListToHealthPlatform(dates: readonly string[]): Promise<void> {
    return this.exportEach('exportWellnessListToHealthPlatform', dates, async (date) => {
      const day = await this.days.getWellnessActivityInfo(this.userId, date)
      if (day) await this.health.exportInternalWellnessActivity(day)
    })
  }
}
