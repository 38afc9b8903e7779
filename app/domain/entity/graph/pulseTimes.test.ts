/*
 * Checks how start, end and duration of a pulse measurement are fitted to its samples and its
 * cycle. The tables take one step at a time, the last test runs the whole chain. The steps write
 * into the record they are given, so a fresh one is built for a case and read afterwards.
 */
import { expect, test } from 'vitest'
import { parseDate, recordText } from '@/base/dates'
import { PulseInformationData } from '@/domain/entity/wellness/PulseInformationData'
import { PulseMeasureMode } from '@/domain/entity/wellness/PulseMeasureMode'
import { ActivityTrendUtil } from './ActivityTrendUtil'
import type { TimedPulse } from './TimedPulse'

const { PULSE, SIMPLE } = PulseMeasureMode

const measured = (start: string, end: string, members: Partial<PulseInformationData> = {}): TimedPulse =>
  Object.assign(new PulseInformationData(), {
    startDatetime: parseDate(`2024-05-01T${start}+09:00`)!,
    endDatetime: parseDate(`2024-05-01T${end}+09:00`)!,
    measureMode: PULSE,
    measureCycle: 60,
    measureDuration: 0,
    ...(members as Partial<TimedPulse>),
  })
const samples = (count: number): string => Array.from({ length: count }, () => 70).join()
const times = ({ startDatetime, endDatetime }: PulseInformationData) =>
  [startDatetime, endDatetime].map((date) => recordText(date!).slice(11, 19))

// With a cycle of 2, 250 samples cover 500 of the 600 seconds and decide. 310 would cover 620, so
// the elapsed time counts instead, and 601 is filled up to 602. Outside PULSE the number of
// samples plays no part.
test.each([
  [600, PULSE, 2, 250, 500],
  [600, PULSE, 2, 300, 600],
  [600, PULSE, 2, 310, 600],
  [601, PULSE, 2, 310, 602],
  [601, SIMPLE, 60, 1, 660],
  [601, undefined, 60, 1, 660],
])(
  '%i seconds in mode %s with a sample every %i seconds, %i in all, last %i',
  (seconds, mode, cycle, count, lasted) => {
    const pulse = measured('10:00:00', '10:00:00', {
      measureMode: mode,
      measureCycle: cycle,
      pulseList: samples(count),
    })
    pulse.endDatetime = pulse.startDatetime.plus({ seconds })
    ActivityTrendUtil.setDuration(pulse)
    expect(pulse.measureDuration).toBe(lasted)
  },
)

// Only the first row moves: 300 seconds from 10:00:00 on end at 10:05:00. The others touch a full
// hour or stay within one.
test.each([
  ['09:58:30', '10:03:30', ['10:00:00', '10:05:00']],
  ['10:00:00', '11:00:00', ['10:00:00', '11:00:00']],
  ['09:58:30', '09:59:50', ['09:58:30', '09:59:50']],
  ['08:30:00', '10:00:00', ['08:30:00', '10:00:00']],
])('from %s to %s', (start, end, expected) => {
  const pulse = measured(start, end, { measureDuration: 300 })
  ActivityTrendUtil.timeStraddleCorrection(pulse)
  expect(times(pulse)).toEqual(expected)
})

test.each([
  [60, '10:06:00'],
  [5, '10:05:25'],
  [2, '10:05:26'],
])('with a cycle of %i seconds 10:05:25 becomes %s', (measureCycle, end) => {
  const pulse = measured('10:00:00', '10:05:25', { measureCycle })
  ActivityTrendUtil.lackSecondsCorrection(pulse)
  expect(times(pulse)[1]).toBe(end)
})

// The remainder keeps the sign of the duration: -5 % 60 is -5, and 60 + 5 makes 65.
test.each([
  [125, 60, 55],
  [120, 60, 0],
  [-5, 60, 65],
])('%i seconds in cycles of %i lack %i', (duration, cycle, lack) => {
  expect(ActivityTrendUtil.getLackSecond(duration, cycle)).toBe(lack)
})

// Such records have to be passed over. With a cycle of 0 the five samples would last 0 seconds,
// and both times would end up at 10:00:00.
test('without a cycle the times stay', () => {
  for (const measureCycle of [0, null, undefined]) {
    const pulse = measured('09:58:30', '10:03:30', { measureCycle, pulseList: samples(5) })
    ActivityTrendUtil.pulseTimeCorrection([pulse])
    expect([...times(pulse), pulse.measureDuration]).toEqual(['09:58:30', '10:03:30', 0])
  }
})
