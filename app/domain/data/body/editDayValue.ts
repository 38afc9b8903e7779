import { isoDay, type DateTime } from '@/base/dates'
import { hasCode } from '@/domain/entity/error/failureOf'
import type { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { askForSetting, type WebOperation, writeSetting } from '@/gateway/ask'
import type { Operation } from '@/gateway/datastore/operation'

/** The web's ways for one kind of value, then those of the phone's database. */
interface Ways<Value> {
  readonly send: WebOperation<[userId: string, value: Value], Value>
  readonly removeFromWeb: WebOperation<[userId: string, id: string]>
  /** What that fails with when another phone has removed it. */
  readonly missing: WebErrorCode
  /** Answers the last one until that day. */
  readonly find: Operation<[userId: string, date: string], Value | null>
  readonly store: Operation<[userId: string, value: Value]>
  readonly remove: Operation<[userId: string, date: string]>
}

/** What the user measures once a day is changed on the web first, and then on the phone. */
export const editDayValue = <Value extends { id?: string | null; date?: string | null }>(ways: Ways<Value>) => {
  /** What was asked for last. Nobody reads or changes a value before the changes so far are kept. */
  let last: Promise<unknown> = Promise.resolve()
  const inTurn =
    <Given extends unknown[], Result>(act: (...given: Given) => Promise<Result>) =>
    (...given: Given): Promise<Result> => {
      const turn = last.then(() => act(...given))
      last = turn.catch(() => {})
      return turn
    }
  return {
    /** Null for a day without one. */
    get: inTurn(async (userId: string, on: DateTime): Promise<Value | null> => {
      const date = isoDay(on)
      const value = await askForSetting(ways.find, userId, date)
      return value?.date === date ? value : null
    }),

    /** Answers the value as the web keeps it. */
    set: inTurn(async (userId: string, value: Value): Promise<Value> => {
      const stored = await askForSetting(ways.send, userId, value)
      await writeSetting(ways.store, userId, stored)
      return stored
    }),

    remove: inTurn(async (userId: string, { id, date }: Value): Promise<void> => {
      await askForSetting(ways.removeFromWeb, userId, id!).catch((error: unknown) => {
        if (!hasCode(error, ways.missing)) throw error
      })
      await writeSetting(ways.remove, userId, date!)
    }),
  }
}
