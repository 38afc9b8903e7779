/*
 * Follows a session entered by hand from registering to deletion, and checks which of its members
 * survive each step. The tag of the stored session guards the update, so the test keeps an
 * outdated copy to provoke the refusal. A second test looks at the request alone, through the
 * cloud's journal.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { parseDate } from '@/base/dates'
import { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import { EditType } from '@/domain/entity/workout/workoutDefine'
import { SearchOrderDefine } from '@/gateway/web/SearchOrderDefine'
import { clockText } from '@/gateway/web/values'
import { serveComponent } from '@sandbox/cloud/serveComponent'

let served: Awaited<ReturnType<typeof serveComponent>>
beforeEach(async () => void (served = await serveComponent()))
afterEach(() => served.stop())

test('a session by hand is stored, changed as long as nobody else has, and deleted', async () => {
  const { call, component } = served
  const startDateTime = parseDate('2024-05-01T09:00:00+09:00')
  // The list entry has no multiSportsId, so the 3 can return only in the answers to registering
  // and updating.
  const given = { multiSportsId: 3, dayLightSavingsTime: 60, editType: EditType.NORMAL_EDIT }
  const members = { name: 'Lake', measurementTime: 5400, measurementTimeCentisecond: 5, distance: 25_750, rank: 12 }
  const session = Object.assign(new MultiSportsInformationData(), {
    ...given,
    ...members,
    startDateTime,
    updateStatus: 1,
  })
  const stored = await call(component.registerMultiSportsWorkout, session)
  // Sent with updateStatus 1, the session comes back with 0, as stored.
  expect(stored).toMatchObject({ ...given, ...members, isShared: false, updateStatus: 0, id: expect.any(String) })
  // The clock time of the given offset is kept: 09:00 at +09:00 isn't shifted to another zone.
  expect(clockText(stored.startDateTime)).toBe('2024-05-01T09:00:00')

  Object.assign(stored, { distance: 25_000, startDateTime: startDateTime!.plus({ hours: 1 }), isShared: true })
  const changed = await call(component.updateMultiSportsWorkout, stored)
  expect(changed).toMatchObject({ ...given, distance: 25_000, shareId: expect.any(String) })
  // The first update returned a new object and left the old tag in stored, so sending stored again
  // fails with 412.
  const stale = call(component.updateMultiSportsWorkout, stored)
  await expect(stale).rejects.toMatchObject({ httpStatusCode: 412, reason: 'precondition_failed' })
  const [found] = await call(component.getMultiSportsWorkouts, null)
  expect(found).toMatchObject({ id: stored.id, etag: changed.etag, isCustomWorkout: true, sportsInformation: [] })
  // Parts that weren't asked for are null, whereas the legs of a session without any are an empty
  // list.
  expect(found).toMatchObject({ multiSportsId: null, detailInformation: null, gpsData: null, productInformation: null })
  expect(clockText(found.startDateTime)).toBe('2024-05-01T10:00:00')

  expect(await call(component.deleteMultiSportsWorkout, stored.id!)).toBeNull()
  expect(await call(component.getMultiSportsWorkouts, null)).toEqual([])
})

test('a list asks for what sessions have', async () => {
  const { call, component, cloud } = served
  const days = { from: '2024-05-01', to: '2024-05-31', limit: 5, offset: 5, order: SearchOrderDefine.DESC }
  const parts = { containsWorkoutDetail: false, containsGPS: true, containsDeviceSettings: true, gpsInfoLevel: 100 }
  await call(component.getMultiSportsWorkouts, { ...days, ...parts })
  // The pattern is anchored at its end, so a filter that slipped into the query would fail it. A
  // false flag is still sent as text, not dropped.
  expect(cloud.journal.at(-1)).toMatch(
    /\?from=2024-05-01&to=2024-05-31&limit=5&offset=5&order=desc&workout_detail=false&gps=true&settings=true&gps_detail=100$/,
  )
})
