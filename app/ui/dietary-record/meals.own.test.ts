/*
 * These tests work the meal widget of one day through its dialog, against a simulated cloud, and
 * then compare what the phone and the web hold. The open() helper makes the widget and hands out
 * the steps of a user, and kept() reads both stores and fails if they differ. Confirming a dialog
 * only starts a save, so isStored() or heard() has to be awaited before its result is read. What
 * another phone does is played by calls to web.manager, which leave this phone's store as it was.
 */
import { expect, test, vi } from 'vitest'
import { localDate, parseDate } from '@/base/dates'
import { Deferred } from '@/base/Deferred'
import { openModals } from '@/base/modals'
import { AmountType } from '@/domain/entity/wellness/AmountType'
import { MealType } from '@/domain/entity/wellness/MealType'
import { defaultCalorieMatrix } from '@/domain/usecase/meal-input/calorieMatrix'
import { breakEachSave } from '@sandbox/breakEachSave'
import { decideOnCloud, once } from '@sandbox/fates'
import { withApp } from '@sandbox/withApp'
import { DayInput } from './DayInput'
import type { MealDialog } from './MealInputDialogController'
import { MealInputWidgetController } from './MealInputWidgetController'

const { its, datastore, main, web, call, of, press } = withApp()
const run = <Result>(act: () => Result): Result => its.page.run(act)
const day = '2024-03-31'

/** Each meal once, the same on the phone and on the web: its time, kind and calories. */
async function kept(): Promise<string[]> {
  // The range starts and ends on the same day, so the first entry is that day's. It is undefined
  // when the list is empty, which counts as no meals further down.
  const [summary] = await main(datastore.getMealDailyInfoList, web.user, day, day)
  // The id stands last in the text: it takes part in the comparison of the two stores, while the
  // padded time in front decides the sorting.
  const textsOf = (meals: typeof summary.mealItems) =>
    (meals ?? []).map(
      ({ id, startDatetime, type, calorieIn }) => `${startDatetime!.toFormat('HH:mm')} ${type} ${calorieIn} ${id}`,
    )
  const phone = textsOf(summary?.mealItems).toSorted()
  expect(phone).toEqual(textsOf(await call(web.manager.getMeals, web.user, null)).toSorted())
  // Only the first three pieces stay, since a test can't know the ids: '12:00 20 700 41' becomes
  // '12:00 20 700'.
  return phone.map((text) => text.split(' ', 3).join(' '))
}

async function open() {
  const input = new DayInput(localDate(day)!)
  const widget = run(() => of.registry.make(MealInputWidgetController, input))
  await vi.waitUntil(() => widget.isInitialized)
  // Waits until the meal dialog is among the open modals and gives its values, so it can be called
  // straight after the tap that opens it.
  const dialog = () =>
    vi.waitUntil(() => openModals.find(({ page }) => page.endsWith('meal-input-dialog'))?.values as MealDialog)
  // The change is laid over the item that the dialog holds, so fields that aren't named keep their
  // values. After a failed save a test can thus correct the time alone.
  const confirm = async (change: Partial<MealDialog['item']>) => {
    const { item, confirm: ok } = await dialog()
    run(() => ok(Object.assign(item, change)))
  }
  // A message that stays open keeps this waiting until it times out, so an unexpected failure of a
  // save fails the test here. Where a failure is expected, heard() is used instead.
  const isStored = () => vi.waitUntil(() => !input.isLoading && !openModals.length)
  // The kind is the dialog's own number and not the stored type: 0, 1 and 3 are read back by
  // kept() as 10, 20 and 90.
  const add = async (time: string, kind: number, calorie: number) => {
    run(() => widget.addItem())
    await confirm({ time, kind, calorie })
  }
  return { input, widget, dialog, confirm, isStored, add }
}

test('meals are added, changed and deleted, each at the clock time that was entered', async () => {
  const { input, widget, confirm, isStored, add } = await open()
  // On this day many clocks skip that hour.
  await add('02:30', 3, 200)
  await isStored()
  await add('12:00', 1, 700)
  await isStored()
  // The total of the day follows the meals: 200 + 700 = 900 here, and 650 once the first meal is
  // gone and the second is changed.
  expect([await kept(), input.mealCalorie]).toEqual([['02:30 90 200', '12:00 20 700'], 900])

  run(() => widget.editItem(widget.items[1]))
  await confirm({ calorie: 650 })
  await isStored()
  expect(await kept()).toEqual(['02:30 90 200', '12:00 20 650'])
  // A deletion asks first, so nothing is removed before OK is pressed.
  run(() => widget.trashItem(widget.items[0]))
  await press('OK')
  await isStored()
  expect([await kept(), input.mealCalorie]).toEqual([['12:00 20 650'], 650])
})

