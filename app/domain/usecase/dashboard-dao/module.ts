/*
 * Registers the data access services of the dashboard under the names by which the registry gives
 * them out. Each key is the class name in lower camel case without its ending Implement, and a new
 * service should keep to that. Other modules aren't declared as needs here.
 */
import { defineModule } from '@/base/registry'
import { CardDisplayConfigListDAOServiceImplement } from './CardDisplayConfigListDAOServiceImplement'
import { PersonalRecordsDAOServiceImplement } from './PersonalRecordsDAOServiceImplement'
import { WorkoutCountDAOServiceImplement } from './WorkoutCountDAOServiceImplement'
import { WorkoutDAOServiceImplement } from './WorkoutDAOServiceImplement'
import { WorkoutDataSyncRecordDAOServiceImplement } from './WorkoutDataSyncRecordDAOServiceImplement'
import { WorkoutDifferenceDAOServiceImplement } from './WorkoutDifferenceDAOServiceImplement'
import { WorkoutPlanDAOServiceImplement } from './WorkoutPlanDAOServiceImplement'

/**
 * The id has a dot where the folder has a hyphen, so it can't be derived from the path.
 */
export default defineModule('app.domain.usecase.dashboard.dao', {
  services: {
    cardDisplayConfigListDAOService: CardDisplayConfigListDAOServiceImplement,
    personalRecordsDAOService: PersonalRecordsDAOServiceImplement,
    workoutCountDAOService: WorkoutCountDAOServiceImplement,
    workoutDAOService: WorkoutDAOServiceImplement,
    workoutDataSyncRecordDAOService: WorkoutDataSyncRecordDAOServiceImplement,
    workoutDifferenceDAOService: WorkoutDifferenceDAOServiceImplement,
    workoutPlanDAOService: WorkoutPlanDAOServiceImplement,
  },
})
