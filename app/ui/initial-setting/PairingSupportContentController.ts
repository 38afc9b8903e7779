/*
 * Shows one topic of pairing advice, picked by the `index` in the route's parameters. The header
 * found in the constructor steers the rest: the screen reads it, and the retry button chooses its
 * target by it. Going back pops the view history.
 */
import type { Parameters } from '@/base/location'
import pairing from '@/domain/usecase/initial-setting/pairing/module'
import type { PairingSupportUseCaseServiceImplement } from '@/domain/usecase/initial-setting/pairing/PairingSupportUseCaseServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { SupportHeaderIndex, supportTopics, type PairingSupportHeader } from './supportTopics'

export class PairingSupportContentController {
  static readonly feature = pairing
  static readonly inject = ['PairingSupportUseCaseService', 'viewHistoryUseCaseService', 'backKeyService'] as const

  /** None for an address that somebody has made up. */
  readonly header: PairingSupportHeader | undefined

  constructor(
    private readonly support: PairingSupportUseCaseServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
    { index }: Parameters,
  ) {
    // The position in the list is the index itself, so '1' finds the topic about another phone. A
    // missing or non-numeric index becomes NaN and finds nothing.
    this.header = supportTopics[Number(index)]
    backKey.updateBackKeyDownAction(this.back)
  }

  get isAboutOtherPhone(): boolean {
    return this.header?.index === SupportHeaderIndex.CONFLICT_OTHER_SMART_PHONE
  }

  readonly back = () => this.history.pop()
  readonly showUnpairGuidance = () => this.support.showUnpairGuidance()

  /** Where the advice is to be followed. */
  readonly onClickRetry = () => {
    // An undefined header takes this branch too, so an unknown address still leads back to
    // choosing a device.
    if (this.header?.index !== SupportHeaderIndex.CONFIRM_DEVICE_STATUS)
      this.history.popToRoute('/pairing-select-device')
    else this.support.showProcedureAgain(this.support.isSelectedFY17Model())
  }
}
