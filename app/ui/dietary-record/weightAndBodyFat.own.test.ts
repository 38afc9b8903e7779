/*
 * These tests fill in the weight and body fat of a day and then compare what the phone and the web
 * have stored. A widget from make() may still be reading, while open() waits for that and adds
 * enter(), which types like a user and saves by leaving the fields. The helper keep() stores
 * values beforehand without any field, and kept() reads both stores, with null for a missing
 * value. Other tests move the surrounding screen from day to day.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { DateTime, isoDay, localDate } from '@/base/dates'
import { pageLocation } from '@/base/location'
import { openModals } from '@/base/modals'
import { UnitSystem } from '@/domain/entity/constant/settings'
import { BodyConditionController } from '@/ui/body-condition/BodyConditionController'
import { breakEachSave } from '@sandbox/breakEachSave'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withApp } from '@sandbox/withApp'
import { DayInput } from './DayInput'
import { WeightAndBodyFatInputController } from './WeightAndBodyFatInputController'
import { WeightAndBodyFatInputWidgetController } from './WeightAndBodyFatInputWidgetController'

const { its, datastore, main, web, call, of, press } = withApp()
const run = <Result>(act: () => Result): Result => its.page.run(act)
const day = '2024-05-01'
// A bare EventTarget serves as the document: it takes listeners and events but has no elements.
beforeEach(() => void vi.stubGlobal('document', new EventTarget()))

const keep = (date: string, bodyWeight: number, bodyFat: number) =>
  run(async () => {
    await of.registry.get('editWeightUseCaseService').setBodyWeight(web.user, { date, bodyWeight })
    await of.registry.get('editBodyFatUseCaseService').setBodyFat(web.user, { date, bodyFat })
  })
/** On the phone and on the web. */
async function kept() {
  const [weight, fat] = [
    await main(datastore.getBodyConditionWeight, web.user, day),
    await main(datastore.getBodyConditionFat, web.user, day),
  ]
  const [weights, fats] = [
    await call(web.manager.getBodyWeights, web.user, null),
    await call(web.manager.getBodyFats, web.user, null),
  ]
  // A record counts only if it bears this very date. One of another day is read as null, like no
  // record at all.
  const phone = [weight?.date === day ? weight.bodyWeight : null, fat?.date === day ? fat.bodyFat : null]
  const online = [
    weights.find(({ date }) => date === day)?.bodyWeight ?? null,
    fats.find(({ date }) => date === day)?.bodyFat ?? null,
  ]
  expect(phone).toEqual(online)
  return phone
}
/**
 * It returns without waiting, so that a test can type, or open the day a second time, before the
 * reading is done.
 */
function make(date: string) {
  const input = new DayInput(localDate(date)!)
  const widget = run(() => of.registry.make(WeightAndBodyFatInputWidgetController, input))
  return { input, widget, isRead: () => vi.waitUntil(() => widget.isRead) }
}
async function open() {
  const { input, widget, isRead } = make(day)
  await isRead()
  // These are the texts in the fields and not stored numbers, so an empty field is '' here and
  // null in kept().
  const shown = () => [widget.weight.model.typed, widget.fat.model.typed]
  /** Goes through the fields and leaves them. */
  async function enter(weight: string, fat: string): Promise<void> {
    run(() => widget.didFocus('weight'))
    widget.weight.model.typed = weight
    // Leaving the weight and entering the body fat happen in one run, as when a user goes from one
    // field to the next. Only the last blur leaves the fields altogether.
    run(() => {
      widget.didBlur('weight')
      widget.didFocus('fat')
    })
    widget.fat.model.typed = fat
    run(() => widget.didBlur('fat'))
    // A refused or failed entry ends this wait as well, so the tests that expect a message press
    // OK afterwards.
    await vi.waitUntil(() => !input.isTyping && !input.isLoading)
  }
  return { input, widget, shown, enter }
}

