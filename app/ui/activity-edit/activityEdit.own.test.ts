/*
 * Plays through the goal screen against a sandboxed app: figures are typed into an
 * ActivityEditController, a plan is calculated and saved, and then the phone's datastore, the web
 * and the route are checked. A test usually calls open(), which makes a screen and waits until it
 * can be used, then fill() for the least that a calculation needs, and answers dialogs with
 * press(). The view history is shared by the screens of a test, so a route that changes back to
 * '/target-settings' shows that a screen has closed itself.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { DateTime, isoDay } from '@/base/dates'
import { pageLocation } from '@/base/location'
import { PeriodID } from '@/domain/entity/constant/screens'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withApp } from '@sandbox/withApp'
import { ActivityEditController } from './ActivityEditController'

const { its, call, datastore, main, web, of, shown, press } = withApp()
const run = <Result>(act: () => Result): Result => its.page.run(act)
const history = () => of.registry.get('viewHistoryUseCaseService')
const today = isoDay(DateTime.local())
const closed = new Refusal(503, 'system_maintenance')

beforeEach(() => {
  vi.stubGlobal('document', new EventTarget())
  vi.spyOn(pageLocation, 'replace').mockReturnValue()
  // Two entries are needed: closing the edit screen goes back one step, and the tests recognise
  // that by landing here.
  history().push('/target-settings')
  history().push('/activity-edit')
})

async function open(): Promise<ActivityEditController> {
  const screen = run(() => of.registry.make(ActivityEditController, undefined))
  // The notices are awaited as well as isLoaded, because the first test switches one of them right
  // after opening.
  await vi.waitUntil(() => screen.isLoaded && screen.notices)
  return screen
}
function fill(screen: ActivityEditController): void {
  // The decimal comma is on purpose: '57,5' has to arrive in the datastore as 57.5.
  screen.fields.currentWeight.typed = '57,5'
  screen.fields.goalWeight.typed = '55'
  screen.choosePeriod(PeriodID.NORMAL)
}
/**
 * Gives null as long as the phone has no goal for today, which the test of a refused save relies
 * on.
 */
const goalOfPhone = () => main(datastore.getActivityGoalInfo, web.user, today)

test('a first goal is worked out, changed and saved, on the web and on the phone', async () => {
  const screen = await open()
  expect([screen.isReadyToCalc, screen.canSave]).toEqual([false, false])
  fill(screen)
  await run(() => screen.calcTarget())
  expect(screen.fields.steps.value).toBe(10_000)
  screen.fields.steps.typed = '9000'
  void run(() => screen.done())
  expect(await press('OK')).toEqual(['Updated'])
  expect(history().currentRouteName()).toBe('/target-settings')
  expect(await goalOfPhone()).toMatchObject({ date: today, goalSteps: 9000, goalWeight: 55 })
  expect(await main(datastore.getBodyConditionWeight, web.user, today)).toMatchObject({ date: today, bodyWeight: 57.5 })

  history().push('/activity-edit')
  const again = await open()
  // The period comes back as the number 6, and the goal weight typed as '55' is shown with one
  // decimal.
  expect([again.period, again.fields.steps.text, again.fields.goalWeight.text]).toEqual([6, '9000', '55.0'])
  // Only the messages have changed.
  const send = vi.spyOn(of.registry.get('activityEditUseCaseService'), 'done')
  // The spy lets calls through and merely records them. With all figures unchanged the goal must
  // not be sent again, yet the switched notice has to be stored, as the newly opened screen
  // proves.
  run(() => again.switchNotice('canNotifyProgress'))
  void run(() => again.done())
  await press('OK')
  expect(send).not.toHaveBeenCalled()
  expect((await open()).notices).toMatchObject({ canNotifyAchievement: true, canNotifyProgress: false })
})

test('a goal whose months are over goes on, and one number of it can be changed', async () => {
  // A goal of 180 days that began 200 days ago has been over for 20 days.
  const begun = isoDay(DateTime.local().minus({ days: 200 }))
  const goal = { goalWeight: 55, goalCalorieIn: 1800, goalCalorieOut: 2300, goalSteps: 9000, goalActivityTime: 1800 }
  await call(web.manager.setActivityGoal, web.user, { date: begun, goalDurationDay: 180, ...goal })
  await call(web.manager.setBodyWeight, web.user, { date: today, bodyWeight: 57.3 })
  // Goal and weight were given to the web alone, so they have to be synced to the phone before the
  // screen opens.
  await run(() => of.registry.get('dataSyncUseCaseService').syncData())
  const screen = await open()
  expect([screen.period, screen.fields.steps.text, screen.fields.goalWeight.text]).toEqual([6, '9000', '55.0'])
  // No calcTarget() here: the figures taken over from the old goal are enough to save.
  screen.fields.steps.typed = '8000'
  void run(() => screen.done())
  expect(await press('OK')).toEqual(['Updated'])
  // goalSteps comes after the spread and so replaces its 9000 with 8000. The other numbers must be
  // the old ones, while the date moves to today.
  expect(await goalOfPhone()).toMatchObject({ date: today, ...goal, goalSteps: 8000 })
})

