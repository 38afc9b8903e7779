/*
 * Tests the notices and the medals of the dashboard with hand-made fakes in place of the web, the
 * storage and the dialogs. The notice tests change what the fakes answer, load again and compare
 * the banner with the inline text. The medal test is one long story in which each step builds on
 * the medals that the step before left waiting, so its steps can't be reordered.
 */
import { expect, test, vi } from 'vitest'
import { PersonalRecordKind } from '@/domain/entity/constant/medalsAndPlans'
import type { PersonalRecordInformationData } from '@/domain/entity/workout/PersonalRecordInformationData'
import {
  DashboardNoticeDisplayMethod as Method,
  DashboardNoticeUseCaseServiceImplement,
} from './DashboardNoticeUseCaseServiceImplement'
import { DashboardPersonalRecordUseCaseServiceImplement } from './DashboardPersonalRecordUseCaseServiceImplement'
import type { UnreadNoticeData } from './NotificationsDAOServiceImplement'

vi.stubGlobal('window', { open: vi.fn() })
/**
 * Resolves in a later turn of the event loop, when the promise callbacks already queued have run.
 */
const settle = () => new Promise(setImmediate)

function withNotices() {
  // The fakes read these variables at each call, so a change counts from the next load on, and
  // `known` plays the stored record.
  let [text, total, known]: [string, number, UnreadNoticeData | null] = ['First', 0, null]
  const service = new DashboardNoticeUseCaseServiceImplement(
    {
      // The length serves as the id, which is enough to tell the texts used here apart.
      getList: async () => (text ? [{ notificationId: text.length, value: text, url: 'https://a.example' }] : []),
      getUnreadNotice: () => known,
      storeUnreadNotice: (notice) => (known = notice),
      removeNotice: () => (known = null),
    },
    { getCount: async () => ({ total, max: 1000 }) },
    { abortDialogOpen: vi.fn() },
  )
  const load = async (newText: string, newTotal = 0) => {
    ;[text, total] = [newText, newTotal]
    await service.loadNotice()
    return [service.getMessage(Method.BANNER), service.getMessage(Method.INLINE)]
  }
  return { service, load }
}

test('a notice is new until it is opened, and gone once it is put away', async () => {
  const { service, load } = withNotices()
  expect(await load('First')).toEqual(['First', null])
  expect(await load('First')).toEqual(['First', null])
  // Opening moves the notice from the banner to the inline text; putting it away below empties
  // both.
  service.openNotice()
  expect(await load('First')).toEqual([null, 'First'])
  service.modifyNoticeState()
  expect(await load('First')).toEqual([null, null])
  // A text of 51 characters is cut to 50 and an ellipsis. Its id differs from the one put away, so
  // it counts as new.
  expect(await load('x'.repeat(51))).toEqual([`${'x'.repeat(50)}…`, null])
  expect(await load('')).toEqual([null, null])
})

test('that the room for workouts is nearly full comes before anything else, and anew each time it fills up', async () => {
  const { service, load } = withNotices()
  // With room for 1000 workouts, 949 says nothing yet and 950 gives the warning, ahead of the
  // notice.
  expect(await load('First', 949)).toEqual(['First', null])
  expect(await load('First', 950)).toEqual([expect.stringContaining('STR_DASHBOARD-126'), null])
  service.modifyNoticeState()
  expect(await load('', 960)).toEqual([null, null])
  // Falling back to 900 ends the effect of putting the warning away, so 950 brings it back.
  expect(await load('', 900)).toEqual([null, null])
  expect(await load('', 950)).toEqual([expect.stringContaining('STR_DASHBOARD-126'), null])
})

const { RUN_WORKOUT_MAX_DISTANCE: DISTANCE, RUN_WEEKLY_MAX_DISTANCE: WEEK } = PersonalRecordKind

test('what is won while medals are shown isn’t marked before it is seen, one that couldn’t be marked comes again, and one that was deleted doesn’t', async () => {
  const won = vi.fn<() => Promise<PersonalRecordInformationData[]>>()
  const onWeb = new Set<PersonalRecordKind>()
  const fetchPersonalRecords = async () => [...onWeb].map((kind) => ({ id: kind }))
  const isThere = vi.fn(() => true)
  const updatePersonalRecord = vi.fn(async (medal: PersonalRecordInformationData) => medal)
  const windows: { data: unknown; close: () => void }[] = []
  const service = new DashboardPersonalRecordUseCaseServiceImplement(
    { getUserId: () => 'runner' },
    {
      calcPersonalRecordsAchievement: won,
      fetchPersonalRecords,
      updatePersonalRecord,
      setPersonalRecord: async () => {},
    },
    { modalWindowOpen: (_page, _title, data, close) => void windows.push({ data, close: close! }) },
  )
  const win = async (...kinds: PersonalRecordKind[]) => {
    // The kind doubles as the id, so winning a kind again gives a medal with the same id.
    won.mockResolvedValueOnce(kinds.map((kind) => ({ id: kind, kind })))
    kinds.forEach((kind) => onWeb.add(kind))
    await service.loadAchievementDataList()
  }
  const whenKept = vi.fn()
  const kindsShown = () => (windows.at(-1)!.data as PersonalRecordInformationData[]).map(({ kind }) => kind)

  await win(DISTANCE)
  const first = service.showMedalNotice(isThere, whenKept)
  await settle()
  await win(WEEK)
  await settle()
  // Both calls belong to the first medal, which is marked while its window is still open. The one
  // won meanwhile hasn't been touched.
  expect([updatePersonalRecord.mock.calls.length, whenKept.mock.calls.length]).toEqual([1, 1])
  windows[0].close()
  expect(await first).toBe(true)

  // Marking the weekly medal fails, so it goes back to waiting, and the distance medal won next
  // joins it.
  updatePersonalRecord.mockRejectedValueOnce(new Error('no network'))
  void service.showMedalNotice(isThere, whenKept)
  await settle()
  expect(kindsShown()).toEqual([WEEK])
  await win(DISTANCE)
  // The dashboard is gone for this one call: no window opens, and both medals go on waiting.
  isThere.mockReturnValueOnce(false)
  expect(await service.showMedalNotice(isThere, whenKept)).toBe(false)
  void service.showMedalNotice(isThere, whenKept)
  await settle()
  expect(kindsShown()).toEqual([WEEK, DISTANCE])

  await win(DISTANCE)
  // The only waiting medal is no longer on the web, so it is dropped and there is nothing to show.
  onWeb.delete(DISTANCE)
  expect(await service.showMedalNotice(isThere, whenKept)).toBe(false)
})
