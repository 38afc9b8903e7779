/*
 * Runs the datastore's operations against the sandbox's phone database, mostly writing on the main
 * page and reading on the background one. One table drives those that come as a pair of `set` and
 * `get`, with their names put together from a common stem. The tests after it cover what such a
 * pair can't show: order, filters, counting, merging, platforms and deleting a user. Many rows of
 * the table hang on a workout, a session or a measurement, which are stored before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { parseDate } from '@/base/dates'
import { SyncResultCode } from '@/domain/entity/backgroundSync/SyncResultCode'
import { CountryCode, type SexId } from '@/domain/entity/constant/settings'
import { CachedMapType } from '@/domain/entity/workout/CachedMapType'
import { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { withDatastore } from '@sandbox/phone/database/withDatastore'
import type { Operation } from './operation'

const { its, datastore, main, background } = withDatastore()
/**
 * The table looks operations up by names built at run time. The type admits undefined, since not
 * every stem has a `delete` or a `clear`.
 */
const operations = datastore as unknown as Readonly<Record<string, Operation<unknown[], unknown> | undefined>>

const date = parseDate('2024-05-01T09:30:00+09:00')!
/**
 * Has a fraction of a second, so a conversion that drops milliseconds would show.
 */
const instant = parseDate('2024-05-01T00:30:00.250Z')!
/**
 * The smallest byte, the first with its top bit set and the largest: a detour through text or
 * signed numbers would change them.
 */
const bytes = Uint8Array.from([0, 128, 255]).buffer
/**
 * The version is a text on purpose: read as a number, 1.10 would come back as 1.1.
 */
const watch = {
  pairingId: 'a',
  productInfo: { destination: '2392' },
  firmwareInfo: { version: '1.10' },
  hardwareInfo: {},
}
/**
 * The ids that the registrations below lead to. The session has 2 because the workout is
 * registered before it; the measurement has 1 again. Changing the order or adding a registration
 * there can shift them.
 */
const [user, workout, session, pulse] = ['runner', 1, 2, 1]

// Has to run before each test, not once, because the rows of the table expect nothing to be stored
// yet under their keys.
beforeEach(async () => {
  await main(datastore.registerWorkoutInfo, user, new WorkoutInformationData())
  await main(datastore.registerMultiSportsInfo, user, new MultiSportsInformationData())
  await main(datastore.registerPulseInfo, user, { startDatetime: date, endDatetime: date })
})

// A row holds the stem of the names, the keys that come before the value, the value itself, and
// what is read while nothing is stored. The last may be left out and is then null; flags give
// false and lists an empty list. `[user, 2]` with `FirmDownloadInfo`, for example, reads with two
// arguments and writes with three.
test.each<[name: string, keys: unknown[], value: unknown, before?: unknown]>([
  ['LoginInfo', [], { userId: user, authDateTime: date }],
  ['LastLoginUserId', [], user],
  ['FirmUpdateStartDatetime', [], instant],
  ['AccountInfo', [user], { country: 'JP', preInfoDatetime: date, lastLoginDatetime: null }],
  ['WellnessBasicInfo', [user], { height: 168.5, physicalActivityLevel: 1, etag: null }],
  ['AGPSLastSyncDatetime', [user], instant],
  ['HealthBodyLastSyncDatetime', [user], instant],
  ['HealthMealLastSyncDatetime', [user], instant],
  ['HealthCooperationStatus', [user], true, false],
  ['BackgroundFirmUpdateEnabled', [user], true, false],
  ['ApplicationConfig', [user], { language: 'ja', weekdayId: 2 }],
  ['TrendCardDisplayConfigList', [user], [{ cardId: 3, status: 1, order: 0 }], []],
  ['PairingDeviceInfo', [user], watch],
  ['FirmDownloadInfo', [user, 2], { name: 'firmware', version: '1.10' }],
  ['WorkoutCache', [user], { workoutIndex: 3, startDateTime: date, endDateTime: null, binaryData: bytes }],
  ['WorkoutDetailInfo', [workout], { calorie: 300, startElevation: -12, vo2MaxErrorCode: 'CODE-01' }],
  ['WorkoutGpsSummaryData', [workout], { gpsTime: '0,5', gpsLatitude: '35.1,35.2' }],
  ['WorkoutGraphData', [workout], { times: '0,5', lapIndex: [{ lapNumber: 1, graphIndex: 1 }] }],
  ['WorkoutProductInfo', [workout], { modelType: 'T-60', targetHRZone1Upper: 120 }],
  ['WorkoutDeviceInfo', [workout], watch],
  ['WorkoutBinaryData', [workout], bytes],
  ['MultiSportsDetailInfo', [session], { pulse: 140 }],
  ['MultiSportsProductInfo', [session], { targetHRZone5Lower: 170 }],
  ['MultiSportsDeviceInfo', [session], watch],
  ['MultiSportsBinaryData', [session], bytes],
  ['CachedMap', [2, session, 'map_calendar'], 'jamap-languagedata:image/jpeg;base64,AID/'],
  ['PulseDeviceInfo', [pulse], watch],
  ['PulseBinaryData', [pulse], bytes],
  ['WorkoutDifferenceAcquireInfo', [user], instant],
  ['SimpleActivityDifferenceAcquireInfo', [user], instant],
  ['WellnessActivityDifferenceAcquireInfo', [user], instant],
  ['SleepDifferenceAcquireInfo', [user], instant],
  ['MealDifferenceAcquireInfo', [user], instant],
  ['BodyWeightDifferenceAcquireInfo', [user], instant],
  ['BodyFatDifferenceAcquireInfo', [user], instant],
  ['BodyVo2MaxDifferenceAcquireInfo', [user], instant],
  ['LastPortalCheckDatetime', [user], instant, parseDate('1970-01-01T00:00:00Z')],
  ['PortalNotificationChecked', [user], true, false],
  ['CalendarDispStatus', [user], 15],
  ['SupportActivitySetting', [user], { canNotifyAchievement: false, canNotifyProgress: true }],
  ['WorkoutListDisplayConfig', [user, 0], [{ index: 4, isDisplay: true, order: 0 }], []],
  ['WorkoutSearchHistoryList', [user], ['morning']],
])('%s comes to the other page as it was stored', async (name, keys, value, before = null) => {
  // Asked up to three times: before the write, after it and after the removal.
  const read = () => background(operations[`get${name}`]!, ...keys)
  expect(await read()).toEqual(before)
  // A write has nothing to tell and answers null.
  expect(await main(operations[`set${name}`]!, ...keys, value)).toBeNull()
  expect(await read()).toEqual(value)
  // Some stems have a `delete`, some a `clear` and some neither; for the last the test ends here.
  const remove = operations[`delete${name}`] ?? operations[`clear${name}`]
  if (!remove) return
  await main(remove, ...keys)
  // After the removal the answer must be the same as before the first write, not merely something
  // empty.
  expect(await read()).toEqual(before)
})

