import { defineModule } from '@/base/registry'
import { ActivitySharedServiceImplement } from './activity/ActivitySharedServiceImplement'
import { CalendarModalUseCaseServiceImplement } from './calendar/CalendarModalUseCaseServiceImplement'
import { PairingSharedServiceImplement } from './connection/PairingSharedServiceImplement'
import { ModalDialogServiceImplement } from './dialog/ModalDialogServiceImplement'
import { FirmwareUpdateServiceImplement } from './firmware/FirmwareUpdateServiceImplement'
import { BackKeyService } from './navigation/BackKeyService'
import { ViewHistoryUseCaseServiceImplement } from './navigation/ViewHistoryUseCaseServiceImplement'
import { CustomPickerServiceImplement } from './picker/CustomPickerServiceImplement'
import { WorkoutDetailSharedServiceImplement } from './workout/WorkoutDetailSharedServiceImplement'

export default defineModule('app.domain.usecase.shared', {
  services: {
    viewHistoryUseCaseService: ViewHistoryUseCaseServiceImplement,
    modalDialogService: ModalDialogServiceImplement,
    backKeyService: BackKeyService,
    customPickerService: CustomPickerServiceImplement,
    calendarModalUseCaseService: CalendarModalUseCaseServiceImplement,
    PairingSharedService: PairingSharedServiceImplement,
    activitySharedService: ActivitySharedServiceImplement,
    WorkoutDetailSharedService: WorkoutDetailSharedServiceImplement,
    firmwareUpdateService: FirmwareUpdateServiceImplement,
  },
})
