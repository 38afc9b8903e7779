/*
 * Holds what the trends screen shows: the period, the chosen cards and the values read for them.
 * The constructor reads cards, display setting and trends side by side, and none waits for
 * another. Later showAs(), move() and the 'body-values-stored' event all end in load(), which
 * numbers its requests so that only the newest answer is shown. ended() has to be called when the
 * screen goes, as it stops the listening and makes open requests worthless.
 */
import { rootScope } from '@/base/Scope'
import { TrendCardDisplayStatus } from '@/domain/entity/card/TrendCardDisplayStatus'
import { TrendsCardID } from '@/domain/entity/constant/screens'
import { withoutMind } from '@/domain/entity/constant/settings'
import { dialogOfReading } from '@/domain/entity/error/dialogOf'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { ActivityDetailUseCaseServiceImplement } from '@/domain/usecase/activity-detail/ActivityDetailUseCaseServiceImplement'
import type { ActivityDisplaySettingModel } from '@/domain/usecase/activity-detail/ActivityDisplaySettingModel'
import type { BodyConditionDataUseCaseServiceImplement } from '@/domain/usecase/body-condition/BodyConditionDataUseCaseServiceImplement'
import type { BodyConditionEditUseCaseServiceImplement } from '@/domain/usecase/body-condition/BodyConditionEditUseCaseServiceImplement'
import bodyCondition from '@/domain/usecase/body-condition/module'
import { BodyConditionDispModeType, ShownPeriod } from '@/domain/usecase/body-condition/ShownPeriod'
import type { Trends } from '@/domain/usecase/body-condition/Trends'
import type { ReviewPrompterUseCaseServiceImplement } from '@/domain/usecase/review-prompt/ReviewPrompterUseCaseServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import { TabItem } from '@/domain/usecase/shared/navigation/tabs'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { MainScreen } from '@/ui/shared/tab-control/MainScreen'
import type { SummaryGraph } from './graph/workoutSums'

const DEFAULT_GRAPH: SummaryGraph = 'distance'

/** How body, fitness and habits change over months. */
export class BodyConditionController extends MainScreen {
  static readonly feature = bodyCondition
  static readonly inject = [
    'bodyConditionDataUseCaseService',
    'bodyConditionEditUseCaseService',
    'activityDetailUseCaseService',
    'ApplicationSettingCallService',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'backKeyService',
    'reviewPrompterUseCaseService',
  ] as const

  readonly tabs = [
    { title: 'STR_TRENDS-010', value: BodyConditionDispModeType.DISP_MODE_1MONTH },
    { title: 'STR_TRENDS-011', value: BodyConditionDispModeType.DISP_MODE_3MONTH },
    { title: 'STR_TRENDS-012', value: BodyConditionDispModeType.DISP_MODE_1YEAR },
  ]
  /**
   * Changed in place by showAs() and move(); load() has to follow each change, as nothing here
   * watches the period.
   */
  readonly period = new ShownPeriod()
  /** Those that the user wants to see, in their order. */
  cards: readonly TrendsCardID[] = []
  /** None until the first ones are read. */
  trends?: Trends
  /** Another period has other cards. */
  shownLoad = 0
  summaryGraph = DEFAULT_GRAPH
  displaySetting?: ActivityDisplaySettingModel
  isMenuDispFlag = false
  /**
   * The number of the latest request. An answer counts only if its own number is still this one.
   */
  private loads = 0
  /**
   * Values stored elsewhere make the current period be read again, until ended() calls the
   * function kept here.
   */
  private readonly stopListening = rootScope.on('body-values-stored', () => void this.load())

  constructor(
    private readonly data: BodyConditionDataUseCaseServiceImplement,
    cards: BodyConditionEditUseCaseServiceImplement,
    private readonly activity: ActivityDetailUseCaseServiceImplement,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getCountry'>,
    private readonly dialogs: ModalDialogServiceImplement,
    history: ViewHistoryUseCaseServiceImplement,
    private readonly backKey: BackKeyService,
    review: Pick<ReviewPrompterUseCaseServiceImplement, 'requestReviewFromCalendar'>,
  ) {
    super(history)
    review.requestReviewFromCalendar()
    void cards.getTrendCardDisplayConfigList().then((list) => {
      // Cards drop out only if they are explicitly off; the rest keep the order of the list.
      const shown = list.filter(({ status }) => status !== TrendCardDisplayStatus.DISPLAY_OFF)
      this.cards = shown.map(({ cardId }) => cardId).filter((id) => this.isAvailable(id))
    })
    // Until this answer is there, switchExerciseGoal() has nothing to switch and does nothing.
    void activity.getActivityDisplaySettingModel().then((model) => (this.displaySetting = model))
    void this.load()
  }

  /** An answer that comes later is for nobody. */
  ended(): void {
    this.stopListening()
    // A load under way then finds another number than its own and neither changes the trends nor
    // opens a dialog.
    this.loads++
  }

  readonly showAs = (mode: BodyConditionDispModeType) => {
    // Choosing the current length again must not read anew or throw away the chosen workout graph.
    if (mode === this.period.mode) return
    this.summaryGraph = DEFAULT_GRAPH
    this.period.showAs(mode)
    void this.load()
  }

  /**
   * Keeps summaryGraph, unlike showAs(): someone comparing workout times goes on seeing times in
   * the neighbouring period.
   */
  readonly move = (to: 'goBack' | 'goForward' | 'goToToday') => {
    this.period[to]()
    void this.load()
  }

  readonly switchExerciseGoal = () => {
    // The model is changed in place first, so the screen shows the change at once and the storing
    // below gets the new state.
    this.displaySetting?.switchDisplayExerciseGoal()
    if (this.displaySetting) void this.activity.setActivityDisplaySettingModel(this.displaySetting)
  }

  readonly menu = () => {
    this.isMenuDispFlag = !this.isMenuDispFlag
    // While the menu is open the back key runs this same function and thereby closes it; closing
    // withdraws the action with null.
    this.backKey.updateBackKeyDownAction(this.isMenuDispFlag ? this.menu : null)
  }

  readonly edit = () => this.history.push('/body-condition-edit', 'pushFromRightAnimation')
  readonly input = () =>
    this.history.push('/weight-and-body-fat-input?isNavigationMode=true', 'pushFromBottomAnimation')
  readonly target = () => this.history.push('/activity-edit', 'pushFromBottomAnimation')

  currentTab(): TabItem {
    return TabItem.BODY_CONDITION
  }

  private isAvailable(id: TrendsCardID): boolean {
    // The country matters for the card ACTIVITY_MINDS alone; every other card passes without
    // asking for it.
    return id !== TrendsCardID.ACTIVITY_MINDS || !withoutMind.has(this.settings.getCountry())
  }

  /** The former period stays on show until the next one is there. */
  private async load(): Promise<void> {
    // Say the user changes the length twice and gets requests 2 and 3. If 3 is answered first it
    // is shown, and when 2 arrives, 2 !== 3 sends it away.
    const load = ++this.loads
    // Read before waiting, so the request keeps its own dates even if the user moves on meanwhile.
    const { mode, start, end } = this.period
    const trends = await this.data.getTrends({ mode, start, end })
    if (load !== this.loads) return
    this.trends = trends
    // Takes the number of the request, so it also changes when the same period is read again.
    this.shownLoad = load
    // A failure comes along with the trends instead of being thrown. What could be read is
    // therefore already on show when the dialog opens.
    if (trends.failure) {
      await tellOfFailure(this.dialogs, trends.failure, DisplayCode.TREND, { otherwise: dialogOfReading })
    }
  }
}
