import { FixedOffsetZone, isoDay, type DateTime } from '@/base/dates'
import { ask, type Operation, type WebOperation } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { SearchCondition } from '@/gateway/web/SearchCondition'
import type { HealthPlatformAccess } from './HealthPlatformAccess'
import { daysOf, importing, saved, unlessRefused, uploaded, type Import } from './importing'
import { takenSince, type TakenKind } from './TakenOver'

interface BodyValue {
  id?: string | null
  date?: string | null
  etag?: string | null
}
/** The store says on which day something was measured, in the offset in which it is asked, and not at what time. */
type Told<Value> = Value & { readonly offset: number }
const dayOf = ({ offset, date }: Told<BodyValue>): string => `${offset} ${date}`

/** Where values of one kind come from and go to. */
interface Ways<Value> {
  readonly kind: TakenKind
  readonly amountOf: (value: Value) => unknown
  /** The newest comes first. */
  readonly measured: (from: string, to: string, offset: number) => Promise<Value[]>
  readonly list: WebOperation<[userId: string, condition: SearchCondition], Value[]>
  readonly send: WebOperation<[userId: string, value: Value], Value>
  readonly store: (own: DatastoreComponentServiceImplement) => Operation<[userId: string, value: Value]>
}

/**
 * Each day gets its newest value, and each value stays on the day on which it was first told. So after a flight:
 *
 * - Somebody weighs 61 kg in Tokyo, on the morning of 10 May. The phone notes them for that day in Tokyo.
 * - In Los Angeles the store tells the same 61 kg for 9 May. Asked as in Tokyo it says 10 May again: they are known, and
 *   don't go to the web a second time.
 * - 62 kg of the evening of 9 May in Los Angeles are of 10 May in Tokyo, too. But there the known 61 kg come before them, so
 *   they are new, and go to 9 May.
 */
export function importBodyValues<Value extends BodyValue>(
  access: HealthPlatformAccess,
  from: DateTime,
  to: DateTime,
  { kind, amountOf, measured, list, send, store }: Ways<Value>,
): Import {
  return importing(async (notify) => {
    const userId = await access.getLastLoginUserID()
    const texts = access.taken.get(userId, kind)
    // Former versions kept no offset.
    const notes = texts.map((text) => Object.assign({ offset: to.offset }, JSON.parse(text) as Value))
    const taken = new Map(notes.map((note) => [dayOf(note), note]))

    const read = async (since: DateTime, until: DateTime): Promise<Told<Value>[]> =>
      (await measured(...daysOf(since, until))).map((value) => Object.assign(value, { offset: until.offset }))
    const values = await read(from, to)
    const lists: Told<Value>[][] = []
    for (const offset of new Set(notes.map((note) => note.offset))) {
      const there = to.setZone(FixedOffsetZone.instance(offset))
      const list = offset === to.offset ? values : await read(from.minus({ days: 1 }), there)
      const isTheSame = values.every((value, at) => list[at] && amountOf(list[at]) === amountOf(value))
      if (!isTheSame) throw new Error('Something was measured while the health store was read')
      lists.push(list)
    }
    const isTaken = (told: Told<Value>): boolean => {
      const before = taken.get(dayOf(told))
      return before !== undefined && amountOf(before) === amountOf(told)
    }
    /**
     * Where the phone has come to another offset, each value stays on the day on which it was first told. What was measured
     * after that is a new one, and may belong to the next day here.
     */
    const find = (at: number): Told<Value> => {
      const same = lists.find((list) => isTaken(list[at]))
      const isLast = (list: Told<Value>[]) =>
        taken.has(dayOf(list[at])) &&
        !list.some((value, place) => place > at && value.date === list[at].date && isTaken(value))
      return (same ?? lists.find(isLast) ?? values)[at]
    }

    const done = new Set<string>()
    const answers: Value[] = []
    const take = async (told: Told<Value>) => {
      const day = dayOf(told)
      if (done.has(day)) return
      if (!isTaken(told)) {
        const [known] = await ask(list, userId, { from: told.date, to: told.date, limit: 1 })
        const sent = await unlessRefused(ask(send, userId, { ...told, id: known?.id, etag: known?.etag }))
        if (!sent) return
        answers.push(sent)
      }
      done.add(day)
      taken.set(day, told)
    }
    for (const at of values.keys()) {
      await take(find(at))
      notify(uploaded(at + 1, values.length))
    }
    await access.keepFor(userId, async (own) => {
      let count = 0
      for (const value of answers) {
        await ask(store(own), userId, value)
        notify(saved(++count, answers.length))
      }
    })
    const first = isoDay(takenSince(to))
    const kept = [...taken.values()].filter(({ date }) => date! >= first)
    access.taken.set(
      userId,
      kind,
      kept.map((note) => JSON.stringify(note)),
    )
  })
}
