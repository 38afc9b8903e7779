/*
 * Shows the state of the newest copy and leads on to selecting, watching or deleting workouts. The
 * constructor reads the copies once, and a tap on copying reads them anew, since one may have
 * begun or ended meanwhile. A pending copy brings up the dialog about it; otherwise the link to
 * the chosen service decides between the selection screen and the link settings. The service id
 * travels to the selection screen in the shared copy service, not in the URL.
 */
import { translate } from '@/base/translation'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import {
  isPending,
  type WorkoutDataCopyOtherUseCaseServiceImplement,
} from '@/domain/usecase/export-data/WorkoutDataCopyOtherUseCaseServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { LinkApplicationSettingUseCaseServiceImplement } from '@/domain/usecase/settings/screens/LinkApplicationSettingUseCaseServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { WorkoutListStateServiceImplement } from '@/domain/usecase/workout-list/WorkoutListStateServiceImplement'
import { CooperationServiceId } from '@/gateway/web/CooperationServiceId'
import type { WorkoutTransfer } from '@/gateway/web/operations/cooperationOperations'
import { CopyScreen } from './CopyScreen'
import { CopyToAnotherDescription, nameOfService } from './CopyToAnotherDescription'
import { openCopyRunningDialog } from './CopyToAnotherDialog'
import exportData from './module'

/** What somebody can do with all their workouts: copy them to another service, or delete them. */
export class ExportDataController extends CopyScreen {
  static readonly feature = exportData
  static readonly inject = [
    'workoutDataCopyOtherUseCaseService',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'backKeyService',
    'ApplicationSettingCallService',
    'linkApplicationSettingUseCaseService',
    'workoutListStateService',
  ] as const

  /**
   * The check of the link, the title and the order all take the service from this one field.
   */
  readonly selectedApp = CooperationServiceId.STRAVA
  /**
   * Has to stand below selectedApp, as fields are initialised in their order.
   */
  readonly target = nameOfService(this.selectedApp)
  /**
   * Turns true after the first read that succeeds, and isn't taken back.
   */
  isDataLoaded = false
  /** Of the newest copy, where there is one. */
  description?: CopyToAnotherDescription

  constructor(
    copies: WorkoutDataCopyOtherUseCaseServiceImplement,
    dialogs: ModalDialogServiceImplement,
    history: ViewHistoryUseCaseServiceImplement,
    backKeys: BackKeyService,
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly links: LinkApplicationSettingUseCaseServiceImplement,
    private readonly state: WorkoutListStateServiceImplement,
  ) {
    super(copies, dialogs, history, backKeys, DisplayCode.EXPORT_DATA)
    void this.attempt(() => this.readNewest(), this.back)
  }

  /**
   * Each await gives the user time to leave, so isHere() is asked before anything opens. If a copy
   * is pending but the user has gone, the first condition fails and the check after the links ends
   * the action.
   */
  readonly workoutDataCopyToAnotherSelectWorkout = () =>
    this.attempt(async () => {
      const newest = await this.readNewest()
      if (isPending(newest) && this.history.isHere()) return openCopyRunningDialog(this.dialogs, this.closing())
      const links = await this.links.getLinkedAppList()
      if (!this.history.isHere()) return
      // A service without an entry counts like one whose cooperationSetting is off: both lead to
      // the dialog about linking.
      if (links.find(({ serviceId }) => serviceId === this.selectedApp)?.cooperationSetting) this.linkedAction()
      else this.notLinkedAction()
    })

  /**
   * Goes without the parameter that the selection screen adds, so the status screen words the copy
   * by its status and can offer to stop it.
   */
  readonly workoutDataCopyToAnotherStatus = () => this.history.push('/copy-to-another-status')

  readonly workoutDelete = () => {
    this.state.transite(WorkoutEvent.UN_DEFINE)
    this.history.push('/workout-list?isInitialDeleteMode=true')
  }

  /**
   * Answers the record as well as describing it, because the caller has to know whether it is
   * pending. With an empty list the description becomes undefined and isDataLoaded still turns
   * true, which tells "no copy" from "not read yet".
   */
  private async readNewest(): Promise<WorkoutTransfer | undefined> {
    const newest = (await this.copies.getWorkoutCooperation()).items.at(0)
    this.description = newest && new CopyToAnotherDescription(newest, this.settings)
    this.isDataLoaded = true
    return newest
  }

  private linkedAction(): void {
    // The selection screen reads this id for its title and for the request, so it must be set
    // before the push.
    this.copies.serviceId = this.selectedApp
    this.state.transite(WorkoutEvent.UN_DEFINE)
    this.history.push('/copy-to-another-select-workout')
  }

  private notLinkedAction(): void {
    // Both ways out of the dialog go through closing(); this one also moves on to the settings.
    const link = this.closing(() => this.history.push('/link-application-setting'))
    this.dialogs.linkDialogOpen(translate('copyApp.unlinked.title', { target: this.target }), link, this.closing())
  }
}
