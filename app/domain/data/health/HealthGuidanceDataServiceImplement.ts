import { DateTime, instantText, parseDate } from '@/base/dates'
import type { Services } from '@/base/registry'
import { readRecord } from '@/domain/entity/readRecord'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { ask } from '@/gateway/ask'
import type { BrowserStorageServiceImplement } from '@/gateway/browserStorage/BrowserStorageServiceImplement'

declare module '@/base/registry' {
  interface Services {
    healthGuidanceDataService: HealthGuidanceDataServiceImplement
  }
}

const KEY = 'program-status-code'

class HealthGuidanceProgramCodeInfo {
  /** Whose it is: the next user of the phone may be in another program. */
  userId?: string | null
  fetchedDate?: DateTime | null
  statusCode?: number | null
}

/** How far the user has come in a program of health guidance. The web is asked once a day. */
export class HealthGuidanceDataServiceImplement {
  static readonly inject = ['ApplicationSettingCallService', 'webManagerService', 'browserStorageService'] as const

  constructor(
    private readonly settings: Pick<Services['ApplicationSettingCallService'], 'getUserId'>,
    private readonly webManager: WebManagerServiceImplement,
    private readonly storage: BrowserStorageServiceImplement,
  ) {}

  /** Null for whoever takes part in none. */
  getProgramStatusCode(): number | null {
    return this.readCache()?.statusCode ?? null
  }

  async fetchProgramStatusCode(): Promise<void> {
    const now = DateTime.local()
    if (this.readCache()?.fetchedDate?.hasSame(now, 'day')) return
    try {
      const userId = this.settings.getUserId()
      const statusCode = await ask(this.webManager.getSupervising, userId)
      // Text within text, as former versions have left it.
      this.storage.setItem(KEY, JSON.stringify({ userId, fetchedDate: instantText(now), statusCode }))
    } catch (error) {
      const { errorCode } = error as { errorCode?: number }
      console.log('HealthGuidanceDataService.fetchProgramStatusCode: error occured', errorCode)
    }
  }

  private readCache(): HealthGuidanceProgramCodeInfo | null {
    const known = readRecord(new HealthGuidanceProgramCodeInfo(), this.storage.getItem<string>(KEY), {
      fetchedDate: (text: string) => parseDate(text)?.toLocal(),
    })
    return known?.userId === this.settings.getUserId() ? known : null
  }
}
