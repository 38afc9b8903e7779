import { dataClassUniqueKeyConvert, type DataKeyStructureInterface } from '@/domain/entity/deviceSetting/dataKeys'

declare module '@/base/registry' {
  interface Services {
    HrZoneFormatService: HrZoneFormatServiceImplement
  }
}

/** Where the limits of the heart-rate zones stand, from the lowest zone up. The outer ends are none. */
export class HrZoneFormatServiceImplement {
  private lower: readonly DataKeyStructureInterface[] = []
  private upper: readonly DataKeyStructureInterface[] = []

  setMinHrZoneKeyList(keys: readonly string[]): this {
    this.lower = keys.map(dataClassUniqueKeyConvert)
    return this
  }

  setMaxHrZoneKeyList(keys: readonly string[]): this {
    this.upper = keys.map(dataClassUniqueKeyConvert)
    return this
  }

  getMinHrZoneKeyList(): readonly DataKeyStructureInterface[] {
    return this.lower
  }

  getMaxHrZoneKeyList(): readonly DataKeyStructureInterface[] {
    return this.upper
  }
}
