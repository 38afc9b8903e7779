/*
 * Introduces the app and leads to log-in or sign-up. Both ways pass through `agreeBefore`, which
 * puts the terms dialog in front of the wanted action. From that dialog the user may open the full
 * terms on a screen of their own, and then the flow must bring the introduction back before the
 * action starts.
 */
import initialSetting from '@/domain/usecase/initial-setting/module'
import type { WizardLoginUseCaseService } from '@/domain/usecase/initial-setting/WizardLoginUseCaseService'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { Action } from '@/domain/usecase/shared/dialog/openDialog'
import type { TermsAgreementDialogUseCaseService } from '@/domain/usecase/terms-agreement/TermsAgreementDialogUseCaseService'
import type { TermsAgreementViewUseCaseService } from '@/domain/usecase/terms-agreement/TermsAgreementViewUseCaseService'

/** What the app is for, and the two ways into it. */
export class WizardDescription1Controller {
  static readonly feature = initialSetting
  static readonly inject = [
    'wizardLoginUseCaseService',
    'termsAgreementDialogUseCaseService',
    'termsAgreementViewUseCaseService',
    'modalDialogService',
  ] as const

  constructor(
    private readonly flow: WizardLoginUseCaseService,
    private readonly termsDialog: TermsAgreementDialogUseCaseService,
    private readonly termsView: TermsAgreementViewUseCaseService,
    private readonly dialogs: ModalDialogServiceImplement,
  ) {
    // Runs each time this screen is made, so that the flow can pick up what a restart interrupted.
    void flow.goOnAfterRestart()
  }

  get inProcess(): boolean {
    return this.flow.inProcess
  }

  readonly greetPacemiraUser = () => this.dialogs.messageDialogOpen('MSG_PACEMIRA_USER', 'GMSG_PACEMIRA_USER', null)
  readonly logIn = () => this.agreeBefore(() => void this.flow.toLoginView())
  readonly signUp = () => this.agreeBefore(() => this.flow.signUp())

  /**
   * The dialog gets the bare `start`, as this screen still stands beneath it. The terms view gets
   * `startHere`, as it has taken this screen's place.
   */
  private agreeBefore(start: Action): void {
    // The introduction comes first, so that `start` sets out from there and not from the terms
    // view.
    const startHere = (): void => {
      this.returnHere()
      start()
    }
    // The second callback only returns, so leaving the terms that way starts nothing.
    const showTerms = (): void => void this.termsView.show(startHere, this.returnHere)
    void this.termsDialog.displayTermsDialog(start, () => {}, showTerms)
  }

  /** By then another screen stands, and this one's time is over. */
  private readonly returnHere = (): void => this.flow.showIntroduction()
}
