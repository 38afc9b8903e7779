/*
 * Puts the choice between pairing a watch now and later, and hands either answer to the pairing
 * service as the name of a step.
 */
import pairing from '@/domain/usecase/initial-setting/pairing/module'
import type { PairingUseCaseServiceImplement } from '@/domain/usecase/initial-setting/pairing/PairingUseCaseServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'

export class PairingController {
  static readonly feature = pairing
  static readonly inject = ['PairingUseCaseService', 'backKeyService'] as const

  constructor(
    private readonly pairing: PairingUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    // What came before is done, so there is no way back.
    backKey.updateBackKeyDownAction(() => {})
  }

  /**
   * Being arrow fields, both keep their controller when they are passed on as plain functions.
   */
  readonly pairNow = () => this.pairing.locate('pairing-select-Model')
  readonly pairLater = () => this.pairing.locate('guidance')
}
