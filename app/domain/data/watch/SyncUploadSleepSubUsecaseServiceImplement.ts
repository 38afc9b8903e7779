/*
 * Sends the nights that still wait straight through `upload`, since a night goes as a record and
 * not as bytes of the watch. No serial number is passed along, so a night counts as one of
 * whichever watch is at hand, and its place and start decide whether that watch still has it.
 */
import type { ProgressPromise } from '@/base/Deferred'
import type { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import { promised } from '@/gateway/ask'
import type { StepNotice } from './RecordStep'
import { notUploaded, UploadStep, type Ways } from './UploadStep'
import { recordingOfSleep } from './Verdicts'

declare module '@/base/registry' {
  interface Services {
    syncUploadSleepSubUsecaseService: SyncUploadSleepSubUsecaseServiceImplement
  }
}

/** Takes new nights to the web. */
export class SyncUploadSleepSubUsecaseServiceImplement extends UploadStep {
  syncUploadSleepInfo(userId: string): ProgressPromise<void, StepNotice> {
    const { database } = this
    const ways: Omit<Ways<SleepInformationData>, 'find'> = {
      // Without the web's id nobody could change it there.
      send: async (sleep) => {
        const { id, etag } = await promised(this.web).setSleep(userId, sleep)
        // Written into the same object that `upload` hands to `update` afterwards, so id and etag
        // are stored together with the new status.
        Object.assign(sleep, { id, etag })
      },
      update: (own, sleep) => own.updateSleepInfo(sleep),
      remove: (own, { sleepId }) => own.deleteSleepInfo(sleepId!),
      identify: (sleep) => recordingOfSleep(userId, sleep),
      look: async (place) => (await this.watch.getSleepData(place)).getSleepStartDateTime(),
      flag: this.watch.updateSleepDataUploadFlag,
    }
    return this.uploadEach(
      () => database.getSleepInfoList(userId, notUploaded, -1, -1),
      ({ startDatetime, endDatetime }) => {
        // Reads afresh at every call, because `upload` looks once before sending and again before
        // it removes anything.
        const find = () => database.getSleepInfoWithPrimaryColumns(userId, startDatetime!, endDatetime!)
        return this.upload({ ...ways, find })
      },
    )
  }
}