test('other steps leave weight, body fat and the rest of the goal as they were changed elsewhere', async () => {
  const first = await open()
  fill(first)
  first.fields.currentBodyFat.typed = '25'
  first.fields.goalBodyFat.typed = '20'
  await run(() => first.calcTarget())
  await run(() => first.done())
  await press('OK')
  const [{ id }] = await call(web.manager.getBodyFats, web.user, { from: today })
  // This screen has to be open before the web is changed below, so that it holds outdated figures:
  // weight 57.5 against 58, and a body fat that gets deleted.
  const screen = await open()
  const { weight, calories, steps } = { weight: 58, calories: 2345, steps: 9000 }
  await call(web.manager.deleteBodyFat, web.user, id!)
  await call(web.manager.setBodyWeight, web.user, { date: today, bodyWeight: weight })
  await call(web.manager.setActivityGoal, web.user, { date: today, goalDurationDay: 180, goalCalorieOut: calories })
  screen.fields.steps.typed = String(steps)
  // An emptied field is a change too: the goal for body fat ends as 0 on the phone.
  screen.fields.goalBodyFat.typed = ''
  await run(() => screen.done())
  await press('OK')
  // The 2345 was given to the web only, so finding it on the phone shows that saving keeps the
  // web's newer figure and brings it over.
  expect(await goalOfPhone()).toMatchObject({ goalSteps: steps, goalCalorieOut: calories, goalWeight: 55, goalFat: 0 })
  // The screen still had 25 for body fat. Sending untouched fields would bring the deleted value
  // back, and the weight would fall from 58 to 57.5.
  expect(await call(web.manager.getBodyFats, web.user, { from: today })).toEqual([])
  expect(await call(web.manager.getBodyWeights, web.user, { from: today })).toMatchObject([{ bodyWeight: weight }])
})

test('what the web doesn’t take can be sent again', async () => {
  const screen = await open()
  fill(screen)
  await run(() => screen.calcTarget())
  web.cloud.faults.answer('POST', closed)
  const useCase = of.registry.get('activityEditUseCaseService')
  // Bound before the spy is set, since the replacement would otherwise call itself without end.
  const send = useCase.done.bind(useCase)
  const veils: boolean[] = []
  // Notes isTransmitting at the moment the use case has finished but the controller's own done()
  // hasn't.
  vi.spyOn(useCase, 'done').mockImplementation((...given) =>
    send(...given).finally(() => veils.push(screen.isTransmitting)),
  )
  await run(() => screen.done())
  // The screen stays covered until the very end.
  expect([...veils, screen.isTransmitting]).toEqual([true, false])
  expect((await vi.waitUntil(() => shown()[0])).code).toMatch(/-0064-/)
  await press('OK')
  // A refused save leaves nothing behind on the phone and keeps the screen open, so the same
  // figures can be sent once more.
  expect([history().currentRouteName(), await goalOfPhone()]).toEqual(['/activity-edit', null])
  void run(() => screen.done())
  expect(await press('OK')).toEqual(['Updated'])
})

test('a plan that can’t be worked out says so and leaves the day as it was', async () => {
  const screen = await open()
  fill(screen)
  // Typed before the calculation, which would replace it if it succeeded, as the 10,000 in the
  // first test shows.
  screen.fields.steps.typed = '8000'
  web.cloud.isReachable = false
  await run(() => screen.calcTarget())
  expect(await press('OK')).toContain('No internet connection')
  expect(screen.fields.steps.value).toBe(8000)
})

test('a goal that can’t be read leads back, but nobody who has left already', async () => {
  web.cloud.isReachable = false
  run(() => of.registry.make(ActivityEditController, undefined))
  await press('OK')
  expect(history().currentRouteName()).toBe('/target-settings')

  history().push('/activity-edit')
  run(() => of.registry.make(ActivityEditController, undefined))
  // The dialog must be up before the screen is left, so that OK answers a screen that is already
  // gone.
  await vi.waitUntil(() => shown().length)
  // Meanwhile the screen is left in another way, and opened again.
  history().pop()
  // The route has the same name as before, so comparing names isn't enough to notice the
  // departure. A screen that went back here would close its successor and end at
  // '/target-settings'.
  history().push('/activity-edit')
  await press('OK')
  expect(history().currentRouteName()).toBe('/activity-edit')
})
