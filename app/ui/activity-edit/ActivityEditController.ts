/*
 * Runs the form for a weight goal and the daily plan that leads to it. Loading fills the fields
 * and keeps what they then say; saving compares the fields with that and sends only the
 * differences, laid over the goal as it is at that moment. Between the two, a plan can be worked
 * out from both weights and the period. Two flags keep working out and saving from running at the
 * same time.
 */
import { writeDecimal } from '@/base/translation'
import { UnitConvertUtil } from '@/base/UnitConvertUtil'
import type { PeriodID } from '@/domain/entity/constant/screens'
import { UnitSystem } from '@/domain/entity/constant/settings'
import { dialogOfReading, dialogOfWriting } from '@/domain/entity/error/dialogOf'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { SupportActivitySetting } from '@/domain/entity/goal/SupportActivitySetting'
import type { ActivityEditUseCaseServiceImplement } from '@/domain/usecase/activity-edit/ActivityEditUseCaseServiceImplement'
import { checkBody, checkPlan, type EnteredGoal } from '@/domain/usecase/activity-edit/goalChecks'
import {
  createGoal,
  daysOfPeriod,
  goalValuesOf,
  kilogramsOf,
  planOf,
  type GoalValues,
} from '@/domain/usecase/activity-edit/goalValues'
import activityEdit from '@/domain/usecase/activity-edit/module'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { InputTypeNumberElementModel } from '@/ui/shared/number-field/InputTypeNumberElementModel'

const { roundFractionDigits } = UnitConvertUtil
type NumberName = Exclude<keyof GoalValues, 'period'>
/**
 * These are written as whole numbers; show() gives the other fields a decimal.
 */
const planNames = ['steps', 'exerciseTime', 'calories', 'intakeCalories'] as const
const numberNames = ['currentWeight', 'currentBodyFat', 'goalWeight', 'goalBodyFat', ...planNames] as const

