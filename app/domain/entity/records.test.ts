/*
 * Feeds JSON text to the fromJSON of the records and checks what comes out: dates, inner lists,
 * flags and defaults. Two further tests call static helpers, one for time zone offsets and one
 * that turns the numbers of a day into null where its kind and flags leave nothing to tell.
 * Records of like shape share a table, so a new one is covered by adding a row.
 */
import { expect, test } from 'vitest'
import { parseDate } from '@/base/dates'
import { JSONConverter } from '@/base/JSONConverter'
import { SyncResultCode } from '@/domain/entity/backgroundSync/SyncResultCode'
import { SyncResultInformationData } from '@/domain/entity/backgroundSync/SyncResultInformationData'
import { ActivityGoalAchievementInfo } from '@/domain/entity/goal/ActivityGoalAchievementInfo'
import { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import { SupportActivitySetting } from '@/domain/entity/goal/SupportActivitySetting'
import { ActivityInformationData } from '@/domain/entity/wellness/ActivityInformationData'
import { ActivityInformationHourData } from '@/domain/entity/wellness/ActivityInformationHourData'
import { RealTimeProfileData } from '@/domain/entity/wellness/RealTimeProfileData'
import { AccessTokenInformationData } from './account/AccessTokenInformationData'
import { AccountInformationData } from './account/AccountInformationData'
import { ApplicationConfigData } from './account/ApplicationConfigData'
import { LoginInformationData } from './account/LoginInformationData'
import { ActivityDailySummaryInformationData } from './wellness/ActivityDailySummaryInformationData'
import { ActivityKind } from './wellness/ActivityKind'
import { MealDailyInformationData } from './wellness/MealDailyInformationData'
import { MealInformationData } from './wellness/MealInformationData'
import { PulseInformationData } from './wellness/PulseInformationData'
import { SleepDailyInformationData } from './wellness/SleepDailyInformationData'
import { SleepInformationData } from './wellness/SleepInformationData'
import { WellnessActivityInformationData } from './wellness/WellnessActivityInformationData'

test.each([
  { Record: LoginInformationData, dates: ['authDateTime'] },
  { Record: AccessTokenInformationData, dates: ['issueDate'] },
  { Record: AccountInformationData, dates: ['preInfoDatetime', 'lastLoginDatetime'] },
  { Record: ActivityGoalInformationData, dates: ['updateDatetime'] },
  { Record: ActivityInformationData, dates: ['updateDate'] },
  { Record: RealTimeProfileData, dates: ['updateDate'] },
  { Record: ActivityGoalAchievementInfo, dates: ['confirmedDate'] },
  { Record: SyncResultInformationData, dates: ['syncStartDatetime', 'syncEndDatetime'] },
  { Record: WellnessActivityInformationData, dates: ['lastUpdateDatetime'] },
  { Record: PulseInformationData, dates: ['startDatetime', 'endDatetime'] },
  { Record: SleepInformationData, dates: ['startDatetime', 'endDatetime'] },
  { Record: MealInformationData, dates: ['startDatetime'] },
])('$Record.name has its dates', ({ Record, dates }) => {
  const written = '2017-05-01T09:30:00-03:30'
  const record = Record.fromJSON(`{${dates.map((name) => `"${name}":"${written}"`).join()},"new":1}`)!
  expect(record).toBeInstanceOf(Record)
  // The expected value comes from parseDate too, so this checks that the member is converted at
  // all, not how the parser reads the offset.
  for (const name of dates) expect(record).toHaveProperty(name, parseDate(written))
  expect(record).toHaveProperty('new', 1)
  // An empty text is no failure: the record is still read, and only the date is null.
  expect(Record.fromJSON(`{"${dates[0]}":""}`)).toHaveProperty(dates[0], null)
  // JSON null gives no record at all, so callers must expect null.
  expect(Record.fromJSON('null')).toBeNull()
})

test.each([
  { Record: ActivityInformationData, list: 'hourItems', Item: ActivityInformationHourData },
  { Record: SleepDailyInformationData, list: 'sleepItems', Item: SleepInformationData },
  { Record: MealDailyInformationData, list: 'mealItems', Item: MealInformationData },
])('$Record.name has its items', ({ Record, list, Item }) => {
  const items = (json: string) => (Record.fromJSON(json) as unknown as Record<string, unknown[]>)[list]
  // The null between them is dropped: toMatchObject also compares the lengths of arrays, so three
  // entries would fail.
  expect(items(`{"${list}":[{"id":"a"},null,{"id":"b"}]}`)).toMatchObject([{ id: 'a' }, { id: 'b' }])
  // Plain objects would pass the check above, so the class of an item needs one of its own.
  expect(items(`{"${list}":[{}]}`)[0]).toBeInstanceOf(Item)
  expect(items(`{"${list}":[]}`)).toEqual([])
})

test('yes and no come as numbers and go as what they are', () => {
  const seen = ActivityGoalAchievementInfo.fromJSON('{"stepConfirmed":1,"exerciseConfirmed":0}')!
  // The absent confirmedDate is written as null, since its form gives null for an absent value,
  // while the absent calorieConfirmed is left out.
  expect(JSONConverter.toJSON(seen)).toBe('{"stepConfirmed":true,"exerciseConfirmed":false,"confirmedDate":null}')
  // Only 1 and 0 stand for yes and no; another number stays as it came.
  expect(ActivityGoalAchievementInfo.fromJSON('{"calorieConfirmed":2}')).toMatchObject({ calorieConfirmed: 2 })
  const wanted = '{"canNotifyAchievement":0,"canNotifyProgress":1}'
  expect(SupportActivitySetting.fromJSON(wanted)).toEqual({ canNotifyAchievement: false, canNotifyProgress: true })
})

test('a synchronisation went well until something says otherwise', () => {
  // A code that isn't in the text keeps the value a new record starts with.
  expect(SyncResultInformationData.fromJSON('{}')!.syncResultCode).toBe(SyncResultCode.SUCCESS)
  expect(SyncResultInformationData.fromJSON('{"syncResultCode":144}')!.syncResultCode).toBe(SyncResultCode.CANCEL)
})

test('time zones have one offset all year', () => {
  // Minutes east of UTC. Vancouver and Sydney have the offsets of their winters: -8 × 60 = -480
  // and 10 × 60 = 600. Names in Etc have the sign turned round, so GMT+12 lies 12 hours west, at
  // -720.
  const offsets = { 'Asia/Kathmandu': 345, 'Etc/GMT+12': -720, 'America/Vancouver': -480, 'Australia/Sydney': 600 }
  for (const [zone, offset] of Object.entries(offsets))
    expect(ApplicationConfigData.getTimeZoneOffset(zone)).toBe(offset)
  // Names have to match in case as well. "constructor" is a member that plain objects inherit, so
  // a bare lookup in one would find a function instead of nothing.
  for (const unknown of ['UTC', 'asia/tokyo', 'constructor', '', null]) {
    expect(ApplicationConfigData.getTimeZoneOffset(unknown)).toBe(0)
  }
})

/**
 * A row clears or keeps each of these groups as a whole. calorieIn stands alone: in these rows it
 * stays only where isMealFlag is set.
 */
const pulse = ['exerciseCalorieOut', 'restCalorieOut', 'mentalLowStressDuration']
const activity = ['totalCalorieOut', 'steps', 'estimateDistance']
const sleep = ['deepSleepDuration', 'shallowSleepDuration']
test.each([
  { kind: ActivityKind.SIMPLE, flags: ['isSimpleActivityFlag', 'isMealFlag'], cleared: [...pulse, ...sleep] },
  { kind: ActivityKind.NONE, flags: [], cleared: [...pulse, ...activity, ...sleep, 'calorieIn'] },
  { kind: ActivityKind.WELLNESS, flags: [], cleared: [...sleep, 'calorieIn'] },
  { kind: ActivityKind.WELLNESS, flags: ['isSleepFlag', 'isMealFlag'], cleared: [] },
])('a day of kind $kind with $flags has no $cleared', ({ kind, flags, cleared }) => {
  const values = [...pulse, ...activity, ...sleep, 'calorieIn']
  const summary = Object.assign(new ActivityDailySummaryInformationData(), { activityKind: kind })
  // The values start at 0, which is a measurement and not the same as null: only the cleared ones
  // may change.
  Object.assign(summary, Object.fromEntries([...values.map((name) => [name, 0]), ...flags.map((name) => [name, true])]))
  // Changes the summary itself, so the checks below read the same object.
  ActivityDailySummaryInformationData.setNumberNullValue(summary)
  for (const name of values) expect(summary, name).toHaveProperty(name, cleared.includes(name) ? null : 0)
})
