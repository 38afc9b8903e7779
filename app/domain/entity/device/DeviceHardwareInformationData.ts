import { DeviceModel, memberByName, ModelTypeDefine } from './DeviceDataDefine'
import { watchModels, type WatchModel } from './models'

/**
 * The serial number says what a watch is. In "00012300FAX7017Q" stand the watch's own number, two reserved characters,
 * the model, the production type, month and last digit of the year, and the model type in reverse.
 */
export class DeviceHardwareInformationData {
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

  /** Its row in the catalogue. */
  findWatchModel(): WatchModel | undefined {
    const [type, character] = [this.getModelType(), this.serialPart(8, 9)]
    return watchModels.find((one) => one.type === type && (one.character ?? character) === character)
  }

  /** Only watches of the RK series have one. */
  getModel(): DeviceModel {
    return this.findWatchModel()?.model ?? DeviceModel.UNKNOWN
  }

  /** For models that bear the same name everywhere. */
  getModelName(): string | null {
    return this.findWatchModel()?.names.find(({ destinations }) => !destinations)?.name ?? null
  }

  parseMonth(character: string): number {
    return '123456789XYW'.split('').indexOf(character) + 1
  }

  private serialPart(start: number, end: number): string {
    return this.serialNumber?.slice(start, end) ?? ''
  }
}
