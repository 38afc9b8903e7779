import {
  Transition,
  type PairingSharedServiceImplement,
} from '@/domain/usecase/shared/connection/PairingSharedServiceImplement'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

declare module '@/base/registry' {
  interface Services {
    PairingSelectDeviceUseCaseService: PairingSelectDeviceUseCaseServiceImplement
  }
}

/** Where the search for a watch leads. */
export class PairingSelectDeviceUseCaseServiceImplement {
  static readonly inject = ['viewHistoryUseCaseService', 'PairingSharedService'] as const

  constructor(
    private readonly history: ViewHistoryUseCaseServiceImplement,
    private readonly shared: PairingSharedServiceImplement,
  ) {}

  /** Without a watch, to the choice of the model. */
  back(): void {
    this.history.replace('/pairing-select-Model', 'popAnimation')
  }

  /** With a watch, on from where pairing began. */
  locate(): void {
    const isFromLaunch = this.shared.getTransitionParameter() === Transition.TRANS_LAUNCH
    this.history.replaceRootRoute(isFromLaunch ? '/guidance' : '/watch')
  }
}
