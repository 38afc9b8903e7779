export { UpdateStatus as PulseUpdateStatus } from '@/domain/entity/workout/workoutDefine'
