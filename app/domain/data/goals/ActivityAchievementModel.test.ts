/*
 * Checks the goals a user has yet to see and the daily notice, against a sandboxed database of the
 * phone. Each question is put to a fresh model, so an answer can only come from what was stored
 * before, never from a model's memory. Later tests store other days or break an operation of the
 * database.
 */
import { expect, test, vi } from 'vitest'
import { DateTime } from '@/base/dates'
import { DashboardDAOErrorAt } from '@/domain/entity/error/DashboardDAOException'
import { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { withDatastore } from '@sandbox/phone/database/withDatastore'
import { ActivityAchievementModelFactory } from './ActivityAchievementModelFactory'
import { ActivityCategory } from './ActivityGoalAhievementLogic'

const { its, datastore, main } = withDatastore()
const { Step, Exercise, Calorie } = ActivityCategory

/** Every question has a model of its own. */
const ask = <Answer>(question: (model: ReturnType<ActivityAchievementModelFactory['create']>) => Answer) =>
  its.page.run(() => question(new ActivityAchievementModelFactory(datastore).create('runner')))
const unseen = () => ask((model) => model.getTodayNotAchievedCategories())
const now = DateTime.local()
/**
 * Stores only the step goal as seen, the given number of days ago; -1 means tomorrow.
 */
const keep = (days: number) => {
  // The same instant on the clock of somebody far away.
  const confirmedDate = now.minus({ days }).setZone('Pacific/Honolulu')
  return main(datastore.setActivityGoalAchievementInfo, { confirmedDate, stepConfirmed: true }, 'runner')
}

test('what has been seen today stays seen, one after the other', async () => {
  // No record of today exists yet, so the question itself writes one with nothing seen, to which
  // the following calls add.
  expect(await unseen()).toEqual([Step, Exercise, Calorie])
  ask((model) => model.setCheckedCategory(Exercise))
  expect(await unseen()).toEqual([Step, Calorie])
  ask((model) => model.setCheckedCategory(Step))
  ask((model) => model.setCheckedCategory(Calorie))
  expect(await unseen()).toEqual([])
})

// Only a record of the same local day counts. One of yesterday or of tomorrow is replaced, and all
// three categories are open again.
test.each([
  [0, [Exercise, Calorie]],
  [1, [Step, Exercise, Calorie]],
  [-1, [Step, Exercise, Calorie]],
])('of what was seen %i days ago %j is left today', async (days, categories) => {
  await keep(days)
  expect(await unseen()).toEqual(categories)
})

test('the phone tells of a goal once a day, and not when it can’t know', async () => {
  const didNotify = () => ask((model) => model.didNotifyTodayAchievement())
  expect(await didNotify()).toBe(false)
  // The stored text is compared with today's date, so yesterday's doesn't count as told.
  await main(datastore.setDateNotifiedActivityAchievement, now.minus({ days: 1 }).toISODate(), 'runner')
  expect(await didNotify()).toBe(false)
  ask((model) => model.setNotifiedTodayAchievement())
  expect(await didNotify()).toBe(true)
})

test.each([
  ['getActivityGoalAchievementInfo', 'DB_ACCESS_READ'],
  ['setActivityGoalAchievementInfo', 'DB_ACCESS_WRITE'],
] as const)('a failure of %s is heard as %s', async (operation, at) => {
  // The failure callback comes last, however many arguments an operation takes.
  const broken = vi.spyOn(datastore, operation).mockImplementation((...all: unknown[]) => {
    const failure = all.at(-1) as (error: DatastoreComponentServiceError) => void
    failure(new DatastoreComponentServiceError())
  })
  // The question also writes when it finds no record of today, which is how a broken write reaches
  // it.
  await expect(unseen()).rejects.toMatchObject({ at: DashboardDAOErrorAt[at] })
  broken.mockRestore()
})
