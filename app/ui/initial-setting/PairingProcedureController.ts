/*
 * Leads through the pages of the pairing procedure, while its service keeps the current one. The
 * getters ask that service each time, so a step by goOn() or back() needs no copying here.
 */
import type { Parameters } from '@/base/location'
import pairing from '@/domain/usecase/initial-setting/pairing/module'
import type { PairingProcedureUseCaseServiceImplement } from '@/domain/usecase/initial-setting/pairing/PairingProcedureUseCaseServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'

export class PairingProcedureController {
  static readonly feature = pairing
  static readonly inject = ['PairingProcedureUseCaseService', 'backKeyService'] as const

  constructor(
    private readonly procedure: PairingProcedureUseCaseServiceImplement,
    backKey: BackKeyService,
    { needShortcut }: Parameters,
  ) {
    // Only the text 'true' asks for the shortcut; a missing parameter counts as no.
    procedure.init(needShortcut === 'true')
    // The key shares its action with back(), so both go through the procedure.
    backKey.updateBackKeyDownAction(this.back)
  }

  get html(): string | undefined {
    return this.procedure.html
  }

  get model(): string | null {
    return this.procedure.model
  }

  get buttonName(): string {
    return this.procedure.isLastPage ? 'STR_PAIRING-014' : 'STR_PAIRING-013'
  }

  readonly goOn = () => this.procedure.goOn()
  readonly back = () => this.procedure.back()
}
