/*
 * Follows medals through the app and a sandboxed cloud: from an upload by the watch to the list,
 * the workout and the deletion, and from the dashboard's news to its notice. The helpers share one
 * paired watch and one account. What is changed on the web reaches the app's own data through
 * `synchronise`, so the first test calls it before it opens the screen anew.
 */
import { expect, test, vi } from 'vitest'
import type { PersonalRecordInformationData } from '@/domain/entity/workout/PersonalRecordInformationData'
import { WatchWorkoutListController } from '@/ui/upload/WatchWorkoutListController'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withPairedWatch } from '@sandbox/withPairedWatch'
import { AchievementController } from './AchievementController'

const { its, call, web, run, get, of, press, pair, opened } = withPairedWatch()

async function open(): Promise<AchievementController> {
  const screen = run(() => of.registry.make(AchievementController))
  // An empty list is truthy, so this ends as soon as the reading is over, even without medals.
  await vi.waitUntil(() => screen.medalList)
  return screen
}
const judge = () => call(web.manager.calcPersonalRecordsAchievement, web.user, 2, null)
const synchronise = () => run(() => get('dataSyncUseCaseService').syncData())

async function uploadAll(): Promise<void> {
  await pair('RK-700')
  its.phone.watches.fill('week')
  const watch = run(() => of.registry.make(WatchWorkoutListController))
  // Seven entries alone don't suffice: the listing must be over as well before they are ticked.
  await vi.waitUntil(() => watch.dataList.length === 7 && !watch.isListing)
  for (const item of watch.dataList) item.checked = true
  // Not awaited, because the upload asks something first and the next line has to answer it.
  run(() => void watch.upload())
  await press('OK')
}

test('a medal won with the watch leads to its workout, and outlives it until it is deleted itself', async () => {
  expect((await open()).medalList).toEqual([])
  await judge()
  await uploadAll()
  const won = await judge()
  await synchronise()
  const screen = await open()
  const medals = ({ medalList }: AchievementController) => medalList!.flatMap(({ slots }) => slots)
  // A slot that isn't won has no medal and drops out: of three slots with one medal, one element
  // remains.
  const earned = (list: AchievementController) => medals(list).flatMap(({ medal }) => medal ?? [])
  // Sets, because the order of the medals doesn't matter here.
  const ids = (list: readonly PersonalRecordInformationData[]) => new Set(list.map(({ id }) => id))
  expect(ids(earned(screen))).toEqual(ids(won))
  // Of its sport, what can still be won stands there too.
  expect(medals(screen).length).toBeGreaterThan(won.length)

  // Medals for a week or a month have no single workout to open, so one that has is picked.
  const medal = earned(screen).find((one) => screen.hasWorkout(one))!
  // Emptied in place, since the helper goes on writing to this same array.
  opened.length = 0
  await run(() => screen.medalClick(medal))
  expect(opened).toEqual(['/workout-detail'])

  await web.ask('DELETE /1/halcyx/~/workouts/', { include_ids: [medal.workoutResId] })
  await synchronise()
  const again = await open()
  await run(() => again.medalClick(medal))
  expect(await press('OK')).toContain('The workout of this medal can’t be found')
  // Still the one page from before: the second click brought the dialog and opened nothing.
  expect(opened).toHaveLength(1)

  again.deleteMode.start()
  again.deleteMode.tick(medal.id!)
  run(again.deleteMode.ask)
  await press('OK')
  await vi.waitUntil(() => !again.deleteMode.isDeleting)
  const others = ids(won.filter(({ id }) => id !== medal.id))
  expect(ids(earned(again))).toEqual(others)
  // The medal must be gone from the cloud too, not just from the screen.
  expect(ids(await call(web.manager.getPersonalRecords, web.user, null))).toEqual(others)
})

test('a new medal that was deleted elsewhere is shown once, and to nobody else', async () => {
  await judge()
  await web.ask('POST /1/halcyx/~/run/workouts/', {
    start_datetime: '2024-05-06T07:00:00',
    measure_time: 3600,
    distance: 12_000,
  })
  const news = get('dashboardPersonalRecordUseCaseService')
  await run(() => news.loadAchievementDataList())
  // Deleted after the news was loaded, so the app still holds medals that the cloud no longer has.
  for (const { id } of await call(web.manager.getPersonalRecords, web.user, null)) {
    await call(web.manager.deletePersonalRecord, web.user, id!)
  }
  const settings = vi.spyOn(get('ApplicationSettingCallService'), 'getUserId').mockReturnValue('next')
  const isThere = () => true
  expect(await run(() => news.showMedalNotice(isThere, () => {}))).toBe(false)
  // Without this the next attempt would still run as the other user and show nothing.
  settings.mockRestore()

  const whenKept = vi.fn()
  // Nobody can know that it was deleted.
  web.cloud.faults.answer('GET /1/halcyx', new Refusal(503, 'system_maintenance'))
  // The refusal keeps the app from learning of the deletion, so the notice comes up. The test goes
  // on once `whenKept` has been called, not when the promise settles.
  void run(() => news.showMedalNotice(isThere, whenKept))
  await vi.waitUntil(() => whenKept.mock.calls.length)
  expect(await run(() => news.showMedalNotice(isThere, () => {}))).toBe(false)
})
