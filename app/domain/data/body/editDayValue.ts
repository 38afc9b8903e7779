import { isoDay, type DateTime } from '@/base/dates'
import { Turns } from '@/base/Turns'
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
  /** Nobody reads or changes the value of a day before the changes to it so far are kept. */
  const days = new Map<string, Turns>()
  const inTurn = <Result>(date: string, act: () => Promise<Result>): Promise<Result> => {
    const turns = days.get(date) ?? new Turns()
    days.set(date, turns)
    return turns.take(act)
  }
  return {
    /** Null for a day without one. */
    get: (userId: string, on: DateTime): Promise<Value | null> => {
      const date = isoDay(on)
      return inTurn(date, async () => {
        const value = await askForSetting(ways.find, userId, date)
        return value?.date === date ? value : null
      })
    },

    /** Answers the value as the web keeps it. */
    set: (userId: string, value: Value): Promise<Value> =>
      inTurn(value.date!, async () => {
        const stored = await askForSetting(ways.send, userId, value)
        await writeSetting(ways.store, userId, stored)
        return stored
      }),

    remove: (userId: string, { id, date }: Value): Promise<void> =>
      inTurn(date!, async () => {
        await askForSetting(ways.removeFromWeb, userId, id!).catch((error: unknown) => {
          if (!hasCode(error, ways.missing)) throw error
        })
        await writeSetting(ways.remove, userId, date!)
      }),
  }
}