/** What somebody wants to weigh, and what they do for it every day. */
export class ActivityEditController {
  static readonly feature = activityEdit
  static readonly inject = [
    'activityEditUseCaseService',
    'ApplicationSettingCallService',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  readonly fields = Object.fromEntries(
    numberNames.map((name) => [name, new InputTypeNumberElementModel()]),
  ) as Readonly<Record<NumberName, InputTypeNumberElementModel>>
  period: PeriodID | null = null
  notices?: SupportActivitySetting
  isCalculating = false
  /** The goal is on its way to the web. */
  isTransmitting = false
  readonly isYardPond: boolean
  /** As the form first showed it, without what has been sent: only what differs was changed. Nothing until it is there. */
  private loaded?: Partial<EnteredGoal>
  private isNotifySwitched = false
  /**
   * Set from the tap on save until the dialog of a problem or failure is closed. After a success
   * it stays set, since the form is left then.
   */
  private isSaving = false

  constructor(
    private readonly useCase: ActivityEditUseCaseServiceImplement,
    settings: ApplicationSettingCallServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
    private readonly transition: string | undefined,
  ) {
    this.isYardPond = settings.getUnitSystem() === UnitSystem.YARDPOND
    backKey.updateBackKeyDownAction(this.leave, () => !this.isSaving)
    void this.load()
    void useCase.getActivitySupportModel().then((notices) => (this.notices = notices))
  }

  get isLoaded(): boolean {
    return Boolean(this.loaded)
  }

  /** Without these nobody can work anything out. */
  get isReadyToCalc(): boolean {
    const { currentWeight, goalWeight } = this.fields
    return !currentWeight.isEmpty && !goalWeight.isEmpty && this.period !== null
  }

  get canSave(): boolean {
    // A switched notice is enough, even where a weight or the period is missing.
    return this.isReadyToCalc || this.isNotifySwitched
  }

  readonly choosePeriod = (period: PeriodID | null) => (this.period = period)

  switchNotice(notice: keyof SupportActivitySetting): void {
    if (!this.notices) return
    // Changed only in the model on show; done() stores it.
    this.notices[notice] = !this.notices[notice]
    this.isNotifySwitched = true
  }

  readonly leave = () => this.history.pop(this.transition)

  async calcTarget(): Promise<void> {
    const { fields, isYardPond } = this
    if (!this.isReadyToCalc || this.isCalculating || this.isSaving) return
    // There is only advice on how to lose weight.
    if (fields.currentWeight.value! < fields.goalWeight.value!)
      return this.show({ steps: null, exerciseTime: null, calories: null, intakeCalories: null })
    // Body fat may be left out, so an entry that is no number is emptied before the check instead
    // of being held against somebody.
    for (const fat of [fields.currentBodyFat, fields.goalBodyFat]) if (fat.isNaN) fat.value = null
    const problem = checkBody(this.entered(), isYardPond)
    if (problem) return this.dialogs.validationErrorDialogOpen(problem)
    // The fields hold weights in the units of the settings, but the plan is worked out from
    // kilograms.
    const [baseWeight, goalWeight] = [fields.currentWeight, fields.goalWeight].map(({ value }) =>
      kilogramsOf(value!, isYardPond),
    )
    this.isCalculating = true
    try {
      this.show(planOf(await this.useCase.calcGoal({ baseWeight, goalWeight, days: daysOfPeriod[this.period!] })))
    } catch (error) {
      // Whoever has left the form meanwhile is not told of the failure.
      if (this.history.isHere()) void this.tell(error, dialogOfReading)
    }
    this.isCalculating = false
  }

  /** Stores the notices first; the goal only where something of it has changed. */
  async done(): Promise<void> {
    if (!this.canSave || this.isCalculating || this.isSaving) return
    // Set before the first wait, so that a second tap finds it and returns.
    this.isSaving = true
    if (this.notices) await this.useCase.setActivitySupportModel(this.notices)
    const goal = this.entered()
    const changes = this.changesIn(goal)
    if (!Object.keys(changes).length) return this.confirm()
    // The plan is checked only where the body has no problem. Both checks see the whole goal, not
    // just what was changed.
    const problem = checkBody(goal, this.isYardPond) ?? checkPlan(goal)
    if (problem) return this.dialogs.validationErrorDialogOpen(problem, this.goOn)
    await this.save(changes)
  }

  /** Everything else stays as somebody may have changed it elsewhere meanwhile. */
  private async save(changes: Partial<GoalValues>): Promise<void> {
    const { isYardPond, useCase } = this
    // A weight or fat that wasn't changed is missing here, and null is handed on in its place.
    const { currentWeight, currentBodyFat = null } = changes
    // The web may take them even if this fails. Then what is changed back must go there too.
    for (const name of Object.keys(changes)) delete this.loaded![name as keyof GoalValues]
    this.isTransmitting = true
    try {
      // Read anew rather than taken from the form. The changes come second when the two are
      // joined, so 9000 steps that were typed replace the 8000 just read.
      const current = goalValuesOf(await useCase.getActivityGoalInfo(), {}, isYardPond)
      const weight = currentWeight ? kilogramsOf(currentWeight, isYardPond) : null
      await useCase.done(weight, currentBodyFat, createGoal({ ...current, ...changes }, isYardPond))
      this.confirm()
    } catch (error) {
      // The form can be saved again only after the dialog is closed, whereas the transmission
      // counts as over at once.
      void this.tell(error, dialogOfWriting).then(this.goOn)
    }
    this.isTransmitting = false
  }

  private readonly goOn = () => void (this.isSaving = false)

  private confirm(): void {
    this.dialogs.messageDialogOpen(null, 'MSG_UPDATE', this.leave)
  }

  private async load(): Promise<void> {
    try {
      // The form needs both, so it fails as soon as one of them does.
      const [goal, body] = await Promise.all([this.useCase.getActivityGoalInfo(), this.useCase.getWeightAndBodyFat()])
      const values = goalValuesOf(goal, body, this.isYardPond)
      // The period has no field of its own. It must be set before entered() reads it, or an
      // untouched period would count as changed.
      this.period = values.period
      this.show(values)
      // Read back from the fields instead of taken from the values, because show() rounds. A
      // weight of 70.04 stands there as 70.0 and would otherwise count as changed though nobody
      // touched it.
      this.loaded = this.entered()
    } catch (error) {
      if (this.history.isHere()) void this.tell(error, dialogOfReading).then(this.leave)
    }
  }

  private tell(error: unknown, otherwise: typeof dialogOfReading): Promise<void> {
    return tellOfFailure(this.dialogs, error, DisplayCode.ACTIVITY_EDIT_TARGET, { otherwise })
  }

  /** Weights and fats have one decimal, also where it is 0. */
  private show(values: Partial<GoalValues>): void {
    for (const name of numberNames) {
      const value = values[name]
      // A name that isn't given leaves its field alone, while null empties it. That is how
      // calcTarget clears the plan and keeps the weights.
      if (value === undefined) continue
      const hasDecimal = !planNames.some((plan) => plan === name)
      this.fields[name].typed =
        value === null ? '' : hasDecimal ? writeDecimal(roundFractionDigits(value, 1).toFixed(1)) : String(value)
    }
  }

  private entered(): EnteredGoal {
    const { fields } = this
    /** Half a step is none, and neither is "10000.0". */
    const whole = ({ text, value }: InputTypeNumberElementModel) => (text.includes('.') ? 0.1 : value)
    return {
      currentWeight: fields.currentWeight.value,
      currentBodyFat: fields.currentBodyFat.value,
      goalWeight: fields.goalWeight.value,
      goalBodyFat: fields.goalBodyFat.value,
      period: this.period,
      steps: whole(fields.steps),
      exerciseTime: fields.exerciseTime.value,
      calories: whole(fields.calories),
      intakeCalories: whole(fields.intakeCalories),
    }
  }

  /**
   * A name that save() has removed counts as changed whatever its value. If a weight of 70 was
   * changed to 69, the sending failed and 70 is typed again, the 70 is still sent.
   */
  private changesIn(goal: EnteredGoal): Partial<EnteredGoal> {
    const loaded: Readonly<Record<string, unknown>> = this.loaded!
    return Object.fromEntries(
      Object.entries(goal).filter(([name, value]) => !(name in loaded) || value !== loaded[name]),
    )
  }
}
