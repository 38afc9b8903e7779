/*
 * Makes up a day of pulse measurement, the night before it and the plain steps and calories, out
 * of a table of habits by hour. An hour is filled minute by minute with states from its habit, and
 * both its summary and its log are derived from those minutes, so they agree. One `Chance` is
 * passed through the hours in order and then to the sleep. An additional draw anywhere therefore
 * changes whatever comes after it for the same seed.
 */
import { type DateTime, isoDay, parseDate } from '@/base/dates'
import { MeasurementLogMode } from '@/domain/entity/device/DeviceDataDefine'
import type { MeasurementLog, MeasurementSummary, SimpleDay, Sleep } from '@sandbox/watch/codec/records'
import { Chance } from './Chance'
import { average } from './laps'
import { person } from './person'
import { clockOf } from './span'

export interface MeasuredHour {
  readonly summary: MeasurementSummary
  /**
   * Its lists have 60 values each, one a minute, as the intervals in the summary say.
   */
  readonly log: MeasurementLog
}
export interface Day {
  /**
   * One fewer when the clocks go forward, so an index isn't always the hour of the day.
   */
  readonly hours: readonly MeasuredHour[]
  /** The night that ended on this day. */
  readonly sleep: Sleep
  /**
   * Has 24 hours even then, because it is made before the skipped hour is taken out.
   */
  readonly simpleDay: SimpleDay
}

/** What somebody is doing, in the watch's numbers: its trend and estimate, the pulse and the steps a minute. */
const states = {
  deepSleep: { trend: 0, estimate: 0, pulse: 51, pitch: 0 },
  lightSleep: { trend: 1, estimate: 0, pulse: 56, pitch: 0 },
  relaxed: { trend: 3, estimate: 0, pulse: 62, pitch: 0 },
  sitting: { trend: 4, estimate: 0, pulse: 68, pitch: 0 },
  busy: { trend: 5, estimate: 1, pulse: 84, pitch: 22 },
  tense: { trend: 6, estimate: 0, pulse: 88, pitch: 0 },
  walking: { trend: 5, estimate: 2, pulse: 104, pitch: 108 },
  exercising: { trend: 7, estimate: 5, pulse: 142, pitch: 90 },
}
type State = (typeof states)[keyof typeof states]

/**
 * Minutes are compared with these very objects, so a copy of a state would no longer be counted.
 */
const { deepSleep, lightSleep, relaxed, sitting, busy, tense, walking, exercising } = states
/**
 * States are drawn evenly from a list, so one that stands there twice comes twice as often: light
 * sleep in two draws of three.
 */
const night = [deepSleep, lightSleep, lightSleep]
const desk = [sitting, sitting, tense, relaxed, busy]
const evening = [relaxed, sitting, busy]
/** What each hour is made of. */
const habits: readonly (readonly State[])[] = [
  ...Array<State[]>(6).fill(night),
  [lightSleep, busy, relaxed],
  [busy, walking, sitting],
  ...Array<State[]>(4).fill(desk),
  [walking, sitting, relaxed],
  ...Array<State[]>(5).fill(desk),
  [walking, exercising, busy],
  ...Array<State[]>(4).fill(evening),
  [relaxed, lightSleep],
]

/** Somebody's day; the same date and seed give the same one. */
export function makeDay({ date, seed }: { date: DateTime; seed: number }): Day {
  const chance = new Chance(seed)
  const midnight = date.startOf('day')
  // Setting an hour that is skipped lands on the next one: 2 becomes 3 o'clock. The filter below
  // recognises it by that difference.
  const hours = habits.map((habit, hour) => makeHour(midnight.set({ hour }), habit, chance))
  return {
    // The hour that daylight saving skips doesn't exist.
    hours: hours.filter(({ summary }, hour) => parseDate(summary.startDateTime)!.hour === hour),
    sleep: makeSleep(midnight, chance),
    simpleDay: {
      date: isoDay(midnight),
      hours: hours.map(({ summary }) => ({
        step: summary.step,
        calorie: Math.round(summary.restCalorieOut + summary.exerciseCalorieOut),
      })),
    },
  }
}

/** The usual for the hour that begins then. */
export const makeUsualHour = (start: DateTime): MeasuredHour =>
  makeHour(start, habits[start.hour], new Chance(start.hour))

