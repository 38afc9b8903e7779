/*
 * Collects birth date, country and consent for a registration. The fields live in the
 * `ServiceSetting` taken from the shared flow, and the flow also carries the busy and dialog
 * states that the back key's condition reads. Agreeing checks the birth date against the setting
 * and then lets the flow register; the terms, the privacy policy and cancelling are handed to the
 * flow as well.
 */
import type { CountryCode } from '@/domain/entity/constant/settings'
import initialSetting from '@/domain/usecase/initial-setting/module'
import type { WizardLoginUseCaseService } from '@/domain/usecase/initial-setting/WizardLoginUseCaseService'
import type { ServiceSetting } from '@/domain/usecase/settings/ServiceSetting'
import { askBirthDate } from '@/domain/usecase/shared/dialog/askBirthDate'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import { problemOfBirthDate } from './problemOfBirthDate'

/** How old the user is, where they live, and that they agree. */
export class ServiceRegistrationController {
  static readonly feature = initialSetting
  static readonly inject = ['wizardLoginUseCaseService', 'backKeyService', 'modalDialogService'] as const

  readonly serviceSetting: ServiceSetting
  /** From the first try on, the screen marks what is missing. */
  isSubmitted = false
  isAskingBirthDate = false

  constructor(
    private readonly flow: WizardLoginUseCaseService,
    backKey: BackKeyService,
    private readonly dialogs: ModalDialogServiceImplement,
  ) {
    this.serviceSetting = flow.serviceSetting!
    // The condition is evaluated at call time, so it follows the flow: it is false during a
    // request and while the birth date is being asked for.
    backKey.updateBackKeyDownAction(this.back, () => !flow.inProcess && !flow.dialogDisplaying)
  }

  get inProcess(): boolean {
    return this.flow.inProcess
  }

  readonly back = () => this.flow.serviceRegistrationCancel()
  readonly showTerms = () => this.flow.termsOfService()
  readonly showPrivacyPolicy = () => this.flow.privacyPolicy(this.serviceSetting.countryCode)
  readonly chooseCountry = (country: CountryCode) => (this.serviceSetting.countryCode = country)

  readonly enterBirthDate = async () => {
    // Both flags change together: one is for this screen, the other tells the flow that a dialog
    // stands.
    this.isAskingBirthDate = this.flow.dialogDisplaying = true
    const date = await askBirthDate(this.dialogs, this.serviceSetting.dateOfBirth)
    this.isAskingBirthDate = this.flow.dialogDisplaying = false
    // Without a date from the dialog the earlier one stays.
    if (date) this.serviceSetting.dateOfBirth = date
  }

  readonly agree = () => {
    // Without consent nothing happens, and `isSubmitted` stays false, so no field is marked yet.
    if (!this.serviceSetting.agreed || this.inProcess) return
    this.isSubmitted = true
    const problem = problemOfBirthDate(this.serviceSetting)
    if (problem) return this.dialogs.validationErrorDialogOpen(problem)
    // A failure may have taken it away.
    this.flow.serviceSetting = this.serviceSetting
    this.flow.serviceRegistration()
  }
}
