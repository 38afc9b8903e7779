/*
 * Ties the names under which the rest of the app asks for these services to the classes behind
 * them. Each key has to be the same as the one its class declares in `Services`, since the typed
 * lookup goes by that name.
 */
import { defineModule } from '@/base/registry'
import { EditMultiSportsUseCaseServiceImplement } from './EditMultiSportsUseCaseServiceImplement'
import { PersonalRecordsDAOServiceImplement } from './PersonalRecordsDAOServiceImplement'
import { WorkoutCountDAOServiceImplement } from './WorkoutCountDAOServiceImplement'
import { WorkoutDAOServiceImplement } from './WorkoutDAOServiceImplement'
import { WorkoutDataSyncRecordDAOServiceImplement } from './WorkoutDataSyncRecordDAOServiceImplement'
import { WorkoutDifferenceDAOServiceImplement } from './WorkoutDifferenceDAOServiceImplement'
import { WorkoutPlanDAOServiceImplement } from './WorkoutPlanDAOServiceImplement'

/**
 * The tests load this default export as a whole, so a service left out of the list can't be had
 * there by name.
 */
export default defineModule('app.domain.data.workouts', {
  services: {
    editMultiSportsUseCaseService: EditMultiSportsUseCaseServiceImplement,
    personalRecordsDAOService: PersonalRecordsDAOServiceImplement,
    workoutCountDAOService: WorkoutCountDAOServiceImplement,
    workoutDAOService: WorkoutDAOServiceImplement,
    workoutDataSyncRecordDAOService: WorkoutDataSyncRecordDAOServiceImplement,
    workoutDifferenceDAOService: WorkoutDifferenceDAOServiceImplement,
    workoutPlanDAOService: WorkoutPlanDAOServiceImplement,
  },
})
