/*
 * Tests the steps that keep single current values in line between watch, phone and web: the time,
 * the day's totals, weight, goal and satellite data. The table `steps` gives each of them a
 * `prepare`, which puts a recognisable value in place, and a `check`, which looks for it wherever
 * it should have arrived. Two table-driven tests use these pairs to break or stop a step at its
 * calls and then let it succeed. The tests after them settle single rules, above all whose value
 * wins when watch and web differ.
 */
import { beforeEach, expect, test } from 'vitest'
import { DateTime, isoDay, recordText } from '@/base/dates'
import { UserInformationData } from '@/domain/entity/account/UserInformationData'
import { SexId } from '@/domain/entity/constant/settings'
import { Sex, SyncSmartPhoneType } from '@/domain/entity/device/DeviceDataDefine'
import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { HealthError } from '@/domain/entity/error/HealthComponentServiceError'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { type Promised, promised } from '@/gateway/ask'
import { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { SearchOrderDefine } from '@/gateway/web/SearchOrderDefine'
import { breakEachCall } from '@sandbox/breakEachCall'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { PhonePage } from '@sandbox/phone/Phone'
import { linkCode } from '@sandbox/watch/LinkError'
import { changeSetting } from '@sandbox/watch/settingsMemory'
import { withTransfers } from '@sandbox/withTransfers'

const its = withTransfers()
/**
 * Asks for one entry, newest first, so a check sees the value that counts now and not an older
 * one.
 */
const latest = { limit: 1, order: SearchOrderDefine.DESC }
const today = () => isoDay(DateTime.now())
const memory = () => its.world.phone.watches.chosen.watch
const web = (): Promised<WebManagerServiceImplement> => promised(its.world.services.get('webManagerService'))

/** The page that sees only what was kept. */
let other: PhonePage
/**
 * A datastore object apart from the one that the steps use, so a value that a step holds only in
 * memory isn't found here. It is initialised on the other page before each test, and calls to it
 * belong inside `other.run`.
 */
let kept: Promised<DatastoreComponentServiceImplement>
beforeEach(async () => {
  other = its.world.phone.openPage('main')
  kept = promised(new DatastoreComponentServiceImplement())
  await other.run(() => kept.initialize())
})

/**
 * The watch keeps hundredths of a kilogram, so 61.2 becomes 6120; rounding removes what binary
 * fractions may leave over. The time is in whole seconds since the start of 2000 on the local
 * clock, unlike that of the target below, which counts from the start of 2000 in UTC. In a zone
 * nine hours ahead, the same moment gives 32,400 more here.
 */
const setWeight = (kilograms: number, at: DateTime) =>
  Object.assign(memory().profile, {
    weight: Math.round(kilograms * 100),
    weightUpdateAt: Math.floor(at.diff(DateTime.local(2000)).as('seconds')),
  })
const setTarget = (targetStep: number, at: DateTime) =>
  Object.assign(memory().target, { targetStep, targetUpdateAt: Math.floor(at.diff(DateTime.utc(2000)).as('seconds')) })
/** The user has chosen whether its time comes from the phone. */
function letRunAhead(choice: SyncSmartPhoneType): void {
  memory().secondsAhead = 90
  changeSetting(its.world.phone.watches.chosen, 'time.syncSmartPhone', choice)
}

/**
 * `check` uses `kept` directly, so its caller has to wrap it in `other.run`; what it asks of the
 * web goes through `world.run`. The round number is part of most values, so that a value left over
 * from an earlier round can't pass for the new one.
 */
const steps = {
  syncTimeInformationSubUseCaseService: {
    prepare: () => letRunAhead(SyncSmartPhoneType.ON),
    check: () => expect(memory().secondsAhead).toBe(0),
  },
  syncRealTimeProfileSubUseCaseService: {
    prepare(round: number) {
      its.world.phone.watches.fill('week')
      // Takes a filled-in hour as a pattern, which is why `fill` comes first, and leaves it as the
      // only measurement. It starts now, so its steps belong to today, and their number is the
      // round.
      const [hour] = memory().measurements
      const summary = { ...hour.summary, startDateTime: recordText(DateTime.now()), step: round }
      memory().measurements = [{ ...hour, summary }]
    },
    async check(round: number) {
      const [profile] = await kept.getRealTimeProfileDataList(its.world.userId, today(), today(), 1)
      expect(profile).toMatchObject({ steps: round, createDate: today() })
    },
  },
  syncBodyConditionSubUseCaseService: {
    // In round 1 the watch has 60.1 kg. The check then wants 60.1 on the phone and on the web, and
    // 6010 on the watch.
    async prepare(round: number) {
      setWeight(60 + round / 10, DateTime.now())
      await its.world.run(() => its.world.database.setHealthCooperationStatus(its.world.userId, false))
    },
    async check(round: number) {
      const weight = { date: today(), bodyWeight: 60 + round / 10 }
      expect(await kept.getBodyConditionWeight(its.world.userId, today())).toMatchObject(weight)
      expect(await its.world.run(() => web().getBodyWeights(its.world.userId, latest))).toMatchObject([weight])
      expect(memory().profile).toMatchObject({ weight: 6000 + round * 10 })
    },
  },
  syncActivityGoalSubUseCaseService: {
    // Dated an hour ahead because the later of two goals counts: it has to beat the goal that an
    // earlier round has just put on the web.
    prepare: (round: number) => setTarget(5000 + round, DateTime.now().plus({ hours: 1 })),
    async check(round: number) {
      const goal = { date: today(), goalSteps: 5000 + round }
      expect(await kept.getActivityGoalInfo(its.world.userId, today())).toMatchObject(goal)
      expect(await its.world.run(() => web().getActivityGoals(its.world.userId, latest))).toMatchObject([goal])
      expect(memory().target).toMatchObject({ targetStep: 5000 + round })
    },
  },
  syncAGPSSubUseCaseService: {
    // Both have to go. With a recent time left on the phone, the step would take the satellite
    // data for fresh and send nothing to the watch.
    async prepare() {
      memory().agps = null
      await its.world.run(() => its.world.database.setAGPSLastSyncDatetime(its.world.userId, null))
    },
    async check() {
      expect(memory().agps).not.toBeNull()
      const age = DateTime.now().diff((await kept.getAGPSLastSyncDatetime(its.world.userId))!)
      expect(age.as('minutes')).toBeLessThan(1)
    },
  },
}

// Each round is a whole run of the step, so the test gets 30 seconds instead of vitest's usual
// five. The cast is needed because `Object.keys` gives plain strings.
test.each(Object.keys(steps) as (keyof typeof steps)[])(
  '%s goes through, wherever it broke before',
  async (name) => {
    const { world } = its
    const work = steps[name]
    await breakEachCall(world, {
      prepare: (round) => work.prepare(round),
      run: () => world.move(name),
      cancel: () => world.services.get(name).cancel(),
      check: (round) => other.run(() => work.check(round)),
    })
  },
  30_000,
)

const failWatch = (action: string, fail: number) =>
  its.world.phone.watches.link.faults.push({ action, times: 3, effect: { fail } })
/**
 * There is one hook, so a second call replaces the first. It matches any call whose name contains
 * `action`; for others it returns undefined and leaves them alone.
 */
const onCall = (action: string, act: () => void) => {
  its.world.decide = ({ name }) => (name.includes(action) ? () => its.world.run(act) : undefined)
}

const cancelled = { deviceError: { errorCode: DeviceComponentErrorCode.CANCEL } }

// The third column is how the stopped step ends: an object is matched against the reason of the
// rejection, null is itself the reason, and undefined means that the promise resolves.
test.each([
  ['syncTimeInformationSubUseCaseService', 'getTimeInformation', cancelled],
  ['syncTimeInformationSubUseCaseService', 'syncTimeInformationWithoutTimeAdjustmentMethod', cancelled],
  ['syncRealTimeProfileSubUseCaseService', 'getRealTimeProfile', null],
  ['syncAGPSSubUseCaseService', 'setAGPSDataSetting', undefined],
  ['syncBodyConditionSubUseCaseService', 'getProfileInfo', cancelled],
  ['syncActivityGoalSubUseCaseService', 'getTarget', cancelled],
] as const)('%s cuts off "%s" when it is stopped', async (name, action, failure) => {
  const { world } = its
  await steps[name].prepare(1)
  world.phone.watches.link.faults.push({ action, effect: 'silence' })
  // `setImmediate` puts the stop into a later turn of the event loop, so that it meets a call
  // already under way and not one about to begin.
  onCall(action, () => setImmediate(() => world.run(() => world.services.get(name).cancel())))
  // Folds both endings into one value. Success becomes undefined whatever the step returns, which
  // keeps it apart from a rejection with null; `toBe` below tells the two from each other.
  const ending = world.move(name).then(
    () => undefined,
    (reason: unknown) => reason,
  )
  if (failure) expect(await ending).toMatchObject(failure)
  else expect(await ending).toBe(failure)
  // Without this, the next run would be stopped at the same call. That run has to finish and
  // deliver the value of round 1, which shows that a stop leaves nothing behind that blocks the
  // step.
  world.decide = () => {}
  await world.move(name)
  await other.run(() => steps[name].check(1))
})

test('a watch keeps the time that its user has set, unless it has no such setting', async () => {
  const move = () => its.world.move('syncTimeInformationSubUseCaseService')
  letRunAhead(SyncSmartPhoneType.OFF)
  await move()
  expect(memory().secondsAhead).toBe(90)
  // An unknown class in answer to the request for the time settings is taken to mean that the
  // watch has none. Then there is no choice to respect, and the 90 seconds are corrected.
  failWatch('getTimeInformation', linkCode.unknownClass)
  await move()
  expect(memory().secondsAhead).toBe(0)
})

test('a watch that doesn’t count has no totals; those that came before a stop are kept', async () => {
  const name = 'syncRealTimeProfileSubUseCaseService'
  const { userId } = its.world
  const stored = () => other.run(() => kept.getRealTimeProfileDataList(userId, null, null, 9))
  failWatch('getRealTimeProfile', linkCode.serviceNotFound)
  await its.world.move(name)
  expect(await stored()).toEqual([])
  // The stop comes just as the totals are being written. The step ends with null, as a stopped one
  // does, but the row must be there.
  onCall('setRealTimeProfileData', () => its.world.services.get(name).cancel())
  await expect(its.world.move(name)).rejects.toBeNull()
  expect(await stored()).toHaveLength(1)
})

test('satellite data is renewed after 45 minutes, and what reached the watch in spite of a stop counts', async () => {
  const { world } = its
  const name = 'syncAGPSSubUseCaseService'
  const setAge = (age: object) =>
    world.run(() => world.database.setAGPSLastSyncDatetime(world.userId, DateTime.now().minus(age)))
  // Two seconds short of the limit, to leave time for the run itself: the age must still be under
  // 45 minutes when the step looks at it.
  await setAge({ minutes: 44, seconds: 58 })
  await world.move(name)
  expect(memory().agps).toBeNull()
  await setAge({ minutes: 45, seconds: 1 })
  onCall('setAGPSDataSetting', () => world.services.get(name).cancel())
  world.phone.watches.link.faults.push({ action: 'setAGPSDataSetting', effect: 'deafness' })
  await world.move(name)
  expect(memory().agps).not.toBeNull()
  // Emptied by hand to see whether the step sends again. It doesn't, so the time of the transfer
  // was noted although the step had been stopped during it.
  memory().agps = null
  await world.move(name)
  expect(memory().agps).toBeNull()
})

test('satellite data that came while the phone’s clock was ahead is renewed all the same', async () => {
  const { world } = its
  // The age is now negative. A mere test for more than 45 minutes would let nothing through for
  // the next 300 days.
  await world.run(() => world.database.setAGPSLastSyncDatetime(world.userId, DateTime.now().plus({ days: 300 })))
  await world.move('syncAGPSSubUseCaseService')
  expect(memory().agps).not.toBeNull()
})

test.each([
  [0, 9000],
  [1, 7000],
])('of two goals, the watch’s set %i s after the web’s, that of %i steps counts', async (later, targetStep) => {
  const { world } = its
  const goal = Object.assign(new ActivityGoalInformationData(), { date: today(), goalSteps: 9000 })
  const { updateDatetime } = await world.run(() => web().setActivityGoal(world.userId, goal))
  // Counted from the time that the web itself gave the goal, so the comparison is exact to the
  // second. On a tie the web's 9000 stays; one second later the watch's 7000 wins.
  setTarget(7000, updateDatetime!.plus({ seconds: later }))
  await world.move('syncActivityGoalSubUseCaseService')
  // The web has no goal for the calories.
  expect(memory().target).toMatchObject({ targetStep, targetAccumulateBurnCalorie: 22_000 })
  expect(await other.run(() => kept.getActivityGoalInfo(world.userId, today()))).toMatchObject({
    goalSteps: targetStep,
  })
  // Empties the journal in place, so that it holds only the second run. Both sides agree by then,
  // and a single GET is expected: a goal that is already settled isn't sent again.
  world.cloud.journal.length = 0
  await world.move('syncActivityGoalSubUseCaseService')
  expect(world.cloud.journal).toEqual([expect.stringContaining('GET')])
})

test('a watch learns who its user is, as far as the web knows', async () => {
  const { world } = its
  const name = 'syncBodyConditionSubUseCaseService'
  // Weight 0 at second 0 of the watch's count stands for a watch on which nothing was entered.
  // Such a zero must not reach the web as a measurement.
  setWeight(0, DateTime.local(2000))
  // A copy, because the profile is changed in place; the object itself would always match.
  const before = { ...memory().profile }
  await world.move(name)
  expect(memory().profile).toMatchObject(before)
  expect(await world.run(() => web().getBodyWeights(world.userId, latest))).toEqual([])

  const user = { userId: world.userId, dateOfBirth: '1980-02-29', sex: SexId.FEMALE }
  await world.run(async () => {
    await web().setUserInfo(Object.assign(new UserInformationData(), user))
    await web().setWellnessBasicInfo(world.userId, { height: 168.5, physicalActivityLevel: 1 })
  })
  // The weight comes from the phone's health store, while birth date, sex and height come from the
  // web. The watch gets the date in three parts and the sizes in hundredths: 168.5 becomes 16,850
  // and 57.3 becomes 5730.
  world.phone.health.measure('weight', 57.3, DateTime.now())
  await world.move(name)
  const birth = { dateOfBirthYear: 1980, dateOfBirthMonth: 2, dateOfBirthDay: 29 }
  expect(memory().profile).toMatchObject({ ...birth, sex: Sex.FEMALE, height: 16_850, weight: 5730 })
  expect(await other.run(() => kept.getUserInfo(world.userId))).toMatchObject(user)
})

test.each([
  [0, 5730],
  [1, 6120],
])('a weight entered on the watch %i s after the day of the web’s has begun', async (seconds, weight) => {
  const { world } = its
  await world.run(() => web().setBodyWeight(world.userId, { date: today(), bodyWeight: 57.3 }))
  // The web's weight has a date but no time, and counts as if entered when that day began. At 0
  // seconds the two tie and the web's 57.3 stays; from the first second on, the watch's 61.2 is
  // the later one.
  setWeight(61.2, DateTime.now().startOf('day').plus({ seconds }))
  await world.move('syncBodyConditionSubUseCaseService')
  expect(memory().profile).toMatchObject({ weight })
})

test('a weight entered on the watch stays as it was corrected since, until another one is entered', async () => {
  const { world } = its
  const synchronise = async () => {
    await world.move('syncBodyConditionSubUseCaseService')
    const [{ bodyWeight }] = await world.run(() => web().getBodyWeights(world.userId, latest))
    return [bodyWeight, memory().profile.weight]
  }
  setWeight(61.2, DateTime.now())
  expect(await synchronise()).toEqual([61.2, 6120])
  // By time alone the watch's entry would win again, since it was made after the day began, and
  // would undo this correction. The step has to know that it has dealt with that entry already;
  // only the 62 entered afterwards counts as new.
  await world.run(() => web().setBodyWeight(world.userId, { date: today(), bodyWeight: 60.5 }))
  expect(await synchronise()).toEqual([60.5, 6050])
  setWeight(62, DateTime.now())
  expect(await synchronise()).toEqual([62, 6200])
})

test('a health store that fails holds up nothing, the web does', async () => {
  const { world } = its
  const name = 'syncBodyConditionSubUseCaseService'
  // The health store is only one source of a weight, so its timeout doesn't make the step reject.
  // A web under maintenance does, with the web's error code in the reason; `mayFail` in
  // `stages.ts` then lets the run as a whole go on.
  world.phone.health.failNext(HealthError.TIMEOUT_ERROR)
  await world.move(name)
  world.phone.health.measure('weight', 57.3, DateTime.now())
  world.cloud.faults.answer('GET /1/halcyx', new Refusal(503, 'system_maintenance'))
  await expect(world.move(name)).rejects.toMatchObject({
    webError: { errorCode: WebErrorCode.COMMON_SYSTEM_MAINTENANCE },
  })
})
