import { SyncUploadActivitySubUseCaseServiceImplement } from '@/domain/data/watch/SyncUploadActivitySubUseCaseServiceImplement'
import { SyncUploadSleepSubUsecaseServiceImplement } from '@/domain/data/watch/SyncUploadSleepSubUsecaseServiceImplement'
import { SyncUploadWorkoutSubUseCaseServiceImplement } from '@/domain/data/watch/SyncUploadWorkoutSubUseCaseServiceImplement'
import type { StepName } from './stages'
import { SyncActivityGoalSubUseCaseServiceImplement } from './SyncActivityGoalSubUseCaseServiceImplement'
import { SyncActivitySubUseCaseServiceImplement } from './SyncActivitySubUseCaseServiceImplement'
import { SyncAGPSSubUseCaseServiceImplement } from './SyncAGPSSubUseCaseServiceImplement'
import { SyncBodyConditionSubUseCaseServiceImplement } from './SyncBodyConditionSubUseCaseServiceImplement'
import { SyncRealTimeProfileSubUseCaseServiceImplement } from './SyncRealTimeProfileSubUseCaseServiceImplement'
import { SyncSleepSubUseCaseServiceImplement } from './SyncSleepSubUseCaseServiceImplement'
import { SyncTimeInformationSubUseCaseServiceImplement } from './SyncTimeInformationSubUseCaseServiceImplement'
import { SyncUpdateFirmwareSubUseCaseServiceImplement } from './SyncUpdateFirmwareSubUseCaseServiceImplement'
import { SyncWorkoutSubUseCaseServiceImplement } from './SyncWorkoutSubUseCaseServiceImplement'
import type { Steps } from './TransferStep'

/** The steps by their names. */
export const stepServices = {
  syncTimeInformationSubUseCaseService: SyncTimeInformationSubUseCaseServiceImplement,
  syncRealTimeProfileSubUseCaseService: SyncRealTimeProfileSubUseCaseServiceImplement,
  syncWorkoutSubUseCaseService: SyncWorkoutSubUseCaseServiceImplement,
  syncUploadWorkoutSubUseCaseService: SyncUploadWorkoutSubUseCaseServiceImplement,
  syncActivitySubUseCaseService: SyncActivitySubUseCaseServiceImplement,
  syncUploadActivitySubUseCaseService: SyncUploadActivitySubUseCaseServiceImplement,
  syncSleepSubUseCaseService: SyncSleepSubUseCaseServiceImplement,
  syncUploadSleepSubUsecaseService: SyncUploadSleepSubUsecaseServiceImplement,
  syncBodyConditionSubUseCaseService: SyncBodyConditionSubUseCaseServiceImplement,
  syncActivityGoalSubUseCaseService: SyncActivityGoalSubUseCaseServiceImplement,
  syncAGPSSubUseCaseService: SyncAGPSSubUseCaseServiceImplement,
  syncUpdateFirmwareSubUseCaseService: SyncUpdateFirmwareSubUseCaseServiceImplement,
} satisfies { readonly [Name in StepName]: new (...given: never[]) => Steps[Name] }
