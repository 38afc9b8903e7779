/*
 * Asks the watch for at most eight days it holds as not uploaded, and hands each on as it arrives.
 * The base class drives this: its requestDownloadData calls downloadData, counts the days heard
 * and tells the user if none came or the reading failed.
 */
import type { DeviceActivitySimpleData } from '@/domain/entity/device/DeviceActivitySimpleData'
import { GetDataFilterDefine } from '@/domain/entity/device/DeviceDataDefine'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { asPromise } from '@/gateway/ask'
import { WatchListDownload } from './WatchListDownload'

declare module '@/base/registry' {
  interface Services {
    WatchActivityDownloadUseCaseService: WatchActivityDownloadUseCaseServiceImplement
  }
}

const MOST_DAYS = 8

/** The days on the watch that were not uploaded. */
export class WatchActivityDownloadUseCaseServiceImplement extends WatchListDownload<DeviceActivitySimpleData> {
  static readonly inject = ['deviceManager', 'modalDialogService'] as const

  constructor(deviceManager: DeviceManagerImplement, dialogs: ModalDialogServiceImplement) {
    super(deviceManager, dialogs, DisplayCode.ACTIVITY_UPLOAD)
  }

  /** Whether the watch measures all day long. Then it has no list of days. */
  isWellnessActivityData(): boolean {
    return this.deviceManager.isAvailableMeasurementData()
  }

  protected downloadData(hear: (day: DeviceActivitySimpleData) => void): Promise<void> {
    return asPromise((success, failure) => {
      // A count of 0 ends the promise here, as no day would follow to carry isLast. With a count
      // of 3 it stays open until the day marked as last.
      const counted = (count: number) => count || success()
      const heard = (day: DeviceActivitySimpleData, isLast: boolean) => {
        // Comes before success, so that the last day is counted too.
        hear(day)
        if (isLast) success()
      }
      const { NOT_UPLOADED } = GetDataFilterDefine
      this.deviceManager.getDeviceActivitySimpleData(0, NOT_UPLOADED, MOST_DAYS, counted, heard, failure)
    })
  }
}
