/*
 * Reads, checks and stores the two body values of the day on show. Each `DayValue` holds what is
 * in its field and what is stored, and here it learns its units, limits and service calls. Focus
 * events decide when the entry is over: `didBlur` waits to see whether the other field takes the
 * focus and otherwise calls `done`, which validates and stores both. `isSaving` keeps a second
 * `done` out until the first has finished or its refusal was dismissed.
 */
import { isoDay } from '@/base/dates'
import { rootScope } from '@/base/Scope'
import { nextTick } from '@/base/timers'
import { UnitConvertUtil } from '@/base/UnitConvertUtil'
import type { EditBodyFatUseCaseServiceImplement } from '@/domain/data/body/EditBodyFatUseCaseServiceImplement'
import type { EditWeightUseCaseServiceImplement } from '@/domain/data/body/EditWeightUseCaseServiceImplement'
import type { BodyConditionFatData } from '@/domain/entity/body/BodyConditionFatData'
import type { BodyConditionWeightData } from '@/domain/entity/body/BodyConditionWeightData'
import { BODYFAT, WEIGHT } from '@/domain/entity/constant/limits'
import { UnitSystem } from '@/domain/entity/constant/settings'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackgroundSyncUseCaseServiceImplement } from '@/domain/usecase/sync/BackgroundSyncUseCaseServiceImplement'
import type { DayInput } from './DayInput'
import { DayValue } from './DayValue'

/**
 * Taken off their object, so these functions must work without `this`.
 */
const { convertKirogramToPound, convertPoundToKirogram, roundFractionDigits } = UnitConvertUtil
type Field = 'weight' | 'fat'

/** Weight and body fat of one day. There is no button: who leaves both fields has entered them. */
export class WeightAndBodyFatInputWidgetController {
  static readonly inject = [
    'ApplicationSettingCallService',
    'editWeightUseCaseService',
    'editBodyFatUseCaseService',
    'modalDialogService',
    'backgroundSyncUseCaseService',
  ] as const

  /**
   * The service's methods are handed over unbound and later called on another object, so they must
   * not depend on how they are called.
   */
  readonly weight = new DayValue<BodyConditionWeightData>({
    title: 'STR_WEIGHT_FAT_INPUT-004',
    // A function, so that each check uses the unit system that is set at that moment.
    limits: () => {
      const unit = this.isYardPond ? 'MILE' : 'METER'
      return {
        minValue: WEIGHT.RANGE.MIN[unit],
        maxValue: WEIGHT.RANGE.MAX[unit],
        maxLength: WEIGHT.LENGTH.MAX[unit],
        decimalLength: WEIGHT.DIGITS,
      }
    },
    get: this.weights.getBodyWeight,
    set: this.weights.setBodyWeight,
    remove: this.weights.deleteBodyWeight,
    // The field is compared with this converted and rounded number, not with the stored kilograms,
    // so the conversion alone never counts as a change.
    shown: (value) => this.convertWeight(value?.bodyWeight),
    stored: (shown) => ({ bodyWeight: this.convertWeightForWebKg(shown) }),
  })
  readonly fat = new DayValue<BodyConditionFatData>({
    title: 'STR_WEIGHT_FAT_INPUT-005',
    limits: () => ({
      minValue: BODYFAT.RANGE.MIN,
      maxValue: BODYFAT.RANGE.MAX,
      maxLength: 4,
      decimalLength: BODYFAT.DIGITS,
    }),
    get: this.fats.getBodyFat,
    set: this.fats.setBodyFat,
    remove: this.fats.deleteBodyFat,
    shown: (value) => value?.bodyFat ?? null,
    stored: (bodyFat) => ({ bodyFat }),
  })
  /** An empty field gets its hint when it is known to be empty. */
  isRead = false
  /**
   * Undefined while neither field has the focus.
   */
  focused?: Field
  private isSaving = false

  constructor(
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly weights: EditWeightUseCaseServiceImplement,
    private readonly fats: EditBodyFatUseCaseServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly sync: BackgroundSyncUseCaseServiceImplement,
    private readonly input: DayInput,
  ) {
    void this.activate()
  }

