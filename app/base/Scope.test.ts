/*
 * Builds a page with two branches and a part inside the left one, and records who hears an event
 * in which order. `splice(0)` empties the record between the steps.
 */
import { expect, test } from 'vitest'
import { Scope } from './Scope'

test('events go up from their sender or down to everything inside, and end with their scope', () => {
  const page = new Scope()
  const [left, right] = [new Scope(page), new Scope(page)]
  const part = new Scope(left)
  const heard: string[] = []
  const all = { page, left, right, part }
  const stops = Object.entries(all).map(([name, scope]) =>
    scope.on('is-update-firmware', (what) => heard.push(`${name} ${what}`)),
  )

  part.emit('is-update-firmware', 'up')
  expect(heard.splice(0)).toEqual(['part up', 'left up', 'page up'])
  // Each branch is finished before the next begins, in the order of creation.
  page.broadcast('is-update-firmware', 'down')
  expect(heard.splice(0)).toEqual(['page down', 'left down', 'part down', 'right down'])

  left.end()
  // An ended scope has lost its own listeners as well as its parent.
  left.emit('is-update-firmware', 'from the past')
  page.broadcast('is-update-firmware', 'later')
  expect(heard.splice(0)).toEqual(['page later', 'right later'])

  // Whoever stops listening doesn't know whether the scope still stands.
  for (const stop of stops) stop()
  page.broadcast('is-update-firmware', 'to nobody')
  expect(heard).toEqual([])
})
