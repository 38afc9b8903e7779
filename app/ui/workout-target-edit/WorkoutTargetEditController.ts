/*
 * Lets somebody set a distance goal for the month and one for the week, sport by sport, each of
 * which can be switched off. Choosing a sport reads its goals in metres and shows them in whole
 * units; `done` checks the goals that are on and sends only the changed ones, in metres again.
 * `isTransmitting` marks a running request and `isSaving` a save under way, and either of them
 * turns a further `done` away. Closing the dialog about a problem frees the screen for another
 * try, while closing the one about success leaves it.
 */
import { firstMessage } from '@/base/firstMessage'
import type { Parameters } from '@/base/location'
import { dialogOf, dialogOfReading, dialogOfWriting } from '@/domain/entity/error/dialogOf'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { checksOfDistance, goalUnitOf, metersOf, wholeUnitsOf, type GoalUnit } from '@/domain/entity/goal/goalDistance'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { WorkoutEditOptions } from '@/domain/usecase/workout-edit/WorkoutEditOptions'
import workoutTargetEdit from '@/domain/usecase/workout-target-edit/module'
import type {
  DistanceGoal,
  TargetUseCaseServiceImplement,
} from '@/domain/usecase/workout-target-edit/TargetUseCaseServiceImplement'
import { InputTypeNumberElementModel } from '@/ui/shared/number-field/InputTypeNumberElementModel'

/** A distance that can be switched off. */
class SwitchedGoal {
  readonly field = new InputTypeNumberElementModel()
  isOn = false
  /** As the web has it. */
  private loaded: number | null = null

  /** `title` is a key. */
  constructor(
    readonly title: string,
    readonly term: 'month' | 'week',
    readonly member: keyof DistanceGoal,
  ) {}

  /**
   * A goal of 0 counts as none: the field is emptied, `loaded` becomes null and the switch goes
   * off. With 42, both hold 42 and the switch is on.
   */
  show(value: number): void {
    this.loaded = this.field.value = value || null
    this.isOn = value > 0
  }

  /**
   * The text goes in both directions, so switching off and on again doesn't bring the old number
   * back.
   */
  readonly switch = () => {
    this.isOn = !this.isOn
    this.field.typed = ''
  }

  get value(): number | null | undefined {
    return this.isOn ? this.field.value : null
  }

  /**
   * The second half is for a goal that was off and is now on with nothing typed. An empty field's
   * null would equal `loaded`, and `done` would leave the screen instead of reporting the empty
   * field.
   */
  get isChanged(): boolean {
    return this.value !== this.loaded || this.isOn !== (this.loaded !== null)
  }

  /** The web may have taken what was sent, or not: whatever stands here is a change. */
  forget(): void {
    // NaN equals nothing, itself included, so `isChanged` stays true until `show` sets `loaded`
    // anew, even if the old number is typed again.
    this.loaded = Number.NaN
  }
}

/** How far somebody wants to go in each sport. */
export class WorkoutTargetEditController {
  static readonly feature = workoutTargetEdit
  static readonly inject = [
    'targetUseCaseService',
    'ApplicationSettingCallService',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  readonly eventOption = WorkoutEditOptions.EVENT_FOR_WORKOUT_ADD
  eventInput = WorkoutEvent.RUN
  readonly month = new SwitchedGoal('STR_WORKOUT_LIST-014', 'month', 'goalDistanceMonth')
  readonly week = new SwitchedGoal('STR_WORKOUT_LIST-013', 'week', 'goalDistanceWeek')
  isTransmitting = false
  private isSaving = false

  constructor(
    private readonly useCase: TargetUseCaseServiceImplement,
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
    private readonly parameters: Parameters,
  ) {
    backKey.updateBackKeyDownAction(this.cancel, () => !this.isSaving)
    // Parameters are text, hence the comparison as strings. One that matches no option leads to
    // running.
    const wanted = this.eventOption.find(({ value }) => String(value) === parameters.event)
    void this.choose(wanted?.value ?? WorkoutEvent.RUN)
  }

  get unit(): GoalUnit {
    return goalUnitOf(this.eventInput, this.settings.getUnitSystem())
  }

  /** Each sport has its own goal; what was typed for the one before is dropped. */
  readonly choose = async (event: WorkoutEvent) => {
    this.eventInput = event
    this.isTransmitting = true
    try {
      const { goalDistanceMonth, goalDistanceWeek } = await this.useCase.getGoal(event)
      // An answer for a sport that has been left meanwhile is dropped. `isTransmitting` isn't
      // touched here, since it belongs to the later call.
      if (event !== this.eventInput) return
      this.month.show(wholeUnitsOf(goalDistanceMonth ?? 0, this.unit))
      this.week.show(wholeUnitsOf(goalDistanceWeek ?? 0, this.unit))
    } catch (reason) {
      if (this.history.isHere()) void this.tell(reason, dialogOfReading).then(this.cancel)
    }
    this.isTransmitting = false
  }

  readonly done = async () => {
    if (this.isSaving || this.isTransmitting) return
    const changed = [this.month, this.week].filter(({ isChanged }) => isChanged)
    if (!changed.length) return this.cancel()
    this.isSaving = true
    const problem = this.check()
    if (problem) return this.dialogs.validationErrorDialogOpen(problem, this.goOn)
    this.isTransmitting = true
    // Only changed goals get a key, so a month altered on another phone survives when just the
    // week is saved here. A goal that is off has the value null and goes out as 0; 50 km for the
    // month goes out as 50,000 under `goalDistanceMonth`.
    const distances = changed.map(({ member, value }) => [member, metersOf(value ?? 0, this.unit)])
    try {
      await this.useCase.setGoal(Object.fromEntries(distances), this.eventInput)
      this.dialogs.messageDialogOpen(null, 'MSG_UPDATE', this.cancel)
    } catch (reason) {
      for (const goal of changed) goal.forget()
      void this.tell(reason, dialogOfWriting).then(this.goOn)
    }
    this.isTransmitting = false
  }

  readonly cancel = () => this.history.pop(this.parameters.transition)

  private readonly goOn = () => void (this.isSaving = false)

  /**
   * Goals that are off aren't checked. The comparison stands last and needs both, so a fault in a
   * single field is named before it. It is strict: 50 a week against 40 a month fails, 40 against
   * 40 passes.
   */
  private check(): string | null {
    const { month, week, unit } = this
    const set = [month, week].filter(({ isOn }) => isOn)
    return firstMessage([
      ...set.flatMap(({ title, field, term }) => checksOfDistance(title, field, unit.most[term])),
      [set.length > 1 && week.value! > month.value!, 'EMSG_VALIDATION_WEEK_THAN_MONTH', {}],
    ])
  }

  private tell(reason: unknown, otherwise: typeof dialogOf): Promise<void> {
    return tellOfFailure(this.dialogs, reason, DisplayCode.WORKOUT_TARGET_EDIT, { otherwise })
  }
}
