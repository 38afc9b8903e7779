/*
 * Lists the ids of the pulse recordings that still wait and takes them to the web one by one. For
 * each id `uploadRecording` reads the bytes and the watch they came from, then `upload` decides
 * with the ways given here whether the recording is updated, removed or left waiting.
 */
import { isoDay } from '@/base/dates'
import type { ProgressPromise } from '@/base/Deferred'
import { rebuildDay } from '@/domain/data/days/rebuildDay'
import type { PulseInformationData } from '@/domain/entity/wellness/PulseInformationData'
import { asPromise } from '@/gateway/ask'
import type { StepNotice } from './RecordStep'
import { notUploaded, UploadStep, type RecordingWays } from './UploadStep'

declare module '@/base/registry' {
  interface Services {
    syncUploadActivitySubUseCaseService: SyncUploadActivitySubUseCaseServiceImplement
  }
}

/** Takes to the web what the watch has measured all day long. */
export class SyncUploadActivitySubUseCaseServiceImplement extends UploadStep {
  syncUploadActivity(userId: string): ProgressPromise<void, StepNotice> {
    const { database } = this
    const ways: RecordingWays<PulseInformationData> = {
      find: database.getPulseInfoWithPulseId,
      getData: database.getPulseBinaryData,
      getWatch: database.getPulseDeviceInfo,
      // The record itself isn't needed here: the web gets the bytes and the watch, and nothing of
      // its answer is kept.
      send: (_, watch, data) =>
        asPromise<null>((success, failure) => this.web.uploadPulse(userId, watch, data, success, () => {}, failure)),
      update: (own, pulse) => own.updatePulseInfo(pulse),
      // Its day counts without it from now on.
      remove: async (own, { pulseId, startDatetime }) => {
        // Deleted before the day is rebuilt, and both through `own`, so the deletion and the new
        // day hold together.
        await own.deletePulseInfo(pulseId!)
        await rebuildDay(own, userId, isoDay(startDatetime!))
      },
      identify: ({ pulseIndex, startDatetime }) => ({
        userId,
        kind: 'pulse',
        place: pulseIndex!,
        start: startDatetime!,
      }),
      // Only asked if the recording comes from the watch at hand; its answer is compared with
      // `start` down to the second.
      look: async (place) => (await this.watch.getMeasurementSummaryData(place)).getMeasurementStartDateTime(),
      flag: this.watch.updateMeasurementDataUploadFlag,
    }
    return this.uploadEach(
      () => database.getPulseLocalIdList(userId, notUploaded, -1, -1),
      (id) => this.uploadRecording(id, ways),
    )
  }
}
