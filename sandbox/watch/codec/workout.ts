/*
 * Carries a workout, or a whole session with its legs, as one packet.
 */
import { pack, unpack } from './packet'
import type { Recording } from './records'

export const writeWorkout = (recording: Recording): Uint8Array<ArrayBuffer> => pack('W', recording)

export const readWorkout = (bytes: Uint8Array): Recording => unpack<Recording>('W', bytes)
