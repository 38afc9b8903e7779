/*
 * Sends the nights that the phone holds as not uploaded to the web and flags them on the watch,
 * while the inherited uploadEach and upload do the run. A night travels as one record, with no
 * bytes or watch to load first, so the list holds the nights themselves and not their ids.
 */
import type { ProgressPromise } from '@/base/Deferred'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import { promised } from '@/gateway/ask'
import type { StepNotice } from './TransferStep'
import { notUploaded, UploadStep, type Ways } from './UploadStep'

declare module '@/base/registry' {
  interface Services {
    syncUploadSleepSubUsecaseService: SyncUploadSleepSubUsecaseServiceImplement
  }
}

/** Takes new nights to the web. */
export class SyncUploadSleepSubUsecaseServiceImplement extends UploadStep {
  static readonly inject = ['deviceManager', 'datastoreComponentService', 'webManagerService'] as const
  protected readonly refusals = [WebErrorCode.POST_SLEEPS_VALIDATION_ERROR]
  /**
   * A night can reach the web although its upload broke off before the phone knew. The web's
   * answer to the second attempt is therefore kept apart from the refusals.
   */
  protected override readonly duplicate = WebErrorCode.POST_SLEEPS_RESOURCE_DUPLICATED

  syncUploadSleepInfo(userId: string): ProgressPromise<void, StepNotice> {
    const { database } = this
    const ways: Ways<SleepInformationData> = {
      send: (sleep) => promised(this.web).setSleep(userId, sleep),
      update: (own, sleep) => own.updateSleepInfo(sleep),
      remove: (own, { sleepId }) => own.deleteSleepInfo(sleepId!),
      place: ({ sleepIndex }) => sleepIndex!,
      flag: this.watch.updateSleepDataUploadFlag,
    }
    return this.uploadEach(
      () => database.getSleepInfoList(userId, notUploaded, -1, -1),
      (sleep) => this.upload(sleep, ways),
    )
  }
}
