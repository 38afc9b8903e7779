import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { ActivityAchievementModel } from './ActivityAchievementModel'

declare module '@/base/registry' {
  interface Services {
    activityAchievementModelFactory: ActivityAchievementModelFactory
  }
}

/** A model knows the day on which it was made, so every question needs a new one. */
export class ActivityAchievementModelFactory {
  static readonly inject = ['datastoreComponentService'] as const

  constructor(private readonly datastore: DatastoreComponentServiceImplement) {}

  create(userId: string): ActivityAchievementModel {
    return new ActivityAchievementModel(this.datastore, userId)
  }
}
