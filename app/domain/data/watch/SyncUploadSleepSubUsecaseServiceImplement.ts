import type { ProgressPromise } from '@/base/Deferred'
import type { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import { promised } from '@/gateway/ask'
import type { StepNotice } from './RecordStep'
import { notUploaded, UploadStep, type Ways } from './UploadStep'

declare module '@/base/registry' {
  interface Services {
    syncUploadSleepSubUsecaseService: SyncUploadSleepSubUsecaseServiceImplement
  }
}

/** Takes new nights to the web. */
export class SyncUploadSleepSubUsecaseServiceImplement extends UploadStep {
  protected readonly refusals = [WebErrorCode.POST_SLEEPS_VALIDATION_ERROR]
  protected override readonly duplicate = WebErrorCode.POST_SLEEPS_RESOURCE_DUPLICATED

  syncUploadSleepInfo(userId: string): ProgressPromise<void, StepNotice> {
    const { database } = this
    const ways: Omit<Ways<SleepInformationData>, 'flag'> = {
      send: (sleep) => promised(this.web).setSleep(userId, sleep),
      update: (own, sleep) => own.updateSleepInfo(sleep),
      remove: (own, { sleepId }) => own.deleteSleepInfo(sleepId!),
      place: ({ sleepIndex }) => sleepIndex!,
    }
    return this.uploadEach(
      () => database.getSleepInfoList(userId, notUploaded, -1, -1),
      (sleep) => this.upload(sleep, { ...ways, flag: (...given) => this.flagSleep(sleep, ...given) }),
    )
  }

  /** Nights don't tell whose they are, and another watch has another one in that place. */
  private async flagSleep(
    { startDatetime }: SleepInformationData,
    place: number,
    flag: UploadFlagDefine,
  ): Promise<void> {
    if (!this.pairedSerialNumber) return
    const held = await this.watch.getSleepData(place)
    if (Number(held.getSleepStartDateTime()) !== Number(startDatetime)) return
    await this.watch.updateSleepDataUploadFlag(place, flag)
  }
}
