/*
 * Runs the campaign controller against a faked browser: window.open() gives back plain event
 * targets, and the tests send them the events of the app's browser. show() fills the campaign
 * cache and makes the controller, which starts at once; inWindow() then waits for a window and
 * acts in it. The tests look at the opened addresses, the marks kept on the web and the way to the
 * dashboard.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { ServerSettings } from '@/base/ServerSettings'
import { StoreURL } from '@/domain/entity/constant/screens'
import type { Analytics } from '@/domain/usecase/analytics/Analytics'
import { Campaign, SeriesCampaign } from '@/domain/usecase/news/Campaign'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { withApp } from '@sandbox/withApp'
import { AdCampaignController } from './AdCampaignController'

const { its, web, of } = withApp()
const replaceRootRoute = vi.fn()
const sendScreenView = vi.fn()
const open = vi.fn<(address: string, target: string, options: string) => EventTarget>()

beforeEach(() => {
  vi.clearAllMocks()
  // Each window is a target of its own, so an event reaches the listeners of that page alone. It
  // has a close() because the controller calls it after a loaderror.
  open.mockImplementation(() => Object.assign(new EventTarget(), { close() {} }))
  vi.stubGlobal('window', { open })
  vi.stubGlobal('document', new EventTarget())
  of.registry
    .put('viewHistoryUseCaseService', {
      replaceRootRoute,
    } as Partial<ViewHistoryUseCaseServiceImplement> as ViewHistoryUseCaseServiceImplement)
    .put('googleAnalyticsUseCaseService', { sendScreenView } as Partial<Analytics> as Analytics)
})

const page = (name: string): string => `${ServerSettings.Portal.PUBLIC}/popup/${name}`

/**
 * Both flags default to false, so ['b'] is a campaign that is still due and demands no update. The
 * cache must be filled before make(), as the constructor reads it at once.
 */
function show(...campaigns: [name: string, isVisit?: boolean, forceFlag?: boolean][]): void {
  of.registry.get('campaignUseCaseService').campaignCache = new SeriesCampaign(
    campaigns.map(([name, isVisit = false, forceFlag = false]) => new Campaign(name, page(name), isVisit, forceFlag)),
  )
  its.page.run(() => of.registry.make(AdCampaignController))
}

const opened = () => open.mock.calls.map(([address]) => address)
/** Waits for that many windows, and lets something happen in the last one. */
async function inWindow(count: number, event: string, details: object = {}): Promise<void> {
  // The count covers all windows opened so far in the test, those of the store included.
  await vi.waitFor(() => expect(open).toHaveBeenCalledTimes(count))
  const { value } = open.mock.results.at(-1)!
  // A plain Event knows neither clicked nor checked, so they are assigned to it.
  its.page.run(() => (value as EventTarget).dispatchEvent(Object.assign(new Event(event), details)))
}
const isOver = () => vi.waitFor(() => expect(replaceRootRoute).toHaveBeenCalledWith('/dashboard', 'crossFade'))
/**
 * Makes a table from key2 to value, such as { b: 'true' }.
 */
const marks = async () => {
  const answer = await web.ask<{ items: { key2: string; value: string }[] }>('GET /1/halcyx/~/custom_settings/')
  return Object.fromEntries(answer.items.map(({ key2, value }) => [key2, value]))
}

// Here a counts as visited and is skipped. The window of b closes with the box ticked, which is
// stored as 'true'; the exit of c carries no checked, which is stored as 'false'.
test('campaigns come one after another, without those that the user has turned down', async () => {
  show(['a', true], ['b'], ['c'])
  await inWindow(1, 'other', { clicked: true })
  expect(sendScreenView).toHaveBeenCalledWith(page('b'))
  expect(open.mock.calls[0][2]).toContain('checkboxhidden=no')
  await inWindow(1, 'exit', { checked: true })
  await inWindow(2, 'exit')
  await isOver()
  expect(opened()).toEqual([page('b'), page('c')])
  expect(await marks()).toEqual({ b: 'true', c: 'false' })
})

// The store opens first and the page second, so the wait is for window 2. Closing that one brings
// the same pair again after the pause. The tick has no effect: no mark is stored, b isn't reached
// and the dashboard doesn't come.
test('one that demands an update leads to the store, and returns whenever it is closed', async () => {
  show(['a', false, true], ['b'])
  await inWindow(2, 'exit', { checked: true })
  const store = StoreURL.iOS
  await vi.waitFor(() => expect(opened()).toEqual([store, page('a'), store, page('a')]))
  expect(open.mock.calls[1][2]).toContain('checkboxhidden=yes')
  expect([await marks(), replaceRootRoute.mock.calls]).toEqual([{}, []])
})

// The number says how many windows have opened by the end. A missing page fails in the request
// ahead of the browser, so it is 0; a loaderror comes from the first window, so it is 1, and b
// isn't tried any more.
test.each<[string, () => void | Promise<void>, number]>([
  ['no campaign', () => show(), 0],
  [
    'a page that is missing',
    () => {
      web.cloud.isReachable = false
      show(['a'], ['b'])
    },
    0,
  ],
  [
    'one that doesn’t load',
    () => {
      show(['a'], ['b'])
      return inWindow(1, 'loaderror')
    },
    1,
  ],
])('%s ends on the dashboard', async (_, act, windows) => {
  await act()
  await isOver()
  expect(open).toHaveBeenCalledTimes(windows)
})
