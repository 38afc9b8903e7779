/*
 * Leads from the list of support topics to the page of one of them. The topic travels as a number
 * in the route, so index 2 opens `/pairing-support-content/2`, and the back key pops the view
 * history.
 */
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { SupportHeaderIndex } from './supportTopics'

/** For somebody whose watch doesn't appear. */
export class PairingSupportController {
  static readonly inject = ['viewHistoryUseCaseService', 'backKeyService'] as const

  constructor(
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    backKey.updateBackKeyDownAction(this.back)
  }

  readonly back = () => this.history.pop()
  readonly open = (index: SupportHeaderIndex) => this.history.push(`/pairing-support-content/${index}`)
}
