import { formatDate, isoDay } from '@/base/dates'
import type { HealthPlatformUseCaseImplement } from '@/domain/data/health/HealthPlatformUseCaseImplement'
import type { WorkoutDAOServiceImplement } from '@/domain/data/workouts/WorkoutDAOServiceImplement'
import { DAOErrorAt, DashboardDAOException } from '@/domain/entity/error/DashboardDAOException'
import { SettingSharedServiceError } from '@/domain/entity/error/SettingSharedServiceError'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { WorkoutAllInformationData } from '@/domain/entity/workout/WorkoutAllInformationData'
import type { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { askForSetting } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    editWorkoutUseCaseService: EditWorkoutUseCaseServiceImplement
  }
}

/** What all codes begin with that say so. */
const WORKOUT_NOT_FOUND = 0x6020
const { classifyWebManagerError, dbWriteError } = SettingSharedServiceError
const notFound = () => classifyWebManagerError(null, { errorCode: WebErrorCode.OTHER_ERROR })
const isMissing = (reason: unknown): boolean =>
  reason instanceof SettingSharedServiceError && Number(reason.errorCode) >> 8 === WORKOUT_NOT_FOUND
const clock = ({ startDateTime }: WorkoutInformationData) => formatDate(startDateTime!, 'YYYY-MM-DD HH:mm')

/**
 * A workout, or a leg of a session. The web is changed first, and then the phone gets what the web has. Where that breaks
 * off, the same call again brings it to its end.
 */
export class EditWorkoutUseCaseServiceImplement {
  static readonly inject = [
    'webManagerService',
    'datastoreComponentService',
    'workoutDAOService',
    'healthPlatformUseCase',
  ] as const

  /** Under which sport the web has a workout that the phone has under another, or not yet. */
  private readonly moved = new Map<string, WorkoutEvent>()

  constructor(
    private readonly web: Pick<WebManagerServiceImplement, 'getWorkouts' | 'registerWorkout' | 'updateWorkout'>,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly workouts: WorkoutDAOServiceImplement,
    private readonly health: Pick<HealthPlatformUseCaseImplement, 'exportInternalWorkout'>,
  ) {}

  async get(_userId: string, workoutId: number): Promise<WorkoutInformationData> {
    const { id, event } = await this.find(workoutId)
    return this.refresh(id, event)
  }

  /** Members that are null or absent stay as the web has them. */
  async update(userId: string, workoutId: number, edited: WorkoutInformationData): Promise<void> {
    const { id, event } = await this.find(workoutId)
    await this.write(userId, event, Object.assign(edited, { id }))
  }

  /**
   * Once the web has it, the record has its id. `earlier` is what was sent when the same workout couldn't be added before: it
   * may have arrived, and then that one is changed.
   */
  async register(
    userId: string,
    workout: WorkoutInformationData,
    earlier?: WorkoutInformationData,
  ): Promise<WorkoutInformationData> {
    workout.id = earlier && (earlier.id ?? (await this.findArrived(userId, earlier)))
    const event = this.moved.get(workout.id!) ?? workout.event!
    const stored = await this.write(userId, event, workout)
    await this.health.exportInternalWorkout(stored).catch((reason) => console.warn('The health store lacks it', reason))
    return stored
  }

  private async findArrived(userId: string, sent: WorkoutInformationData): Promise<string | null | undefined> {
    const { event, startDateTime, name, measurementTime } = sent
    const day = isoDay(startDateTime!)
    const found = await askForSetting(this.web.getWorkouts, userId, event!, { from: day, to: day })
    const isSame = (one: WorkoutInformationData) =>
      clock(one) === clock(sent) && one.name === name && one.measurementTime === measurementTime
    const id = found.find(isSame)?.id
    if (id) this.moved.set(id, event!)
    return id
  }

  private async find(workoutId: number): Promise<{ id: string; event: WorkoutEvent }> {
    const stored = await askForSetting(this.datastore.getWorkoutInfoWithWorkoutId, workoutId)
    // Asked for without an id, the web would give another workout.
    if (!stored?.id) throw notFound()
    return { id: stored.id, event: this.moved.get(stored.id) ?? stored.event! }
  }

  private async write(
    userId: string,
    event: WorkoutEvent,
    workout: WorkoutInformationData,
  ): Promise<WorkoutInformationData> {
    const { registerWorkout, updateWorkout } = this.web
    const send = (under: WorkoutEvent) =>
      askForSetting(workout.id ? updateWorkout : registerWorkout, userId, under, workout)
    // Its new sport may have arrived before, with nobody hearing of it.
    const answer = await send(event).catch((reason) =>
      isMissing(reason) ? send(workout.event ?? event) : Promise.reject(reason),
    )
    const to = workout.id ? (answer.event ?? event) : event
    workout.id = answer.id!
    this.moved.set(workout.id, to)
    return this.refresh(workout.id, to)
  }

  /** The phone gets what the web has. */
  private async refresh(id: string, event: WorkoutEvent): Promise<WorkoutInformationData> {
    try {
      const [workout] = (await this.workouts.fetchWorkouts(event, [id])) as WorkoutAllInformationData[]
      if (!workout) throw notFound()
      await this.workouts.updateWorkouts([workout])
      this.moved.delete(id)
      return workout
    } catch (reason) {
      if (!(reason instanceof DashboardDAOException)) throw reason
      const error = { errorCode: Number(reason.errorCode) }
      throw reason.at === DAOErrorAt.WEB_ACCESS ? classifyWebManagerError(null, error) : dbWriteError(error)
    }
  }
}
