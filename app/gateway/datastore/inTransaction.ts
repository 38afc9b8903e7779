import type { DatastoreFrame } from './DatastoreFrame'
import { ask } from './operation'

/** What the steps write is kept as a whole or not at all. */
export async function inTransaction(datastore: DatastoreFrame, steps: () => Promise<void>): Promise<void> {
  await ask(datastore.beginTransaction)
  try {
    await steps()
    await ask(datastore.setTransactionSuccessful)
  } catch (error) {
    await ask(datastore.endTransaction)
    throw error
  }
  await ask(datastore.endTransaction)
}