  /** Whoever leaves with the phone's back key hasn't left the field before. */
  ended(): void {
    if (this.focused) void this.done()
  }

  weightUnitString(): string {
    return `STR_WORKOUT_LIST-UNIT-WEIGHT-${this.isYardPond ? 'POUND' : 'KG'}`
  }

  didFocus(field: Field): void {
    this.focused = field
    this.input.isTyping = true
  }

  /** The focus may only go on to the other field. */
  didBlur(field: Field): void {
    // Going from weight to fat, the blur of weight comes first and the focus of fat sets `focused`
    // to `fat`. When this runs, `focused` is no longer `weight`, so nothing is stored yet and the
    // keyboard state stays.
    nextTick(() => {
      if (this.focused !== field) return
      this.focused = undefined
      this.input.isTyping = false
      void this.done()
    })
  }

  async done(): Promise<void> {
    // Both fields are looked at, so it doesn't matter which of them was left last.
    if (this.isSaving || !(this.weight.isChanged || this.fat.isChanged)) return
    this.isSaving = true
    // Weight is checked first, and only one problem is told at a time. One wrong field keeps the
    // other from being stored too.
    const wrong = (['weight', 'fat'] as const).find((field) => this[field].problem)
    // `isSaving` stays set on purpose here; it is released when the message is dismissed.
    if (wrong) return this.refuse(wrong)
    this.input.isLoading = true
    const date = isoDay(this.input.baseTime)
    // Both begin at once, so that whoever opens the day again meanwhile waits for both.
    const saves = await Promise.allSettled([this.fat.save(this.userId, date), this.weight.save(this.userId, date)])
    // The fields are saved independently, so one may succeed while the other fails. If both fail,
    // the reason for body fat is told, as it stands first.
    const failed = saves.find((save) => save.status === 'rejected')
    if (failed) {
      // The typed numbers stay until the message was read. A reset then shows what each field
      // knows as stored: the former value where saving failed, the new one where it succeeded.
      void this.tell(failed.reason).then(() => {
        this.fat.reset()
        this.weight.reset()
      })
    }
    // Also sent after a failure, because the other value may have been stored.
    rootScope.broadcast('body-values-stored')
    this.sync.startSynchronize(
      false,
      () => {},
      () => {},
    )
    this.input.isLoading = false
    this.isSaving = false
  }

  private async activate(): Promise<void> {
    const { baseTime } = this.input
    try {
      const values = await Promise.all([this.weight.read(this.userId, baseTime), this.fat.read(this.userId, baseTime)])
      // Shown only once both were read; if either reading fails, neither field is filled.
      values.forEach((show) => show())
    } catch (error) {
      void this.tell(error)
    }
    this.isRead = true
  }

  private refuse(field: Field): void {
    // The refused number is replaced by the stored one, and the field counts as focused again, so
    // that leaving it once more leads back to `done`.
    this.dialogs.validationErrorDialogOpen(this[field].problem!, () => {
      this.isSaving = false
      this[field].reset()
      this.didFocus(field)
    })
  }

  private tell(error: unknown): Promise<void> {
    return tellOfFailure(this.dialogs, error, DisplayCode.WEIGHT_AND_BODYFAT_INPUT)
  }

  private convertWeight(kilograms: number | null | undefined): number | null {
    return roundFractionDigits(this.isYardPond ? convertKirogramToPound(kilograms) : kilograms, WEIGHT.DIGITS)
  }

  /**
   * Pounds become kilograms with two decimals: 154.3 pounds are stored as 69.99. Kilograms are
   * stored as they were typed.
   */
  private convertWeightForWebKg(weight: number): number {
    return this.isYardPond ? roundFractionDigits(convertPoundToKirogram(weight), 2) : weight
  }

  private get isYardPond(): boolean {
    return this.settings.getUnitSystem() === UnitSystem.YARDPOND
  }

  private get userId(): string {
    return this.settings.getUserId()
  }
}
