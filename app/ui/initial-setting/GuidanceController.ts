/*
 * Offers a button caption and a lesson, both chosen once at construction from what the guidance
 * service answers. Where to go next is left to that service too. The back key gets an empty
 * action, so goOn() is the way on.
 */
import { nextTick } from '@/base/timers'
import type { GuidanceUseCaseServiceImplement } from '@/domain/usecase/initial-setting/GuidanceUseCaseServiceImplement'
import initialSetting from '@/domain/usecase/initial-setting/module'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'

export class GuidanceController {
  static readonly feature = initialSetting
  static readonly inject = ['GuidanceUseCaseService', 'backKeyService'] as const

  readonly buttonName: string
  /** Workouts come by themselves only from a watch that stays connected. */
  readonly lesson: string | null

  constructor(
    private readonly guidance: GuidanceUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    // The answer is taken once; the caption doesn't follow later changes.
    this.buttonName = guidance.isLocateNewFeatureScreen() ? 'STR_INITIAL_SETTINGS-621' : 'STR_INITIAL_SETTINGS-620'
    this.lesson = guidance.staysConnected() ? null : 'by-hand'
    backKey.updateBackKeyDownAction(() => {})
  }

  readonly goOn = () => nextTick(() => this.guidance.locate())
}