test('who leaves the fields has entered, changed or deleted what stands in them', async () => {
  const { enter, shown } = await open()
  expect(shown()).toEqual(['', ''])
  await enter('72.5', '')
  expect(await kept()).toEqual([72.5, null])
  await enter('71', '18.4')
  expect(await kept()).toEqual([71, 18.4])
  // An emptied field deletes its value, and the body fat beside it stays.
  await enter('', '18.4')
  expect(await kept()).toEqual([null, 18.4])
  expect((await open()).shown()).toEqual(['', '18.4'])
})

test('after a night with the screen open the new day can be chosen', () => {
  const screen = run(() => of.registry.make(WeightAndBodyFatInputController, {}))
  expect(screen.isMoveRightEnabled()).toBe(false)
  const tomorrow = DateTime.local().plus({ days: 1 })
  // Only Date is faked, so timers keep running. The clock now stands a day after the one on which
  // the screen was made.
  vi.useFakeTimers({ now: tomorrow.toMillis(), toFake: ['Date'] })
  run(() => screen.onMoveRightClick())
  // The limit follows the clock at the time of the click: the new day is reached, and it is again
  // the last one.
  expect([isoDay(screen.baseTime), screen.isMoveRightEnabled()]).toEqual([isoDay(tomorrow), false])
  vi.useRealTimers()
})

test('what is typed before the day is read stands', async () => {
  await keep(day, 61, 20)
  const widget = run(() => of.registry.make(WeightAndBodyFatInputWidgetController, new DayInput(localDate(day)!)))
  // The widget is still reading at this point. The weight typed now must not be overwritten by the
  // stored 61, while the untouched body fat takes its 20.
  widget.weight.model.typed = '62.5'
  await vi.waitUntil(() => widget.isRead)
  expect([widget.weight.model.typed, widget.fat.model.typed]).toEqual(['62.5', '20'])
})

test('pounds are kept as kilograms and shown again as they were entered', async () => {
  const settings = of.registry.get('ApplicationSettingCallService')
  vi.spyOn(settings, 'getUnitSystem').mockReturnValue(UnitSystem.YARDPOND)
  await (await open()).enter('150', '')
  // 150 pounds are 68.0389 kilograms, kept as 68.04. Turned back these are 150.0025 pounds, which
  // the field shows as 150.
  expect(await kept()).toEqual([68.04, null])
  expect((await open()).shown()).toEqual(['150', ''])
})

// Each row has one wrong field. The length is judged before the decimals: '100.25' has six
// characters and gets the message about length, while '65.50' has just five and fails for its
// second decimal.
test.each([
  ['65.50', '', 'Weight: too many decimals, 1 at most'],
  ['100.25', '', 'Weight: no more than 5 characters'],
  ['heavy', '', 'Weight: please enter a number'],
  ['29.9', '', 'Weight: from 30 to 180'],
  ['60', '70.1', 'Body fat: from 1 to 70'],
  ['60', '12.25', 'Body fat: no more than 4 characters'],
])('%s and %j aren’t taken: %s', async (weight, fat, message) => {
  await keep(day, 61, 20)
  const { enter, widget, shown } = await open()
  await enter(weight, fat)
  expect(await press('OK')).toEqual([message])
  // In the rows with a wrong weight the body fat is empty, so fat tells which field is at fault
  // and has to get the focus.
  expect(widget.focused).toBe(fat ? 'fat' : 'weight')
  // The refused field goes back to its stored value, and the other one keeps what was typed.
  expect(shown()).toEqual(fat ? [weight, '20'] : ['61', fat])
  // One wrong field holds back both: neither the valid 60 nor the emptied body fat is stored.
  expect(await kept()).toEqual([61, 20])
})

test('after a failure the fields show what is stored', async () => {
  await keep(day, 61, 20)
  const { enter, shown } = await open()
  web.cloud.faults.answer('body_weights', new Refusal(500, 'trouble'))
  await enter('62', '21')
  await press('OK')
  // The two values are stored separately, so the weight falls back to 61 although the 21 beside it
  // has been taken.
  await vi.waitFor(() => expect(shown()).toEqual(['61', '21']))
  expect(await kept()).toEqual([61, 21])
})

