import { Deferred, type ProgressPromise } from '@/base/Deferred'
import { rootScope } from '@/base/Scope'
import { isPhone } from '@/base/shell'
import type { DeviceScannedInformationData } from '@/domain/entity/device/DeviceScannedInformationData'
import { watchModels } from '@/domain/entity/device/models'
import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { dialogOf, dialogOfWatch } from '@/domain/entity/error/dialogOf'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { hasCode } from '@/domain/entity/error/failureOf'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import { WatchTransmission } from '@/domain/usecase/shared/connection/WatchTransmission'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'

export type Action = () => void

/** How the names begin that watches call out. */
const SEARCH_DEVICE_NAME = [
  ...new Set(
    watchModels
      .filter(({ pairing }) => pairing)
      .flatMap(({ advertised, names }) => advertised ?? names.map(({ name }) => name)),
  ),
]

export const isCancel = (error: unknown): boolean => hasCode(error, DeviceComponentErrorCode.CANCEL)

/** Looks for watches near the phone, after everything that this needs. */
export class WatchSearch extends WatchTransmission {
  /** Phones find watches only for an app that may know where it is. */
  requestGetGpsPermission(successCallback: Action, errorCallback: Action): void {
    if (!isPhone('Android', 6) && !isPhone('iOS')) return successCallback()
    const { EDLG_GPS_PERMISSION_ON } = ErrorDialogPattern
    const words = { watch: EDLG_GPS_PERMISSION_ON, otherwise: EDLG_GPS_PERMISSION_ON }
    void this.watch.setLocationPermissionEnabled().then(successCallback, (error) => {
      void tellOfFailure(this.dialogs, error, DisplayCode.PAIRING_SELECT_DEVICE, words).then(errorCallback)
    })
  }

  /** A check that was cancelled calls nobody. */
  bluetoothSettingCheck(successCallback: Action, errorCallback: Action): void {
    void this.askForBluetooth().then(
      (status) => {
        if (!status) errorCallback()
        else if (status.locationEnable || !isPhone('Android', 6)) successCallback()
        else this.dialogs.errorDialogOpen(ErrorDialogPattern.EDLG_GPS_ON, errorCallback)
      },
      (error) => {
        if (this.isTransmitting && !isCancel(error)) this.showLinkError(error, false, errorCallback)
      },
    )
  }

  /** Goes on until somebody stops it, which calls `stopScanCallback`, or until it fails, which the user is told first. */
  startScan(
    successCallback: (watch: DeviceScannedInformationData) => void,
    cancelCallback: Action,
    stopScanCallback: Action,
  ): void {
    this.isTransmitting = true
    void this.scanDevice(SEARCH_DEVICE_NAME).then(
      stopScanCallback,
      (error) => {
        // One that fails while it is being stopped has ended too.
        if (isCancel(error) || !this.isTransmitting) return stopScanCallback()
        rootScope.broadcast('pairingConnectDialog')
        this.showLinkError(error, true, cancelCallback)
      },
      successCallback,
    )
  }

  bluetoothSearchDeviceCancel(): void {
    this.isTransmitting = false
    this.deviceManager.stopScan()
  }

  /** A watch that is found when nobody looks any more ends the scan. */
  scanDevice(names: readonly string[]): ProgressPromise<void, DeviceScannedInformationData> {
    const scan = new Deferred<void, DeviceScannedInformationData>()
    this.deviceManager.scanDevice(
      names,
      (watch) => (this.isTransmitting ? scan.notify(watch) : scan.resolve()),
      (...errors) => scan.reject(SyncUsecaseError.of(errors)),
    )
    return scan.promise
  }

  private showLinkError(error: unknown, isPairing: boolean, closed: Action): void {
    void tellOfFailure(this.dialogs, error, DisplayCode.PAIRING_SELECT_DEVICE, {
      watch: (code) => dialogOfWatch(code, isPairing),
      otherwise: isPairing ? dialogOf : ErrorDialogPattern.EDLG_BLE_ON,
    }).then(closed)
  }
}
