import { formatDate, isoDay } from '@/base/dates'
import type { HealthPlatformUseCaseImplement } from '@/domain/data/health/HealthPlatformUseCaseImplement'
import { DashboardDAOConstants } from '@/domain/data/workouts/DashboardDAOConstants'
import type { WorkoutDAOServiceImplement } from '@/domain/data/workouts/WorkoutDAOServiceImplement'
import { DAOErrorAt, DashboardDAOException } from '@/domain/entity/error/DashboardDAOException'
import { SettingErrorType, SettingSharedServiceError } from '@/domain/entity/error/SettingSharedServiceError'
import { isSwimBasedEvent } from '@/domain/entity/workout/isSwimBasedEvent'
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

const { EVENT_ANY, LIMIT_NONE } = DashboardDAOConstants.DATASTORE_DEFAULT
const { changedElsewhere, classifyWebManagerError, dbWriteError } = SettingSharedServiceError
const isMissing = (reason: unknown): boolean =>
  reason instanceof SettingSharedServiceError && reason.type === SettingErrorType.WEB_CHANGED_ELSEWHERE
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
    private readonly web: Pick<
      WebManagerServiceImplement,
      'getWorkouts' | 'registerWorkout' | 'updateWorkout' | 'deleteWorkouts'
    >,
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

  /** A record that has an id was added before, and is changed. Once the web has it, it has one. */
  async register(userId: string, workout: WorkoutInformationData): Promise<WorkoutInformationData> {
    const event = this.moved.get(workout.id!) ?? workout.event!
    const stored = await this.write(userId, event, workout)
    await this.health.exportInternalWorkout(stored).catch((reason) => console.warn('The health store lacks it', reason))
    return stored
  }

  /** The ids of all workouts that the phone has. */
  async getKnown(userId: string): Promise<ReadonlySet<string>> {
    return new Set(await askForSetting(this.datastore.getWorkoutIdList, userId, null, EVENT_ANY, LIMIT_NONE, null))
  }

  /**
   * The id of a new workout that was sent and has arrived, though nobody heard of it; those in `older` were there before.
   * Where it can't take on the sport that it should have, since nobody swims on land, it goes.
   */
  async findSent(
    userId: string,
    sent: WorkoutInformationData,
    wanted: WorkoutEvent,
    older: ReadonlySet<string>,
  ): Promise<string | undefined> {
    const id = sent.id ?? (await this.findArrived(userId, sent, older))
    if (!id || isSwimBasedEvent(sent.event) === isSwimBasedEvent(wanted)) return id
    await askForSetting(this.web.deleteWorkouts, userId, [id], null, null)
    return undefined
  }

  private async findArrived(
    userId: string,
    sent: WorkoutInformationData,
    older: ReadonlySet<string>,
  ): Promise<string | undefined> {
    const { event, startDateTime, name, measurementTime } = sent
    const day = isoDay(startDateTime!)
    const found = await askForSetting(this.web.getWorkouts, userId, event!, { from: day, to: day })
    const arrived = found.find(
      (one) =>
        !older.has(one.id!) &&
        clock(one) === clock(sent) &&
        one.name === name &&
        one.measurementTime === measurementTime,
    )
    if (arrived) this.moved.set(arrived.id!, event!)
    return arrived?.id ?? undefined
  }

  private async find(workoutId: number): Promise<{ id: string; event: WorkoutEvent }> {
    const stored = await askForSetting(this.datastore.getWorkoutInfoWithWorkoutId, workoutId)
    // Asked for without an id, the web would give another workout.
    if (!stored?.id) throw changedElsewhere()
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
      if (!workout) throw changedElsewhere()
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
