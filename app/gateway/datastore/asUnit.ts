import { ask } from '@/gateway/ask'
import type * as transactions from './transactions'

export interface Transactions {
  beginTransaction(): Promise<unknown>
  setTransactionSuccessful(): Promise<unknown>
  endTransaction(): Promise<unknown>
}

/**
 * What the steps write through `own`, which is a `unitOf` the phone's database, holds together, or not at all. They ask
 * nobody else: whoever has something to save waits until then, and they themselves would wait for ever if they wrote it
 * another way. The answer is the steps' own, once it is kept. Where several things go wrong, `reported` tells which of them
 * the caller hears of.
 */
export async function asUnit<Own extends Transactions, Result>(
  own: Own,
  steps: (own: Own) => Promise<Result>,
  reported: 'first' | 'last' = 'first',
): Promise<Result> {
  try {
    await own.beginTransaction()
    const result = await steps(own)
    await own.setTransactionSuccessful()
    await own.endTransaction()
    return result
  } catch (error) {
    // After a failed begin as well: it may stand open, begun for somebody who has signed out meanwhile.
    const taken = own.endTransaction()
    await (reported === 'last' ? taken : taken.catch(() => {}))
    throw error
  }
}

/** For whoever talks to the datastore itself. */
export const transactionsOf = (datastore: Readonly<typeof transactions>): Transactions => ({
  beginTransaction: () => ask(datastore.beginTransaction),
  setTransactionSuccessful: () => ask(datastore.setTransactionSuccessful),
  endTransaction: () => ask(datastore.endTransaction),
})
