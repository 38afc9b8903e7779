/*
 * Runs the real prompter, taken from the registry, against fakes of the phone, the web, the
 * database and the dialogs. The runner passes all conditions, and each case changes just what it
 * is about, so that a different outcome has one cause. Time is faked because the prompter reads
 * the clock for last month, for the rest between two questions and for the end of the month, and
 * opens its dialog with a delay.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { parseDate } from '@/base/dates'
import { Registry, type Services } from '@/base/registry'
import { SyncResultCode } from '@/domain/entity/backgroundSync/SyncResultCode'
import reviewPrompt from './module'

type Succeed = (result: unknown) => void
const { SUCCESS, ERROR } = SyncResultCode

/** Somebody in Japan who has run a lot; the tests change what matters to them. */
const runner = {
  platform: 'Android',
  language: 'ja',
  country: 'JP',
  content: 'Enabled_Review_Android',
  workouts: 20,
  ofLastMonth: 4,
  results: [SUCCESS, SUCCESS],
  isAllowed: true,
  displayed: null as string | null,
}

function prompterFor(changes: Partial<typeof runner>) {
  const its = { ...runner, ...changes }
  // The stub is global and the next call replaces it, so a test with two phones has to finish with
  // the first before it makes the second.
  vi.stubGlobal('nativeShell', { platform: its.platform })
  const phone = { requestReview: vi.fn(), openAppStore: vi.fn() }
  const dialogs = { promptReviewDialogOpen: vi.fn() }
  const datastore = {
    // Only the exact bounds of February 2024, the month before the faked date, give the smaller
    // count. With any other bounds the answer would be 20, and the case of too few last month
    // would fail.
    getWorkoutInfoCount: (_: string, { from, to }: { from?: string; to?: string }, tell: Succeed) =>
      tell(from === '2024-02-01' && to === '2024-02-29' ? its.ofLastMonth : its.workouts),
    getCanReviewPrompt: (tell: Succeed) => tell(its.isAllowed),
    getReviewDialogDisplayedDateTime: (tell: Succeed) => tell(parseDate(its.displayed)),
    // The callback for success comes last but one, after however many arguments the query has.
    getSyncResultInfoList: (...all: unknown[]) =>
      (all.at(-2) as Succeed)(its.results.map((syncResultCode) => ({ syncResultCode }))),
    setCanReviewPrompt: vi.fn(),
    setReviewDialogDisplayedDateTime: vi.fn(),
  }
  const prompter = new Registry(reviewPrompt)
    .put('ApplicationSettingCallService', {
      getUserId: () => 'user',
      getLanguage: () => its.language,
      getCountry: () => its.country,
    } as unknown as Services['ApplicationSettingCallService'])
    .put('webManagerService', {
      getAdvertisements: (...all: unknown[]) => (all.at(-2) as Succeed)([{ content: its.content }]),
    } as unknown as Services['webManagerService'])
    .put('datastoreComponentService', datastore as unknown as Services['datastoreComponentService'])
    .put('applicationUtilityService', phone as unknown as Services['applicationUtilityService'])
    .put('modalDialogService', dialogs as unknown as Services['modalDialogService'])
    .get('reviewPrompterUseCaseService')
  return { prompter, datastore, phone, dialogs }
}

// Noon in Japan on the first of the last seven days of March.
beforeEach(() => vi.useFakeTimers({ now: new Date('2024-03-25T12:00:00+09:00') }))
afterEach(() => vi.useRealTimers())

test.each<[what: string, changes: Partial<typeof runner>, isAsked: boolean]>([
  ['somebody who runs a lot', {}, true],
  ['somebody in Taiwan', { language: 'zh-TW', country: 'TW' }, true],
  ['another language than the country’s', { language: 'ja', country: 'TW' }, false],
  ['the web allows it on other phones alone', { content: 'Enabled_Review_iOS' }, false],
  ['too few workouts', { workouts: 19 }, false],
  ['too few last month', { ofLastMonth: 3 }, false],
  ['a synchronisation that failed', { results: [SUCCESS, ERROR] }, false],
  ['no synchronisation yet', { results: [] }, true],
  ['declined once', { isAllowed: false }, false],
  ['asked 720 hours and 59 minutes ago', { displayed: '2024-02-24T11:01:00+09:00' }, false],
  ['asked 721 hours ago', { displayed: '2024-02-24T11:00:00+09:00' }, true],
])('%s', async (_, changes, isAsked) => {
  const { prompter, dialogs } = prompterFor(changes)
  await prompter.requestReview()
  // The promise settles once the dialog is planned; it opens 500 ms later.
  expect(dialogs.promptReviewDialogOpen).not.toHaveBeenCalled()
  vi.advanceTimersByTime(500)
  expect(dialogs.promptReviewDialogOpen).toHaveBeenCalledTimes(isAsked ? 1 : 0)
})

test('an iPhone asks itself; elsewhere the answer is kept', async () => {
  const iPhone = prompterFor({ platform: 'iOS', content: 'Enabled_Review_iOS' })
  await iPhone.prompter.requestReview()
  vi.advanceTimersByTime(500)
  expect(iPhone.phone.requestReview).toHaveBeenCalledTimes(1)
  expect(iPhone.dialogs.promptReviewDialogOpen).not.toHaveBeenCalled()

  const { prompter, dialogs, datastore, phone } = prompterFor({})
  await prompter.requestReview()
  vi.advanceTimersByTime(500)
  // In the order in which the prompter passes them: declined, agreed, opened.
  const [cancel, confirm, opened] = dialogs.promptReviewDialogOpen.mock.lastCall as (() => void)[]
  opened()
  expect(datastore.setReviewDialogDisplayedDateTime).toHaveBeenCalledTimes(1)
  // Opening stores the time alone; the question is given up for good only by an answer.
  expect(datastore.setCanReviewPrompt).not.toHaveBeenCalled()
  cancel()
  expect(phone.openAppStore).not.toHaveBeenCalled()
  confirm()
  expect(phone.openAppStore).toHaveBeenCalledTimes(1)
  // One entry comes from cancel and one from confirm, as both end the asking.
  expect(datastore.setCanReviewPrompt.mock.calls).toEqual([[false], [false]])
})

test('the calendar leads to one question, and only in the last week of a month', async () => {
  const { prompter, dialogs } = prompterFor({})
  const leave = async () => {
    prompter.setCanReviewFromCalendar()
    prompter.requestReviewFromCalendar()
    // The first call has used up the permission, so this one must do nothing.
    prompter.requestReviewFromCalendar()
    // Nothing here can be awaited, so the clock moves in the way that also lets promises settle;
    // otherwise the dialog would not be planned yet.
    await vi.advanceTimersByTimeAsync(500)
  }
  vi.setSystemTime(new Date('2024-03-24T23:59:00+09:00'))
  await leave()
  expect(dialogs.promptReviewDialogOpen).not.toHaveBeenCalled()
  // One minute later the 25th begins, provided that local time is nine hours ahead of UTC.
  vi.setSystemTime(new Date('2024-03-25T00:00:00+09:00'))
  await leave()
  expect(dialogs.promptReviewDialogOpen).toHaveBeenCalledTimes(1)
})
