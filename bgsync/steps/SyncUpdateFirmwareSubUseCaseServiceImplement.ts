/*
 * Finds newer firmware for the watch, tells the user of it and writes it when that is allowed.
 * findUpdate closes the update before, compares versions and checks permission and cradle; update
 * then downloads, writes and notes what was written. A reason not to write travels as a thrown
 * Ending, which syncUpdateFirmware turns into a last notice, while real errors reject. Two stored
 * records keep apart what the web offers now (DASHBORAD) and what was announced and last written
 * (BG_SYNC).
 */
import { DateTime } from '@/base/dates'
import { reporting, type ProgressPromise } from '@/base/Deferred'
import { changeLanguage, translate } from '@/base/translation'
import type { Notify, StepNotice } from '@/domain/data/watch/RecordStep'
import { StoppableStep } from '@/domain/data/watch/StoppableStep'
import {
  BackgroundSyncFwUpdateEventType as Event,
  BackgroundSyncFwUpdatePhaseType as Phase,
} from '@/domain/entity/backgroundSync/BackgroundDefine'
import type { FirmwareReport } from '@/domain/entity/backgroundSync/messages'
import { FirmwareDownloadInfoKind } from '@/domain/entity/constant/screens'
import type { DeviceFirmwareDownloadInformationData } from '@/domain/entity/device/DeviceFirmwareDownloadInformationData'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import { WebComponentName } from '@/domain/entity/error/WebComponentName'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { promised } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { isBelow } from '@/gateway/device/answers'

declare module '@/base/registry' {
  interface Services {
    syncUpdateFirmwareSubUseCaseService: SyncUpdateFirmwareSubUseCaseServiceImplement
  }
}

type Offer = DeviceFirmwareDownloadInformationData
type Tell = (phase: Phase, progress: number, event?: Event) => void

/** Why a run ends before anything is written. */
class Ending {
  /**
   * Thrown to leave findUpdate or update from any depth. It isn't an Error, and it doesn't reach
   * the caller, who is told its event.
   */
  constructor(readonly event: Event) {}
}

const progressNotice = (fwUpdatePhaseType: Phase, progress: number, fwUpdateEventType?: Event) => ({
  key: 'progress',
  data: { fwUpdatePhaseType, progress, fwUpdateEventType },
})
/**
 * Serves both as the closing notice of a successful run and as the state between runs.
 */
const idle = progressNotice(Phase.FW_UPDATE_PHASE_IDLE, -1)

/** Brings newer firmware to a watch that lies on its cradle. */
export class SyncUpdateFirmwareSubUseCaseServiceImplement extends StoppableStep {
  static readonly inject = ['deviceManager', 'datastoreComponentService', 'webManagerService'] as const
  private readonly web = promised(this.webManager)
  private updateProgress = idle

  constructor(
    deviceManager: DeviceManagerImplement,
    datastore: DatastoreComponentServiceImplement,
    private readonly webManager: WebManagerServiceImplement,
  ) {
    super(deviceManager, datastore)
  }

  syncUpdateFirmware(userId: string, forcedUpdate: boolean): ProgressPromise<void, StepNotice> {
    return reporting(async (notify) => {
      const tell: Tell = (...progress) => {
        // Stored before it is told, so a listener that calls getCurrentProgress gets the same
        // notice.
        this.updateProgress = progressNotice(...progress)
        notify(this.updateProgress)
      }
      // Without this a stop of an earlier run would end the new one at its first check.
      this.isCancel = false
      try {
        const offer = await this.findUpdate(userId, forcedUpdate, notify)
        await this.update(userId, offer, tell)
        tell(Phase.FW_UPDATE_PHASE_SEND_UPDATE_START, 100)
        tell(Phase.FW_UPDATE_PHASE_DO_FW_UPDATE, 100, Event.FW_UPDATE_EVENT_COMPLETE)
        notify(idle)
      } catch (reason) {
        // What isn't an Ending goes on to the caller, including a stop while the watch is being
        // written.
        if (!(reason instanceof Ending)) throw reason
        tell(Phase.FW_UPDATE_PHASE_DO_FW_UPDATE, 100, reason.event)
      } finally {
        // Holds for success, ending and error alike, so no old percentage is left for
        // getCurrentProgress.
        this.updateProgress = idle
      }
    })
  }

