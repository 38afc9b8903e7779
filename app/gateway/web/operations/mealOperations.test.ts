/*
 * Takes a night and then meals through their operations against a component served anew for every
 * test, so whatever a list returns was stored by the test itself. The first test follows one night
 * through registering, searching, moving, the difference list and deletion, with each step
 * building on the state the previous one left. The second does the same for two meals, one given
 * by size and one by calories, and then reads the calorie table.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { parseDate } from '@/base/dates'
import { AmountType } from '@/domain/entity/wellness/AmountType'
import { MealInformationData } from '@/domain/entity/wellness/MealInformationData'
import { MealType } from '@/domain/entity/wellness/MealType'
import { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import { SearchOrderDefine } from '@/gateway/web/SearchOrderDefine'
import { SleepSearchTarget } from '@/gateway/web/SleepSearchTarget'
import { serveComponent } from '@sandbox/cloud/serveComponent'

let served: Awaited<ReturnType<typeof serveComponent>>
beforeEach(async () => void (served = await serveComponent()))
afterEach(() => served.stop())

const onDay = (day: string) => ({ from: day, to: day, limit: 100, offset: 0, order: SearchOrderDefine.ASC })

test('a night is registered once, found at the very times sent, moved and deleted', async () => {
  const { call, component } = served
  const night = Object.assign(new SleepInformationData(), {
    startDatetime: parseDate('2024-05-01T23:10:00'),
    endDatetime: parseDate('2024-05-02T06:40:00'),
    durationL1: 18_000,
    durationL4: 5400,
    awakeDuration: 600,
    minPulse: 47,
  })
  const stored = await call(component.registerSleep, night)
  expect(stored).toMatchObject({ id: expect.any(String), durationL4: 5400, minPulse: 47 })
  // Sending the same night again is refused and adds nothing: the difference list further down
  // still holds a single sleep.
  await expect(call(component.registerSleep, night)).rejects.toMatchObject({ reason: 'resource_duplicated' })

  // The night starts on 1 May and ends on 2 May, so the target decides which day finds it: the
  // start date here, the end date after the move.
  const search = { ...onDay('2024-05-01'), sleepTarget: SleepSearchTarget.START_DATE }
  const [found] = await call(component.getSleeps, search)
  expect(found).toMatchObject({ id: stored.id, sleepId: 0, sleepIndex: 0, updateStatus: 0 })
  // Unary plus turns the dates into epoch milliseconds, so equal instants match whatever else the
  // date objects carry.
  expect([+found.startDatetime!, +found.endDatetime!]).toEqual([+night.startDatetime!, +night.endDatetime!])

  stored.endDatetime = parseDate('2024-05-02T07:00:00')
  await call(component.updateSleep, stored)
  const byEnd = { ...onDay('2024-05-02'), sleepTarget: SleepSearchTarget.END_DATE }
  expect(await call(component.getSleeps, byEnd)).toMatchObject([{ id: stored.id, endDatetime: stored.endDatetime }])

  // With null the differences have no starting point. The acceptDatetime in the answer is handed
  // to the next call, which then tells what changed after it. Nights are grouped by the day they
  // end, hence 2 May.
  const { sleepsDifferenceList, acceptDatetime } = await call(component.getSleepsDifference, null)
  expect(sleepsDifferenceList).toMatchObject([{ date: parseDate('2024-05-02'), sleepList: [{ id: stored.id }] }])
  await call(component.deleteSleep, stored.id!)
  const next = await call(component.getSleepsDifference, acceptDatetime!)
  // A deletion shows as a day that is still listed but has no sleeps left.
  expect(next.sleepsDifferenceList).toMatchObject([{ date: parseDate('2024-05-02'), sleepList: [] }])
  await expect(call(component.updateSleep, stored)).rejects.toMatchObject({ reason: 'sleep_not_found' })
})

test('a meal has a size or calories, and comes back with what it had', async () => {
  const { call, component } = served
  const start = (time: string) => parseDate(`2024-05-01T${time}:00`)
  const members = { startDatetime: start('07:15'), type: MealType.BREAKFAST, amount: AmountType.NORMAL }
  const snack = Object.assign(new MealInformationData(), {
    startDatetime: start('16:00'),
    type: MealType.OTHER,
    amount: AmountType.SET_CALORIE,
    calorieIn: 450,
  })
  const breakfast = await call(component.registerMeal, Object.assign(new MealInformationData(), members))
  expect(breakfast).toMatchObject({ ...members, id: expect.any(String), etag: expect.any(String) })
  await call(component.registerMeal, snack)
  // The answer to registering carries the id that the update needs, so that object is changed and
  // sent, not the original members.
  breakfast.amount = AmountType.HEAVY
  await call(component.updateMeal, breakfast)
  const found = await call(component.getMeals, onDay('2024-05-01'))
  // Ascending order puts 07:15 before 16:00. The snack must come back as SET_CALORIE although no
  // size is sent for it.
  expect(found).toMatchObject([{ ...members, id: breakfast.id, amount: AmountType.HEAVY }, snack])
  await call(component.deleteMeal, breakfast.id!)
  expect(await call(component.getMeals, null)).toHaveLength(1)

  const matrix = await call(component.getCalorieMatrix)
  const ofLunch = [AmountType.LIGHT, AmountType.NORMAL, AmountType.HEAVY].map((amount) =>
    matrix.getCalorieIn(MealType.LUNCH, amount),
  )
  expect(ofLunch).toEqual([400, 700, 1000])
  // The table is filled for the three sizes alone, so NONE has no value, not even 0.
  expect(matrix.getCalorieIn(MealType.LUNCH, AmountType.NONE)).toBeUndefined()
})
