/*
 * Shows the watch models that can be chosen for pairing. Constructing the controller initialises
 * the use case, reads the model list from it and registers the back key. From then on each tap is
 * handed on: a chosen model goes to the use case's description step, and other watches open a
 * portal page in the browser.
 */
import { openBrowser } from '@/base/browser'
import { ServerSettings } from '@/base/ServerSettings'
import { translate } from '@/base/translation'
import type { OfferedModel } from '@/domain/usecase/initial-setting/pairing/DeviceModelList'
import pairing from '@/domain/usecase/initial-setting/pairing/module'
import type { PairingSelectModelUseCaseServiceImplement } from '@/domain/usecase/initial-setting/pairing/PairingSelectModelUseCaseServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'

export class PairingSelectModelController {
  static readonly feature = pairing
  static readonly inject = ['PairingSelectModelUseCaseService', 'backKeyService'] as const

  readonly models: readonly OfferedModel[]

  constructor(
    private readonly useCase: PairingSelectModelUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    useCase.init()
    this.models = useCase.getModelList()
    // Field initialisers run before the constructor body, so `back` exists here although it is
    // declared further down.
    backKey.updateBackKeyDownAction(this.back)
  }

  readonly back = () => this.useCase.back()
  readonly choose = (model: OfferedModel) => this.useCase.description(model.item)

  /** Other watches have apps of their own. */
  readonly showOtherModels = () =>
    openBrowser(ServerSettings.Portal.DOMAIN + translate('STR_PAIRING-025'), '_blank', 'location=yes')
}
