// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { pageLocation } from '@/base/location'
import { delay } from '@/base/timers'
import { BackKeyService } from './BackKeyService'
import { ViewHistoryUseCaseServiceImplement } from './ViewHistoryUseCaseServiceImplement'

/**
 * One service serves all the tests here: setting an action removes the one that an earlier test
 * left behind.
 */
const backKey = new BackKeyService()
const press = () => document.dispatchEvent(new Event('backbutton'))

test('the last action alone runs, after the press, and only while it may', async () => {
  const [former, action] = [vi.fn(), vi.fn()]
  let isFree = false
  backKey.updateBackKeyDownAction(former)
  backKey.updateBackKeyDownAction(action, () => isFree)
  press()
  // Whether the key is enabled is asked at the press itself, so a yes that comes after it no
  // longer brings the action about.
  isFree = true
  await delay(0)
  expect(action).not.toHaveBeenCalled()
  press()
  // The press only puts the action on the next tick, so nothing has run yet at this point.
  expect(action).not.toHaveBeenCalled()
  await delay(0)
  expect(action).toHaveBeenCalledTimes(1)
  backKey.updateBackKeyDownAction(null)
  press()
  await delay(0)
  expect(action).toHaveBeenCalledTimes(1)
  expect(former).not.toHaveBeenCalled()
})

test('an action goes with its screen, but outlives a reload', async () => {
  const history = new ViewHistoryUseCaseServiceImplement()
  pageLocation.configure([{ path: '/:name', page: 'any' }], '/a')
  history.push('/a')
  // The change to "/a" must be over before the action is set, because the start of a location
  // change takes the action away.
  await delay(0)
  const action = vi.fn()
  backKey.updateBackKeyDownAction(action)
  history.reload()
  press()
  await delay(0)
  expect(action).toHaveBeenCalledTimes(1)
  history.push('/b')
  await delay(0)
  press()
  await delay(0)
  expect(action).toHaveBeenCalledTimes(1)
})

// The second press calls off the tick of the first, so the action runs once and pops "/c". The
// press inside the action queues another run, but the pop has queued its location change before
// it, and that change removes the action together with its waiting tick. A second run would have
// ended at "/a".
test('two presses that come together go back once', async () => {
  const history = new ViewHistoryUseCaseServiceImplement()
  pageLocation.configure([{ path: '/:name', page: 'any' }], '/a')
  for (const screen of ['/a', '/b', '/c']) history.push(screen)
  await delay(0)
  backKey.updateBackKeyDownAction(() => {
    history.pop()
    // The next screen isn't there yet.
    press()
  })
  press()
  press()
  await delay(5)
  expect(history.currentRouteName()).toBe('/b')
})
