/*
 * Tests the editing of weights, body fats and multi-sports sessions against a simulated web. The
 * tests of daily values run once for each entry of kinds, whose functions give both services the
 * same shape. They compare what the phone answers with what the web lists, and use faults and
 * direct requests to the web for failures and for changes by another phone.
 */
import { beforeEach, expect, test } from 'vitest'
import { localDate, parseDate } from '@/base/dates'
import { Registry } from '@/base/registry'
import { data } from '@/domain/data/module'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { SettingErrorType } from '@/domain/entity/error/SettingSharedServiceError'
import { MultiSportsDetailInformationData } from '@/domain/entity/workout/MultiSportsDetailInformationData'
import { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withWebManager } from '@sandbox/cloud/withWebManager'

const { its, web, datastore, main, call } = withWebManager()
let registry: Registry
// Each test gets a new registry, so no services or turns of an earlier one live on.
beforeEach(() => {
  registry = new Registry(data).put('webManagerService', web.manager).put('datastoreComponentService', datastore)
})
const asMain = <Result>(act: () => Result): Result => its.page.run(act)
const [day, dayAfter] = ['2024-05-01', '2024-05-02']

const weights = () => {
  const { getBodyWeight, setBodyWeight, deleteBodyWeight } = registry.get('editWeightUseCaseService')
  const make = (date: string, bodyWeight: number) => ({ date, bodyWeight })
  const list = web.manager.getBodyWeights
  return { get: getBodyWeight, set: setBodyWeight, remove: deleteBodyWeight, make, list, path: 'body_weights' }
}
const fats = () => {
  const { getBodyFat, setBodyFat, deleteBodyFat } = registry.get('editBodyFatUseCaseService')
  const make = (date: string, bodyFat: number) => ({ date, bodyFat })
  const list = web.manager.getBodyFats
  return { get: getBodyFat, set: setBodyFat, remove: deleteBodyFat, make, list, path: 'body_fats' }
}

/**
 * The table holds functions because the registry doesn't exist yet when it is made; a test calls
 * open to look its service up.
 */
const kinds = [
  ['weight', weights],
  ['body fat', fats],
] as const

test.each(kinds)('the %s of a day is changed and deleted on the web and on the phone', async (_, open) => {
  // The cast lets one body serve both kinds; body fats have the same members, only with bodyFat in
  // place of bodyWeight.
  const { get, set, remove, make, list } = open() as ReturnType<typeof weights>
  const of = (date: string) => asMain(() => get(web.user, localDate(date)!.endOf('day')))
  const first = await asMain(() => set(web.user, make(day, 20)))
  expect(await of(day)).toEqual(first)
  // The last value until this day is the one of 2024-05-01; get drops it because its date isn't
  // 2024-05-02.
  expect(await of(dayAfter)).toBeNull()
  // No id is given, yet the answer has that of the first value: the web keeps one weight or body
  // fat a day.
  const changed = await asMain(() => set(web.user, make(day, 21)))
  expect([changed.id, await of(day)]).toEqual([first.id, changed])
  expect(await call(list, web.user, null)).toEqual([changed])

  // A refusal other than the missing code ends remove before it touches the phone, so the value
  // can still be read there.
  web.cloud.faults.answer('DELETE', new Refusal(503, 'system_maintenance'))
  await expect(asMain(() => remove(web.user, changed))).rejects.toMatchObject({
    type: SettingErrorType.WEB_MAINTENANCE,
  })
  expect(await of(day)).toEqual(changed)
  await asMain(() => remove(web.user, changed))
  expect([await of(day), await call(list, web.user, null)]).toEqual([null, []])
})

test.each(kinds)('the %s of a day can be read while that of another is on its way', async (_, open) => {
  const { get, set, make } = open() as ReturnType<typeof weights>
  const stored = await asMain(() => set(web.user, make(day, 20)))
  const answer = web.cloud.faults.hold('body_')
  const sent = asMain(() => set(web.user, make(dayAfter, 21)))
  // This must come back while the other day is held: with one queue for all days it would wait for
  // a release that only follows below.
  expect(await asMain(() => get(web.user, localDate(day)!))).toEqual(stored)
  answer.release()
  await sent
})

test.each(kinds)('a %s that another phone has changed or deleted is corrected and cleared here', async (_, open) => {
  const { get, set, remove, make, path } = open() as ReturnType<typeof weights>
  const { id, ...kept } = await asMain(() => set(web.user, make(day, 20)))
  const elsewhere = `/1/halcyx/~/${path}/${id}/`
  await web.ask(`PUT ${elsewhere}`, { date: day, value: 21 })
  // The phone still knew 20. Its correction to 22 wins over the 21 from elsewhere, under the same
  // id.
  const corrected = await asMain(() => set(web.user, { id, ...kept, ...make(day, 22) }))
  expect(corrected).toMatchObject({ id, ...make(day, 22) })

  await web.ask(`DELETE ${elsewhere}`)
  // The web no longer has the value and answers with the missing code, which remove lets pass
  // before it clears the phone.
  await asMain(() => remove(web.user, corrected))
  expect(await asMain(() => get(web.user, localDate(day)!))).toBeNull()
})

const session = Object.assign(new MultiSportsInformationData(), {
  startDateTime: parseDate('2024-05-01T09:00:00+09:00'),
  measurementTime: 5400,
  distance: 25_750,
  name: 'Lake',
})

test('a session that is edited keeps what wasn’t, and the phone has what the web made of it', async () => {
  const { id } = await call(web.manager.registerMultiSportsWorkout, web.user, session)
  // Only the id is stored on the phone, so the name that is read later must come from the web.
  const localId = await main(
    datastore.registerMultiSportsInfo,
    web.user,
    Object.assign(new MultiSportsInformationData(), { id }),
  )
  const detail = Object.assign(new MultiSportsDetailInformationData(), { calorie: 900 })
  // The detail is never sent to the web; the update has to leave it as it is.
  await main(datastore.setMultiSportsDetailInfo, localId, detail)
  const edits = registry.get('editMultiSportsUseCaseService')

  const read = await asMain(() => edits.get(web.user, localId))
  expect(read).toMatchObject({ multiSportsId: localId, id, name: 'Lake', rank: null, sportsInformation: [] })
  // The etag is the one from the reading. Fields left empty here, such as name and distance, keep
  // their values.
  const edited = Object.assign(new MultiSportsInformationData(), { note: 'Windy', etag: read.etag })
  await asMain(() => edits.update(web.user, localId, edited))
  expect(await main(datastore.getMultiSportsInfoWithMultiSportsId, localId)).toMatchObject({
    note: 'Windy',
    name: 'Lake',
    distance: 25_750,
  })
  expect(await main(datastore.getMultiSportsDetailInfo, localId)).toMatchObject({ calorie: 900 })

  await call(web.manager.deleteMultiSportsWorkout, web.user, id!)
  await expect(asMain(() => edits.get(web.user, localId))).rejects.toMatchObject({
    dialog: ErrorDialogPattern.EDLG_WEB_CHANGED_ELSEWHERE,
  })
  // Reading a session that was deleted elsewhere fails, but doesn't remove it from the phone.
  expect(await main(datastore.getMultiSportsInfoWithMultiSportsId, localId)).toMatchObject({ name: 'Lake' })
})

test('a session that isn’t on the web yet can’t be edited', async () => {
  const localId = await main(datastore.registerMultiSportsInfo, web.user, session)
  const failed = asMain(() => registry.get('editMultiSportsUseCaseService').get(web.user, localId))
  await expect(failed).rejects.toMatchObject({ type: SettingErrorType.WEB_CHANGED_ELSEWHERE })
})
