import { defineModule } from '@/base/registry'
import healthPlatform from '@/domain/data/health/module'
import { BackgroundMealDataServiceImplement } from '@/domain/data/meals/BackgroundMealDataServiceImplement'
import { webManager } from '@/domain/manager/web/module'
import { stepServices } from './stepServices'
import { SyncActivityInformationSubUseCaseServiceImplement } from './SyncActivityInformationSubUseCaseServiceImplement'
import { TransferSteps } from './TransferSteps'

export const steps = defineModule('app.domain.usecase.sync.steps', {
  needs: [webManager, healthPlatform],
  services: {
    ...stepServices,
    syncActivityInformationSubUseCaseService: SyncActivityInformationSubUseCaseServiceImplement,
    transferSteps: TransferSteps,
    mealDataService: BackgroundMealDataServiceImplement,
  },
})
