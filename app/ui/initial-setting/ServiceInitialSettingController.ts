/*
 * Collects sex, height and weight as the last form of a registration. It edits the
 * `ServiceSetting` object that it takes from the shared flow, so each change is written straight
 * into that object. A tap on OK checks the fields, puts the object back on the flow and starts the
 * sending, while `inProcess` mirrors the flow's own state.
 */
import type { SexId } from '@/domain/entity/constant/settings'
import initialSetting from '@/domain/usecase/initial-setting/module'
import type { WizardLoginUseCaseService } from '@/domain/usecase/initial-setting/WizardLoginUseCaseService'
import type { ServiceSetting } from '@/domain/usecase/settings/ServiceSetting'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import { problemOfSex } from './problemOfSex'

/** What the watch has to know of a body. */
export class ServiceInitialSettingController {
  static readonly feature = initialSetting
  static readonly inject = ['wizardLoginUseCaseService', 'backKeyService', 'modalDialogService'] as const

  readonly serviceSetting: ServiceSetting
  /** What the rows show at first. */
  readonly heightInput: number | null
  readonly weightInput: number | null
  /** Messages of the two rows. */
  heightValidateResult: string | null = null
  weightValidateResult: string | null = null
  /** From the first try on, the screen marks what is missing. */
  isSubmitted = false

  constructor(
    private readonly flow: WizardLoginUseCaseService,
    backKey: BackKeyService,
    private readonly dialogs: ModalDialogServiceImplement,
  ) {
    // The flow must hold a setting before this screen is made, because the next lines read from it
    // at once.
    this.serviceSetting = flow.serviceSetting!
    this.heightInput = this.serviceSetting.height ?? null
    this.weightInput = this.serviceSetting.weight ?? null
    // The user is registered already, and nothing leads back from here.
    backKey.updateBackKeyDownAction(() => {})
  }

  get inProcess(): boolean {
    return this.flow.inProcess
  }

  readonly chooseSex = (sex: SexId | undefined) => (this.serviceSetting.sex = sex)
  /**
   * The rows report an empty field as null, while the setting keeps a missing value as undefined.
   */
  readonly heightChanged = (height: number | null) => (this.serviceSetting.height = height ?? undefined)
  readonly weightChanged = (weight: number | null) => (this.serviceSetting.weight = weight ?? undefined)

  readonly ok = () => {
    // A second tap during the sending ends here, so the form isn't sent twice.
    if (this.inProcess) return
    this.isSubmitted = true
    // Only the first problem is told, in the order sex, height, weight. Null means that a field
    // has none.
    const problem = problemOfSex(this.serviceSetting.sex) ?? this.heightValidateResult ?? this.weightValidateResult
    if (problem) return this.dialogs.validationErrorDialogOpen(problem)
    this.flow.serviceSetting = this.serviceSetting
    void this.flow.serviceInitialSettingDone()
  }
}
