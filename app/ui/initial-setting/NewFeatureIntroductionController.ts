/*
 * Holds the path of the introduction's contents and takes the user from there to the dashboard.
 * The path is read once at construction, and the back key gets an empty action, so
 * locateNextScreen() is the way on.
 */
import { nextTick } from '@/base/timers'
import initialSetting from '@/domain/usecase/initial-setting/module'
import type { NewFeatureIntroductionUseCaseServiceImplement } from '@/domain/usecase/initial-setting/NewFeatureIntroductionUseCaseServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

/** Comes at every start until the user has gone on from it. */
export class NewFeatureIntroductionController {
  static readonly feature = initialSetting
  static readonly inject = [
    'NewFeatureIntroductionUseCaseService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  readonly contentsPath: string

  constructor(
    private readonly features: NewFeatureIntroductionUseCaseServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    this.contentsPath = features.contentsPath
    backKey.updateBackKeyDownAction(() => {})
  }

  locateNextScreen(): void {
    nextTick(() => {
      this.history.replaceRootRoute('/dashboard', 'pushAnimation')
      // Called after the route has been replaced and nowhere else in this class, so whoever quits
      // the app before going on hasn't got this far.
      this.features.checkBrowsed()
    })
  }
}
