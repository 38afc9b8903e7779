/*
 * Runs whole launches in the test app and checks which route each of them ends on. The tests
 * change what locate looks at, such as the login, the stored weight, the version seen last or an
 * outing, and then start again. Several expect two starts in a row, because some wishes count only
 * once.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Patience } from '@/base/requestSizes'
import { routeConfig } from '@/config/routeConfig'
import { linkOuting } from '@/domain/usecase/shared/navigation/Outing'
import { withApp } from '@sandbox/withApp'

routeConfig(() => true)
const { its, datastore, main, web, of, press } = withApp()

beforeEach(async () => {
  await main(datastore.setLastLoginUserId, web.user)
  await web.ask('PUT /1/halcyx/~/account/', { country_code: 'JP' })
  await web.ask('PUT /1/halcyx/~/application_config/', { language: 'ja', time_zone: 'Asia/Tokyo' })
})

const route = () => of.registry.get('viewHistoryUseCaseService').currentRouteName()
/**
 * Goes through the launch service instead of calling locate, so the set-up of datastore, health
 * store and background sync runs too.
 */
const start = async () => {
  await its.page.run(() => of.registry.get('launchUseCaseService').start())
  return route()
}

test('the start leads a user to the first thing that is missing, and then to the dashboard', async () => {
  // Somebody has signed in, but this phone knows nothing of them yet; it gets height and weight from the web.
  expect(await start()).toBe('/pairing')
  // From here on only showPairing can still lead to the pairing screen.
  await main(datastore.setInitializeCompleted, true)
  expect(await start()).toBe('/new-feature-introduction')
  // Stores the current version as seen; the next start reads it back and finds nothing new.
  its.page.run(() => of.registry.get('VersionService').updatePrevious())
  expect(await start()).toBe('/dashboard')

  of.registry.get('initialLocateUseCaseService').showPairing = true
  // The first start uses up the wish, so the second goes on to the dashboard.
  expect([await start(), await start()]).toEqual(['/pairing', '/dashboard'])

  await main(datastore.clearLoginInfo)
  expect(await start()).toBe('/wizard-description1')
})

test('without a network the phone’s own data will do, and without them a message says so', async () => {
  await main(datastore.setInitializeCompleted, true)
  web.cloud.isReachable = false
  await start()
  // The launch failed before locate chose a route.
  expect(route()).toBeUndefined()
  expect(await press('OK')).toHaveLength(2)
  web.cloud.isReachable = true
  // This start, with the web back, leaves the phone with the data on which the next one gets by
  // alone.
  await start()
  web.cloud.isReachable = false
  expect(await start()).toBe('/new-feature-introduction')
})

test('whoever was out to link another service comes back to where they left, once', async () => {
  await main(datastore.setInitializeCompleted, true)
  await start()
  its.page.run(() => of.registry.get('VersionService').updatePrevious())
  const storage = of.registry.get('browserStorageService')
  // An outing of another user must not move this one off the dashboard.
  linkOuting.keep(storage, { userId: 'somebody else', uuid: '1', position: 0 })
  expect(await start()).toBe('/dashboard')
  linkOuting.keep(storage, { userId: web.user, uuid: '1', position: 0 })
  // The first start marks the outing as led back and the second sees the mark. The outing itself
  // stays, so its uuid can still be recalled.
  expect([await start(), await start()]).toEqual(['/link-application-setting', '/dashboard'])
  expect(linkOuting.recall(storage)).toMatchObject({ uuid: '1' })
})

test('who has no weight yet is asked before anything else, and the wish to pair waits', async () => {
  web.cloud.faults.answer('/body_weights/', { items: [] })
  of.registry.get('initialLocateUseCaseService').showPairing = true
  await main(datastore.setInitializeCompleted, true)
  // The first start returns before it looks at showPairing, so the wish is still there for the
  // second.
  expect([await start(), await start()]).toEqual(['/height-and-weight-input', '/pairing'])
})

test('who is known here doesn’t wait for a web that takes its time, nor for anything else', async () => {
  await main(datastore.setInitializeCompleted, true)
  // With a goal on the phone, upgradeToAppVersion310 has something to send, and its wait for the
  // web is put to the test too.
  await main(datastore.setActivityGoalInfo, web.user, { date: '2024-05-01', goalSteps: 9000 })
  await start()
  // The user is still being asked, and the other page is in the middle of its work.
  vi.spyOn(of.registry.get('healthPlatformUseCase'), 'initCooperation').mockReturnValue(new Promise(() => {}))
  vi.spyOn(of.registry.get('backgroundSyncComponentService'), 'stopBackgroundSync').mockReturnValue()
  const paths = ['application_config', 'wellness_basic_info', 'body_weights', 'advertisements', 'activity_goals']
  // The services read START from this shared object whenever they begin to wait, so the shorter
  // time reaches all their races.
  Object.assign(Patience, { START: 100 })
  for (const first of ['/new-feature-introduction', '/dashboard']) {
    // These requests stay open for the whole start, which must reach its screen without their
    // answers.
    const held = paths.map((path) => web.cloud.faults.hold(`/${path}/`))
    expect(await start()).toBe(first)
    its.page.run(() => of.registry.get('VersionService').updatePrevious())
    held.forEach(({ release }) => release())
  }
})
