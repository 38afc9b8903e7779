/*
 * Sums up one day's measurements as totals, comma-joined hourly lists and comma-joined ten-minute
 * lists. Hourly values are grouped by the start of a measurement, while pulse and activity
 * readings are each placed at their own time.
 */
import type { Pulse } from './pulses'

const slotSeconds = 600

/** Each total of the day and its value for each hour. */
const hourly = {
  exercise_calorie_out: (pulse: Pulse) => pulse.exercise_calorie_out,
  rest_calorie_out: (pulse: Pulse) => pulse.total_calorie_out - pulse.exercise_calorie_out,
  duration: (pulse: Pulse) => pulse.measure_duration,
  steps: (pulse: Pulse) => pulse.step,
  // Centimetres.
  distance: (pulse: Pulse) => pulse.distance * 100,
}

const durations = [
  'below_zone_duration',
  'fat_burn_zone_duration',
  'aerobic_zone_duration',
  'anaerobic_zone_duration',
  'maximum_zone_duration',
  'mental_high_stress_duration',
  'mental_low_stress_duration',
] as const

const sum = (values: readonly number[]): number => values.reduce((total, value) => total + value, 0)

/** A day as its measurements tell it: by hours, and by slots of ten minutes. */
export function wellnessDay(date: string, pulses: readonly Pulse[]) {
  // A measurement counts wholly in the hour it starts: one from 08:50 to 09:20 belongs to 8.
  const byHour = Array.from({ length: 24 }, (_, hour) =>
    pulses.filter((pulse) => Number(pulse.start_time.slice(0, 2)) === hour),
  )
  // There must be at least one measurement; the limits are those of the last in the list.
  const { upper_zone_limit, lower_zone_limit } = pulses.at(-1)!
  const hours = Object.entries(hourly).flatMap(([name, valueOf]) => {
    // Rounding comes before the total, so the total equals the sum of the listed hours: 0.4 in
    // each of two hours gives 0, not 1.
    const values = byHour.map((measured) => Math.round(sum(measured.map(valueOf))))
    return [
      [name, values.join()],
      [`total_${name}`, sum(values)],
    ]
  })
  return {
    date,
    pulse: inSlots(pulses, 'pulse', 'measure_cycle', averagePulse),
    activity_trend: inSlots(pulses, 'activity_trend', 'trend_measure_cycle', mostFrequent),
    ...(Object.fromEntries(hours) as Record<string, string | number>),
    upper_zone_limit,
    lower_zone_limit,
    ...Object.fromEntries(durations.map((name) => [name, sum(pulses.map((pulse) => pulse[name]))])),
  }
}

function inSlots(
  pulses: readonly Pulse[],
  list: 'pulse' | 'activity_trend',
  cycle: 'measure_cycle' | 'trend_measure_cycle',
  valueOf: (values: readonly number[]) => number,
): string {
  // 144 slots of 600 seconds make 24 hours.
  const slots = Array.from({ length: 144 }, (): number[] => [])
  for (const pulse of pulses) {
    const [hours, minutes, seconds] = pulse.start_time.split(':').map(Number)
    const start = hours * 3600 + minutes * 60 + seconds
    // An empty text is caught first, since splitting it would give one value that reads as 0. From
    // 10:05:00, second 36300, with a cycle of 60, reading 4 falls into slot 60 and reading 5 into
    // slot 61.
    for (const [index, value] of (pulse[list] ? pulse[list].split(',') : []).entries()) {
      // What runs past midnight has no slot here.
      slots[Math.floor((start + index * pulse[cycle]) / slotSeconds)]?.push(Number(value))
    }
  }
  return slots.map(valueOf).join()
}

/** Outside these bounds the watch felt something else than a heart. 0 is no pulse. */
function averagePulse(values: readonly number[]): number {
  const felt = values.filter((value) => value >= 28 && value <= 240)
  // With nothing felt, the length 0 itself is the result, which avoids dividing by zero.
  return felt.length && Math.round(sum(felt) / felt.length)
}

/** -1 is none. */
function mostFrequent(values: readonly number[]): number {
  const countOf = (wanted: number) => values.filter((value) => value === wanted).length
  // Only a greater count replaces the best, so on a tie the earlier value stays: 2,3,3,2 gives 2.
  return values.reduce((best, value) => (countOf(value) > countOf(best) ? value : best), -1)
}
