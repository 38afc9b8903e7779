import type { DeviceHardwareInformationData } from '@/domain/entity/device/DeviceHardwareInformationData'
import { MACHINE_ID } from '@/domain/entity/device/MACHINE_ID'
import { AbsDeviceComponentServiceImplement } from '@/gateway/device/AbsDeviceComponentServiceImplement'
import { from, yes } from '@/gateway/device/answers'
import {
  RK200DeviceComponentServiceImplement,
  RK220DeviceComponentServiceImplement,
  RK400DeviceComponentServiceImplement,
  RK500DeviceComponentServiceImplement,
  RK600DeviceComponentServiceImplement,
  RK620DeviceComponentServiceImplement,
  RK700DeviceComponentServiceImplement,
  RK750DeviceComponentServiceImplement,
} from './rkSeries'
import {
  T20DeviceComponentServiceImplement,
  T400DeviceComponentServiceImplement,
  T447DeviceComponentServiceImplement,
  T60DeviceComponentServiceImplement,
  W200DeviceComponentServiceImplement,
} from './tSeries'

const services = {
  RK200: RK200DeviceComponentServiceImplement,
  RK220: RK220DeviceComponentServiceImplement,
  RK400: RK400DeviceComponentServiceImplement,
  RK500: RK500DeviceComponentServiceImplement,
  RK600: RK600DeviceComponentServiceImplement,
  RK620: RK620DeviceComponentServiceImplement,
  RK700: RK700DeviceComponentServiceImplement,
  RK750: RK750DeviceComponentServiceImplement,
  T20: T20DeviceComponentServiceImplement,
  T60: T60DeviceComponentServiceImplement,
  T400: T400DeviceComponentServiceImplement,
  T447: T447DeviceComponentServiceImplement,
  W200: W200DeviceComponentServiceImplement,
}
export type DeviceServiceName = keyof typeof services

/** A watch that nobody knows can be connected and do nothing more. */
export function createDeviceComponentService(
  hardware: DeviceHardwareInformationData | null,
): AbsDeviceComponentServiceImplement {
  const { service, abilities = {} } = hardware?.findWatchModel() ?? {}
  if (!service) return new AbsDeviceComponentServiceImplement()
  const answers = Object.entries(abilities).map(([question, since]) => [question, since === true ? yes : from(since)])
  return Object.assign(new services[service](), Object.fromEntries(answers))
}

export const getMachineID = (hardware: DeviceHardwareInformationData | null): MACHINE_ID =>
  hardware?.findWatchModel()?.machineId ?? MACHINE_ID.MACHINE_ID_INVALID
