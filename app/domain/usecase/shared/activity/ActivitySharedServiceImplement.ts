import { DateTime, isoDay } from '@/base/dates'
import type { Services } from '@/base/registry'
import { SleepUpdateStatus } from '@/domain/entity/wellness/SleepUpdateStatus'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    activitySharedService: ActivitySharedServiceImplement
  }
}

/** What the phone alone has mustn't be edited: the web couldn't follow. */
export class ActivitySharedServiceImplement {
  static readonly inject = ['ApplicationSettingCallService', 'datastoreComponentService'] as const

  constructor(
    private readonly settings: Pick<Services['ApplicationSettingCallService'], 'getUserId'>,
    private readonly datastore: DatastoreComponentServiceImplement,
  ) {}

  /** Only "sleep" is ever asked for. What can't be read counts as not uploaded. */
  async hasNotUploaded(mode: string, date = isoDay(DateTime.local())): Promise<boolean> {
    if (mode !== 'sleep') return false
    try {
      const [day] = await ask(this.datastore.getSleepDailyInfoList, this.settings.getUserId(), date, date)
      return Boolean(day?.sleepItems?.some(({ updateStatus }) => updateStatus === SleepUpdateStatus.NOT_UPLOAD))
    } catch {
      return true
    }
  }
}
