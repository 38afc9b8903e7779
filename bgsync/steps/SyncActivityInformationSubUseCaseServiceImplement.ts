import { rebuildDay, type DayStore } from '@/domain/data/days/rebuildDay'
import { promised } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    syncActivityInformationSubUseCaseService: SyncActivityInformationSubUseCaseServiceImplement
  }
}

/** Keeps the records of days true to the measurements from which they are made. */
export class SyncActivityInformationSubUseCaseServiceImplement {
  static readonly inject = ['datastoreComponentService'] as const
  private readonly database = promised(this.datastore)

  constructor(private readonly datastore: DatastoreComponentServiceImplement) {}

  /** Takes the next day along. Answers the given one. Who does it in a unit gives the database of that. */
  async putActivityInformationData(userId: string, date: string, database: DayStore = this.database): Promise<string> {
    await rebuildDay(database, userId, date)
    return date
  }
}
