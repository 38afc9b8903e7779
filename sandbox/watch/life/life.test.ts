/*
 * Checks that made-up workouts and days agree with themselves, whatever the seed happened to
 * bring. The first test goes through the sports one by one and compares laps, totals and series.
 * The others look at clocks: those of a paused run, of the legs of a triathlon, and of a day on
 * which daylight saving begins.
 */
import { expect, test } from 'vitest'
import { DateTime, parseDate } from '@/base/dates'
import { SmoothWorkoutEvent, SwimKind, SwimStyle } from '@/domain/entity/workout/workoutDefine'
import type { Workout } from '@sandbox/watch/codec/records'
import { makeDay } from './makeDay'
import { makeWorkout } from './makeWorkout'

const start = DateTime.fromISO('2024-05-03T07:10:00', { zone: 'Asia/Tokyo' })
/**
 * A numeric enum also lists its names among its values; only the numbers are sports.
 */
const everySport = Object.values(SmoothWorkoutEvent).filter((sport) => typeof sport === 'number')

test.each(everySport)('a workout of sport %i holds together', (sport) => {
  const recording = makeWorkout({ sport, start, seed: 7 })
  expect(makeWorkout({ sport, start, seed: 7 })).toEqual(recording)
  const workouts = 'legs' in recording ? recording.legs : [recording]
  for (const { information, laps, graph, track } of workouts) {
    const sum = (member: 'time' | 'timeCentisecond' | 'distance') =>
      laps.reduce((total, lap) => total + lap[member]!, 0)
    const seconds = information.measurementTime + information.measurementTimeCentisecond / 100
    // Laps cut their times down to whole hundredths, so their sum may fall a little short of the
    // total.
    expect(Math.abs(sum('time') + sum('timeCentisecond') / 100 - seconds)).toBeLessThan(1)
    // Distances get no such tolerance: the rounded laps must add up to the total exactly.
    expect(sum('distance')).toBe(information.distance)
    for (const { swimKind, swimStyle } of laps) {
      expect(swimStyle === SwimStyle.REST).toBe(swimKind === SwimKind.REST)
    }
    expect(laps.at(-1)!.endPoint).toBe(graph.times!.length)
    // Totals are plain numbers and `lapIndex` isn't kept per point, so both are left out. A track
    // of null adds nothing when spread.
    const series = Object.values({ ...graph, ...track }).filter(
      (value) => Array.isArray(value) && value !== graph.lapIndex,
    )
    expect(new Set(series.map((values) => (values as number[]).length)).size).toBe(1)
  }
})

test('a pause lengthens the workout and not its measured time; the legs of a triathlon follow each other', () => {
  const run = { sport: SmoothWorkoutEvent.RUN, start, seed: 1, distance: 12_000 }
  // Same seed and distance, so the pause is the only difference between the two.
  const [whole, paused] = [makeWorkout(run), makeWorkout({ ...run, pause: 300 })] as [Workout, Workout]
  // The distance is an exact multiple of the lap length, so no thirteenth lap may appear for a
  // rest of nothing.
  expect(paused.laps.length).toBe(12)
  expect(paused.information.measurementTime).toBe(whole.information.measurementTime)
  const ends = [whole, paused].map(({ information }) => parseDate(information.endDateTime)!)
  expect(ends[1].diff(ends[0]).as('seconds')).toBe(300)
  const session = makeWorkout({ sport: SmoothWorkoutEvent.MULTI_SPORTS, start, seed: 1 })
  const legs = 'legs' in session ? session.legs.map(({ information }) => information) : []
  expect(legs).toHaveLength(5)
  expect(legs.slice(1).map((leg) => leg.startDateTime)).toEqual(legs.slice(0, -1).map((leg) => leg.endDateTime))
})

test('the clocks of a day follow a change of daylight saving', () => {
  // In Paris the clocks jumped from 02:00 to 03:00 that night, so the sleep begins and ends with
  // different offsets while `timeZoneOffset` stays at 60.
  const { hours, sleep } = makeDay({ date: DateTime.fromISO('2024-03-31', { zone: 'Europe/Paris' }), seed: 1 })
  expect(sleep).toMatchObject({
    startDateTime: expect.stringMatching(/^2024-03-30T.*\+01:00$/),
    endDateTime: expect.stringMatching(/^2024-03-31T.*\+02:00$/),
    timeZoneOffset: 60,
  })
  expect(hours).toHaveLength(23)
  // Hour 2 is missing, so index 11 holds the hour that begins at 12:00.
  expect(hours[11].summary).toMatchObject({ endDateTime: '2024-03-31T12:59:59+02:00', timeZoneOffset: 60 })
})
