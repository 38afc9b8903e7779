/*
 * Holds the form in which a plan is made or changed. `load` fills the fields from the use case, or
 * leaves the defaults for a new plan; `complete` checks them, commits `entered` and leaves through
 * `cancel`. `showIndicator` is true while either is at work: a second save is then ignored, and
 * the condition given along with the back key's action is false. The distance lives twice, as
 * whole units in the field and as exact meters in `shown`, so that rounding for display doesn't
 * change a plan nobody touched.
 */
import { isoDay, localDate } from '@/base/dates'
import { firstMessage } from '@/base/firstMessage'
import { translate } from '@/base/translation'
import { ValidationUtil } from '@/base/ValidationUtil'
import { dialogOfReading, dialogOfWriting, dialogsWith } from '@/domain/entity/error/dialogOf'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern as Dialog } from '@/domain/entity/error/ErrorDialogPattern'
import { WebErrorCode as Web } from '@/domain/entity/error/WebErrorCode'
import { checksOfDistance, goalUnitOf, metersOf, wholeUnitsOf, type GoalUnit } from '@/domain/entity/goal/goalDistance'
import { isSwimBasedEvent } from '@/domain/entity/workout/isSwimBasedEvent'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { dayText } from '@/domain/usecase/settings/dateTexts'
import type { CalendarModalUseCaseServiceImplement } from '@/domain/usecase/shared/calendar/CalendarModalUseCaseServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { WorkoutEditOptions } from '@/domain/usecase/workout-edit/WorkoutEditOptions'
import workoutPlan from '@/domain/usecase/workout-plan/module'
import { roundDate, type PlanDates } from '@/domain/usecase/workout-plan/planDates'
import type {
  EnteredPlan,
  WorkoutPlanEditUseCaseServiceImplement,
} from '@/domain/usecase/workout-plan/WorkoutPlanEditUseCaseServiceImplement'
import { InputTypeNumberElementModel } from '@/ui/shared/number-field/InputTypeNumberElementModel'

const NAME_LENGTH_MAX = 50
const titles = { name: 'STR_EDITTRAININGPLAN-010', distance: 'STR_EDITTRAININGPLAN-012' }

/**
 * Web errors that get a dialog of their own when saving: too many plans, and three ways for a
 * sign-in to fail that share one dialog. Reading a plan doesn't use these.
 */
const dialogOfWeb = dialogsWith(
  [Dialog.EDLG_EXCEED_LIMIT_PLANS, Web.POST_WORKOUT_PLAN_WORKOUT_PLAN_COUNT_LIMIT_EXCEEDED],
  [
    Dialog.EDLG_WEB_AUTH,
    Web.POST_AUTH_TOKEN_PASS_INVALID_GRANT,
    Web.POST_AUTH_TOKEN_PASS_ACCOUNT_LOCKED,
    Web.POST_AUTH_TOKEN_REFRESH_INVALID_GRANT,
  ],
)

