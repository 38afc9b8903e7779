import type { DataSyncUseCaseServiceImplement } from '@/domain/data/webSync/DataSyncUseCaseServiceImplement'
import type { EditMultiSportsUseCaseServiceImplement } from '@/domain/data/workouts/EditMultiSportsUseCaseServiceImplement'
import { SettingErrorType, SettingSharedServiceError } from '@/domain/entity/error/SettingSharedServiceError'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ask } from '@/gateway/ask'
import type { EditWorkoutUseCaseServiceImplement } from './EditWorkoutUseCaseServiceImplement'
import { newWorkoutEditViewModel, serverData, workoutEditViewModel } from './workoutEditRecords'
import type { DisplaySetting, WorkoutEditViewModel } from './WorkoutEditViewModel'

declare module '@/base/registry' {
  interface Services {
    workoutEditUseCaseService: WorkoutEditUseCaseServiceImplement
  }
}

export enum WorkoutEditMode {
  /** One leg of a session too. */
  UPDATE_WORKOUT = 0,
  /** A session as a whole. */
  UPDATE_MULTI_SPORTS_SUMMARY = 1,
  ADD_WORKOUT = 2,
}

export interface WorkoutEditResource {
  /** In the phone's database, for what is there. */
  readonly workoutIdOrMultiSportsId?: number
  /** Of what is added. */
  readonly workoutEvent?: WorkoutEvent
  /** Hears of it as it is then stored, before the edit ends. */
  readonly whenAdded?: (workout: WorkoutInformationData) => Promise<void>
}

/** Then the web has another workout of that time. */
const isDuplicate = (reason: unknown): boolean =>
  reason instanceof SettingSharedServiceError && reason.type === SettingErrorType.WEB_RESOURCE_DUPLICATED

interface Edit extends Pick<WorkoutEditResource, 'whenAdded'> {
  readonly userId: string
  readonly mode: WorkoutEditMode
  /** In the phone's database. */
  readonly localId: number
  workout?: WorkoutEditViewModel
  /** As it was opened, without what has been sent: only what differs from it goes to the web. */
  opened: Partial<WorkoutInformationData>
  /** A new workout that was sent. If the answer was lost, the web may have it all the same. */
  sent?: WorkoutInformationData
  /** What the phone had before it was first sent. Later a synchronisation may bring that very workout. */
  older?: ReadonlySet<string>
}

/** One workout on its way through the screens on which it is added or changed. There is one edit at a time. */
export class WorkoutEditUseCaseServiceImplement {
  static readonly inject = [
    'editWorkoutUseCaseService',
    'editMultiSportsUseCaseService',
    'ApplicationSettingCallService',
    'webManagerService',
    'dataSyncUseCaseService',
  ] as const

  private edit: Edit | null = null
  private saving?: Promise<void>

  constructor(
    private readonly workouts: EditWorkoutUseCaseServiceImplement,
    private readonly sessions: EditMultiSportsUseCaseServiceImplement,
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly web: Pick<WebManagerServiceImplement, 'calcPersonalRecordsType'>,
    private readonly dataSync: Pick<DataSyncUseCaseServiceImplement, 'setNeedDataSync'>,
  ) {}

  /** Begins an edit; then its screen can be shown. */
  setTransition(mode: WorkoutEditMode, resource: WorkoutEditResource): void {
    const { workoutIdOrMultiSportsId, workoutEvent, whenAdded } = resource
    const isNew = mode === WorkoutEditMode.ADD_WORKOUT
    this.edit = {
      mode,
      whenAdded,
      localId: workoutIdOrMultiSportsId!,
      userId: this.settings.getUserId(),
      workout: isNew ? newWorkoutEditViewModel(workoutEvent ?? WorkoutEvent.RUN, this.displaySetting) : undefined,
      opened: {},
    }
  }

  isMultiSportsSummary(): boolean {
    return this.edit?.mode === WorkoutEditMode.UPDATE_MULTI_SPORTS_SUMMARY
  }

  /** None before it is read. */
  get workoutEditViewModel(): WorkoutEditViewModel | null {
    return this.edit?.workout ?? null
  }

  /** Reads it once for all screens of the edit. Rejects with a `SettingSharedServiceError`. */
  async getWorkoutEditViewModelAsync(): Promise<WorkoutEditViewModel> {
    const edit = this.edit!
    try {
      return (edit.workout ??= await this.read(edit))
    } catch (reason) {
      // It may be another one on the web by now, or gone.
      this.dataSync.setNeedDataSync()
      throw reason
    }
  }

  /** Saves it and ends the edit. When that fails, with the same error, it can be tried again as often as one likes. */
  complete(): Promise<void> {
    this.saving ??= this.save(this.edit!).finally(() => (this.saving = undefined))
    return this.saving
  }

  async cancel(): Promise<void> {
    this.edit = null
  }

  private get displaySetting(): DisplaySetting {
    const { settings } = this
    return {
      unitSystem: settings.getUnitSystem(),
      tense: settings.getTimeStyle(),
      dateTimeFormat: settings.getDateTimeFormat(),
      temperatureId: settings.getTemperatureId(),
    }
  }

  private async read(edit: Edit): Promise<WorkoutEditViewModel> {
    const isSession = this.isMultiSportsSummary()
    const stored = await (isSession ? this.sessions : this.workouts).get(edit.userId, edit.localId)
    const workout = workoutEditViewModel(stored, isSession, this.displaySetting)
    edit.opened = serverData(workout)
    return workout
  }

  private async save(edit: Edit): Promise<void> {
    const { userId, mode, localId, opened } = edit
    const workout = edit.workout!
    const { isCustomWorkout, editType } = workout
    const isChanged = ([name, value]: [string, unknown]) =>
      value?.valueOf() !== opened[name as keyof WorkoutInformationData]?.valueOf()
    const changes = Object.fromEntries(Object.entries(serverData(workout)).filter(isChanged))
    const record = Object.assign(new WorkoutInformationData(), changes, { isCustomWorkout, editType })
    // The web may take them all the same when this fails. Then what is changed back must go there too.
    for (const name of Object.keys(changes)) delete opened[name as keyof WorkoutInformationData]
    try {
      if (mode === WorkoutEditMode.ADD_WORKOUT) await this.add(edit, record)
      else if (workout.isMultiSportsSummary) await this.sessions.update(userId, localId, record)
      else await this.workouts.update(userId, localId, record)
    } catch (reason) {
      workout.isNewWorkout &&= !record.id
      throw reason
    } finally {
      this.dataSync.setNeedDataSync()
    }
    void this.reCalcMedal(userId, record.id!)
    this.edit = null
  }

  private async add(edit: Edit, record: WorkoutInformationData): Promise<void> {
    const { userId, sent } = edit
    edit.older ??= await this.workouts.getKnown(userId)
    record.id = sent && (await this.workouts.findSent(userId, sent, record.event!, edit.older))
    edit.sent = record
    const added = await this.workouts.register(userId, record).catch((reason) => {
      if (isDuplicate(reason)) edit.sent = sent
      throw reason
    })
    await edit.whenAdded?.(added)
  }

  /** What it wins or loses by that comes with the next synchronisation; nobody waits for it. */
  private async reCalcMedal(userId: string, resourceId: string): Promise<void> {
    await ask(this.web.calcPersonalRecordsType, userId, resourceId).catch((reason) =>
      console.warn('The medals stay as they were', reason),
    )
  }
}
