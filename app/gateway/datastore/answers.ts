import { Base64 } from '@/base/Base64'
import type { Json } from '@/base/JSONConverter'

/** Writes answer nothing. */
export const nothing = (): null => null

/** For an answer that needs no reading: `asIs<number>`. */
export const asIs = <Value>(answer: Value): Value => answer

export const bytes = (text: string | null): ArrayBuffer | null => (text === null ? null : Base64.toArrayBuffer(text))

/** Some lists come as plain objects and not as text. */
export const rowsOf =
  <Type>(read: (json: Json) => Type | null) =>
  (rows: object[]): Type[] =>
    rows.map((row) => read(row)!)
