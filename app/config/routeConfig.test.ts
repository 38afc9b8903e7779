/*
 * Feeds address texts to the route table and looks at the screen that results: its page,
 * parameters, path and key. Most cases use a location of their own and need no browser window; a
 * plain event target stands in where the hash matters. Change events go through the shared root
 * scope, so a listener has to be taken off again.
 */
import { expect, test } from 'vitest'
import { PageLocation } from '@/base/location'
import { rootScope } from '@/base/Scope'
import { routeConfig } from './routeConfig'

/**
 * A new location for each call keeps screens and keys of one case out of the next. Unless a case
 * says otherwise, all pages count as built.
 */
function show(text: string, exists: (page: string) => boolean = () => true): PageLocation {
  const location = new PageLocation()
  routeConfig(exists, location)
  location.replace(text)
  return location
}

test.each([
  ['', 'launch/launch', {}],
  ['/nowhere', 'launch/launch', {}],
  ['/pairing-select-model', 'launch/launch', {}],
  ['/pairing-select-Model', 'initial-setting/pairing-select-Model', {}],
  ['/dashboard/', 'launch/launch', {}],
  ['/workout-detail', 'workout-detail/workoutDetail', {}],
  ['/workout-detail/12', 'workout-detail/workoutDetail', { workoutId: '12' }],
  ['/workout-detail/12/true', 'workout-detail/workoutDetailMultiSports', { workoutId: '12', isMultiSportsAll: 'true' }],
  ['/workout-detail?isMultiSportsAll=true', 'workout-detail/workoutDetailMultiSports', { isMultiSportsAll: 'true' }],
  ['workout-detail?isMultiSportsAll=TRUE', 'workout-detail/workoutDetail', { isMultiSportsAll: 'TRUE' }],
  ['/workout-edit/x?memo=y&event=1', 'workout-edit/workout-edit', { memo: 'x', event: '1' }],
  ['/device-settings', 'launch/launch', {}],
  ['/device-settings/abc/2', 'device-setting/settingSub', { navigationKey: 'abc', arrayIndex: '2' }],
  ['/device-settings/100%', 'device-setting/settingSub', { navigationKey: '100%' }],
  ['/ad-campaign/5', 'initial-setting/ad-campaign', { campaignId: '5' }],
])('%s shows %s', (text, page, parameters) => {
  expect(show(text).screen).toMatchObject({ page, parameters })
  // toMatchObject lets extra parameters pass, so the names are compared on their own.
  expect(Object.keys(show(text).screen!.parameters)).toEqual(Object.keys(parameters))
})

test('a screen that is not built yet leads to the launch screen', () => {
  expect(show('/dashboard', (page) => page === 'launch/launch').screen!.page).toBe('launch/launch')
})

test('a page that is loaded anew goes through the launch screen first, whatever it showed', () => {
  const location = show('/launch')
  const page = Object.assign(new EventTarget(), { location: { hash: '#/watch' } })
  // Following the window doesn't take over its hash at once: the screen stays at /launch until a
  // hashchange arrives.
  location.follow(page as unknown as Window)
  expect(location.screen!.path).toBe('/launch')
  page.dispatchEvent(new Event('hashchange'))
  expect(location.screen!.path).toBe('/watch')
})

test('another address makes a new screen, except for the query of the dashboard', () => {
  const location = show('/dashboard')
  const changes: unknown[] = []
  const stop = rootScope.on('locationChangeStart', () => changes.push(location.screen!.path))
  const key = () => location.screen!.key
  const dashboard = key()
  location.replace('/dashboard?from=push')
  expect(key()).toBe(dashboard)
  location.reload()
  expect(key()).not.toBe(dashboard)
  location.replace('/activity-detail?selectedDate=2017-05-03')
  const day = key()
  location.replace('/activity-detail?selectedDate=2017-05-03')
  expect(key()).toBe(day)
  location.replace('/activity-detail?selectedDate=2017-05-04')
  expect(key()).not.toBe(day)
  // The listener runs while the old screen is still in place, so it notes the paths that are left:
  // the reload and the move away leave /dashboard, the other day leaves /activity-detail. The
  // dashboard's new query and the repeated address add nothing.
  expect(changes).toEqual(['/dashboard', '/dashboard', '/activity-detail'])
  stop()
})
