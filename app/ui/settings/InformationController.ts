/*
 * Lists information about the app, shows its version and opens the entry that is tapped. It keeps
 * no state of its own and passes the work on to the information service and the history.
 */
import type {
  Information,
  InformationUseCaseServiceImplement,
} from '@/domain/usecase/settings/screens/InformationUseCaseServiceImplement'
import settingsScreens from '@/domain/usecase/settings/screens/module'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

/** Which app this is, and what rules it comes with. */
export class InformationController {
  static readonly feature = settingsScreens
  static readonly inject = ['informationUseCaseService', 'viewHistoryUseCaseService', 'backKeyService'] as const

  constructor(
    private readonly information: InformationUseCaseServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    // As an arrow function set before this line runs, back can be handed over as it is.
    backKey.updateBackKeyDownAction(this.back)
  }

  readonly back = (): void => this.history.pop()

  getInformation(): readonly Information[] {
    return this.information.enumerateInformation()
  }

  getAppVer(): string {
    // Without app details from the shell the text is just "ver. "; with a version 1.2.3 it is
    // "ver. 1.2.3".
    return `ver. ${nativeShell.app?.versionNumber ?? ''}`
  }

  onClickItem(view: string): void {
    this.information.locate(view)
  }
}