  getCurrentProgress(): StepNotice & { readonly data: FirmwareReport } {
    return this.updateProgress
  }

  /** Newer firmware than the watch's, when it may be written now. */
  private async findUpdate(userId: string, forcedUpdate: boolean, notify: Notify): Promise<Offer> {
    const { version } = await this.question(this.watch.getDeviceFirmwareInformationData())
    // Has to come before the announcement and the permission, since it judges the last write by
    // the version that the watch reports now.
    await this.endLastUpdate(userId, version, notify)
    this.endIfCancelled()
    const device = await this.getPairingInformation()
    this.endIfCancelled()
    // Changes the same device object that the web is asked with below, so the request carries the
    // raised version.
    await this.noteVersion(userId, device, version)
    const offer = await this.web.getFirmwareDownloadInfo(device, this.deviceManager.isAvailableUpdateFirmware())
    // Stored before the comparison, so the record follows the web even when the offer is lower or
    // not newer than the watch's firmware.
    await this.database.setFirmDownloadInfo(userId, FirmwareDownloadInfoKind.DASHBORAD, offer)
    if (!isOlder(version, offer)) throw new Ending(Event.FW_UPDATE_EVENT_NOT_NEED_UPDATE)
    const written = await this.notifyFirmwareUpdateExistsIfNeeds(userId, offer, notify)
    // What the watch didn't keep would else be written for ever.
    const mayWrite = written !== offer.version && (await this.database.getBackgroundFirmUpdateEnabled(userId))
    // An order from the user overrides both the setting and the memory of the last write. Without
    // one, a written 2.00 blocks an offer of 2.00, but not one of 2.01.
    if (!forcedUpdate && !mayWrite) throw new Ending(Event.FW_UPDATE_EVENT_AUTO_UPDATE_OFF)
    // Asked of forced runs too, as an order doesn't replace the cradle.
    const { isConnectedCradle } = await this.question(this.watch.getDeviceStatus())
    if (!isConnectedCradle) throw new Ending(Event.FW_UPDATE_EVENT_NOT_CONNECTED_CRADLE)
    return offer
  }

  /** The watch has come back, which the other page may not have seen. One that is as before didn't keep what it was given. */
  private async endLastUpdate(userId: string, version: string | null | undefined, notify: Notify): Promise<void> {
    // A start time stands for a write whose outcome hasn't been looked at yet. Without one there
    // is nothing to judge.
    if (!(await this.database.getFirmUpdateStartDatetime())) return
    const last = await this.database.getFirmDownloadInfo(userId, FirmwareDownloadInfoKind.BG_SYNC)
    // A watch at 1.08 after 2.00 was written gives the message. An unknown version gives none, but
    // the start time is cleared all the same, so the outcome is judged once.
    if (isOlder(version, { version: last?.written })) await this.notifyUser(userId, 'EMSG_FIRM_UPDATE_FAILED', notify)
    await this.database.clearFirmUpdateStartDatetime()
  }

  /** Nobody else notes it when the watch came back while the other page was gone. */
  private async noteVersion(userId: string, device: DeviceInformationData, version?: string | null): Promise<void> {
    // The record is only raised: 1.08 becomes 2.00 when the watch reports that, but a noted 2.00
    // stays when the watch reports 1.08.
    if (!device.firmwareInfo || !isBelow(device.firmwareInfo.version, version)) return
    device.firmwareInfo.version = version
    await this.database.setPairingDeviceInfo(userId, device)
  }

