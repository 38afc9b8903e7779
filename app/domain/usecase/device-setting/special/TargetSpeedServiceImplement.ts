import { translate } from '@/base/translation'
import { SettingUnitType } from '@/domain/entity/deviceSetting/unitText'
import type { AddCellFormatServiceImplement } from '@/domain/usecase/device-setting/formats/AddCellFormatServiceImplement'
import type { DataClassDtoServiceImplement } from '@/domain/usecase/device-setting/session/DataClassDtoServiceImplement'
import type { DeviceSettingFilters } from '@/filter/DeviceSettingFilters'
import type { Filters } from '@/filter/Filters'

declare module '@/base/registry' {
  interface Services {
    TargetSpeedService: TargetSpeedServiceImplement
  }
}

/** A part of the way, in the watch's units, and how fast to ride there. */
export interface TargetSpeedCell {
  readonly targetSpeed: number
  /** 0 time, 1 distance. */
  readonly delimitMethod: number
  readonly delimitTime: number
  readonly delimitDistance: number
}

export interface TargetSpeedDisplay {
  readonly section: string
  readonly targetSpeed: string
}

/** The speeds that were set for a ride by bike. */
export class TargetSpeedServiceImplement {
  static readonly inject = ['DataClassDtoService', 'AddCellFormatService', 'deviceSettingFilters', 'filters'] as const

  constructor(
    private readonly model: DataClassDtoServiceImplement,
    private readonly lists: AddCellFormatServiceImplement,
    private readonly settingFilters: DeviceSettingFilters,
    private readonly filters: Filters,
  ) {}

  getList(uiKey: string): TargetSpeedCell[] {
    const records = this.lists.getTargetSpeedKeyStruct(uiKey) ?? []
    return records
      .filter(({ targetSpeedKey }) => this.model.isExistKey(targetSpeedKey))
      .map((keys) => ({
        targetSpeed: Number(this.model.getValue(keys.targetSpeedKey)),
        delimitMethod: Number(this.model.getValue(keys.delimitMethodKey)),
        delimitTime: Number(this.model.getValue(keys.delimitTimeKey)),
        delimitDistance: Number(this.model.getValue(keys.delimitDistanceKey)),
      }))
  }

  /** One speed for the whole way, unless the setting is programmable. */
  getDisplayList(uiKey: string, isProgrammable = true): TargetSpeedDisplay[] {
    const cells = this.getList(uiKey)
    return (isProgrammable ? cells : cells.slice(0, 1)).map((cell) => ({
      section: isProgrammable
        ? this.sectionOf(cell)
        : translate('STR_DEVSET_MEASUREMENT_SETTINGS_TARGET_PACE_SECTION_NO_VALUE'),
      targetSpeed: String(this.settingFilters.deviceSettingUnit(cell.targetSpeed, SettingUnitType.speed)),
    }))
  }

  private sectionOf({ delimitMethod, delimitDistance, delimitTime }: TargetSpeedCell): string {
    return delimitMethod === 1
      ? String(this.settingFilters.deviceSettingUnit(delimitDistance, SettingUnitType.km_mile))
      : this.filters.laptime(delimitTime, 'ms')
  }
}
