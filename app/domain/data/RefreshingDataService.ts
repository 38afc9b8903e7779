import { DateTime } from '@/base/dates'
import { RequestSize } from '@/base/requestSizes'
import type { WebOperation } from '@/gateway/ask'
import type { Operation } from '@/gateway/datastore/operation'
import type { SearchCondition } from '@/gateway/web/SearchCondition'
import { SearchOrderDefine } from '@/gateway/web/SearchOrderDefine'
import { DataService } from './DataService'
import { refetchStart } from './refetchStart'

/** When the records were last fetched. */
type Since = DateTime | null

/**
 * For records of which the web doesn't tell what has changed. Those of the last days are fetched again and take the place
 * of what the phone has of these days. Each method makes one of the steps of that out of an operation.
 */
export abstract class RefreshingDataService extends DataService {
  protected fetching<Item>(list: WebOperation<[userId: string, condition: SearchCondition], Item[]>) {
    return async (lastSince?: Since): Promise<Item[]> => {
      const wanted = {
        from: refetchStart(lastSince),
        to: null,
        limit: RequestSize.RECORDS,
        order: SearchOrderDefine.ASC,
      }
      return this.pages(wanted, list, this.userId)
    }
  }

  /** What the phone has of these days. */
  protected looking<Item>(getDays: Operation<[userId: string, from: string | null, to: string | null], Item[]>) {
    return async (lastSince?: Since): Promise<Item[]> =>
      this.read('getDataFromDataStore', getDays, this.userId, refetchStart(lastSince), null)
  }

  protected clearing(
    deleteDays: Operation<[userId: string, from: string | null, to: string | null]>,
    step = 'clearDataFromDataStore',
  ) {
    return async (lastSince?: Since): Promise<null> =>
      this.write(step, deleteDays, this.userId, refetchStart(lastSince), null)
  }

  /** What is stored leaves the list. */
  protected storing<Item>(store: Operation<[userId: string, item: Item], unknown>) {
    return async (list: Item[]): Promise<void> => this.storeEach(list, store)
  }

  protected reading(getLast: Operation<[userId: string], Since>) {
    return async (): Promise<Since> => this.read('getSyncRecordFromDataStore', getLast, this.userId)
  }

  protected updating(setLast: Operation<[userId: string, last: Since]>) {
    return async (): Promise<null> => this.write('updateSyncRecordToDataStore', setLast, this.userId, DateTime.local())
  }
}
