import { defineModule } from '@/base/registry'
import { DataClassDtoServiceImplement } from './session/DataClassDtoServiceImplement'

export default defineModule('app.domain.usecase.device-setting', {
  services: {
    DataClassDtoService: DataClassDtoServiceImplement,
  },
})