test('what knows its user needs no other name', async () => {
  // The record carries the user id itself, so the setter takes no key before it, while the getter
  // still asks for the user.
  await main(datastore.setUserInfo, { userId: user, sex: '2' as SexId })
  await main(datastore.setAccessTokenInfo, { userId: user, accessToken: 'secret', issueDate: date })
  expect(await background(datastore.getUserInfo, user)).toEqual({ userId: user, sex: '2' })
  expect(await background(datastore.getAccessTokenInfo, user)).toMatchObject({ accessToken: 'secret', issueDate: date })
})

test('the first start asks for everything', async () => {
  // The two differ before the first answer: the terms are plainly not agreed to, false, while the
  // other is null.
  expect([await main(datastore.isTermsAgreed), await main(datastore.isInitializeCompleted)]).toEqual([false, null])
  await main(datastore.setTermsAgreed, true)
  await main(datastore.setInitializeCompleted, true)
  expect([await background(datastore.isTermsAgreed), await background(datastore.isInitializeCompleted)]).toEqual([
    true,
    true,
  ])
})

test('cards come in the order in which they are shown, without the empty places', async () => {
  const card = (cardId: number, order: number) => ({ cardId, status: 1, order })
  // Cards stand at the index of their own `cardId`, so place 1 is null. Sorted by `order` 0, 1, 2
  // the ids come back as 2, 3, 0.
  await main(datastore.setCardDisplayConfigList, user, [card(0, 2), null, card(2, 0), card(3, 1)])
  expect(await background(datastore.getCardDisplayConfigList, user)).toEqual([card(2, 0), card(3, 1), card(0, 2)])
  // Id and importance are the same number here, so the result shows the order at a glance.
  const notice = (importance: number) => ({ notificationId: importance, importance })
  await main(datastore.setNotificationInfoList, user, [notice(2), notice(1)])
  expect(await background(datastore.getNotificationInfoList, user, null)).toEqual([notice(1), notice(2)])
})

test('the history of synchronisations begins with the newest, and can be asked for some outcomes', async () => {
  const { SUCCESS, ERROR, CANCEL } = SyncResultCode
  // Written one after the other, so that the last, `CANCEL`, is the newest. The end times are all
  // equal and can't decide the order.
  for (const syncResultCode of [SUCCESS, ERROR, SUCCESS, CANCEL]) {
    await main(datastore.setSyncResultInfo, user, { syncResultCode, syncEndDatetime: date })
  }
  // Takes the wanted outcomes or null, then how many to give and how many to skip.
  const codes = async (...given: [SyncResultCode[] | null, number, number | null]) =>
    (await background(datastore.getSyncResultInfoList, user, ...given)).map(({ syncResultCode }) => syncResultCode)
  expect(await codes(null, 1, null)).toEqual([CANCEL])
  // Without `CANCEL` the newest first are `SUCCESS`, `ERROR`, `SUCCESS`. Skipping one and taking
  // two leaves `ERROR`, `SUCCESS`.
  expect(await codes([SUCCESS, ERROR], 2, 1)).toEqual([ERROR, SUCCESS])
})

