import { Base64 } from '@/base/Base64'
import type { AppInformation } from '@/base/shell'

/** Where the pages reach the phone. */
export const shellPath = '/native-shell'
/** Why a connection ends: the phone is open in another tab. */
export const replaced = 4001

export interface CallMessage {
  readonly id: number
  readonly service: string
  readonly action: string
  readonly args: unknown[]
}
export interface AnswerMessage {
  readonly id: number
  readonly succeeded: boolean
  /** Listeners are answered many times. */
  readonly more: boolean
  readonly value: unknown
}
/** The first thing that a page hears. */
export interface GreetingMessage {
  readonly platform: string
  readonly osVersion: string
  readonly app: AppInformation
}

const bytesMark = 'bytes in Base64'

/** JSON with byte buffers. */
export const pack = (message: unknown): string =>
  JSON.stringify(message, (_, value: unknown) => {
    if (value instanceof ArrayBuffer) return { [bytesMark]: Base64.fromArrayBuffer(value) }
    return value instanceof Uint8Array ? { [bytesMark]: Base64.uint8ToBase64(value) } : value
  })

const restoreBytes = (_: string, value: unknown): unknown =>
  value !== null && typeof value === 'object' && bytesMark in value
    ? Base64.toArrayBuffer(value[bytesMark] as string)
    : value

/** To look at every value takes many times as long as to read the text, and few texts hold bytes. */
export const unpack = <Message>(text: string): Message =>
  JSON.parse(text, text.includes(bytesMark) ? restoreBytes : undefined) as Message
