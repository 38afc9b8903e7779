import { randomBytes } from 'node:crypto'
import { formatDate, parseDate, type DateTime } from '@/base/dates'
import { Refusal } from './Refusal'
import type { CloudRequest } from './resource'

/** The record that came as JSON; what the caller left out is absent. */
export function readRecord<Fields extends object>({ body }: CloudRequest): Partial<Fields> {
  let record: unknown
  try {
    record = JSON.parse(body.toString())
  } catch {
    throw new Refusal(400, 'parse_error')
  }
  if (typeof record !== 'object' || record === null || Array.isArray(record)) throw new Refusal(400, 'parse_error')
  return record
}

/** What each member of a record must be like. */
export type Rules<Fields> = { readonly [Name in keyof Fields]: (value: unknown) => boolean }

/** The members that the rules name, as far as they came. One that breaks its rule refuses the whole record. */
export function readFields<Fields extends object>(request: CloudRequest, rules: Rules<Fields>): Partial<Fields> {
  const record = readRecord<Fields>(request)
  const names = (Object.keys(rules) as (keyof Fields)[]).filter((name) => record[name] !== undefined)
  if (!names.every((name) => rules[name](record[name]))) throw new Refusal(400, 'validation_error')
  return Object.fromEntries(names.map((name) => [name, record[name]])) as Partial<Fields>
}
export const isText = (value: unknown): boolean => typeof value === 'string' && value.length <= 1000
export const isFlag = (value: unknown): boolean => typeof value === 'boolean'
export const isNumber = (value: unknown): boolean => typeof value === 'number'
export const isDay = (value: unknown): boolean => /^\d{4}-\d\d-\d\d$/.test(String(value)) && !!parseDate(String(value))
export const isOneOf =
  (choices: object) =>
  (value: unknown): boolean =>
    Object.values(choices).includes(value)

/** A whole number of the query, or null. */
export function readNumber({ query }: CloudRequest, name: string): number | null {
  const text = query.get(name)
  if (text === null) return null
  if (!/^-?\d{1,15}$/.test(text)) throw new Refusal(400, 'invalid_parameter')
  return Number(text)
}

/** A day "YYYY-MM-DD" of the query, or null. */
export function readDay({ query }: CloudRequest, name: string): string | null {
  const text = query.get(name)
  if (text !== null && !isDay(text)) throw new Refusal(400, 'invalid_parameter')
  return text
}

/** The two last numbers of "… LIMIT ? OFFSET ?". Without `most` a page can hold everything. */
export function readPage(request: CloudRequest, most = -1, usual = most): [limit: number, offset: number] {
  const limit = readNumber(request, 'limit') ?? usual
  const offset = readNumber(request, 'offset') ?? 0
  const isTooMuch = most >= 0 && limit > most
  if (offset < 0 || isTooMuch || (limit < 0 && limit !== usual)) throw new Refusal(400, 'validation_error')
  return [limit, offset]
}

/** For "… ORDER BY start ${readOrder(request)}". */
export function readOrder({ query }: CloudRequest, usual: 'ASC' | 'DESC' = 'DESC'): 'ASC' | 'DESC' {
  const text = query.get('order')
  if (text === null) return usual
  if (text !== 'asc' && text !== 'desc') throw new Refusal(400, 'invalid_parameter')
  return text === 'asc' ? 'ASC' : 'DESC'
}

/** Refuses a change that was made to an older version than the stored one. */
export function checkTag({ headers }: CloudRequest, stored: string): void {
  const known = headers['if-match']
  if (known && known !== stored) throw new Refusal(412, 'precondition_failed')
}

export const newTag = (): string => randomBytes(8).toString('hex')

/** The form of times that the servers make themselves, such as the one until which a list holds every change. */
export const serverTime = (date: DateTime): string => formatDate(date.toUTC(), 'YYYY-MM-DDTHH:mm:ss[Z]')