  /** The user hears of each higher version once. Answers which one the watch was last given. */
  private async notifyFirmwareUpdateExistsIfNeeds(
    userId: string,
    offer: Offer,
    notify: Notify,
  ): Promise<Offer['written']> {
    const announced = await this.database.getFirmDownloadInfo(userId, FirmwareDownloadInfoKind.BG_SYNC)
    const written = announced?.written
    // With 2.10 announced, a later offer of 2.00 or 2.10 is silent and leaves the record alone,
    // and 2.11 is told.
    if (!announced || isOlder(announced.version, offer)) {
      await this.notifyUser(userId, 'STR_FIRM_UPDATE_NOTIFY-001', notify)
      // The offer from the web takes the place of the old record, so the last written version is
      // carried over. Otherwise firmware that the watch didn't keep could be written again without
      // an order.
      const noted = Object.assign(offer, { written })
      await this.database.setFirmDownloadInfo(userId, FirmwareDownloadInfoKind.BG_SYNC, noted)
    }
    return written
  }

  private async notifyUser(userId: string, key: string, notify: Notify): Promise<void> {
    const config = await this.database.getApplicationConfig(userId)
    // Has to be done before translate is called. Without a stored language the current one stays.
    if (config?.language) await changeLanguage(config.language)
    notify({ key: 'firmwareUpdateExists', data: { text: translate(key) } })
  }

  private async update(userId: string, offer: Offer, tell: Tell): Promise<void> {
    // A fixed figure, since the download reports no progress of its own.
    tell(Phase.FW_UPDATE_PHASE_DOWNLOADING, 50)
    this.endIfCancelled()
    const firmware = await this.downloadFirmware(offer)
    tell(Phase.FW_UPDATE_PHASE_DOWNLOADING, 100)
    tell(Phase.FW_UPDATE_PHASE_WRITING, 0)
    // The last point at which a stop ends quietly with an event. From the write on it rejects.
    this.endIfCancelled()
    const hear = (percent: number) => tell(Phase.FW_UPDATE_PHASE_WRITING, percent)
    await this.stoppable(this.watch.updateFirmware(offer.version!, firmware, hear))
    // Reached only when writing has succeeded. The next run takes this time as the sign to check
    // whether the watch kept the firmware.
    await this.database.setFirmUpdateStartDatetime(DateTime.now())
    const announced = await this.database.getFirmDownloadInfo(userId, FirmwareDownloadInfoKind.BG_SYNC)
    // Adds to the announced record and keeps its version, so the same offer isn't announced again.
    const noted = Object.assign(announced ?? {}, { written: offer.version })
    await this.database.setFirmDownloadInfo(userId, FirmwareDownloadInfoKind.BG_SYNC, noted)
  }

  private async downloadFirmware({ location, size }: Offer): Promise<ArrayBuffer> {
    const firmware = await this.web.downloadFirmware(location ?? '')
    // A file that was cut short, or another one, must never reach the watch.
    if (!size || firmware.byteLength === size) return firmware
    const webError = Object.assign(new WebManagerError(WebComponentName.GET_DOWNLOAD_FIRMWARE), {
      errorCode: WebErrorCode.GET_DOWNLOAD_FIRMWARE_ACQUISITION_ERROR,
    })
    throw new SyncUsecaseError(null, null, webError, null)
  }

  /** Nothing is lost when a stop cuts it off. */
  private async question<Result>(answer: Promise<Result>): Promise<Result> {
    try {
      return await this.stoppable(answer)
    } catch (error) {
      // When a stop was asked for, the error counts as its result and gives way to an Ending.
      // Otherwise the error itself goes on.
      this.endIfCancelled()
      throw error
    }
  }

  private endIfCancelled(): void {
    // A stop before writing is told with the same event as a finished update. The flag is seen
    // only where this is called, so it follows the slower steps.
    if (this.isCancel) throw new Ending(Event.FW_UPDATE_EVENT_COMPLETE)
  }
}

/** A version that isn't known is never the older one. */
const isOlder = (version: string | null | undefined, offer: Offer): boolean =>
  Boolean(version) && isBelow(version, offer.version)
