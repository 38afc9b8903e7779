import { DeviceModel, ModelTypeDefine } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceHardwareInformationData } from '@/domain/entity/device/DeviceHardwareInformationData'
import { AbsDeviceComponentServiceImplement } from '@/gateway/device/AbsDeviceComponentServiceImplement'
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

/** Numbers of the module that makes workouts of a watch's bytes, for whoever compares the two. */
export enum MACHINE_ID {
  MACHINE_ID_INVALID = 0,
  MACHINE_ID_Q7160 = 1,
  MACHINE_ID_Q7161 = 2,
  MACHINE_ID_Q718 = 3,
  MACHINE_ID_Q717 = 4,
  MACHINE_ID_Q719 = 5,
  MACHINE_ID_Q720 = 6,
  MACHINE_ID_P616 = 7,
  MACHINE_ID_P619 = 8,
  MACHINE_ID_P614 = 9,
  MACHINE_ID_P618 = 10,
  MACHINE_ID_P610 = 11,
  MACHINE_ID_P611 = 12,
  MACHINE_ID_P612 = 13,
  MACHINE_ID_P613 = 14,
  MACHINE_ID_P617 = 15,
  MACHINE_ID_P615 = 16,
}

type Row = readonly [Service: new () => AbsDeviceComponentServiceImplement, machineId: MACHINE_ID]

const rkSeries: Readonly<Partial<Record<DeviceModel, Row>>> = {
  [DeviceModel.P615]: [RK200DeviceComponentServiceImplement, MACHINE_ID.MACHINE_ID_P615],
  [DeviceModel.P617]: [RK220DeviceComponentServiceImplement, MACHINE_ID.MACHINE_ID_P617],
  [DeviceModel.P612]: [RK400DeviceComponentServiceImplement, MACHINE_ID.MACHINE_ID_P612],
  [DeviceModel.P611]: [RK500DeviceComponentServiceImplement, MACHINE_ID.MACHINE_ID_P611],
  [DeviceModel.P610]: [RK600DeviceComponentServiceImplement, MACHINE_ID.MACHINE_ID_P610],
  [DeviceModel.P618]: [RK620DeviceComponentServiceImplement, MACHINE_ID.MACHINE_ID_P618],
  [DeviceModel.P614]: [RK700DeviceComponentServiceImplement, MACHINE_ID.MACHINE_ID_P614],
  [DeviceModel.P616]: [RK750DeviceComponentServiceImplement, MACHINE_ID.MACHINE_ID_P616],
}

const otherSeries: Readonly<Partial<Record<ModelTypeDefine, Row>>> = {
  [ModelTypeDefine.Q716]: [T20DeviceComponentServiceImplement, MACHINE_ID.MACHINE_ID_Q7161],
  [ModelTypeDefine.Q718]: [T60DeviceComponentServiceImplement, MACHINE_ID.MACHINE_ID_Q718],
  [ModelTypeDefine.Q717]: [T400DeviceComponentServiceImplement, MACHINE_ID.MACHINE_ID_Q717],
  [ModelTypeDefine.Q719]: [T447DeviceComponentServiceImplement, MACHINE_ID.MACHINE_ID_Q719],
  [ModelTypeDefine.Q720]: [W200DeviceComponentServiceImplement, MACHINE_ID.MACHINE_ID_Q720],
}

/** A watch that nobody knows can be connected and do nothing more. */
const unknown: Row = [AbsDeviceComponentServiceImplement, MACHINE_ID.MACHINE_ID_INVALID]

function rowOf(hardware: DeviceHardwareInformationData | null): Row {
  if (!hardware) return unknown
  const model = hardware.getModel()
  return (model === DeviceModel.UNKNOWN ? otherSeries[hardware.getModelType()] : rkSeries[model]) ?? unknown
}

export function createDeviceComponentService(
  hardware: DeviceHardwareInformationData | null,
): AbsDeviceComponentServiceImplement {
  const [Service] = rowOf(hardware)
  return new Service()
}

export const getMachineID = (hardware: DeviceHardwareInformationData | null): MACHINE_ID => rowOf(hardware)[1]