/** What a plan is called, and how far to go in which sport between two days. */
export class WorkoutPlanEditController {
  static readonly feature = workoutPlan
  static readonly inject = [
    'workoutPlanEditUseCaseService',
    'ApplicationSettingCallService',
    'calendarModalUseCaseService',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  readonly eventOption = WorkoutEditOptions.EVENT_FOR_WORKOUT_ADD
  readonly titles = titles
  name = ''
  event = WorkoutEvent.RUN
  readonly distance = new InputTypeNumberElementModel()
  /** Of what the field shows until somebody types, which is rounded to whole units. */
  private shown?: { readonly value?: number | null; readonly meters: number }
  dates: PlanDates = roundDate()
  /** The plan is read or saved. */
  showIndicator = true

  constructor(
    private readonly useCase: WorkoutPlanEditUseCaseServiceImplement,
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly calendar: CalendarModalUseCaseServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    backKey.updateBackKeyDownAction(this.cancel, () => !this.showIndicator)
    void this.load()
  }

  /**
   * Worked out at each read, so it changes as soon as `event` does.
   */
  get unit(): GoalUnit {
    return goalUnitOf(this.event, this.settings.getUnitSystem())
  }

  /** Swims are kept more exactly. */
  get meterDistance(): number | null {
    const { value } = this.distance
    // While the field still holds the number put there by `showDistance`, the exact meters count.
    // A plan of 100,000 m shows as 62 miles and stays 100,000 m when saved; converted back from 62
    // it would shrink to about 99,779 m. Typing the same number again has the same effect.
    if (this.shown && this.shown.value === value) return this.shown.meters
    // Both an empty field and 0 give null here; `check` tells them apart.
    return value ? metersOf(value, this.unit, isSwimBasedEvent(this.event) ? 4 : 0) : null
  }

  /** The distance stays, in the unit of the new sport. */
  readonly chooseEvent = (event: WorkoutEvent) => {
    // All three are read before `event` changes, since `meterDistance` and `unit` depend on it.
    // Read afterwards, 100 km would be taken for 100 m once a pool swim is chosen.
    const { meterDistance, distance, unit } = this
    this.event = event
    // The limit is that of the former unit. A number above it stays as typed, for `check` to
    // complain about; `showDistance` would quietly cut it down to the maximum. Without a distance
    // in meters there is nothing to convert, and the text stays too.
    if (meterDistance !== null && distance.value! <= unit.most.plan) this.showDistance(meterDistance)
  }

  dayOf(end: keyof PlanDates): string {
    return dayText(this.dates[end], this.settings)
  }

  /** The other day moves where it has to. */
  pickDay(end: keyof PlanDates): void {
    this.calendar.openCalendarModal(
      (day) => {
        const picked: PlanDates = { ...this.dates, [end]: day }
        // `roundDate` gets both days, the new one and the one kept, and may change either. The
        // result replaces `dates` as a whole.
        this.dates = roundDate(picked.startDate, picked.endDate)
      },
      () => {},
      this.dates[end],
    )
  }

  readonly complete = async () => {
    if (this.showIndicator) return
    const problem = this.check()
    if (problem) return this.dialogs.validationErrorDialogOpen(problem)
    this.showIndicator = true
    try {
      await this.useCase.commit(this.entered)
      // After a save this is simply the way out: it resets the use case and goes back.
      this.cancel()
    } catch (reason) {
      // The screen stays open with all that was entered, ready for another try. The dialog isn't
      // waited for, so the indicator goes off while it is still up.
      void tellOfFailure(this.dialogs, reason, DisplayCode.PLAN_EDIT, { web: dialogOfWeb, otherwise: dialogOfWriting })
    }
    this.showIndicator = false
  }

  readonly cancel = () => {
    this.useCase.reset()
    this.history.pop('popToBottomAnimation')
  }

  private async load(): Promise<void> {
    try {
      const plan = await this.useCase.start()
      if (plan) {
        this.name = plan.name ?? ''
        // Must come before `showDistance`, which takes its unit from the sport.
        this.event = plan.event!
        this.showDistance(plan.distance!)
        this.dates = roundDate(localDate(plan.startDate!), localDate(plan.endDate!))
        // Comes last, because `entered` is built from the fields just filled. It carries the
        // plan's exact meters, not the rounded number, so an untouched distance is equal to what
        // was opened.
        this.useCase.setOpened(this.entered)
      }
    } catch (reason) {
      // Without the plan there is nothing to edit, so the screen is left, but only once the dialog
      // is done with.
      void tellOfFailure(this.dialogs, reason, DisplayCode.PLAN_EDIT, { otherwise: dialogOfReading }).then(this.cancel)
    }
    this.showIndicator = false
  }

  private showDistance(meters: number): void {
    const { distance, unit } = this
    // Kept between 1 and the unit's maximum, so that the field shows a number `check` accepts. A
    // distance that comes to 0 whole units is shown as 1, while `shown` keeps its real meters.
    distance.value = Math.min(Math.max(wholeUnitsOf(meters, unit), 1), unit.most.plan)
    this.shown = { value: distance.value, meters }
  }

  private get entered(): EnteredPlan {
    const { name, event, meterDistance: distance, dates } = this
    return { name, event, distance, startDate: isoDay(dates.startDate), endDate: isoDay(dates.endDate) }
  }

  private check(): string | null {
    const { name, distance, unit } = this
    const [nameTitle, distanceTitle] = [titles.name, titles.distance].map((key) => translate(key))
    // Only the first problem is told, so the order counts: the name before the distance, and a
    // missing distance before one that is no whole number or out of range. The upper limit is that
    // of the chosen sport's unit.
    return firstMessage([
      [ValidationUtil.isEmoji(name), 'EMSG_VALIDATION_SURROGATE_PAIR', { value: nameTitle }],
      [
        !ValidationUtil.isRangeLength(name, 1, NAME_LENGTH_MAX),
        'EMSG_VALIDATION_TEXT_RANGE',
        { value: nameTitle, minLength: 1, maxLength: NAME_LENGTH_MAX },
      ],
      [distance.isNull, 'EMSG_VALIDATION_REQUIRED', { value: distanceTitle }],
      ...checksOfDistance(titles.distance, distance, unit.most.plan),
    ])
  }
}
