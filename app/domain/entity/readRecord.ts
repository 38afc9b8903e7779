import { Base64 } from '@/base/Base64'
import { JSONConverter, type Json } from '@/base/JSONConverter'

/** Makes of a member's plain value what the record holds; an absent member arrives as undefined. */
type Forms<Type> = { readonly [Name in keyof Type]?: (value: never) => Type[Name] }

/**
 * Fills a new record from the text in which it came. Members without a form stay as they are, unknown ones too.
 * Dates take `parseDate` as their form, which gives null for an absent one.
 */
export function readRecord<Type extends object>(record: Type, json: Json, forms: Forms<Type>): Type | null {
  const read = JSONConverter.toObject(record, json)
  if (!read) return null
  // Only the record's own members: an inner record may have some of the same name.
  for (const name of Object.keys(forms) as (keyof Type)[]) {
    const value = forms[name]!(read[name] as never)
    if (value !== undefined) read[name] = value
  }
  return read
}

/** The form of a member that is a record of its own, or a list of them. */
export const inner =
  <Inner>(read: (json: Json) => Inner) =>
  (value: object | null | undefined): Inner | undefined =>
    value === undefined ? undefined : read(value)

/** Reads a record that has nothing to convert. */
export const plain =
  <Type extends object>(Class: new () => Type) =>
  (json: Json): Type | null =>
    JSONConverter.toObject(new Class(), json)

export const listOf =
  <Item>(read: (json: Json) => Item | null) =>
  (json: Json): Item[] =>
    JSONConverter.toListObject(json, read)

export const bytes = (text: string | null | undefined): ArrayBuffer | null | undefined =>
  typeof text === 'string' ? Base64.toArrayBuffer(text) : text

/** The phone's database keeps yes and no as 1 and 0. */
export const flag = (value: unknown): boolean | null | undefined =>
  value === 1 ? true : value === 0 ? false : (value as boolean | null | undefined)
