/*
 * Drives the history against a location of its own and checks the two things that a move touches:
 * the stack, which changes at once, and the screen, which follows on the next tick. Tests of the
 * stack therefore read it in the same turn, while tests of the shown screen wait for a turn first.
 * The stack is read by going back through it, which uses it up, so that comes last in a test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { PageLocation } from '@/base/location'
import { rootScope } from '@/base/Scope'
import { delay } from '@/base/timers'
import { ViewHistoryUseCaseServiceImplement } from './ViewHistoryUseCaseServiceImplement'

let location: PageLocation
let history: ViewHistoryUseCaseServiceImplement
/**
 * Long enough for the tick on which a move hands its address to the location.
 */
const turn = () => delay(0)

// A new history also brings a new stack and a new count of moves, so no test inherits screens or
// visits from another.
beforeEach(() => {
  location = new PageLocation()
  // The optional second segment lets "/p/1" be a screen too, which popToRoute must find under
  // "/p".
  location.configure([{ path: '/:name/:index?', page: 'any' }], '/launch')
  history = new ViewHistoryUseCaseServiceImplement(location)
})

/** Goes back as long as that leads anywhere. */
function stack(): string[] {
  // Filled from the front, since going back meets the newest screen first; the result reads from
  // the root up.
  const names: string[] = []
  for (;;) {
    names.unshift(history.currentRouteName()!)
    location.transitionAnimation = ''
    history.pop()
    // A pop on the first screen returns before it sets a transition, so a transition that is still
    // missing marks the bottom of the stack.
    if (!location.transitionAnimation) return names
  }
}

type Move = (history: ViewHistoryUseCaseServiceImplement) => void
// Each row holds the screens pushed beforehand, the move, the transition it must set and the stack
// it must leave. Where "none yet" survives, the move gave up before it touched the location. With
// "/a", "/b", "/a", "/c", going to the root searches downwards for the name "/a" and stops at its
// nearest match, index 2, so three screens remain.
test.each<[string[], Move, string, string[]]>([
  [['/a'], (on) => on.push('/b'), 'pushAnimation', ['/a', '/b']],
  [['/a'], (on) => on.push('/b', 'zoomIn'), 'zoomIn', ['/a', '/b']],
  [['/a'], (on) => on.pop('zoomOut'), 'none yet', ['/a']],
  [['/a', '/b'], (on) => on.pop(), 'popAnimation', ['/a']],
  [['/p', '/q', '/r'], (on) => on.popToRoute('/p'), 'popAnimation', ['/p']],
  [['/p/1', '/q', '/r'], (on) => on.popToRoute('/p', 'crossFade'), 'crossFade', ['/p/1']],
  [['/p', '/q', '/p'], (on) => on.popToRoute('/p'), 'none yet', ['/p', '/q', '/p']],
  [['/p', '/q'], (on) => on.popToRoute('/x'), 'none yet', ['/p', '/q']],
  [['/a', '/b', '/a', '/c'], (on) => on.popToRootRoute(), 'popAnimation', ['/a', '/b', '/a']],
  [['/a', '/b'], (on) => on.replace('/x'), 'noAnimation', ['/a', '/x']],
  [['/a', '/b'], (on) => on.replaceRootRoute('/x', 'crossFade'), 'crossFade', ['/x']],
])('%j, then %s: %s, %j', (before, move, transition, after) => {
  before.forEach((name) => history.push(name))
  location.transitionAnimation = 'none yet'
  move(history)
  expect(location.transitionAnimation).toBe(transition)
  expect(stack()).toEqual(after)
})

test('the stack moves at once, the screen after this turn, and only to the last of several', async () => {
  const replace = vi.spyOn(location, 'replace')
  history.replaceRootRoute('/a')
  history.push('/b')
  // Name and query texts are joined with "?" even if the name has a query already, which gives
  // "c?day=1?more=2".
  history.push('c?day=1', null, ['more=2'])
  expect(history.currentRouteName()).toBe('c?day=1')
  expect(location.screen).toBeUndefined()
  await turn()
  // Each move queues its own tick, but a tick reads the top of the stack when it runs, so they all
  // pass the last address. The set leaves open how often that happens.
  expect(new Set(replace.mock.calls.flat())).toEqual(new Set(['c?day=1?more=2']))
  expect(location.screen!.path).toBe('/c')
})

// Of the three pushes the second is dropped, as its address equals that of the coming screen,
// while "x=2" is another address and gets through. That makes "/a" and two times "/b" before the
// broadcast.
test('who asks twice for a screen that is still on its way gets it once', () => {
  history.push('/a')
  for (const query of ['x=1', 'x=1', 'x=2']) history.push('/b', null, [query])
  // Plays the arrival of the screen: nothing is coming any more, so the same address may be pushed
  // again. The replace after it swaps the top and leaves the height at four.
  rootScope.broadcast('routeChangeSuccess')
  history.push('/b', null, ['x=2'])
  history.replace('/b')
  expect(stack()).toEqual(['/a', '/b', '/b', '/b'])
})

test('a route keeps its query and its state until it has gone', async () => {
  history.push('/a', null, ['date=2017-05-03'])
  history.setCurrentRouteStateObject({ day: 3 })
  history.push('/b')
  expect(history.currentRouteStateObject()).toBeNull()
  history.pop()
  await turn()
  expect(location.screen!.parameters).toEqual({ name: 'a', date: '2017-05-03' })
  expect(history.currentRouteStateObject()).toEqual({ day: 3 })
  // Changes the route that is on top now; the effect shows only when a later pop opens its address
  // again.
  history.clearCurrecntRouteQuery()
  history.push('/b')
  history.pop()
  await turn()
  expect(location.screen!.parameters).toEqual({ name: 'a' })
  history.push('/b')
  // A query given to pop replaces that of the screen it returns to, and stays with that route.
  history.pop(null, ['x=1'])
  await turn()
  expect(location.screen!.parameters).toEqual({ name: 'a', x: '1' })
  // Even under the same name a replace puts a new route on the stack, and that one starts without
  // a state.
  history.replace('/a')
  expect(history.currentRouteStateObject()).toBeNull()
})

test('a visit moves from its own screen only, and once, whoever has moved the user', async () => {
  for (const name of ['/a', '/b', '/c']) history.push(name)
  // Both visits note the same count of moves, three after three pushes. The pop below raises it to
  // four, which ends both at once, while the history itself has no such mark and is always here.
  const [visit, other] = [history.visit(), history.visit()]
  // Nobody leaves by a tap on where they are.
  visit.replace('/c')
  expect(visit.isHere()).toBe(true)
  visit.pop()
  expect([visit.isHere(), other.isHere(), history.isHere()]).toEqual([false, false, true])
  visit.pop()
  other.push('/d')
  other.reload()
  await turn()
  expect(location.screen!.path).toBe('/b')
  // Who comes back makes another visit.
  history.push('/c')
  // The name on top is "/c" again, but the count has gone on to five, so the old visit stays ended
  // and its pop does nothing.
  visit.pop(null, ['x=1'])
  expect([visit.isHere(), stack()]).toEqual([false, ['/a', '/b', '/c']])
})

test('a reload makes the same screen anew', async () => {
  history.push('/a')
  await turn()
  const { key } = location.screen!
  history.reload()
  expect(location.transitionAnimation).toBe('noAnimation')
  // No turn is awaited: unlike the other moves, a reload reaches the location directly. The path
  // stays the same, so only the key can tell the new screen from the old one.
  expect(location.screen).toMatchObject({ path: '/a' })
  expect(location.screen!.key).not.toBe(key)
})