// Each row spoils an otherwise valid meal of 18:00, kind 2 and 300 calories. The last row needs
// both the time and the kind of the stored lunch to collide with it.
test.each<[Partial<MealDialog['item']>, string]>([
  [{ calorie: undefined }, 'Calories: please enter a number'],
  [{ calorie: 12.5 }, 'Calories: whole numbers only'],
  [{ calorie: 4001 }, 'Calories: from 0 to 4000'],
  [{ time: '12:00', kind: 1 }, 'There is already such a meal at that time'],
])('a meal with %j comes back: %s', async (wrong, message) => {
  const { add, isStored, widget, confirm, dialog } = await open()
  await add('12:00', 1, 700)
  await isStored()
  run(() => widget.addItem())
  await confirm({ time: '18:00', kind: 2, calorie: 300, ...wrong })
  expect(await press('OK')).toEqual([message])
  // Once the message is closed the dialog is open again with the time that was entered, so the
  // user needn't start anew.
  expect((await dialog()).item).toMatchObject({ time: wrong.time ?? '18:00' })
  expect(await kept()).toEqual(['12:00 20 700'])
})

/** Waits for the end of a save, and rejects once its failure was read. */
async function heard({ input }: Awaited<ReturnType<typeof open>>): Promise<void> {
  await vi.waitUntil(() => !input.isLoading)
  // An open modal after the loading has ended is taken for the message of a failure. It is closed
  // before the error is thrown, so that the next try finds the dialog and not the message.
  if (!openModals.length) return
  await press('OK')
  throw new Error('not stored')
}

test.each([
  ['adding', ['08:00 10 400', '12:00 20 700']],
  ['changing', ['12:00 20 650']],
  ['deleting', []],
])('wherever %s a meal breaks off, the next try brings it to its end, each meal once', async (what, expected) => {
  // Inside this test the name day means the opened widget with its helpers. The date of the same
  // name is hidden here, but kept() still reads it.
  const day = await open()
  const { widget, add, confirm, isStored } = day
  const trash = async () => {
    // The first try has done it, though its answer was lost.
    if (!widget.items.length) return
    run(() => widget.trashItem(widget.items[0]))
    await press('OK')
  }
  // The function that prepare() returns is the try that gets broken off and made again. It has to
  // reject when the save failed, which heard() sees to.
  await breakEachSave(its.page, web.cloud, {
    async prepare() {
      await add('12:00', 1, 700)
      await isStored()
      // A deletion opens its question anew in each try. For the other two the dialog is opened
      // once, here, because a failed save brings it back by itself.
      if (what === 'deleting') return () => trash().then(() => heard(day))
      if (what === 'adding') run(() => widget.addItem())
      else run(() => widget.editItem(widget.items[0]))
      // After a failure the dialog is there again.
      const entered = what === 'adding' ? { time: '08:00', kind: 0, calorie: 400 } : { calorie: 650 }
      return () => confirm(entered).then(() => heard(day))
    },
    async check() {
      expect(await kept()).toEqual(expected)
      expect(widget.items).toHaveLength(expected.length)
      // The day is emptied again, as a lunch left at 12:00 would collide with the one that
      // prepare() adds.
      while (widget.items.length) {
        await trash()
        await isStored()
      }
    },
  })
})

test.each([
  ['at another time', false, '12:30'],
  ['once a synchronisation has brought it', true, '12:00'],
  ['at another time, once a synchronisation has brought it', true, '12:30'],
])('a meal whose answer was lost is the same one %s', async (_, isSynchronised, time) => {
  const day = await open()
  // The answer to one POST is lost, so the phone takes the save for failed although the web has
  // the meal.
  decideOnCloud(web.cloud, once('POST', 'lost'))
  await day.add('12:00', 1, 700)
  await expect(heard(day)).rejects.toBeDefined()
  if (isSynchronised) await run(() => of.registry.get('dataSyncUseCaseService').syncMealData())
  // This confirms the dialog that the failure has brought back, not a new one.
  await day.confirm({ time, calorie: 650 })
  await heard(day)
  // One line and a total of 650 show that the meal was changed. A second meal beside the first
  // would make two lines and 700 + 650 = 1350.
  expect([await kept(), day.input.mealCalorie]).toEqual([[`${time} 20 650`], 650])
})

test('a meal that never arrived takes nothing of another phone’s when its time is corrected', async () => {
  const day = await open()
  const lunch = { type: MealType.LUNCH, amount: AmountType.SET_CALORIE, calorieIn: 500 }
  // This lunch is put on the web alone, so the phone knows nothing of it when it enters its own
  // for the same time.
  await call(web.manager.setMeal, web.user, { ...lunch, startDatetime: parseDate('2024-03-31T12:00:00')! })
  decideOnCloud(web.cloud, once('POST', 'refused'))
  await day.add('12:00', 1, 700)
  await expect(heard(day)).rejects.toBeDefined()
  await day.confirm({ time: '12:30' })
  await heard(day)
  // The other phone's lunch has to reach this one first, because kept() demands the same meals in
  // both stores.
  await run(() => of.registry.get('dataSyncUseCaseService').syncMealData())
  expect(await kept()).toEqual(['12:00 20 500', '12:30 20 700'])
})

