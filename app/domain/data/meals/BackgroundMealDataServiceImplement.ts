import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { MealDataServiceImplement } from './MealDataServiceImplement'

/** The same class without what it injects, which differs here. */
const Meals: new (...given: ConstructorParameters<typeof MealDataServiceImplement>) => MealDataServiceImplement =
  MealDataServiceImplement

/** For the page that nobody sees. It doesn't know who is signed in, so it leaves the phone's meals as they are. */
export class BackgroundMealDataServiceImplement extends Meals {
  static readonly inject = ['webManagerService', 'datastoreComponentService'] as const

  constructor(webManager: WebManagerServiceImplement, datastore: DatastoreComponentServiceImplement) {
    super({ getUserId: () => '' }, webManager, datastore)
  }

  override readonly fetchList = () => Promise.resolve([])
  override get clear() {
    return () => Promise.resolve(null)
  }
  override get storeList() {
    return () => Promise.resolve()
  }
  override readonly getSyncRecord = () => Promise.resolve(null)
  override readonly updateSyncRecord = () => Promise.resolve(null)
}
