/*
 * Checks which notices the phone shows after a synchronisation, with a datastore and a
 * notification list that belong to a simulated phone. A test sets the clock, writes goal, activity
 * and wishes for the user "runner", then calls `synchronise`, which runs both requests and returns
 * what is shown as "id title message". Id 2 is a reached goal and id 3 the pace of the day. What
 * has been told is remembered between calls within a test, so a second `synchronise` shows whether
 * a notice would be repeated.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { changeLanguage } from '@/base/translation'
import { ActivityEditDataServiceImplement } from '@/domain/data/goals/ActivityEditDataServiceImplement'
import { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import { SupportActivitySetting } from '@/domain/entity/goal/SupportActivitySetting'
import type { WellnessActivityInformationData } from '@/domain/entity/wellness/WellnessActivityInformationData'
import { AppNotificationServiceImplement } from '@/domain/manager/notification/AppNotificationServiceImplement'
import { AppNotificationComponentServiceImplement } from '@/gateway/appControl/AppNotificationComponentServiceImplement'
import { withDatastore } from '@sandbox/phone/database/withDatastore'
import { ActivityAchievementNotificationServiceImplement } from './ActivityAchievementNotificationServiceImplement'

const { its, datastore, main } = withDatastore()
const notices = new ActivityAchievementNotificationServiceImplement(
  datastore,
  new AppNotificationServiceImplement(new AppNotificationComponentServiceImplement()),
  new ActivityEditDataServiceImplement(datastore),
)

const day = '2024-03-15'
/**
 * The hour goes into the date string as it is, so it needs two digits: 9 would give "T9:00:00",
 * which is no valid ISO time. Without a zone the string means local time.
 */
const at = (hour: number, date = day) => vi.setSystemTime(new Date(`${date}T${hour}:00:00`))
const live = (members: Partial<WellnessActivityInformationData>) =>
  main(datastore.setWellnessActivityInfo, 'runner', { date: day, updateStatus: 0, ...members })

/** What the phone shows after a synchronisation. */
async function synchronise(): Promise<string[]> {
  // Clears the list first, so that the result holds only what this synchronisation posts and an
  // empty array means that nothing new was said.
  its.phone.notifications.list.forEach(({ id }) => its.phone.notifications.remove(id))
  await its.page.run(() => notices.requestAchievementNotify())
  await its.page.run(() => notices.requestStepProgressNotify())
  return its.phone.notifications.list.map(({ id, title, message }) => `${id} ${title} ${message}`)
}

beforeEach(async () => {
  // Only the date is faked. Real timers keep running, so asynchronous work that waits for one
  // can't hang.
  vi.useFakeTimers({ toFake: ['Date'] })
  at(14)
  await main(datastore.setLoginInfo, { userId: 'runner' })
  await main(datastore.setApplicationConfig, 'runner', { language: 'en' })
  // The time goal is in seconds: 2700 are the 45 minutes that the exercise notice names.
  const goal = { date: day, goalSteps: 8000, goalActivityTime: 2700, goalCalorieOut: 2000 }
  await main(datastore.setActivityGoalInfo, 'runner', Object.assign(new ActivityGoalInformationData(), goal))
})
afterEach(async () => {
  vi.useRealTimers()
  await changeLanguage('en')
})

// The pace cases mark the borders for a goal of 8,000. At 15:00, 3,960 steps (49.5 percent) are
// told and 3,959 are not, and 5,600 (70 percent) already get the warmer text. At 14:00 even 7,000
// steps stay unmentioned.
test.each<[what: string, hour: number, lived: Partial<WellnessActivityInformationData>, said: string[]]>([
  [
    'steps come first',
    14,
    { steps: 8000, fatBurnZoneDuration: 2700 },
    ['2 Goal reached: steps You have reached 8,000 steps today.'],
  ],
  [
    'exercise is in minutes',
    14,
    { steps: 10, fatBurnZoneDuration: 1700, maximumZoneDuration: 1000 },
    ['2 Goal reached: exercise You have reached 45 min today.'],
  ],
  ['a young day has no pace', 14, { steps: 7000 }, []],
  ['a good pace', 15, { steps: 3960 }, ['3 Your steps today A good pace: 3,960 steps so far, 4,040 steps to go.']],
  ['a fast pace', 15, { steps: 5600 }, ['3 Your steps today Almost there: 5,600 steps so far, 2,400 steps to go.']],
  ['too few steps to speak of', 15, { steps: 3959 }, []],
])('%s', async (_, hour, lived, said) => {
  at(hour)
  await live(lived)
  expect(await synchronise()).toEqual(said)
  expect(await synchronise()).toEqual([])
})

test('a goal that is reached after the pace was told is told too, and then the day is done', async () => {
  at(15)
  await live({ steps: 6000 })
  expect(await synchronise()).toHaveLength(1)
  at(18)
  await live({ steps: 9000 })
  expect(await synchronise()).toEqual([expect.stringMatching(/^2 /)])
  expect(await synchronise()).toEqual([])
})

// A plain subtraction would leave -1,000 or -9,000 steps to go here. Notices of reached goals are
// switched off, so that only the pace can speak.
test.each([8000, 0])(
  'who has more steps than the goal of %i hears only how many: none are to go',
  async (goalSteps) => {
    at(15)
    await main(
      datastore.setActivityGoalInfo,
      'runner',
      Object.assign(new ActivityGoalInformationData(), { date: day, goalSteps }),
    )
    await live({ steps: 9000 })
    const wishes = { canNotifyAchievement: false, canNotifyProgress: true }
    await main(datastore.setSupportActivitySetting, 'runner', Object.assign(new SupportActivitySetting(), wishes))
    expect(await synchronise()).toEqual(['3 Your steps today 9,000 steps so far.'])
    expect(await synchronise()).toEqual([])
  },
)

test('who doesn’t want them gets none, and everybody in their own language', async () => {
  await live({ steps: 9000 })
  const wishes = { canNotifyAchievement: false, canNotifyProgress: false }
  await main(datastore.setSupportActivitySetting, 'runner', Object.assign(new SupportActivitySetting(), wishes))
  expect(await synchronise()).toEqual([])
  await main(
    datastore.setSupportActivitySetting,
    'runner',
    Object.assign(new SupportActivitySetting(), { ...wishes, canNotifyAchievement: true }),
  )
  // The silent synchronisation before must not have used up the notice, or nothing would come now.
  // The text names the goal of 8,000 and not the 9,000 steps walked, with the digits grouped as
  // the language does it.
  await main(datastore.setApplicationConfig, 'runner', { language: 'fr-CA' })
  expect(await synchronise()).toEqual([expect.stringContaining('8 000 pas')])
})
