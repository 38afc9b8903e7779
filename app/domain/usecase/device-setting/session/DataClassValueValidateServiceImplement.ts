/*
 * Looks up the limits of a setting and raises a message when an entered value breaks them. The
 * layout of the cell comes from the settings store, the limits are worked out from the store, that
 * layout and the key, and the message goes to the alert service. The value itself isn't corrected
 * here.
 */
import {
  Correct,
  type DataCellFormatInterface,
  type ValidateItemInterface,
} from '@/domain/entity/deviceSetting/cellFormats'
import { getValidateFormat, validate } from '@/domain/entity/deviceSetting/DataClassRawValueValidate'
import type { DataKeyStructureInterface, SettingValue } from '@/domain/entity/deviceSetting/dataKeys'
import type { SettingUnitType } from '@/domain/entity/deviceSetting/unitText'
import { DeviceSettingsError, DeviceSettingsErrorCode } from '@/domain/entity/error/DeviceSettingsError'
import type { DataClassDtoServiceImplement } from './DataClassDtoServiceImplement'
import type { DeviceSettingsAlertUseCaseServiceImplement } from './DeviceSettingsAlertUseCaseServiceImplement'

declare module '@/base/registry' {
  interface Services {
    DataClassValueValidateService: DataClassValueValidateServiceImplement
  }
}

/** The limits of the settings that are being edited, and the word about what lies outside them. */
export class DataClassValueValidateServiceImplement {
  static readonly inject = ['DataClassDtoService', 'DeviceSettingsAlertUseCaseService'] as const

  constructor(
    private readonly dto: DataClassDtoServiceImplement,
    private readonly alerts: DeviceSettingsAlertUseCaseServiceImplement,
  ) {}

  getValidateFormat(dataKey: DataKeyStructureInterface): ValidateItemInterface {
    return getValidateFormat(this.dto, this.getValidDataConvertFormat(dataKey), dataKey)
  }

  /**
   * Asks the store for its formats at each call, since loading further classes or clearing
   * replaces that object.
   */
  getValidDataConvertFormat(dataKey: DataKeyStructureInterface): DataCellFormatInterface {
    return this.dto.formats.getValidFormat(dataKey)
  }

  /** Says so when the value will be put right; nobody has to wait for that. */
  checkCell(
    dataKey: DataKeyStructureInterface,
    value: SettingValue,
    cellName: string,
    unitType: SettingUnitType,
  ): void {
    const entry = this.getValidateFormat(dataKey)
    // A value outside the limits raises no message if its entry has Correct.no.
    if (entry.correct === Correct.no || validate(entry, value)) return
    const info = { settingName: cellName, rangeMin: entry.min, rangeMax: entry.max, unitType }
    // Not awaited, but isShow() of the alerts is already true when checkCell returns, because the
    // count goes up before the first wait.
    void this.alerts.showValidationErrorAlert(new DeviceSettingsError(DeviceSettingsErrorCode.ValidRangeError, info))
  }
}
