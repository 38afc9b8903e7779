/*
 * Times the reading of 10,000 dates and of 10,000 nested records, keeping the best of fifteen runs
 * for each.
 */
import { parseDate } from '@/base/dates'
import { JSONConverter } from '@/base/JSONConverter'

/** Milliseconds of the quickest of several runs; the others were disturbed. */
function quickest(act: () => void): number {
  const times = Array.from({ length: 15 }, () => {
    const start = performance.now()
    act()
    return performance.now() - start
  })
  return Math.min(...times)
}

export default function measure(): [string, number, string, number][] {
  // Each date is a minute after the one before, from 2017-05-01T00:00:00+09:00 to
  // 2017-05-07T22:39:00+09:00, so no text comes twice.
  const dates = Array.from(
    { length: 10_000 },
    (_, minute) => new Date(Date.UTC(2017, 4, 1, 0, minute)).toISOString().slice(0, 19) + '+09:00',
  )
  const workout = {
    name: 'Morning run',
    distance: 8420,
    laps: Array.from({ length: 8 }, (_, lap) => ({ lap, time: 301 })),
  }
  // Written before the clock starts, so only reading is timed.
  const list = JSONConverter.toJSON(Array.from({ length: 10_000 }, () => workout))
  return [
    ['Read 10,000 dates', quickest(() => dates.forEach(parseDate)), 'ms', 30],
    [
      'Read 10,000 records with eight laps each',
      quickest(() => JSONConverter.toListObject(list, (json) => JSONConverter.toObject({}, json))),
      'ms',
      400,
    ],
  ]
}
