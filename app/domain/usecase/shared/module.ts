import { defineModule } from '@/base/registry'
import { ModalDialogServiceImplement } from './dialog/ModalDialogServiceImplement'
import { BackKeyService } from './navigation/BackKeyService'
import { ViewHistoryUseCaseServiceImplement } from './navigation/ViewHistoryUseCaseServiceImplement'

export default defineModule('app.domain.usecase.shared', {
  services: {
    viewHistoryUseCaseService: ViewHistoryUseCaseServiceImplement,
    modalDialogService: ModalDialogServiceImplement,
    backKeyService: BackKeyService,
  },
})
