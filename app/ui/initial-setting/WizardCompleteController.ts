/*
 * Ends the wizard with a single button that lets the use case locate the next screen. An empty
 * back key handler is registered on construction, and `ended` calls the function that the
 * registration returned.
 */
import { onShellEvent } from '@/base/shell'
import initialSetting from '@/domain/usecase/initial-setting/module'
import type { WizardCompleteUseCaseServiceImplement } from '@/domain/usecase/initial-setting/WizardCompleteUseCaseServiceImplement'

export class WizardCompleteController {
  static readonly feature = initialSetting
  static readonly inject = ['WizardCompleteUseCaseService'] as const

  /** The key does nothing until the button is pressed. */
  private readonly freeBackKey = onShellEvent('backbutton', () => {})

  constructor(private readonly wizard: WizardCompleteUseCaseServiceImplement) {}

  ended(): void {
    this.freeBackKey()
  }

  readonly start = () => this.wizard.locate()
}
