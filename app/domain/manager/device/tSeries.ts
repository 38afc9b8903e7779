import type { DeviceProfileInformationData } from '@/domain/entity/device/DeviceProfileInformationData'
import type { DeviceTargetData } from '@/domain/entity/device/DeviceTargetData'
import type { DeviceUserIdSettingData } from '@/domain/entity/device/DeviceUserIdSettingData'
import type { Id } from '@/gateway/device/AbsDeviceComponentServiceImplement'
import { isBelow } from '@/gateway/device/answers'
import { askIf, type Callbacks, type RecordCallbacks } from '@/gateway/device/calls'
import { changed, convert } from '@/gateway/device/changeRecord'
import { DeviceComponentServiceImplement } from '@/gateway/device/DeviceComponentServiceImplement'
import { nothing } from '@/gateway/device/replies'
import { goalsFromWatch, goalsToWatch, onlySteps } from './goals'

/** Worn all day and all night, and connected for as long as the phone is near. */
export class T60DeviceComponentServiceImplement extends DeviceComponentServiceImplement {
  protected override profileUnits = 100

  override getUserIdSetting(id: Id, ...callbacks: RecordCallbacks<DeviceUserIdSettingData>): void {
    super.getUserIdSetting(id, ...changed(callbacks, (setting) => (setting.isBdAddressCompareResult = false)))
  }

  override getProfileInfo(id: Id, ...callbacks: RecordCallbacks<DeviceProfileInformationData>): void {
    const fromWatch = (value: number) => value / this.profileUnits
    super.getProfileInfo(
      id,
      ...changed(callbacks, (profile) => convert(profile, { weight: fromWatch, height: fromWatch })),
    )
  }

  override getTarget(id: Id, serial: string | null, ...callbacks: RecordCallbacks<DeviceTargetData>): void {
    const fromWatch = (target: DeviceTargetData) => {
      convert(target, goalsFromWatch)
      target.isTargetFloorCount = false
    }
    super.getTarget(id, serial, ...changed(callbacks, fromWatch))
  }

  override setTarget(id: Id, serial: string | null, target: DeviceTargetData, ...callbacks: Callbacks): void {
    convert(target, goalsToWatch(1000))
    super.setTarget(id, serial, target, ...callbacks)
  }
}

export class T400DeviceComponentServiceImplement extends T60DeviceComponentServiceImplement {}

export class T447DeviceComponentServiceImplement extends T60DeviceComponentServiceImplement {}

export class W200DeviceComponentServiceImplement extends T60DeviceComponentServiceImplement {}

const secondFirmware = 1.02

export class T20DeviceComponentServiceImplement extends T60DeviceComponentServiceImplement {
  override getProfileInfo(id: Id, ...callbacks: RecordCallbacks<DeviceProfileInformationData>): void {
    const withoutHeartRates = { isHeartRateMax: false, isHeartRateRest: false, isHeartRateSetting: false }
    super.getProfileInfo(id, ...changed(callbacks, (profile) => Object.assign(profile, withoutHeartRates)))
  }

  override getTarget(id: Id, serial: string | null, ...callbacks: RecordCallbacks<DeviceTargetData>): void {
    super.getTarget(id, serial, ...changed(callbacks, (target) => Object.assign(target, onlySteps)))
  }

  /** The first firmware knows the order by another name. */
  override syncTimeInformation(
    id: Id,
    firmwareVersion: string | null,
    syncTime: boolean,
    ...callbacks: Callbacks
  ): void {
    if (!isBelow(firmwareVersion, secondFirmware)) {
      super.syncTimeInformation(id, firmwareVersion, syncTime, ...callbacks)
    } else askIf(this.isAvailableTimeInformation(), 'syncTimeInformation', [id, syncTime], nothing, callbacks)
  }
}