test('a body fat that another phone has corrected stays so when only the weight is entered', async () => {
  await keep(day, 61, 20)
  const { enter } = await open()
  const [fat] = await call(web.manager.getBodyFats, web.user, null)
  // The correction is made on the web alone, so the opened widget still shows 20.
  await web.ask(`PUT /1/halcyx/~/body_fats/${fat.id}/`, { date: day, value: 21 })
  await enter('62', '20')
  // The 20 is what the field showed already, so it is no entry and must not replace the 21. Only
  // the web is asked, as the phone may still have the old value.
  expect(await call(web.manager.getBodyFats, web.user, null)).toMatchObject([{ bodyFat: 21 }])
})

test('a day and the trends show what is still being stored when they are opened', async () => {
  const today = isoDay(DateTime.local())
  await keep(today, 60, 20)
  // Requests for body fat stay unanswered until release() is called, which keeps the save below
  // under way.
  const held = web.cloud.faults.hold('body_fats')
  const { widget, isRead } = make(today)
  await isRead()
  widget.weight.model.typed = '61.7'
  widget.fat.model.typed = '21'
  // The save can't be awaited here, since it ends only after the release further down.
  run(() => void widget.done())
  const [again, trends] = [make(today), run(() => of.registry.make(BodyConditionController))]
  await vi.waitUntil(() => trends.trends)
  held.release()
  await again.isRead()
  expect([again.widget.weight.model.typed, again.widget.fat.model.typed]).toEqual(['61.7', '21'])
  // The trends were opened in the middle of the save and have to catch up by themselves.
  await vi.waitFor(() => expect(trends.trends).toMatchObject({ weight: { latest: 61.7 }, fat: { latest: 21 } }))
  trends.ended()
})

test('wherever storing them breaks off, entering them once more does it', () =>
  breakEachSave(its.page, web.cloud, {
    async prepare() {
      await keep(day, 61, 20)
      const { enter } = await open()
      return async () => {
        await enter('62', '21')
        // No modal means that the save went through. Otherwise the message is closed and the error
        // thrown, so that the try counts as failed and can be repeated.
        if (!openModals.length) return
        await press('OK')
        throw new Error('not stored')
      }
    },
    check: async () => expect(await kept()).toEqual([62, 21]),
  }))

test('the days end with today, and lead to the meals of the same day', () => {
  // Changing tabs would replace the page's address, so that call is silenced and the route is read
  // from the history instead.
  vi.spyOn(pageLocation, 'replace').mockReturnValue()
  const history = of.registry.get('viewHistoryUseCaseService')
  // Both parameters are strings, in the form in which the route at the end of the test carries
  // them.
  const start = (baseTime?: string, isNavigationMode?: string) =>
    run(() => of.registry.make(WeightAndBodyFatInputController, { baseTime, isNavigationMode }))
  const today = start()
  expect([today.isMoveLeftEnabled(), today.isMoveRightEnabled()]).toEqual([true, false])
  today.onMoveLeftClick()
  expect(isoDay(today.baseTime)).toBe(isoDay(DateTime.local().minus({ days: 1 })))
  expect(today.isMoveRightEnabled()).toBe(true)

  // The first day that can be reached is 2013-01-01, so there is no way further left.
  const first = start('2013-01-01', 'true')
  expect(first.isMoveLeftEnabled()).toBe(false)
  first.onMoveRightClick()
  first.onMealTabClick()
  // The meals open on the day moved to, the 2nd, and not on the one the screen started with.
  expect(history.currentRouteName()).toBe('/meal-input?baseTime=2013-01-02&isNavigationMode=true')
})

test('a day that is chosen once more keeps what is known of it', () => {
  const tomorrow = DateTime.local().plus({ days: 1 })
  // The calendar chooses at once, and chooses tomorrow, which lies past the last day allowed.
  vi.spyOn(of.registry.get('calendarModalUseCaseService'), 'openCalendarModal').mockImplementation((choose) =>
    choose(tomorrow),
  )
  const screen = run(() => of.registry.make(WeightAndBodyFatInputController, {}))
  const { input } = screen
  run(() => screen.onDateClicked())
  // The screen stays on today, and with the very same DayInput object, so what was read or typed
  // for the day isn't lost.
  expect(screen.input).toBe(input)
})
