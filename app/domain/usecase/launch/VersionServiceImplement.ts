/*
 * Compares the installed version with the one kept in the browser storage, and answers from that
 * comparison. fetchVersion has to run first; until then the getters speak of placeholders.
 * updatePrevious writes to the storage alone, so its effect shows after the next fetchVersion.
 */
import { BrowserStorageKeys } from '@/gateway/browserStorage/BrowserStorageKeys'
import type { BrowserStorageServiceImplement } from '@/gateway/browserStorage/BrowserStorageServiceImplement'
import { AppVersionComparison, versionConst } from './AppVersionComparison'

declare module '@/base/registry' {
  interface Services {
    VersionService: VersionServiceImplement
  }
}

interface VersionStructure {
  readonly previousVersion: string
}

const { v1_0_0, v0_0_0, v0_0_1 } = versionConst.code

/** The installed version, and the one whose new features the user has seen last. */
export class VersionServiceImplement {
  static readonly inject = ['browserStorageService'] as const
  /**
   * Until fetchVersion has run this counts as a major update, so hasNewFeatureUpdated is true.
   */
  private version = new AppVersionComparison(v1_0_0, v0_0_0)

  constructor(private readonly storage: BrowserStorageServiceImplement) {}

  get latestVersion(): string {
    return this.version.current.code
  }

  get previousVersion(): string {
    return this.version.previous.code
  }

  get hasMinorUpdated(): boolean {
    return this.version.isMinorUpdate
  }

  get hasNewFeatureUpdated(): boolean {
    return this.version.isNewFeatureUpdate
  }

  /** False when the phone doesn't tell which version is installed. */
  fetchVersion(): Promise<boolean> {
    const installed = nativeShell.app?.versionNumber
    const seen = this.storage.getItem<VersionStructure>(BrowserStorageKeys.PreviousAppVersion)
    // With nothing stored, an installed 4.1.0 is compared with 0.0.1 and counts as having new
    // features.
    this.version = new AppVersionComparison(installed ?? v1_0_0, seen?.previousVersion ?? v0_0_1)
    return Promise.resolve(installed !== undefined)
  }

  /** The user has seen what is new. */
  updatePrevious(): void {
    // The comparison in memory stays as it is, so hasNewFeatureUpdated doesn't change yet.
    const seen: VersionStructure = { previousVersion: this.latestVersion }
    this.storage.setItem(BrowserStorageKeys.PreviousAppVersion, seen)
  }
}
