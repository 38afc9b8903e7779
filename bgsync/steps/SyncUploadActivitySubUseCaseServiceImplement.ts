/*
 * Sends the pulse recordings that the phone still holds as not uploaded to the web, and flags them
 * on the watch. The class supplies the pieces in a table of ways: how to find a recording, load
 * its bytes and its watch, send it, and update, remove or flag it. The inherited uploadEach and
 * uploadRecording put them to work. Removal reaches further than the recording, because the record
 * of its day is made from the pulses of that day.
 */
import { isoDay } from '@/base/dates'
import type { ProgressPromise } from '@/base/Deferred'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { PulseInformationData } from '@/domain/entity/wellness/PulseInformationData'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { asPromise } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { SyncActivityInformationSubUseCaseServiceImplement } from './SyncActivityInformationSubUseCaseServiceImplement'
import type { StepNotice } from './TransferStep'
import { notUploaded, UploadStep, type RecordingWays } from './UploadStep'

declare module '@/base/registry' {
  interface Services {
    syncUploadActivitySubUseCaseService: SyncUploadActivitySubUseCaseServiceImplement
  }
}

/** Takes to the web what the watch has measured all day long. */
export class SyncUploadActivitySubUseCaseServiceImplement extends UploadStep {
  static readonly inject = [
    'deviceManager',
    'datastoreComponentService',
    'webManagerService',
    'syncActivityInformationSubUseCaseService',
  ] as const
  /**
   * The web can't read such a recording, so it leaves the phone by way of remove. While the
   * watch's flag is unset, the next download can fetch it once more.
   */
  protected readonly refusals = [WebErrorCode.POST_PULSES_PARSE_ERROR]

  constructor(
    deviceManager: DeviceManagerImplement,
    datastore: DatastoreComponentServiceImplement,
    web: WebManagerServiceImplement,
    private readonly days: SyncActivityInformationSubUseCaseServiceImplement,
  ) {
    super(deviceManager, datastore, web)
  }

  syncUploadActivity(userId: string): ProgressPromise<void, StepNotice> {
    const { database } = this
    // The database methods are handed over without their object, so they have to work when called
    // on their own.
    const ways: RecordingWays<PulseInformationData> = {
      find: database.getPulseInfoWithPulseId,
      getData: database.getPulseBinaryData,
      getWatch: database.getPulseDeviceInfo,
      // The recording's own fields are not sent, hence the ignored first parameter; the web gets
      // the user, the watch and the bytes.
      send: (_, watch, data) =>
        asPromise<null>((success, failure) => this.web.uploadPulse(userId, watch, data, success, () => {}, failure)),
      update: (own, pulse) => own.updatePulseInfo(pulse),
      // Its day counts without it from now on.
      remove: async (own, { pulseId, startDatetime }) => {
        // The pulse must be gone before its day is made anew, or it would still count. Both calls
        // go through own, so the second sees what the first did.
        await own.deletePulseInfo(pulseId!)
        await this.days.putActivityInformationData(userId, isoDay(startDatetime!), own)
      },
      place: ({ pulseIndex }) => pulseIndex!,
      flag: this.watch.updateMeasurementDataUploadFlag,
    }
    // The list holds ids, not recordings; uploadRecording gets one id at a time and finds the rest
    // through ways.
    return this.uploadEach(
      () => database.getPulseLocalIdList(userId, notUploaded, -1, -1),
      (id) => this.uploadRecording(id, ways),
    )
  }
}
