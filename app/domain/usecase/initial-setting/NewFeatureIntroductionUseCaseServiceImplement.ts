import type { VersionServiceImplement } from '@/domain/usecase/launch/VersionServiceImplement'

declare module '@/base/registry' {
  interface Services {
    NewFeatureIntroductionUseCaseService: NewFeatureIntroductionUseCaseServiceImplement
  }
}

/** What an update has brought. */
export class NewFeatureIntroductionUseCaseServiceImplement {
  static readonly inject = ['VersionService'] as const
  /** The key of the page's address. */
  readonly contentsPath = 'FILE_INITIAL_SETTINGS-1100'

  constructor(private readonly version: Pick<VersionServiceImplement, 'updatePrevious'>) {}

  /** The user has seen it, and the next start goes past it. */
  checkBrowsed(): void {
    this.version.updatePrevious()
  }
}
