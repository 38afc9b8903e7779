/*
 * Offers `FirstRows` as the service `firstRows`, on top of the domain's workout list.
 */
import { defineModule } from '@/base/registry'
import workoutList from '@/domain/usecase/workout-list/module'
import { FirstRows } from './FirstRows'

export default defineModule('app.ui.workout-list', { needs: [workoutList], services: { firstRows: FirstRows } })