test('a meal that the web had lost can be deleted for good', async () => {
  const { add, isStored, widget, confirm } = await open()
  await add('12:00', 1, 700)
  await isStored()
  const [{ id }] = await call(web.manager.getMeals, web.user, null)
  // The meal disappears from the web only, and the widget still lists it.
  await call(web.manager.deleteMeal, web.user, id!)
  run(() => widget.editItem(widget.items[0]))
  await confirm({ calorie: 600 })
  await isStored()
  // Changing the meal has put it back on the web, or the comparison in kept() would fail.
  expect(await kept()).toEqual(['12:00 20 600'])
  run(() => widget.trashItem(widget.items[0]))
  await press('OK')
  await isStored()
  expect(await kept()).toEqual([])
})

test('a time that nobody changes keeps its seconds, so that two meals of one minute can be corrected', async () => {
  const at = (second: number) => parseDate(`${day}T12:30:${second}`)!
  for (const second of [15, 40]) {
    const meal = { startDatetime: at(second), type: MealType.LUNCH, amount: AmountType.SET_CALORIE, calorieIn: 300 }
    // What the web returns is registered on the phone, so both stores hold the two meals before
    // the widget opens.
    await main(datastore.registerMealInfo, web.user, await call(web.manager.setMeal, web.user, meal))
  }
  const { widget, confirm, isStored } = await open()
  // Both lunches read 12:30 to the minute. Without their seconds they would have the same time and
  // kind, which is refused as a meal that is already there.
  for (const item of [0, 1]) {
    run(() => widget.editItem(widget.items[item]))
    await confirm({ calorie: 400 })
    await isStored()
  }
  expect(await kept()).toEqual(['12:30 20 400', '12:30 20 400'])
  const meals = await call(web.manager.getMeals, web.user, null)
  expect(new Set(meals.map(({ startDatetime }) => startDatetime!.second))).toEqual(new Set([15, 40]))
})

test('what another phone has corrected and deleted stays so when a meal is added here', async () => {
  const { add, isStored } = await open()
  await add('08:00', 0, 400)
  await isStored()
  await add('12:00', 1, 700)
  await isStored()
  // Sorted by time, so that the two names fit whatever order the web answers in.
  const [breakfast, lunch] = (await call(web.manager.getMeals, web.user, null)).toSorted(
    (one, other) => +one.startDatetime! - +other.startDatetime!,
  )
  await call(web.manager.setMeal, web.user, Object.assign(breakfast, { calorieIn: 300 }))
  await call(web.manager.deleteMeal, web.user, lunch.id!)
  await add('18:00', 2, 800)
  await isStored()
  const online = await call(web.manager.getMeals, web.user, null)
  // A 400 or a 700 in here would mean that adding the dinner had sent the phone's outdated meals
  // along.
  expect(new Set(online.map(({ calorieIn }) => calorieIn))).toEqual(new Set([300, 800]))
})

test('a deletion that is confirmed after the calories of meals have come is done', async () => {
  const matrices = of.registry.get('mealInputCalorieMatrixUseCaseService')
  const matrix = new Deferred<typeof defaultCalorieMatrix>()
  // The spy has to be in place before open() makes the widget. Its promise stays pending until the
  // test resolves it.
  vi.spyOn(matrices, 'getMealsCalorieMatrix').mockReturnValue(matrix.promise)
  const { add, isStored, widget } = await open()
  await add('12:00', 1, 700)
  await isStored()
  run(() => widget.trashItem(widget.items[0]))
  // The matrix arrives while the question is still open, and OK must nevertheless delete the lunch
  // that was chosen before.
  matrix.resolve(defaultCalorieMatrix)
  await press('OK')
  await isStored()
  expect(await kept()).toEqual([])
})

test('a meal takes the place of the one that another phone has entered there', async () => {
  const { add, isStored, widget, confirm } = await open()
  await add('12:00', 1, 700)
  await isStored()
  const [meal] = await call(web.manager.getMeals, web.user, null)
  // Without an id the copy is entered as a meal of its own at 13:00, and the one at 12:00 stays on
  // the web.
  const later = { id: null, startDatetime: meal.startDatetime!.plus({ hours: 1 }), calorieIn: 300 }
  await call(web.manager.setMeal, web.user, Object.assign(meal, later))
  run(() => widget.editItem(widget.items[0]))
  await confirm({ time: '13:00' })
  await isStored()
  // The phone's 700 calories remain and the other phone's 300 are gone, with nothing left at
  // 12:00.
  expect(await kept()).toEqual(['13:00 20 700'])
})
