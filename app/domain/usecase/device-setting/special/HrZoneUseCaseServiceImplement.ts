import { converDataKeyStructure, type DataKeyStructureInterface } from '@/domain/entity/deviceSetting/dataKeys'
import { DataClass } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import type { DataClassDtoServiceImplement } from '@/domain/usecase/device-setting/session/DataClassDtoServiceImplement'
import type { DataClassValueValidateServiceImplement } from '@/domain/usecase/device-setting/session/DataClassValueValidateServiceImplement'
import type { HrZoneFormatServiceImplement } from './HrZoneFormatServiceImplement'

declare module '@/base/registry' {
  interface Services {
    HrZoneUseCaseService: HrZoneUseCaseServiceImplement
  }
}

/** A zone, and how far each of its limits can be moved. */
export interface HrRange {
  readonly upperLimit: number
  readonly lowerLimit: number
  readonly maxUpperLimit: number
  readonly minUpperLimit: number
  readonly maxLowerLimit: number
  readonly minLowerLimit: number
  readonly isWritableUpperLimit: boolean
  readonly isWritableLowerLimit: boolean
}

const autoAdjust = converDataKeyStructure(DataClass.key.physical.hrZoneAutoAdjust)

/** The heart-rate zones of the watch. There are no gaps between them: each begins right above the one below. */
export class HrZoneUseCaseServiceImplement {
  static readonly inject = ['DataClassDtoService', 'HrZoneFormatService', 'DataClassValueValidateService'] as const

  constructor(
    private readonly model: DataClassDtoServiceImplement,
    private readonly format: HrZoneFormatServiceImplement,
    private readonly validation: DataClassValueValidateServiceImplement,
  ) {}

  /** From the lowest zone up. Closes the gaps that the watch may have left. */
  getHrList(): HrRange[] {
    const [lower, upper] = [this.format.getMinHrZoneKeyList(), this.format.getMaxHrZoneKeyList()]
    const read = (key: DataKeyStructureInterface) => Number(this.model.getValue(key))
    const highest = upper.length - 1
    lower.slice(1).forEach((key, below) => this.model.setValue(key, read(upper[below]) + 1))

    const least = this.validation.getValidateFormat(upper[0]).min
    const most = this.validation.getValidateFormat(lower[highest]).max
    const [lowers, uppers] = [
      [least, ...lower.slice(1).map(read)],
      [...upper.slice(0, -1).map(read), most],
    ]
    // Each zone stays two beats wide at least.
    return uppers.map((upperLimit, zone) => {
      const [isLowest, isHighest] = [zone === 0, zone === highest]
      return {
        upperLimit,
        lowerLimit: lowers[zone],
        maxUpperLimit: isHighest ? most : uppers[zone + 1] - 2,
        minUpperLimit: isHighest ? most : lowers[zone] + 1,
        maxLowerLimit: isLowest ? least : upperLimit - 1,
        minLowerLimit: isLowest ? least : lowers[zone - 1] + 2,
        isWritableUpperLimit: !isHighest,
        isWritableLowerLimit: !isLowest,
      }
    })
  }

  setHrMax(value: number, zone: number): void {
    this.model.setValue(this.format.getMaxHrZoneKeyList()[zone], value)
    const above = this.format.getMinHrZoneKeyList()[zone + 1]
    if (above) this.model.setValue(above, value + 1)
  }

  setHrMin(value: number, zone: number): void {
    this.model.setValue(this.format.getMinHrZoneKeyList()[zone], value)
    const below = this.format.getMaxHrZoneKeyList()[zone - 1]
    if (below) this.model.setValue(below, value - 1)
  }

  /** Not while the watch finds its zones itself. */
  isEnableEdit(): boolean {
    return Number(this.model.getValue(autoAdjust)) !== 1
  }
}
