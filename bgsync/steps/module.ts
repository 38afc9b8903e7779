import { defineModule } from '@/base/registry'
import { BackgroundMealDataServiceImplement } from '@/domain/entity/dataService/BackgroundMealDataServiceImplement'
import { webManager } from '@/domain/manager/web/module'
import healthPlatform from '@/domain/usecase/health-platform/module'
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
