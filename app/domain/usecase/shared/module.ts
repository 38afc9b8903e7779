import { defineModule } from '@/base/registry'
import { ActivitySharedServiceImplement } from './activity/ActivitySharedServiceImplement'
import { PairingSharedServiceImplement } from './connection/PairingSharedServiceImplement'
import { ModalDialogServiceImplement } from './dialog/ModalDialogServiceImplement'
import { FirmwareUpdateServiceImplement } from './firmware/FirmwareUpdateServiceImplement'
import { BackKeyService } from './navigation/BackKeyService'
import { ViewHistoryUseCaseServiceImplement } from './navigation/ViewHistoryUseCaseServiceImplement'
import { WorkoutDetailSharedServiceImplement } from './workout/WorkoutDetailSharedServiceImplement'

/** What every screen may ask for. Wheels and calendars come with the screens whose features name their modules. */
export default defineModule('app.domain.usecase.shared', {
  services: {
    viewHistoryUseCaseService: ViewHistoryUseCaseServiceImplement,
    modalDialogService: ModalDialogServiceImplement,
    backKeyService: BackKeyService,
    PairingSharedService: PairingSharedServiceImplement,
    activitySharedService: ActivitySharedServiceImplement,
    WorkoutDetailSharedService: WorkoutDetailSharedServiceImplement,
    firmwareUpdateService: FirmwareUpdateServiceImplement,
  },
})
