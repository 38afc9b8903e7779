import { Base64 } from '@/base/Base64'
import { JSONConverter } from '@/base/JSONConverter'

/** Makes a result of a reply, or throws when the reply can't be read. */
export type Reader<Result> = (reply: unknown) => Result
type Fields = Readonly<Record<string, unknown>>
/** What becomes of members, wherever they stand in the reply. */
type Forms = Readonly<Record<string, (value: unknown) => unknown>>

export const asItIs = <Result>(reply: unknown): Result => reply as Result
export const nothing = (): void => {}

/** Nothing is an answer too. */
export function readObject(reply: unknown): Fields | null {
  const read: unknown = JSON.parse((reply as string | undefined) ?? 'null')
  if (typeof read !== 'object' || Array.isArray(read)) throw new TypeError('Expected a record')
  return read as Fields | null
}

export const recordOf =
  <Type extends object>(Class: new () => Type, forms: Forms = {}): Reader<Type | null> =>
  (reply) => {
    const json = readObject(reply) && (reply as string)
    const convert = (name: string, value: unknown) => (Object.hasOwn(forms, name) ? forms[name](value) : value)
    return JSONConverter.toObject(new Class(), json, convert, ['byteData'])
  }

export const readBytes = (reply: unknown): ArrayBuffer => Base64.toArrayBuffer(readText(reply))

/** Numbers joined by ",". */
export const readNumbers = (reply: unknown): number[] => JSON.parse(`[${readText(reply)}]`) as number[]

/** A member by its number. The same number as text is none. */
export const memberOf =
  <Member extends number>(members: object, otherwise: Member) =>
  (value: unknown): Member =>
    typeof value === 'number' && Object.hasOwn(members, value) ? (value as Member) : otherwise

function readText(reply: unknown): string {
  if (typeof reply !== 'string') throw new TypeError('Expected a text')
  return reply
}
