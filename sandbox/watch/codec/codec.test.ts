/*
 * Sends made-up records through the codecs and back, then feeds the readers bytes they must
 * refuse. The session, the hours and the simple day are made once from fixed seeds and shared by
 * both tests, which only read them.
 */
import { expect, test } from 'vitest'
import { DateTime } from '@/base/dates'
import { SmoothWorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { makeDay } from '@sandbox/watch/life/makeDay'
import { makeWorkout } from '@sandbox/watch/life/makeWorkout'
import { readPulses, writeMeasurementLog, writeMeasurementSummary } from './pulses'
import { readSimpleDay, writeSimpleDay } from './simpleDay'
import { readWorkout, writeWorkout } from './workout'

const start = DateTime.fromISO('2024-05-03T07:10:00', { zone: 'Asia/Tokyo' })
const session = makeWorkout({ sport: SmoothWorkoutEvent.MULTI_SPORTS, start, seed: 1 })
const { hours, simpleDay } = makeDay({ date: start, seed: 1 })

test('what is read is what was written', () => {
  expect(readWorkout(writeWorkout(session))).toEqual(session)
  expect(readSimpleDay(writeSimpleDay(simpleDay))).toEqual(simpleDay)
  const { summary, log } = hours[7]
  // The log follows with nothing between, because its place is found from the length in the
  // summary's header.
  const upload = Buffer.concat([writeMeasurementSummary(summary), writeMeasurementLog(log)])
  expect(readPulses(upload)).toEqual({ summary, log })
})

test('bytes that are cut, damaged or of another kind are no record', () => {
  const bytes = writeWorkout(session)
  // One flipped bit leaves the kind and the length intact, so only zlib's checksum is sure to
  // notice it.
  const damaged = bytes.with(bytes.length >> 1, bytes[bytes.length >> 1] ^ 1)
  for (const wrong of [bytes.subarray(0, -1), damaged, new Uint8Array(), writeMeasurementLog(hours[0].log)]) {
    expect(() => readWorkout(wrong)).toThrow()
  }
  expect(() => readPulses(writeMeasurementSummary(hours[0].summary))).toThrow()
  // Zeros have the right size, so it is the date "00-00-00" that gets refused.
  expect(() => readSimpleDay(new Uint8Array(400))).toThrow()
})
