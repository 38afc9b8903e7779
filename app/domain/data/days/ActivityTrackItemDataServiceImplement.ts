import { type DateTime, isoDay } from '@/base/dates'
import { ExportingDataService } from '@/domain/data/ExportingDataService'
import { reasonsOf } from '@/domain/data/reasonsOf'
import { recordingOfSleep } from '@/domain/data/watch/Verdicts'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { RealTimeProfileData } from '@/domain/entity/wellness/RealTimeProfileData'
import type { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import { SleepUpdateStatus } from '@/domain/entity/wellness/SleepUpdateStatus'
import type { SleepDifferenceInformationData } from '@/gateway/web/SleepDifferenceInformationData'

declare module '@/base/registry' {
  interface Services {
    activityTrackItemDataService: ActivityTrackItemDataServiceImplement
  }
}

/** Sleeps. They belong to the day of getting up, but the phone's health store has them by the day of going to bed. */
export class ActivityTrackItemDataServiceImplement extends ExportingDataService {
  static override readonly classifyWebAPISpecificError = reasonsOf(
    [WebErrorCode.POST_CALC_SLEEPS_DIFFERENCE_VALIDATION_ERROR],
    [WebErrorCode.POST_CALC_SLEEPS_DIFFERENCE_SERVICE_USER_NOT_FOUND],
  )

  async getSleepList(on: DateTime): Promise<SleepInformationData[]> {
    const { getSleepDailyInfoList } = this.datastore
    const day = isoDay(on)
    const [stored] = await this.read('getSleepListFromDataStore', getSleepDailyInfoList, this.userId, day, day)
    return stored?.sleepItems ?? []
  }

  /** What is stored or deleted leaves the list. */
  storeSleepList(list: SleepInformationData[] | null | undefined): Promise<void> {
    return this.storeEach(list, this.datastore.registerSleepInfo)
  }
  deleteSleepList(list: SleepInformationData[] | null | undefined): Promise<void> {
    const remove = ({ sleepId }: SleepInformationData) =>
      this.write('deleteSleepDataFromDataStore', this.datastore.deleteSleepInfo, sleepId!)
    return this.passing('deleteDataListFromDataStore', this.each(list, remove))
  }

  /** The web has them. The watch may not know that yet, and mustn't bring back what is corrected here. */
  settle(list: readonly SleepInformationData[]): void {
    const waiting = list.filter(({ updateStatus }) => updateStatus === SleepUpdateStatus.NOT_UPLOAD)
    for (const sleep of waiting) this.verdicts.settle(recordingOfSleep(this.userId, sleep))
  }

  /** Somebody has changed the sleep of a day, and what the watch has counted of it says nothing any more. */
  async forgetCountedSleep(date: string): Promise<void> {
    const { getRealTimeProfileDataList: list, setRealTimeProfileData } = this.datastore
    const [profile] = await this.read('getCountedSleepFromDataStore', list, this.userId, date, date, 1)
    if (!profile) return
    RealTimeProfileData.forgetSleep(profile)
    await this.write('forgetCountedSleepInDataStore', setRealTimeProfileData, this.userId, profile)
  }

  /** All sleeps of every day that has changed; null asks for everything. */
  async getSleepDifference(since: DateTime | null): Promise<SleepDifferenceInformationData> {
    return this.web('getDifferenceFromWebManager', this.webManager.getSleepsDifference, this.userId, since)
  }
  /** Until when the web's changes are known here. */
  async getSleepSyncRecord(): Promise<DateTime | null> {
    return this.read('getSyncRecordFromDataStore', this.datastore.getSleepDifferenceAcquireInfo, this.userId)
  }
  async setSleepSyncRecord(date: DateTime | null): Promise<null> {
    return this.write('setSyncRecordToDataStore', this.datastore.setSleepDifferenceAcquireInfo, this.userId, date)
  }

  /** Everything that begins on these days, also what the web doesn't have yet. */
  async exportSleepListToHealthPlatform(days: readonly DateTime[]): Promise<void> {
    return this.exportEach('exportSleepListToHealthPlatform', days, async (start) => {
      const { getSleepInfoListByStartDate } = this.datastore
      const day = isoDay(start)
      const step = 'getSameStartDateSleepListFromDataStore'
      const sleeps = await this.read(step, getSleepInfoListByStartDate, this.userId, day, day)
      await this.health.exportInternalSleepInfoList(sleeps, day)
    })
  }
}
