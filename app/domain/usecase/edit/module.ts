/*
 * Declares a module with three services for editing. It hands over the classes themselves, not
 * instances, each under the name by which the registry finds it.
 */
import { defineModule } from '@/base/registry'
import { EditBodyFatUseCaseServiceImplement } from './EditBodyFatUseCaseServiceImplement'
import { EditMultiSportsUseCaseServiceImplement } from './EditMultiSportsUseCaseServiceImplement'
import { EditWeightUseCaseServiceImplement } from './EditWeightUseCaseServiceImplement'

export default defineModule('app.domain.usecase.edit', {
  services: {
    editMultiSportsUseCaseService: EditMultiSportsUseCaseServiceImplement,
    editWeightUseCaseService: EditWeightUseCaseServiceImplement,
    editBodyFatUseCaseService: EditBodyFatUseCaseServiceImplement,
  },
})
