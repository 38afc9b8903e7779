/*
 * Tries the controller of the activity screen within a whole app: which answer wins, what is read
 * ahead or anew, where inputs and failures lead, and what outlasts a visit. Before each test the
 * history holds the dashboard and above it the activity screen, so a step back shows as the
 * dashboard. Steps are stored for today and yesterday.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { DateTime, isoDay } from '@/base/dates'
import { pageLocation } from '@/base/location'
import { DatastoreComponentServiceError, DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { SleepUpdateStatus } from '@/domain/entity/wellness/SleepUpdateStatus'
import type { ActivityDetailData } from '@/domain/usecase/activity-detail/ActivityDetailData'
import { TermMove } from '@/domain/usecase/activity-detail/ShownTerm'
import { ActivityDetailDispModeType } from '@/domain/usecase/activity-detail/terms'
import { withApp } from '@sandbox/withApp'
import { ActivityDetailController } from './ActivityDetailController'

const { its, datastore, main, web, of, shown, press } = withApp()
const run = <Result>(act: () => Result): Result => its.page.run(act)
const history = () => of.registry.get('viewHistoryUseCaseService')
const { DISP_MODE_WEEK, DISP_MODE_MONTH } = ActivityDetailDispModeType

const [today, yesterday] = [0, 1].map((days) => isoDay(DateTime.local().minus({ days })))
const walk = (date: string, steps: number) =>
  main(datastore.setSimpleActivityInfo, web.user, { date, steps, serialNumber: 'a', hourItems: [] })
const open = (selectedDate?: string) => run(() => of.registry.make(ActivityDetailController, { selectedDate }))

beforeEach(async () => {
  // A bare EventTarget takes the place of the document, so that a test can dispatch 'resume' on
  // it.
  vi.stubGlobal('document', new EventTarget())
  vi.spyOn(pageLocation, 'replace').mockReturnValue()
  history().push('/dashboard')
  history().push('/activity-detail')
  await walk(today, 3000)
  await walk(yesterday, 5000)
})

test('of several terms that are asked for at once the last one is shown', async () => {
  const load = vi.spyOn(of.registry.get('activityDetailDataUseCaseService'), 'getActivityCardData')
  // Each request leaves a function here that answers it, so the test decides on the order of the
  // answers.
  const answers: (() => void)[] = []
  load.mockImplementation(
    ({ from: startDate }) => new Promise((resolve) => answers.push(() => resolve({ startDate } as ActivityDetailData))),
  )
  const screen = open()
  run(() => screen.move(TermMove.PREVIOUS))
  run(() => screen.showAs(DISP_MODE_MONTH))
  // The newest request is answered first and the oldest last. A screen that showed whatever came
  // in last would end with the day it was opened on. The wait lets each load finish before the
  // next answer.
  for (const answer of answers.toReversed()) {
    answer()
    await new Promise(setImmediate)
  }
  expect(screen.data!.startDate).toBe(screen.term.days.from)
})

test('what one tap asks for is there already', async () => {
  const load = vi.spyOn(of.registry.get('activityDetailDataUseCaseService'), 'getActivityCardData')
  const screen = open()
  // This day and the one before, its week and its month.
  await vi.waitFor(() => expect(load).toHaveBeenCalledTimes(4))
  run(() => screen.showAs(DISP_MODE_MONTH))
  // Counted at once, since reading ahead from the month would begin 300 ms after its answer and
  // could add calls. The month itself must come from what was kept.
  expect(load).toHaveBeenCalledTimes(4)
  await vi.waitFor(() => expect(screen.data?.mode).toBe('month'))
})

test('who comes back to the app sees what the day has become meanwhile', async () => {
  const screen = open(yesterday)
  const before = await vi.waitUntil(() => screen.data)
  run(() => document.dispatchEvent(new Event('resume')))
  // The objects are compared, not their contents. The first answer is still fresh, so a different
  // object shows that it was forgotten and read again.
  await vi.waitFor(() => expect(screen.data).not.toBe(before))
  expect(isoDay(screen.term.reference)).toBe(yesterday)
})

test('who comes back from an input finds the same day, whatever the screen was opened with', async () => {
  const screen = open(yesterday)
  run(() => screen.move(TermMove.PREVIOUS))
  const left = isoDay(screen.term.reference)
  await run(() => screen.edit('meal'))
  expect(history().currentRouteName()).toBe(`/meal-input?isNavigationMode=true&baseTime=${left}`)
  history().pop()
  // The new controller is given yesterday once more, yet it has to show the day before that, on
  // which the screen was left.
  expect(isoDay(open(yesterday).term.reference)).toBe(left)
})

test('who goes back before the form for sleep has opened stays there', async () => {
  const screen = open()
  // Not awaited yet: the step back must fall between the tap and the opening of the form. Once the
  // opening has ended, the dashboard must still be on top.
  const opening = run(() => screen.edit('sleep'))
  run(screen.back)
  await opening
  expect(history().currentRouteName()).toBe('/dashboard')
})

test('sleep that the web doesn’t know yet can’t be edited', async () => {
  const [startDatetime, endDatetime] = [5, 6].map((hour) => DateTime.local().set({ hour }))
  const updateStatus = SleepUpdateStatus.NOT_UPLOAD
  await main(datastore.registerSleepInfo, web.user, { startDatetime, endDatetime, updateStatus })
  const screen = open()
  void run(() => screen.edit('sleep'))
  // Pressing OK gives the texts of the dialog. The route afterwards shows that the form for sleep
  // never opened.
  expect(await press('OK')).toEqual(['Some of this isn’t online yet', 'Synchronise first, then try again.'])
  expect(history().currentRouteName()).toBe('/activity-detail')
})

const failure = Object.assign(new DatastoreComponentServiceError(), { errorCode: DatastoreError.DB_DISC_FULL_ERROR })

test('a term that can’t be read leads back, but nobody who has left already', async () => {
  const load = vi.spyOn(of.registry.get('activityDetailDataUseCaseService'), 'getActivityCardData')
  load.mockRejectedValue(failure)
  const screen = open()
  run(() => screen.showAs(DISP_MODE_WEEK))
  // Both loads fail, but the first has been overtaken by the week, so the dialog comes from the
  // second.
  const dialog = await vi.waitUntil(() => shown()[0])
  expect(dialog.code).toBe('90-0062-0002')
  // Meanwhile the screen is left in another way, and opened again.
  screen.ended()
  // The dialog closes only now, after ended() has raised the counter. The load must notice that
  // and leave the history alone.
  await press('OK')
  expect(history().currentRouteName()).toBe('/activity-detail')

  // For comparison, a screen that is still in use when OK is pressed does go back.
  open()
  await press('OK')
  await vi.waitFor(() => expect(history().currentRouteName()).toBe('/dashboard'))
})

test('whether the goal of exercise is shown outlasts a visit', async () => {
  const first = open()
  await vi.waitUntil(() => first.displaySetting)
  expect(first.displaySetting!.getDisplayExerciseGoal()).toBe(false)
  run(first.switchExerciseGoal)
  // The second controller asks for the setting itself, so what it shows can't come from the field
  // of the first.
  const second = open()
  await vi.waitFor(() => expect(second.displaySetting?.getDisplayExerciseGoal()).toBe(true))
})
