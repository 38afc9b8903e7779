/*
 * Tells for one user whether a notice about a reached goal or about progress is wanted. Both
 * questions go through one private check, which reads the setting from the datastore each time, so
 * nothing is kept here between calls. A failed read rejects the answer; it doesn't count as a yes.
 */
import type { SupportActivitySetting } from '@/domain/entity/goal/SupportActivitySetting'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    activityEditDataService: ActivityEditDataServiceImplement
  }
}

/** Which notices about the day's goals a user wants: both, until they say otherwise. */
export class ActivityEditDataServiceImplement {
  static readonly inject = ['datastoreComponentService'] as const

  constructor(private readonly datastore: DatastoreComponentServiceImplement) {}

  canNotifyAchievement(userId: string): Promise<boolean> {
    return this.isWanted(userId, 'canNotifyAchievement')
  }
  canNotifyProgress(userId: string): Promise<boolean> {
    return this.isWanted(userId, 'canNotifyProgress')
  }
  private async isWanted(userId: string, notice: keyof SupportActivitySetting): Promise<boolean> {
    const setting = await this.getSupportActivitySetting(userId)
    // A missing setting means yes, but in a stored one a missing flag means no: with only
    // `canNotifyProgress` true, the other notice is off.
    return !setting || Boolean(setting[notice])
  }

  getSupportActivitySetting(userId: string): Promise<SupportActivitySetting | null> {
    return ask(this.datastore.getSupportActivitySetting, userId)
  }
  setSupportActivitySetting(userId: string, setting: SupportActivitySetting): Promise<null> {
    return ask(this.datastore.setSupportActivitySetting, userId, setting)
  }
}
