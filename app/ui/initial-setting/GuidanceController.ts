import { nextTick } from '@/base/timers'
import type { GuidanceUseCaseServiceImplement } from '@/domain/usecase/initial-setting/GuidanceUseCaseServiceImplement'
import initialSetting from '@/domain/usecase/initial-setting/module'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'

export class GuidanceController {
  static readonly feature = initialSetting
  static readonly inject = ['GuidanceUseCaseService', 'backKeyService'] as const

  readonly buttonName: string

  constructor(
    private readonly guidance: GuidanceUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    this.buttonName = guidance.isLocateNewFeatureScreen() ? 'STR_INITIAL_SETTINGS-621' : 'STR_INITIAL_SETTINGS-620'
    backKey.updateBackKeyDownAction(() => {})
  }

  readonly goOn = () => nextTick(() => this.guidance.locate())
}
