/*
 * Hands a screen the sync history and the back and help actions of one use case. The constructor
 * starts its loading without waiting for it, so syncData() can be null at first.
 */
import myWatch from '@/domain/usecase/my-watch/module'
import type {
  SyncHistoryRow,
  SyncInfoUseCaseServiceImplement,
} from '@/domain/usecase/my-watch/SyncInfoUseCaseServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'

export class SyncInfoController {
  static readonly feature = myWatch
  static readonly inject = ['syncInfoUseCaseService', 'backKeyService'] as const

  constructor(
    private readonly useCase: SyncInfoUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    // Field initialisers run before this body, so this.back is already set here.
    backKey.updateBackKeyDownAction(this.back, () => !useCase.isShowDlg())
    void useCase.init()
  }

  /** None until it is read. */
  syncData(): readonly SyncHistoryRow[] | null {
    return this.useCase.getSyncData()
  }

  readonly back = () => this.useCase.back()
  readonly help = () => this.useCase.help()
}
