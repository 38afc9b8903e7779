/*
 * Fills the memory of a simulated watch with a chosen kind of contents. fill empties the lists of
 * records and hands the watch to one of the fillers, which make workouts and days and store them
 * through keepWorkout and keep. Those number the records in the order they arrive, so the fillers
 * go from the oldest to the newest. Start times are counted back from now, and seeds come from the
 * same counts or are fixed.
 */
import { parseDate, recordText, type DateTime } from '@/base/dates'
import { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import { SmoothWorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { Recording, Session, Sleep, Workout } from '@sandbox/watch/codec/records'
import { writeWorkout } from '@sandbox/watch/codec/workout'
import { makeDay } from '@sandbox/watch/life/makeDay'
import { makeWorkout, type Wish } from '@sandbox/watch/life/makeWorkout'
import type { Model } from './catalogue'
import type { Entry } from './Drawer'
import { newWatch, type Stored, type Watch } from './state'

const { RUN, WALK, BIKE, TRAILRUN, POOL_SWIM, MULTI_SPORTS } = SmoothWorkoutEvent

type Fill = (watch: Watch, model: Model, now: DateTime) => void
const fillers = {
  /** As it leaves the shop: nobody's, and empty. */
  new(watch, model, now) {
    // Object.assign below replaces members but removes none, so the owner has to be deleted by
    // hand.
    delete watch.userID
    // Where the watch lies is no part of its memory, so both values outlive the reset.
    const { isInRange, isOnCradle } = watch
    Object.assign(watch, newWatch(model, now), { isInRange, isOnCradle })
  },
  week(watch, { abilities }, now) {
    const wishes: readonly [daysAgo: number, hour: number, wish: Omit<Wish, 'start' | 'seed'>][] = [
      [7, 7, { sport: RUN }],
      [6, 19, { sport: POOL_SWIM }],
      [5, 6, { sport: RUN, distance: 12_000, pause: 240 }],
      [4, 8, { sport: MULTI_SPORTS }],
      [3, 18, { sport: WALK }],
      [2, 7, { sport: BIKE }],
      [1, 16, { sport: TRAILRUN }],
    ]
    for (const [daysAgo, hour, wish] of wishes) {
      const start = now.minus({ days: daysAgo }).set({ hour, minute: 12, second: 0, millisecond: 0 })
      keepWorkout(watch, makeWorkout({ ...wish, start, seed: daysAgo }))
    }
    // Nine days, the oldest first; day 0 is today and is filled up to now.
    for (let daysAgo = 8; daysAgo >= 0; daysAgo--) liveDay(watch, abilities, now, daysAgo)
  },
  /** More workouts than the app takes over at once. */
  full(watch, _, now) {
    // One run every 8 hours, which reaches back 100 days.
    for (let count = 300; count > 0; count--) {
      const start = now.minus({ hours: 8 * count }).startOf('hour')
      keepWorkout(watch, makeWorkout({ sport: RUN, start, seed: count, distance: 1000 }))
    }
  },
  /** What should never come from a watch, and does. */
  odd(watch, _, now) {
    const at = (hoursAgo: number) => now.minus({ hours: hoursAgo }).startOf('hour')
    // Equal hours mean an equal start and seed, so the two calls in one line below ask for the
    // same run: one gives the span, the other the bytes.
    const run = (hoursAgo: number) =>
      makeWorkout({ sport: RUN, start: at(hoursAgo), seed: hoursAgo, distance: 2000 }) as Workout
    const triathlon = makeWorkout({ sport: MULTI_SPORTS, start: at(30), seed: 1 }) as Session
    const withoutZones = triathlon.legs.map((leg) => ({ ...leg, zones: undefined as never }))
    keepWorkout(watch, run(60), writeWorkout(withNumbers(run(60), 1e12)))
    keepWorkout(watch, run(50), writeWorkout(withNumbers(run(50), -1e12)))
    keepWorkout(watch, triathlon, writeWorkout({ ...triathlon, legs: withoutZones }))
    // The span stays readable while the bytes run backwards.
    keepWorkout(watch, run(20), writeWorkout(run(20)).reverse())
    // Two that began in the same second.
    keepWorkout(watch, run(10))
    keepWorkout(watch, makeWorkout({ sport: WALK, start: at(10), seed: 2, distance: 800 }))
  },
} satisfies Record<string, Fill>

/** What the memory can be filled with. */
export type Contents = keyof typeof fillers

export function fill({ watch, model }: Entry, kind: Contents, now: DateTime): void {
  // Emptying the lists also lets the numbering start at 1 again. The owner and the settings stay,
  // except with "new".
  Object.assign(watch, { workouts: [], simpleDays: [], measurements: [], sleeps: [] } satisfies Partial<Watch>)
  fillers[kind](watch, model, now)
}

/**
 * The bytes may be handed in apart from the recording, so that the span and the content can
 * disagree, as "odd" needs.
 */
export function keepWorkout(watch: Watch, recording: Recording, bytes = writeWorkout(recording)): void {
  // A session has legs and no event of its own; a single workout names its event.
  keep(watch.workouts, {
    event: 'legs' in recording ? MULTI_SPORTS : recording.information.event,
    span: recording.information,
    bytes: Buffer.from(bytes).toString('base64'),
  })
}

/** A new record gets the next place. */
export function keep<Record>(records: Stored<Record>[], record: Record): void {
  records.push({ ...record, index: (records.at(-1)?.index ?? 0) + 1, flag: UploadFlagDefine.NOT_UPLOADED })
}

/** A whole day, but for the night three days ago in which the watch lay on the table. */
function liveDay(watch: Watch, abilities: Model['abilities'], now: DateTime, daysAgo: number): void {
  const { hours, sleep, simpleDay } = makeDay({ date: now.minus({ days: daysAgo }), seed: daysAgo })
  // Today is not over, so it has no simple day yet.
  if (abilities.includes('simpleActivity') && daysAgo > 0) {
    keep(watch.simpleDays, simpleDay)
  }
  if (!abilities.includes('measurement')) return
  for (const hour of hours) {
    const end = parseDate(hour.summary.endDateTime)!
    const isOff = (daysAgo === 3 && end.hour >= 21) || (daysAgo === 2 && end.hour < 8)
    // Hours that have not ended by now are left out, which cuts today short.
    if (end < now && !isOff) keep(watch.measurements, hour)
  }
  const isOver = parseDate(sleep.endDateTime)! < now
  // The sleep of two days ago is missing, as the watch was off that night.
  if (isOver && daysAgo !== 2) {
    keep(watch.sleeps, daysAgo === 5 ? intoSummerTime(sleep) : sleep)
  }
}

/**
 * The night ends at the same instant but with an offset one hour larger: 07:00 at 120 minutes
 * becomes 08:00 at 180.
 */
function intoSummerTime(sleep: Sleep): Sleep {
  const end = parseDate(sleep.endDateTime)!
  return { ...sleep, endDateTime: recordText(end.toUTC(end.offset + 60)) }
}

/** The same workout with one absurd number in every place. */
function withNumbers(workout: Workout, number: number): Workout {
  // The reviver meets each value of a fresh copy, so the workout passed in stays as it was. Texts,
  // booleans and nulls are kept.
  const odd = JSON.parse(JSON.stringify(workout), (_, value: unknown) =>
    typeof value === 'number' ? number : value,
  ) as Workout
  // Graph and track keep their real numbers; the rest carries the absurd one.
  return { ...odd, graph: workout.graph, track: workout.track }
}
