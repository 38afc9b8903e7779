import { defineModule } from '@/base/registry'
import { ModalDialogServiceImplement } from './dialog/ModalDialogServiceImplement'

export default defineModule('app.domain.usecase.shared', {
  services: { modalDialogService: ModalDialogServiceImplement },
})
