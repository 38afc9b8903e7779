import { type DateTime, isoDay, parseDate } from '@/base/dates'
import { ActivityTrend } from '@/domain/entity/wellness/ActivityTrend'
import type { PulseInformationData } from '@/domain/entity/wellness/PulseInformationData'
import { WellnessActivityInformationData } from '@/domain/entity/wellness/WellnessActivityInformationData'
import { WellnessActivityUpdateStatus } from '@/domain/entity/wellness/WellnessActivityUpdateStatus'
import {
  clockSecond,
  DayOfHour,
  DayOfMin,
  DayOfSecond,
  DayOfSlot,
  HourOfSecond,
  MinOfSecond,
  PulseTimeMinute,
} from './dayParts'
import type { Maybe } from './Maybe'
import { createNumberList, createNumberListWithList, numberListToString, stringToNumberList } from './numberLists'
import { pulseTimeCorrection } from './pulseTimes'
import { isTimed, type TimedPulse } from './TimedPulse'

/** Outside these bounds the watch felt something else than a heart. */
const PulseMin = 28
const PulseMax = 240

/**
 * A day as its measurements tell it, given those that began on it or on the day before; null when there is none.
 * What runs past midnight is shared by both days.
 */
export function calcActivityTrend(
  targetDate: string,
  pulseInfoList: readonly PulseInformationData[],
): WellnessActivityInformationData | null {
  // It also puts the times right on which everything below rests.
  const pulses = createDayPulseList(targetDate, pulseInfoList)
  const measurements = measurementsOn(targetDate, pulseInfoList)
  if (!measurements.length) return null

  const { upperZoneLimit, lowerZoneLimit } = measurements.at(-1)!.info
  const day = Object.assign(new WellnessActivityInformationData(), {
    date: targetDate,
    pulseList: numberListToString(averagePulses(pulses)),
    activityTrendList: numberListToString(activitiesOf(measurements)),
    upperZoneLimit,
    lowerZoneLimit,
    // Nights are recorded apart.
    deepSleepDuration: 0,
    shallowSleepDuration: 0,
    updateStatus: WellnessActivityUpdateStatus.SYNCED,
  })
  for (const name of hourly) {
    const hours = inHours(measurements, name)
    day[`${name}List`] = numberListToString(hours)
    day[name] = sum(hours)
  }
  for (const name of daily) day[name] = sum(inHours(measurements, name))
  day.totalCalorieOut = day.exerciseCalorieOut! + day.restCalorieOut!
  return day
}

const hourly = ['exerciseCalorieOut', 'restCalorieOut', 'measureDuration', 'steps', 'estimateDistance'] as const
const daily = [
  'belowZoneDuration',
  'fatBurnZoneDuration',
  'aerobicZoneDuration',
  'anaerobicZoneDuration',
  'maximumZoneDuration',
  'physicalHighStressDuration',
  'physicalLowStressDuration',
  'mentalHighStressDuration',
  'mentalLowStressDuration',
] as const
type Amount = (typeof hourly | typeof daily)[number]

/** A pulse for each minute of the day, 0 for none; an empty list when nothing was measured at all. */
export function createDayPulseList(date: string, pulseInfoList: readonly PulseInformationData[]): number[] {
  pulseTimeCorrection(pulseInfoList)
  const measurements = measurementsOn(date, pulseInfoList)
  if (!measurements.length) return []
  const minutes = createNumberList(DayOfMin, 0)
  for (const measurement of measurements) {
    const { pulseList, measureCycle, measureDuration } = measurement.info
    // With too few samples nobody knows when they were taken.
    if (stringToNumberList(pulseList).length * measureCycle < measureDuration) continue
    for (const { second, value } of samplesOn(measurement, pulseList, measureCycle)) {
      if (value >= PulseMin && value <= PulseMax) minutes[slotOf(second, 1)] ||= value
    }
  }
  return minutes
}

/** By the time's own clock. */
export const timeToPulseListIndex = (time: DateTime, pulseTimeMinute: number): number =>
  slotOf(clockSecond(time) % DayOfSecond, pulseTimeMinute)

const slotOf = (second: number, minutes: number): number => Math.floor(second / (minutes * MinOfSecond))

/** Those that began on the day. */
export const narrowDownList = (
  targetDate: string,
  pulseInfoList: readonly PulseInformationData[],
): PulseInformationData[] =>
  pulseInfoList.filter((info) => info.startDatetime && isoDay(info.startDatetime) === targetDate)

/** Start and end in seconds after the midnight with which the day began on the measurement's own clock. */
interface Measurement {
  readonly info: TimedPulse
  readonly start: number
  readonly end: number
}

function measurementsOn(date: string, pulseInfoList: readonly PulseInformationData[]): Measurement[] {
  const midnight = clockSecond(parseDate(date)!)
  return pulseInfoList
    .filter(isTimed)
    .map((info) => {
      const start = clockSecond(info.startDatetime) - midnight
      // Without samples it has no length, but still its place.
      return { info, start, end: start + Math.max(info.measureDuration, 1) }
    })
    .filter(({ start, end }) => start < DayOfSecond && end > 0)
}

function samplesOn({ start, end }: Measurement, list: Maybe<string>, cycle: Maybe<number>) {
  if (!cycle) return []
  const last = Math.min(end, DayOfSecond)
  return stringToNumberList(list)
    .map((value, index) => ({ second: start + index * cycle, value }))
    .filter(({ second }) => second >= 0 && second < last)
}

/** The mean of each slot's minutes. */
const averagePulses = (minutes: readonly number[]): number[] =>
  Array.from({ length: DayOfSlot }, (_, slot) => {
    const felt = minutes.slice(slot * PulseTimeMinute, (slot + 1) * PulseTimeMinute).filter(Boolean)
    return felt.length && Math.round(sum(felt) / felt.length)
  })

function activitiesOf(measurements: readonly Measurement[]): ActivityTrend[] {
  const slots = createNumberListWithList(DayOfSlot)
  for (const measurement of measurements) {
    const { activityTrendList, trendMeasureCycle } = measurement.info
    for (const { second, value } of samplesOn(measurement, activityTrendList, trendMeasureCycle)) {
      if (value >= 0) slots[slotOf(second, PulseTimeMinute)].push(value)
    }
  }
  return slots.map(mostFrequent)
}

/** Of equals the one that comes first. */
function mostFrequent(values: readonly number[]): number {
  const countOf = (wanted: number) => values.filter((value) => value === wanted).length
  return [...new Set(values)].reduce(
    (best, value) => (countOf(value) > countOf(best) ? value : best),
    ActivityTrend.NONE,
  )
}

/** An amount counts evenly for the time of its measurement. Rounding the running sum keeps the total exact. */
function inHours(measurements: readonly Measurement[], name: Amount): number[] {
  let total = 0
  return Array.from({ length: DayOfHour }, (_, hour) => {
    const before = Math.round(total)
    for (const { info, start, end } of measurements) {
      const within = Math.min(end, (hour + 1) * HourOfSecond) - Math.max(start, hour * HourOfSecond)
      total += ((info[name] ?? 0) * Math.max(within, 0)) / (end - start)
    }
    return Math.round(total) - before
  })
}

const sum = (values: readonly number[]): number => values.reduce((total, value) => total + value, 0)
