import { DateTime, parseDate } from '@/base/dates'
import { SexId as AppSexId } from '@/domain/entity/constant/settings'
import { WellnessActivityInformationData } from '@/domain/entity/wellness/WellnessActivityInformationData'
import { ActivityTrendDto } from './ActivityTrendDto'
import { DayOfHour } from './dayParts'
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
): WellnessActivityInformationData {
  const day = convertWellnessActivityInfoToWebEntity(wellnessActivityInfo)
  const birthday = parseDate(dateOfBirth)
  const filled = refillActivityTrendRestCalorie(
    day,
    day.date,
    // The day has no zone of its own, so the phone's clock stands for the time.
    new HalcyxDate(DateTime.now().setZone('utc', { keepLocalTime: true }).startOf('second'), true),
    birthday && new HalcyxDate(birthday, true),
    height,
    weight,
    String(sex) === AppSexId.MALE ? SexId.MALE : SexId.FEMALE,
    null,
  )
  const kept = Object.fromEntries(onlyStored.map((name) => [name, wellnessActivityInfo[name]]))
  return Object.assign(convertWebEntityToWellnessActivityInfo(filled), kept)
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
  info.totalCalorieOut = (info.exerciseCalorieOut ?? 0) + (info.restCalorieOut ?? 0)
  return info
}
