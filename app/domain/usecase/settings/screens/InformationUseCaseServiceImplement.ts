/*
 * Offers a fixed list of four legal texts and opens the one whose `view` is handed back. A screen
 * shows the rows of `enumerateInformation` and passes the chosen row's `view` to `locate`, which
 * leads either to a route of the app or to the sign-up service.
 */
import type { WizardLoginUseCaseService } from '@/domain/usecase/initial-setting/WizardLoginUseCaseService'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

declare module '@/base/registry' {
  interface Services {
    informationUseCaseService: InformationUseCaseServiceImplement
  }
}

/** `str` is the key of the entry's text. */
export interface Information {
  readonly str: string
  readonly view: string
}

/** The legal texts of the app and of its service. */
const information: readonly Information[] = [
  { str: 'STR_INFORMATION-001', view: 'terms' },
  { str: 'STR_INFORMATION-002', view: 'service-terms' },
  { str: 'STR_INFORMATION-003', view: 'privacy' },
  { str: 'STR_INFORMATION-004', view: 'license' },
]

export class InformationUseCaseServiceImplement {
  static readonly inject = [
    'viewHistoryUseCaseService',
    'ApplicationSettingCallService',
    'wizardLoginUseCaseService',
  ] as const

  constructor(
    private readonly history: Pick<ViewHistoryUseCaseServiceImplement, 'push'>,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getCountry'>,
    private readonly signUp: Pick<WizardLoginUseCaseService, 'termsOfService' | 'privacyPolicy'>,
  ) {}

  /**
   * Gives the shared array itself; only its readonly type keeps callers from changing it.
   */
  enumerateInformation(): readonly Information[] {
    return information
  }

  locate(view: string): void {
    // The view doubles as the route, so 'license' leads to '/license'. An unknown view passes all
    // three checks without effect.
    if (view === 'terms' || view === 'license') this.history.push(`/${view}`)
    if (view === 'service-terms') this.signUp.termsOfService()
    // The privacy text depends on the country, which is asked for at each call and not kept here.
    if (view === 'privacy') this.signUp.privacyPolicy(this.settings.getCountry())
  }
}
