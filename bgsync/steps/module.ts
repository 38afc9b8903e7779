/*
 * Registers the classes behind the synchronisation steps as one module, each under the name by
 * which other code asks for it. The module settles only which class stands behind which name;
 * `stages.ts` lists the same names in its `service` fields and decides which run a step belongs
 * to, in what order it comes and how much of the progress it has. `stepServices.ts` pairs the
 * names of the steps with the same classes, so the two maps have to agree.
 */
import { defineModule } from '@/base/registry'
import healthPlatform from '@/domain/data/health/module'
import { BackgroundMealDataServiceImplement } from '@/domain/data/meals/BackgroundMealDataServiceImplement'
import { SyncUploadActivitySubUseCaseServiceImplement } from '@/domain/data/watch/SyncUploadActivitySubUseCaseServiceImplement'
import { SyncUploadSleepSubUsecaseServiceImplement } from '@/domain/data/watch/SyncUploadSleepSubUsecaseServiceImplement'
import { SyncUploadWorkoutSubUseCaseServiceImplement } from '@/domain/data/watch/SyncUploadWorkoutSubUseCaseServiceImplement'
import { Verdicts } from '@/domain/data/watch/Verdicts'
import { webManager } from '@/domain/manager/web/module'
import { SyncActivityGoalSubUseCaseServiceImplement } from './SyncActivityGoalSubUseCaseServiceImplement'
import { SyncActivityInformationSubUseCaseServiceImplement } from './SyncActivityInformationSubUseCaseServiceImplement'
import { SyncActivitySubUseCaseServiceImplement } from './SyncActivitySubUseCaseServiceImplement'
import { SyncAGPSSubUseCaseServiceImplement } from './SyncAGPSSubUseCaseServiceImplement'
import { SyncBodyConditionSubUseCaseServiceImplement } from './SyncBodyConditionSubUseCaseServiceImplement'
import { SyncRealTimeProfileSubUseCaseServiceImplement } from './SyncRealTimeProfileSubUseCaseServiceImplement'
import { SyncSleepSubUseCaseServiceImplement } from './SyncSleepSubUseCaseServiceImplement'
import { SyncTimeInformationSubUseCaseServiceImplement } from './SyncTimeInformationSubUseCaseServiceImplement'
import { SyncUpdateFirmwareSubUseCaseServiceImplement } from './SyncUpdateFirmwareSubUseCaseServiceImplement'
import { SyncWorkoutSubUseCaseServiceImplement } from './SyncWorkoutSubUseCaseServiceImplement'
import { TransferSteps } from './TransferSteps'

/**
 * A key here is also the `service` of a stage, and that stage's `entry` has to be a method of the
 * class under the key. Whoever renames a key or adds a step must therefore change `stages.ts` and
 * `stepServices.ts` as well. An entry needn't be a step: `verdicts`, for one, has no stage, and
 * the sleep tests fetch it by its key.
 */
export const steps = defineModule('app.domain.usecase.sync.steps', {
  needs: [webManager, healthPlatform],
  services: {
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
    syncActivityInformationSubUseCaseService: SyncActivityInformationSubUseCaseServiceImplement,
    verdicts: Verdicts,
    transferSteps: TransferSteps,
    mealDataService: BackgroundMealDataServiceImplement,
  },
})
