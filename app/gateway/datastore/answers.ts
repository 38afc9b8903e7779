import { Base64 } from '@/base/Base64'

/** Writes answer nothing. */
export const nothing = (): null => null

/** For an answer that needs no reading: `asIs<number>`. */
export const asIs = <Value>(answer: Value): Value => answer

export const bytes = (text: string | null): ArrayBuffer | null => (text === null ? null : Base64.toArrayBuffer(text))
