import { rootScope } from '@/base/Scope'
import { delay } from '@/base/timers'
import type { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { dialogsWith } from '@/domain/entity/error/dialogOf'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { ErrorObject } from '@/domain/entity/error/ErrorObject'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { WebManagerError } from '@/domain/entity/error/WebManagerError'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { CheckboxState } from '@/domain/usecase/shared/workout/CheckboxState'
import { ask, rethrowAs, type WebOperation } from '@/gateway/ask'
import type { WorkoutSearchData } from '@/gateway/datastore/WorkoutSearchData'
import type { CooperationServiceId } from '@/gateway/web/CooperationServiceId'
import type { WorkoutTransfer } from '@/gateway/web/operations/cooperationOperations'

declare module '@/base/registry' {
  interface Services {
    workoutDataCopyOtherUseCaseService: WorkoutDataCopyOtherUseCaseServiceImplement
  }
}

/** How far the web is with copying workouts to another service. */
export enum Status {
  BEFORE = 0,
  RUNNING = 1,
  COMPLETE = 2,
  CANCEL = 5,
  ERROR = 9,
}

const dialogOfCopies = dialogsWith(
  [ErrorDialogPattern.EDLG_WORKOUT_TRANSFER_NOTFOUND, WebErrorCode.POST_WORKOUT_COOPERATION_WORKOUT_NOT_FOUND],
  // The web may know of more than the phone.
  [ErrorDialogPattern.EDLG_WORKOUT_TRANSFER_TOO_MANY, WebErrorCode.POST_WORKOUT_COOPERATION_LIMIT_EXCEEDED],
)
/** A stop that takes longer counts as done. */
const LONGEST_STOP = 1000

/** The web copies workouts to a linked service, one request at a time. All rejects with an `ErrorObject`. */
export class WorkoutDataCopyOtherUseCaseServiceImplement {
  static readonly inject = ['webManagerService', 'ApplicationSettingCallService'] as const

  /** Where the workouts shall go. */
  serviceId?: CooperationServiceId
  /** What is chosen to be copied, while the user searches for more of it. */
  copyDatas?: CheckboxState

  constructor(
    private readonly web: Pick<
      WebManagerServiceImplement,
      'getWorkoutCooperation' | 'setWorkoutCooperation' | 'cancelWorkoutCooperation'
    >,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId'>,
  ) {
    rootScope.on('DID_SEARCH_SEARCH_CONDITION_EDIT_CONTROLLER_EVENT', () => (this.copyDatas = new CheckboxState(true)))
  }

  async requestCopy(
    serviceId: CooperationServiceId,
    includeIds: readonly string[],
    excludeIds: readonly string[],
    workoutSearchDataForCooperation: WorkoutSearchData,
  ): Promise<void> {
    await this.ask(this.web.setWorkoutCooperation, serviceId, includeIds, excludeIds, workoutSearchDataForCooperation)
  }

  /** The newest request alone, and how many there were. */
  getWorkoutCooperation(): Promise<{ total: number; items: WorkoutTransfer[] }> {
    return this.ask(this.web.getWorkoutCooperation, null, null, null)
  }

  /** Whether the newest request waits or goes on. */
  async getCopyRequestStatus(): Promise<boolean> {
    const { items } = await this.getWorkoutCooperation()
    return isPending(items.at(0))
  }

  /** What has gone already stays at the other service. */
  async stopCopy(): Promise<void> {
    await Promise.race([this.ask(this.web.cancelWorkoutCooperation), delay(LONGEST_STOP)])
  }

  readonly classifyError = (
    webManagerError: WebManagerError | null,
    datastoreComponentServiceError?: DatastoreComponentServiceError | null,
  ): ErrorObject => ErrorObject.of(webManagerError, datastoreComponentServiceError, dialogOfCopies)

  private ask<Given extends unknown[], Answer>(
    operation: WebOperation<[userId: string, ...Given], Answer>,
    ...given: Given
  ): Promise<Answer> {
    return ask(operation, this.settings.getUserId(), ...given).catch(
      rethrowAs((error) => this.classifyError(null, error), this.classifyError),
    )
  }
}

export const isPending = (copy: WorkoutTransfer | undefined): boolean =>
  copy?.status === Status.BEFORE || copy?.status === Status.RUNNING