/**
 * Each zone reaches up to the next lower bound, which already belongs to the zone above: 125 still
 * burns fat, 126 is aerobic.
 */
const [fatBurnZoneLower, aerobicZoneLower, anaerobicZoneLower, maximumZoneLower] = [105, 126, 148, 170]

function makeHour(start: DateTime, habit: readonly State[], chance: Chance): MeasuredHour {
  const minutes: State[] = []
  while (minutes.length < 60) {
    // Stretches of 4 to 14 minutes in one state; the same state may be drawn again right after.
    minutes.push(...Array<State>(chance.whole(4, 14)).fill(habit[chance.whole(0, habit.length - 1)]))
  }
  // The last stretch may run over the hour, up to 73 minutes, and is cut off here.
  minutes.length = 60
  const pulse = minutes.map((state) => state.pulse + chance.whole(-4, 4))
  // States without steps stay at exactly 0 and use up no chance.
  const pitch = minutes.map((state) => state.pitch && state.pitch + chance.whole(-8, 8))
  const step = pitch.reduce((sum, steps) => sum + steps, 0)
  // Zones count while somebody is on the move, not while they sleep or sit.
  const moved = pulse.filter((_, minute) => [walking, exercising].includes(minutes[minute]))
  // With the present states, walking gives 100 to 108 beats and exercising 138 to 146, so the two
  // highest zones stay at 0.
  const secondsIn = (lower: number, upper: number) => 60 * moved.filter((rate) => rate >= lower && rate < upper).length
  const secondsOf = (...wanted: State[]) => 60 * minutes.filter((state) => wanted.includes(state)).length
  // Beats above 90, summed over the minutes; each is worth 0.13 kcal. Twenty minutes at 104 give
  // 20 * 14 = 280, which becomes 36.4 kcal.
  const exertion = pulse.reduce((sum, rate) => sum + Math.max(rate - 90, 0), 0)
  return {
    summary: {
      // An hour ends with its last second, so that each one belongs to a single day.
      ...clockOf(start, start.plus({ seconds: 3599 })),
      measurementMode: MeasurementLogMode.PULSE_MODE,
      measurementTime: 3600,
      fatBurnZoneUpper: aerobicZoneLower - 1,
      fatBurnZoneLower,
      basePulse: person.restingHeartRate,
      totalPulseCount: average(pulse) * 60,
      exerciseCalorieOut: Math.round(exertion * 1.3) / 10,
      restCalorieOut: 58.6,
      step,
      distance: Math.round(step * 0.72),
      easyZoneDuration: secondsIn(0, fatBurnZoneLower),
      fatBurnZoneDuration: secondsIn(fatBurnZoneLower, aerobicZoneLower),
      aerobicZoneDuration: secondsIn(aerobicZoneLower, anaerobicZoneLower),
      anaerobicZoneDuration: secondsIn(anaerobicZoneLower, maximumZoneLower),
      maximumZoneDuration: secondsIn(maximumZoneLower, Infinity),
      physicalHighStressDuration: secondsOf(exercising),
      physicalLowStressDuration: secondsOf(busy, walking),
      mentalHighStressDuration: secondsOf(tense),
      mentalLowStressDuration: secondsOf(relaxed),
      measurementIntervalPulse: 60,
      measurementIntervalAction: 60,
    },
    log: {
      pulse,
      actionAnalysis: minutes.map(({ estimate }) => estimate),
      trend: minutes.map(({ trend }) => trend),
      pitch,
    },
  }
}

function makeSleep(midnight: DateTime, chance: Chance): Sleep {
  // Between 22:50 and 23:55 on the evening before.
  const start = midnight.minus({ minutes: chance.whole(5, 70) })
  const end = midnight.set({ hour: 6, minute: chance.whole(5, 50) })
  // Time that really passed, so a night in which the clocks go forward is an hour shorter than
  // they suggest.
  const seconds = end.diff(start).as('seconds')
  const deepSleep = Math.round(seconds * chance.between(0.18, 0.3))
  const awakeSleep = 60 * chance.whole(2, 25)
  // Restless sleep takes what is left, so the three parts add up to the whole night: of 28800
  // seconds with 7200 deep and 600 awake, 21000 remain.
  return { ...clockOf(start, end), deepSleep, awakeSleep, restlessSleep: seconds - deepSleep - awakeSleep }
}
