import { SleepAndMealDatastore } from './SleepAndMealDatastore'

declare module '@/base/registry' {
  interface Services {
    datastoreComponentService: DatastoreComponentServiceImplement
  }
}

/** The phone's local database. Each family of its operations has a class of its own, on top of those that it needs. */
export class DatastoreComponentServiceImplement extends SleepAndMealDatastore {}
