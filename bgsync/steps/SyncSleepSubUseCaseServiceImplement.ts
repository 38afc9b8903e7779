/*
 * Reads the sleeps in the watch's index table, stores those that are new and exports the days on
 * which they began to the health store. Each summary goes through processSleepInformationData,
 * whose answer decides whether its day joins the list. The export starts only after handleEach has
 * answered true.
 */
import { isoDay } from '@/base/dates'
import type { ProgressPromise } from '@/base/Deferred'
import type { StepNotice } from '@/domain/data/watch/RecordStep'
import { recordingOfSleep } from '@/domain/data/watch/Verdicts'
import { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceSleepSummaryData } from '@/domain/entity/device/DeviceSleepSummaryData'
import { sleepOf } from '@/domain/entity/wellness/sleepOf'
import { SleepUpdateStatus } from '@/domain/entity/wellness/SleepUpdateStatus'
import { markUploaded } from '@/domain/manager/device/markUploaded'
import { DownloadStep } from './DownloadStep'

declare module '@/base/registry' {
  interface Services {
    syncSleepSubUseCaseService: SyncSleepSubUseCaseServiceImplement
  }
}

/** Takes the nights from the watch. */
export class SyncSleepSubUseCaseServiceImplement extends DownloadStep {
  static readonly inject = ['deviceManager', 'datastoreComponentService', 'healthPlatformUseCase', 'verdicts'] as const

  getSleepData(userId: string): ProgressPromise<void, StepNotice> {
    return this.begin(async (notify) => {
      const indexes = await this.stoppable(this.watch.getSleepDataIndexTable())
      const dates: string[] = []
      const take = async (index: number) => {
        const summary = await this.stoppable(this.watch.getSleepData(index))
        const sleepId = await this.processSleepInformationData(userId, summary)
        // The day comes from the start: a sleep from 23:40 on the 4th to 07:10 on the 5th is
        // exported under the 4th, the day by which the export looks it up.
        if (sleepId !== null) dates.push(isoDay(summary.getSleepStartDateTime()))
        notify({ key: 'sleepId', data: sleepId })
      }
      if (await this.handleEach(indexes, take, notify)) await this.exportInternalSleepInfoList(userId, dates)
    })
  }

  /** Answers the id of a sleep that is new here. */
  private async processSleepInformationData(userId: string, summary: DeviceSleepSummaryData): Promise<number | null> {
    const { database } = this
    const sleep = sleepOf(summary)
    const recording = recordingOfSleep(userId, sleep)
    // A sleep that counts as settled is neither looked up nor stored, and its day isn't exported.
    if (await this.markSettled(recording, this.watch.updateSleepDataUploadFlag)) return null
    // User, start and end identify a sleep, so a night that is read a second time finds its record
    // and isn't registered again.
    const known = await database.getSleepInfoWithPrimaryColumns(userId, sleep.startDatetime!, sleep.endDatetime!)
    if (!known) return this.unit((own) => own.registerSleepInfo(userId, sleep))
    // While the record is still NOT_UPLOAD the watch's flag stays as it is. With another status
    // the watch is told that this sleep is uploaded.
    if (known.updateStatus !== SleepUpdateStatus.NOT_UPLOAD) {
      await markUploaded(this.watch.updateSleepDataUploadFlag(summary.index, UploadFlagDefine.UPLOADED))
    }
    return null
  }

  /** The health store takes all sleeps of a day at once, by the day of going to bed. */
  private async exportInternalSleepInfoList(userId: string, dates: readonly string[]): Promise<void> {
    for (const date of dates) {
      const sleeps = await this.database.getSleepInfoListByStartDate(userId, date, date)
      await this.export('sleep', this.health.exportInternalSleepInfoList(sleeps))
    }
  }
}
