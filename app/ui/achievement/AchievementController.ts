/*
 * Drives the screen of medals: it reads the list as soon as it is made, opens the workout behind a
 * medal and lends its reading and deleting to the delete mode. `medalList` is the state the screen
 * waits for; `read` fills it at the start and again whenever the delete mode asks for a reload.
 * Failures end in dialogs rather than reaching the caller.
 */
import { openBrowser } from '@/base/browser'
import { ServerSettings } from '@/base/ServerSettings'
import { translate } from '@/base/translation'
import { PersonalRecordEvent } from '@/domain/entity/constant/medalsAndPlans'
import { dialogOfReading } from '@/domain/entity/error/dialogOf'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import type { PersonalRecordInformationData } from '@/domain/entity/workout/PersonalRecordInformationData'
import type { AchievementUseCaseServiceImplement } from '@/domain/usecase/achievement/AchievementUseCaseServiceImplement'
import achievement from '@/domain/usecase/achievement/module'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { dayText } from '@/domain/usecase/settings/dateTexts'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import { TabDestination } from '@/domain/usecase/shared/navigation/tabs'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import {
  WorkoutTransitionPattern,
  type WorkoutDetailSharedServiceImplement,
} from '@/domain/usecase/shared/workout/WorkoutDetailSharedServiceImplement'
import { DeleteMode } from '@/ui/shared/delete-mode/DeleteMode'
import { achievementOf } from './medalValue'

/** All medals, to open the workout behind one and to delete some. */
export class AchievementController {
  static readonly feature = achievement
  /**
   * The names stand in the order of the constructor's parameters; change both together.
   */
  static readonly inject = [
    'achievementUseCaseService',
    'ApplicationSettingCallService',
    'WorkoutDetailSharedService',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  /** None until they are read. */
  medalList?: Awaited<ReturnType<AchievementUseCaseServiceImplement['getMedalList']>>
  readonly deleteMode: DeleteMode

  constructor(
    private readonly medals: AchievementUseCaseServiceImplement,
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly details: WorkoutDetailSharedServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    // `back` is a field, so it is set before this body runs, and as an arrow function it keeps its
    // `this` when handed over bare.
    this.deleteMode = new DeleteMode(dialogs, backKey, {
      leave: this.back,
      question: 'MSG_CONFIRM_DELETE_MEDALS',
      screen: DisplayCode.MEDAL_DELETE,
      deleteOne: (id) => medals.deleteMedal(id),
      reload: () => this.read(),
    })
    // A constructor can't wait, so the screen exists before its medals do. `read` catches a failed
    // request itself.
    void this.read()
  }

  readonly back = () => this.history.replaceRootRoute(TabDestination.DASHBOARD, 'popAnimation')

  /**
   * The path is a translation too, so each language can lead to a help page of its own.
   */
  readonly medalHelp = () =>
    void openBrowser(ServerSettings.Portal.DOMAIN + translate('URL_MEDAL-000'), '_blank', 'location=yes')

  dateString({ achievedDatetime }: PersonalRecordInformationData): string {
    return achievedDatetime ? dayText(achievedDatetime, this.settings) : ''
  }

  /** Nobody wins a week or a month with one workout. */
  hasWorkout({ kind }: PersonalRecordInformationData): boolean {
    const { term } = achievementOf(kind!)
    return !term || term === 'day'
  }

  async medalClick(medal: PersonalRecordInformationData): Promise<void> {
    // A search that fails counts as one that found nothing, and both end in the same dialog. The
    // user may have left during the wait; then neither a dialog nor a page may come up over the
    // next screen.
    const workoutId = await this.medals.findWorkout(medal).catch(() => null)
    if (!this.history.isHere()) return
    if (workoutId === null) {
      return this.dialogs.errorDialogOpen(
        ErrorDialogPattern.EDLG_NO_MEDAL_WORKOUT,
        () => {},
        null,
        DisplayCode.MEDAL_LIST,
      )
    }
    // Set before the push, so that the detail page finds its workout when it opens.
    this.details.setTransition(WorkoutTransitionPattern.ACHIEVEMENT, workoutId)
    const isSession = medal.event === PersonalRecordEvent.MULTI_SPORTS
    this.history.push(`/workout-detail${isSession ? '?isMultiSportsAll=true' : ''}`)
  }

  private async read(): Promise<void> {
    try {
      this.medalList = await this.medals.getMedalList()
    } catch (reason) {
      // After a failed first reading the list is empty instead of undefined, which ends the
      // waiting. If a later one fails, the medals already shown stay. This comes before the
      // dialog, so the screen doesn't wait for the message.
      this.medalList ??= []
      await tellOfFailure(this.dialogs, reason, DisplayCode.MEDAL_LIST, { otherwise: dialogOfReading })
    }
  }
}
