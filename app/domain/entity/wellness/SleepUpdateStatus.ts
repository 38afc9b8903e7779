export { UpdateStatus as SleepUpdateStatus } from '@/domain/entity/workout/workoutDefine'
