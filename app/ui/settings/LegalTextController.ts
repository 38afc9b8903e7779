import { isPhone } from '@/base/shell'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

/** A text to read, from the app itself. */
abstract class LegalTextController {
  static readonly inject = ['viewHistoryUseCaseService', 'backKeyService'] as const
  /** Keys. */
  abstract readonly title: string
  abstract readonly content: string

  constructor(
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    backKey.updateBackKeyDownAction(this.back)
  }

  readonly back = (): void => this.history.pop()
}

/** What may be done with the app. */
export class TermsController extends LegalTextController {
  readonly title = 'STR_SOFTWARE_LICENSING-000'
  readonly content = 'URL_TERMS-000'
}

/** Whose work is in the app; the shells of the two systems differ. */
export class LicenseController extends LegalTextController {
  readonly title = 'STR_OSR-000'
  readonly content = isPhone('Android') ? 'URL_OSR-000' : 'URL_OSR-001'
}
