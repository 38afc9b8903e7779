// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import { addImage } from './draw'
import { drawInto, removeImage } from './drawInto'

beforeEach(() => {
  // Has to come before `drawInto` is called, so that its waiting runs on the clock the tests move.
  vi.useFakeTimers()
  document.body.innerHTML = ''
})
/**
 * The calls aren't cleared between tests here, so the count is checked in the first test alone.
 */
const draw = vi.fn((host: HTMLElement) => void addImage(host, { id: 'image' }))
const addHost = (): void => void (document.body.innerHTML = '<div id="card"></div>')
const images = (): number => document.querySelectorAll('#image').length

test('a card that comes late gets its graph once, however often it was asked for', () => {
  drawInto('card', 'image', draw)
  drawInto('card', 'image', draw)
  // A card that comes after 900 ms is still in time, while 1100 ms below is too late.
  vi.advanceTimersByTime(900)
  addHost()
  vi.advanceTimersByTime(5000)
  expect(draw).toHaveBeenCalledOnce()
  // Now the card and its image both exist, and asking again must not leave two images.
  drawInto('card', 'image', draw)
  expect(images()).toBe(1)
})

test.each([
  ['taken away meanwhile', 300, () => removeImage('image')],
  ['never shown', 1100, () => {}],
])('a graph whose card is %s is not drawn', (_, pause, act) => {
  drawInto('card', 'image', draw)
  vi.advanceTimersByTime(pause)
  act()
  addHost()
  vi.advanceTimersByTime(5000)
  expect(images()).toBe(0)
})
