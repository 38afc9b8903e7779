export { UpdateStatus as WellnessActivityUpdateStatus } from '@/domain/entity/workout/workoutDefine'
