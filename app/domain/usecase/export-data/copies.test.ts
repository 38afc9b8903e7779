/*
 * Tries copying workouts to a linked service against the sandbox cloud: request, status, stop, and
 * the errors that reach the user. Calls run inside the sandbox page through `its.page.run`, except
 * in the last test, which replaces the stop and drives the clock by hand.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { parseDate } from '@/base/dates'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { WorkoutSearchData } from '@/gateway/datastore/WorkoutSearchData'
import { CooperationServiceId } from '@/gateway/web/CooperationServiceId'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withWebManager } from '@sandbox/cloud/withWebManager'
import { Status, WorkoutDataCopyOtherUseCaseServiceImplement } from './WorkoutDataCopyOtherUseCaseServiceImplement'

const { web, its, call } = withWebManager()
let copies: WorkoutDataCopyOtherUseCaseServiceImplement
beforeEach(() => {
  copies = new WorkoutDataCopyOtherUseCaseServiceImplement(web.manager, { getUserId: () => web.user })
})

const request = (ids: readonly string[]) =>
  its.page.run(() => copies.requestCopy(CooperationServiceId.STRAVA, ids, [], new WorkoutSearchData()))
const isCopying = () => its.page.run(() => copies.getCopyRequestStatus())

test('one copy is under way at a time, and can be stopped', async () => {
  const members = {
    event: WorkoutEvent.RUN,
    startDateTime: parseDate('2024-05-01T07:00:00+09:00'),
    measurementTime: 60,
  }
  const run = Object.assign(new WorkoutInformationData(), members)
  // The cloud gives the workout its id, and a copy can only name a workout that the cloud knows.
  const { id } = await call(web.manager.registerWorkout, web.user, WorkoutEvent.RUN, run)
  expect(await isCopying()).toBe(false)
  await request([id!])
  expect(await its.page.run(() => copies.getWorkoutCooperation())).toMatchObject({
    total: 1,
    items: [{ total: 1, status: Status.BEFORE }],
  })
  // The first copy is still waiting, so a second one is refused.
  await expect(request([id!])).rejects.toMatchObject({
    code: String(WebErrorCode.POST_WORKOUT_COOPERATION_RESOURCE_DUPLICATED),
  })
  await its.page.run(() => copies.stopCopy())
  expect(await isCopying()).toBe(false)
  // After the stop there is nothing left to cancel, and that rejects too.
  await expect(its.page.run(() => copies.stopCopy())).rejects.toMatchObject({
    code: String(WebErrorCode.PUT_WORKOUT_COOPERATION_INFO_NOT_FOUND),
  })
})

test('a copy of nothing and one of too much have sentences of their own', async () => {
  // The prepared refusal is used up by the first request. The empty one after it gets the cloud's
  // own answer.
  web.cloud.faults.answer('/workout_cooperation/', new Refusal(404, 'cooperation_limit_exceeded'))
  await expect(request(['1'])).rejects.toMatchObject({ dialog: ErrorDialogPattern.EDLG_WORKOUT_TRANSFER_TOO_MANY })
  await expect(request([])).rejects.toMatchObject({ dialog: ErrorDialogPattern.EDLG_WORKOUT_TRANSFER_NOTFOUND })
})

test('a stop that takes long counts as done', async () => {
  vi.useFakeTimers()
  try {
    // This cancel never answers, so only the delay in `stopCopy` can end the race.
    vi.spyOn(web.manager, 'cancelWorkoutCooperation').mockImplementation(() => {})
    const stopped = copies.stopCopy()
    await vi.advanceTimersByTimeAsync(1000)
    await expect(stopped).resolves.toBeUndefined()
  } finally {
    // Later tests would wait forever on a clock that stands still.
    vi.useRealTimers()
  }
})
