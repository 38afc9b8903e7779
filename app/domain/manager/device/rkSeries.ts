import type { DeviceFirmwareInformationData } from '@/domain/entity/device/DeviceFirmwareInformationData'
import type { DeviceTargetData } from '@/domain/entity/device/DeviceTargetData'
import type { Id } from '@/gateway/device/AbsDeviceComponentServiceImplement'
import type { Callbacks, RecordCallbacks } from '@/gateway/device/calls'
import { changed, convert } from '@/gateway/device/changeRecord'
import { DeviceComponentServiceImplement } from '@/gateway/device/DeviceComponentServiceImplement'
import { goalsFromWatch, goalsToWatch, onlySteps } from './goals'

/** Running watches. The phone connects them for each task anew; they don't know whose they are. */
class RKSeries extends DeviceComponentServiceImplement {
  protected override profileAction: 'setUserInfo' | 'setBioInfo' = 'setUserInfo'

  override getDeviceFirmwareInformationData(
    id: Id,
    ...callbacks: RecordCallbacks<DeviceFirmwareInformationData>
  ): void {
    const withoutState = changed(callbacks, (firmware) => (firmware.isInitialSetting = false))
    super.getDeviceFirmwareInformationData(id, ...withoutState)
  }

  /** They take no notices from the phone, so nothing is amiss. */
  override isGattServerOpen(callback: (isOpen: boolean) => void): void {
    callback(true)
  }
}

export class RK200DeviceComponentServiceImplement extends RKSeries {}

export class RK220DeviceComponentServiceImplement extends RKSeries {
  override getTarget(id: Id, serial: string | null, ...callbacks: RecordCallbacks<DeviceTargetData>): void {
    super.getTarget(id, serial, ...changed(callbacks, (target) => Object.assign(target, onlySteps)))
  }

  override setTarget(id: Id, serial: string | null, target: DeviceTargetData, ...callbacks: Callbacks): void {
    convert(target, { targetWeight: Math.round })
    super.setTarget(id, serial, target, ...callbacks)
  }
}

export class RK620DeviceComponentServiceImplement extends RK220DeviceComponentServiceImplement {}

export class RK700DeviceComponentServiceImplement extends RKSeries {
  protected override profileAction = 'setBioInfo' as const
}

export class RK600DeviceComponentServiceImplement extends RK700DeviceComponentServiceImplement {}

export class RK500DeviceComponentServiceImplement extends RK600DeviceComponentServiceImplement {}

export class RK400DeviceComponentServiceImplement extends RK600DeviceComponentServiceImplement {}

export class RK750DeviceComponentServiceImplement extends RKSeries {
  override getTarget(id: Id, serial: string | null, ...callbacks: RecordCallbacks<DeviceTargetData>): void {
    const fromWatch = (target: DeviceTargetData) => {
      convert(target, { ...goalsFromWatch, ...shiftYears(2000) })
      Object.assign(target, { isTargetUpdateAt: false, isTargetFloorCount: false })
    }
    super.getTarget(id, serial, ...changed(callbacks, fromWatch))
  }

  override setTarget(id: Id, serial: string | null, target: DeviceTargetData, ...callbacks: Callbacks): void {
    convert(target, { ...goalsToWatch(0), ...shiftYears(-2000) })
    super.setTarget(id, serial, target, ...callbacks)
  }
}

const shiftYears = (years: number) => {
  const shift = (year: number) => year + years
  return { targetSettingYear: shift, targetAchievePlanYear: shift }
}