test('errors of the watch link are heard once', async () => {
  // The zero has to come back as a zero, not as null.
  const error = { errorCode: 12, dataClassID: 0, phaseCode: 1 }
  await main(datastore.setBLEInternalErrorInfo, error)
  expect(await background(datastore.getBLEInternalErrorInfo)).toEqual([error])
  await main(datastore.clearBLEInternalErrorInfo)
  expect(await background(datastore.getBLEInternalErrorInfo)).toEqual([])
})

test('broken workouts are counted for each user', async () => {
  // Watches what goes to the phone, since the count alone wouldn't show in which form the
  // arguments were sent.
  const exec = vi.spyOn(its.page, 'exec')
  await main(datastore.setWorkoutDataBrokenErrorInfo, user, 4_194_305, parseDate('2024-05-01T09:15:30.250+09:00')!)
  // The fifth argument of `exec` is the list for the phone. The number goes as a text, and the
  // time keeps its milliseconds but loses its offset.
  expect(exec.mock.lastCall![4]).toEqual([user, '4194305', '2024-05-01T09:15:30.250'])
  await main(datastore.setWorkoutDataBrokenErrorInfo, user, 4_194_306, date)
  const counts = () =>
    Promise.all([user, 'other'].map((one) => background(datastore.getWorkoutDataBrokenErrorInfoCount, one)))
  // Two entries for the one user must not show up for the other, who has none.
  expect(await counts()).toEqual([2, 0])
  await main(datastore.deleteWorkoutDataBrokenErrorInfo, user)
  expect(await counts()).toEqual([0, 0])
})

test('a day is noted with its user behind it, and a confirmed goal leaves the others as they were', async () => {
  // The day comes first and the user last, the other way round than in most setters here. Both are
  // texts, so the compiler wouldn't notice a swap.
  await main(datastore.setDateNotifiedActivityProgress, '2024-05-01', user)
  await main(datastore.setDateNotifiedActivityAchievement, '2024-05-02', user)
  expect(await background(datastore.getDateNotifiedActivityProgress, user)).toBe('2024-05-01')
  expect(await background(datastore.getDateNotifiedActivityAchievement, user)).toBe('2024-05-02')
  await main(datastore.setActivityGoalAchievementInfo, { confirmedDate: date, stepConfirmed: true }, user)
  // Leaves out `stepConfirmed`, which must stay true from the write before: this setter merges
  // where others replace.
  await main(datastore.setActivityGoalAchievementInfo, { confirmedDate: date, calorieConfirmed: true }, user)
  const confirmed = { confirmedDate: date, stepConfirmed: true, calorieConfirmed: true }
  expect(await background(datastore.getActivityGoalAchievementInfo, user)).toEqual(confirmed)
})

test('maps are drawn again after they were deleted', async () => {
  for (const [family, id] of [
    ['Workout', workout],
    ['MultiSports', session],
  ] as const) {
    // The family fills the gap in the names, so workouts and sessions go through the same three
    // operations.
    await main(datastore[`set${family}CachedMap`], id, CachedMapType.LIST, 'picture')
    expect(await background(datastore[`get${family}CachedMap`], id, CachedMapType.LIST)).toBe('picture')
    await main(datastore[`delete${family}CachedMap`], id)
    expect(await background(datastore[`get${family}CachedMap`], id, CachedMapType.LIST)).toBeNull()
  }
})

test('iOS asks for reviews by itself; elsewhere the app remembers what the user said', async () => {
  const answers: unknown[] = []
  const hear = (answer: unknown) => answers.push(answer)
  // Called directly, with one callback each, to see when the answers come: the check below has no
  // await, so all four must have answered before `run` returns.
  its.page.run(() => {
    datastore.getCanReviewPrompt(hear)
    datastore.setCanReviewPrompt(false, hear)
    datastore.setReviewDialogDisplayedDateTime(date, hear)
    datastore.getReviewDialogDisplayedDateTime(hear)
  })
  // On iOS nothing is remembered: a date was set just before, and yet reading it gives null.
  expect(answers).toEqual([true, null, null, null])

  // From here on the same operations store what they are given. The answer is true until somebody
  // says no.
  Object.assign(its.page, { platform: 'Android' })
  expect(await main(datastore.getCanReviewPrompt)).toBe(true)
  await main(datastore.setCanReviewPrompt, false)
  await main(datastore.setReviewDialogDisplayedDateTime, instant)
  expect(await main(datastore.getCanReviewPrompt)).toBe(false)
  expect(await main(datastore.getReviewDialogDisplayedDateTime)).toEqual(instant)
})

test('uploads say which app on which phone sends them', async () => {
  expect(await main(datastore.getUploaderInfo)).toMatchObject({ osVersionName: expect.stringContaining('iOS') })
})

test('somebody else at the same phone finds nothing of the last user, but the phone is set up', async () => {
  await main(datastore.setAccountInfo, user, { country: CountryCode.JP })
  await main(datastore.setInitializeCompleted, true)
  // Removes what is kept under this user. The mark of the finished set-up belongs to the phone and
  // stays.
  await main(datastore.deleteUserAllInfo, user)
  expect(await background(datastore.getAccountInfo, user)).toBeNull()
  expect(await background(datastore.getAllWorkoutInfoCount, user, {})).toBe(0)
  expect(await background(datastore.isInitializeCompleted)).toBe(true)
})
