/*
 * Binds four service names to the classes that implement them and names the map, workout-edit and
 * workout-list modules as what this one needs. It holds no logic or state of its own.
 */
import { defineModule } from '@/base/registry'
import map from '@/domain/usecase/map/module'
import workoutEdit from '@/domain/usecase/workout-edit/module'
import workoutList from '@/domain/usecase/workout-list/module'
import { WorkoutDetailGraphUseCaseServiceImplement } from './graph/WorkoutDetailGraphUseCaseServiceImplement'
import { WorkoutDetailDataUseCaseServiceImplement } from './WorkoutDetailDataUseCaseServiceImplement'
import { WorkoutDetailDeleteUseCaseServiceImplement } from './WorkoutDetailDeleteUseCaseServiceImplement'
import { WorkoutDetailUseCaseServiceImplement } from './WorkoutDetailUseCaseServiceImplement'

/**
 * The keys stand apart from the class names, so a class can be renamed by changing only its import
 * and its value here.
 */
export default defineModule('app.domain.usecase.workout-detail', {
  needs: [map, workoutEdit, workoutList],
  services: {
    WorkoutDetailUseCaseService: WorkoutDetailUseCaseServiceImplement,
    WorkoutDetailDataUseCaseService: WorkoutDetailDataUseCaseServiceImplement,
    WorkoutDetailGraphUseCaseService: WorkoutDetailGraphUseCaseServiceImplement,
    WorkoutDetailDeleteUseCaseService: WorkoutDetailDeleteUseCaseServiceImplement,
  },
})
