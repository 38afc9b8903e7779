import { defineModule } from '@/base/registry'
import { SyncUploadActivitySubUseCaseServiceImplement } from './SyncUploadActivitySubUseCaseServiceImplement'
import { SyncUploadSleepSubUsecaseServiceImplement } from './SyncUploadSleepSubUsecaseServiceImplement'
import { SyncUploadWorkoutSubUseCaseServiceImplement } from './SyncUploadWorkoutSubUseCaseServiceImplement'
import { Verdicts } from './Verdicts'
import { WaitingRecords } from './WaitingRecords'

/** For the main page. The background page has the uploads among its steps. */
export default defineModule('app.domain.data.watch', {
  services: {
    syncUploadWorkoutSubUseCaseService: SyncUploadWorkoutSubUseCaseServiceImplement,
    syncUploadActivitySubUseCaseService: SyncUploadActivitySubUseCaseServiceImplement,
    syncUploadSleepSubUsecaseService: SyncUploadSleepSubUsecaseServiceImplement,
    verdicts: Verdicts,
    waitingRecords: WaitingRecords,
  },
})
