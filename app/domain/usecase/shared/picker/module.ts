/*
 * Defines the picker module, which offers its one service as `customPickerService`.
 */
import { defineModule } from '@/base/registry'
import { CustomPickerServiceImplement } from './CustomPickerServiceImplement'

export default defineModule('app.domain.usecase.shared.picker', {
  services: { customPickerService: CustomPickerServiceImplement },
})
