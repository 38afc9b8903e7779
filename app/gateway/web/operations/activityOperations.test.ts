/*
 * Checks how activity differences are read, with answers prepared in the sandbox cloud: the change
 * from centimetres to metres, and the line between an empty list and an answer that lacks its main
 * part.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { parseDate } from '@/base/dates'
import { serveComponent } from '@sandbox/cloud/serveComponent'

let served: Awaited<ReturnType<typeof serveComponent>>
beforeEach(async () => void (served = await serveComponent()))
afterEach(() => served.stop())

test('centimetres become metres; no distance at all is no value', async () => {
  const { call, component, cloud } = served
  const items = [
    { total_rest_calorie_out: 1200, total_exercise_calorie_out: 300, total_distance: 12_350, distance: '100,250,,49' },
    { total_rest_calorie_out: 1200, total_exercise_calorie_out: 0, total_distance: 0, distance: '' },
  ]
  cloud.faults.answer('calc_activities_difference', {
    activities: { added: { items }, modified: { items } },
    accept_datetime: '2024-05-04T08:00:00Z',
  })
  const { addedActivities, acceptDatetime } = await call(component.getWellnessActivitiesDifference, null, null, 'day')
  expect(addedActivities).toHaveLength(2)
  // 12350 / 100 is 123.5 and rounds to 124. In the list 100, 250, an empty place and 49 become 1,
  // 3, 0 and 0; the empty place stays, so later values keep their position.
  expect(addedActivities[0]).toMatchObject({ estimateDistance: 124, estimateDistanceList: '1,3,0,0' })
  expect(addedActivities[0].totalCalorieOut).toBe(1500)
  // A distance of 0 and an empty list leave the member out altogether.
  expect(addedActivities[1]).not.toHaveProperty('estimateDistance')
  expect(addedActivities[1]).not.toHaveProperty('estimateDistanceList')
  expect(acceptDatetime).toEqual(parseDate('2024-05-04T08:00:00'))
})

test('a list that is missing is empty, but an answer without its part is none', async () => {
  const { call, component, cloud } = served
  const ask = () => call(component.getSimpleActivitiesDifference, null, null, 'hour')
  cloud.faults.answer('calc_activities_difference', { simplified_activities: { added: null }, accept_datetime: null })
  expect(await ask()).toEqual({ addedActivities: [], modifiedActivities: [], acceptDatetime: null })
  cloud.faults.answer('calc_activities_difference', { accept_datetime: '2024-05-04T08:00:00Z' })
  // The request itself succeeded, so the failure carries status 200: it comes from reading an
  // answer without simplified_activities.
  await expect(ask()).rejects.toMatchObject({ httpStatusCode: 200 })
})
