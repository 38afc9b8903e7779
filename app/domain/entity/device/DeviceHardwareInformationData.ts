import { DeviceModel, memberByName, ModelTypeDefine } from './DeviceDataDefine'

const modelsByType: Readonly<Partial<Record<ModelTypeDefine, DeviceModel>>> = {
  [ModelTypeDefine.Q711]: DeviceModel.P614,
  [ModelTypeDefine.Q712]: DeviceModel.P615,
  [ModelTypeDefine.Q713]: DeviceModel.P616,
  [ModelTypeDefine.Q714]: DeviceModel.P618,
  [ModelTypeDefine.Q715]: DeviceModel.P617,
}

const modelNames: Readonly<Partial<Record<DeviceModel, string>>> = {
  [DeviceModel.P610]: 'RK-600',
  [DeviceModel.P611]: 'RK-500',
  [DeviceModel.P612]: 'RK-400',
  [DeviceModel.P614]: 'RK-700',
  [DeviceModel.P615]: 'RK-200',
  [DeviceModel.P616]: 'RK-750',
  [DeviceModel.P617]: 'RK-220',
  [DeviceModel.P618]: 'RK-620',
}

/**
 * The serial number says what a watch is. In "00012300FAX7017Q" stand the watch's own number, two reserved characters,
 * the model, the production type, month and last digit of the year, and the model type in reverse.
 */
export class DeviceHardwareInformationData {
  static readonly MODEL_VALUE_P610 = 'F'
  static readonly MODEL_VALUE_P611 = '9'
  static readonly MODEL_VALUE_P612 = '1'

  serialNumber?: string | null
  isSerialNumber?: boolean
  lotNumber?: unknown
  isLotNumber?: boolean
  /** As the phone names them; the operations below go by the serial number alone. */
  model?: DeviceModel | null
  modelType?: ModelTypeDefine | null

  getCarpellaDeviceNumber(): string {
    return this.serialPart(0, 6)
  }

  getProductionType(): string {
    return this.serialPart(9, 10)
  }

  /** 1 to 12, or 0. */
  getProductionMonth(): number {
    return this.parseMonth(this.serialPart(10, 11))
  }

  /** The last digit of the year. */
  getProductionYear(): number {
    return Number(this.serialPart(11, 12))
  }

  getModelType(): ModelTypeDefine {
    return memberByName(ModelTypeDefine, this.serialPart(12, 16).split('').toReversed().join(''))
  }

  /** Only watches of the RK series have one. */
  getModel(): DeviceModel {
    const type = this.getModelType()
    if (type !== ModelTypeDefine.Q710) return modelsByType[type] ?? DeviceModel.UNKNOWN
    switch (this.serialPart(8, 9)) {
      case DeviceHardwareInformationData.MODEL_VALUE_P610:
        return DeviceModel.P610
      case DeviceHardwareInformationData.MODEL_VALUE_P611:
        return DeviceModel.P611
      case DeviceHardwareInformationData.MODEL_VALUE_P612:
        return DeviceModel.P612
      default:
        return DeviceModel.UNKNOWN
    }
  }

  getModelName(): string | null {
    return modelNames[this.getModel()] ?? null
  }

  parseMonth(character: string): number {
    return '123456789XYW'.split('').indexOf(character) + 1
  }

  private serialPart(start: number, end: number): string {
    return this.serialNumber?.slice(start, end) ?? ''
  }
}
