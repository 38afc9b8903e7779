/*
 * Converts a day between the stored record, whose lists are comma-separated text, and the shown
 * one with number arrays, and fills in rest calories on the way. calorieResetting sends a copy
 * without slot lists to the shown form, has the refill work on it, converts it back and then
 * restores what the trip dropped. Both directions walk the same two tables of name pairs, so a
 * pair added there is converted both ways.
 */
import { parseDate } from '@/base/dates'
import { SexId as AppSexId } from '@/domain/entity/constant/settings'
import { ActivityTrend } from '@/domain/entity/wellness/ActivityTrend'
import { WellnessActivityInformationData } from '@/domain/entity/wellness/WellnessActivityInformationData'
import { ActivityTrendDto } from './ActivityTrendDto'
import { clockNow } from './clockDate'
import { DayOfHour, DayOfSlot } from './dayParts'
import { SexId } from './HalcyxConstants'
import { HalcyxDate } from './HalcyxDate'
import type { Maybe } from './Maybe'
import { createNumberList, numberListToString, stringToNumberList } from './numberLists'
import { refillActivityTrendRestCalorie } from './restCalories'

/** A day on which nothing was measured. */
export function getActivityTrendOfNullValue(date: string): WellnessActivityInformationData {
  const noHours = numberListToString(createNumberList(DayOfHour, 0))
  return Object.assign(new WellnessActivityInformationData(), {
    date,
    measureDurationList: noHours,
    // A day without any measured time would get no rest calories.
    measureDuration: 1,
    restCalorieOutList: noHours,
    restCalorieOut: 0,
    exerciseCalorieOutList: noHours,
    exerciseCalorieOut: 0,
  })
}

/** The day with the rest calories of every hour so far, measured or not. */
export function calorieResetting(
  wellnessActivityInfo: WellnessActivityInformationData,
  dateOfBirth: Maybe<string>,
  sex: Maybe<string | number>,
  height: Maybe<number>,
  weight: Maybe<number>,
  now = clockNow(),
): WellnessActivityInformationData {
  const { pulseList, activityTrendList } = wellnessActivityInfo
  // They only get their full length; to take them apart for a year of days costs more than all the rest.
  const slots = { pulseList: padded(pulseList), activityTrendList: padded(activityTrendList, ActivityTrend.NONE) }
  // The nulls come last and so replace the lists in the copy; the caller's record stays as it was.
  const rest = Object.assign(new WellnessActivityInformationData(), wellnessActivityInfo, noSlots)
  const day = convertWellnessActivityInfoToWebEntity(rest)
  const birthday = parseDate(dateOfBirth)
  // The sex is compared as text, so a number and its text are the same; whatever isn't male, null
  // included, goes on as female.
  const filled = refillActivityTrendRestCalorie(
    day,
    day.date,
    now,
    birthday && new HalcyxDate(birthday, true),
    height,
    weight,
    String(sex) === AppSexId.MALE ? SexId.MALE : SexId.FEMALE,
    null,
  )
  const kept = Object.fromEntries(onlyStored.map((name) => [name, wellnessActivityInfo[name]]))
  // The order matters: the converted record has lost activityId and the real slot lists, so the
  // kept members and the padded lists must be assigned after it.
  return Object.assign(convertWebEntityToWellnessActivityInfo(filled), kept, slots)
}

const noSlots = { pulseList: null, activityTrendList: null }

/**
 * Fills a list up to DayOfSlot entries without parsing it, by adding the missing value at the end.
 * A list that is long enough comes back as the same text, never cut.
 */
function padded(list: Maybe<string>, missing = 0): string {
  let known = list ? 1 : 0
  // After the last comma indexOf gives -1, which makes at 0 and ends the loop. "70,71" starts with
  // 1 known and finds one comma, so 2.
  for (let at = 0; list && (at = list.indexOf(',', at) + 1);) known++
  const rest = createNumberList(Math.max(DayOfSlot - known, 0), missing)
  // Without a list the rest has DayOfSlot entries, so the bare list is returned only when there is
  // one.
  return rest.length ? [...(list ? [list] : []), ...rest].join() : list!
}

const onlyStored = [
  'activityId',
  'deepSleepDuration',
  'shallowSleepDuration',
  'physicalHighStressDuration',
  'physicalLowStressDuration',
  'updateStatus',
  'lastUpdateDatetime',
] as const

/** What a stored day and a shown one call the same thing. */
const lists = [
  ['pulseList', 'pulse'],
  ['activityTrendList', 'activityTrend'],
  ['exerciseCalorieOutList', 'exerciseCalorieOut'],
  ['restCalorieOutList', 'restCalorieOut'],
  ['stepsList', 'steps'],
  ['estimateDistanceList', 'distance'],
] as const
/**
 * exerciseCalorieOut is the day's total in a stored day but the hourly list in a shown one, so the
 * two names of a pair can't be swapped or merged.
 */
const amounts = [
  ['exerciseCalorieOut', 'totalExerciseCalorieOut'],
  ['restCalorieOut', 'totalRestCalorieOut'],
  ['steps', 'totalSteps'],
  ['estimateDistance', 'totalDistance'],
  ['upperZoneLimit', 'upperZoneLimit'],
  ['lowerZoneLimit', 'lowerZoneLimit'],
  ['belowZoneDuration', 'belowZoneDuration'],
  ['fatBurnZoneDuration', 'fatBurnZoneDuration'],
  ['aerobicZoneDuration', 'aerobicZoneDuration'],
  ['anaerobicZoneDuration', 'anaerobicZoneDuration'],
  ['maximumZoneDuration', 'maximumZoneDuration'],
  ['deepSleepDuration', 'deepSleepDuration'],
  ['shallowSleepDuration', 'sleepSleepDuration'],
  ['mentalLowStressDuration', 'mentalLowStressDuration'],
  ['mentalHighStressDuration', 'mentalHighStressDuration'],
] as const

/** Only measured time changes its unit: seconds are stored, hundredths shown. */
export function convertWellnessActivityInfoToWebEntity(info: WellnessActivityInformationData): ActivityTrendDto {
  const day = new ActivityTrendDto()
  day.date = new HalcyxDate(parseDate(info.date)!, false)
  for (const [stored, shown] of lists) day[shown] = stringToNumberList(info[stored])
  for (const [stored, shown] of amounts) day[shown] = info[stored]
  day.duration = stringToNumberList(info.measureDurationList).map((seconds) => seconds * 100)
  // A duration of 0, null or undefined passes through as it is; 3600 becomes 360000.
  day.totalDuration = info.measureDuration && info.measureDuration * 100
  return day
}

export function convertWebEntityToWellnessActivityInfo(day: ActivityTrendDto): WellnessActivityInformationData {
  const info = new WellnessActivityInformationData()
  info.date = day.date.format('YYYY-MM-DD')
  for (const [stored, shown] of lists) info[stored] = numberListToString(day[shown] ?? [])
  for (const [stored, shown] of amounts) info[stored] = day[shown]
  info.measureDurationList = numberListToString((day.duration ?? []).map((hundredths) => hundredths / 100))
  info.measureDuration = day.totalDuration && day.totalDuration / 100
  // The sum needs the two amounts copied above. A stored total isn't carried over: 100 and 50 give
  // 150 whatever it was before.
  info.totalCalorieOut = (info.exerciseCalorieOut ?? 0) + (info.restCalorieOut ?? 0)
  return info
}
