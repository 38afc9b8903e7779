import { defineModule } from '@/base/registry'
import { CacheDataStroeServiceImplement } from './session/CacheDataStroeServiceImplement'
import { DataClassDtoServiceImplement } from './session/DataClassDtoServiceImplement'
import { DataClassValueValidateServiceImplement } from './session/DataClassValueValidateServiceImplement'
import { DeviceSettingsAlertUseCaseServiceImplement } from './session/DeviceSettingsAlertUseCaseServiceImplement'

export default defineModule('app.domain.usecase.device-setting', {
  services: {
    DataClassDtoService: DataClassDtoServiceImplement,
    DataClassValueValidateService: DataClassValueValidateServiceImplement,
    DeviceSettingsAlertUseCaseService: DeviceSettingsAlertUseCaseServiceImplement,
    CacheDataStroeService: CacheDataStroeServiceImplement,
  },
})
