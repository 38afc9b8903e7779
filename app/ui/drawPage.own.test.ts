/*
 * A small page is mounted through drawPage in jsdom to check when changes of a plain controller
 * become visible. Nothing in that controller tells the page of a change, so a new text shows that
 * a drawing was asked for elsewhere: by a timer, an answer of the shell or an event of the user.
 * The tests share one page and one controller, and the steps run on from one test to the next, so
 * their order matters.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
// @vitest-environment jsdom
import { defineComponent, h } from 'vue'
import { redrawOnUserEvents } from '@/base/events'
import { onDrawn } from '@/base/redraw'
import { Registry } from '@/base/registry'
import { exec, type Answer } from '@/base/shell'
import { after, nextTick } from '@/base/timers'
import type { Filters } from '@/filter/Filters'
import { drawPage } from './drawPage'
import { onChanged, useController } from './shared/useController'

class StepsController {
  steps = 0
  readonly seen: number[] = []
  countLater(): void {
    after(1, () => (this.steps = 100))
  }
  async countAfterWalk(): Promise<void> {
    await new Promise((resolve) => exec(resolve, () => {}, 'Watch', 'walk'))
    // One more turn of the promise queue puts the change after the shell's callback has returned.
    await Promise.resolve()
    this.steps = 200
  }
}

let controller: StepsController
let answerShell: Answer
/**
 * Its steps property is never passed, so Vue sees no change in it when the parent is drawn. It
 * shows a new number only if it is drawn for its own sake.
 */
const Part = defineComponent({
  props: { steps: Object },
  render() {
    return h('b', this.$filters.leftpad(controller.steps))
  },
})
/**
 * Guest notes the steps at each of its drawings, which reveals a drawing that leaves no trace on
 * the page.
 */
const stepsSeenByGuest: number[] = []
const Guest = defineComponent({
  render() {
    stepsSeenByGuest.push(controller.steps)
    return h('i')
  },
})
const Steps = defineComponent({
  setup() {
    controller = useController(StepsController)
    onChanged(
      () => controller.steps,
      (steps) => controller.seen.push(steps),
    )
    return () =>
      h('p', { onClick: () => controller.steps++, onTouchmove: () => controller.steps++ }, [
        h(Part),
        controller.steps === 300 && h(Guest),
      ])
  },
})
const text = () => document.querySelector('b')!.textContent
/**
 * Resolves at the next drawing and stops listening first, so it has to be called before that
 * drawing happens.
 */
const drawn = () =>
  new Promise<void>((resolve) => {
    const stop = onDrawn(() => (stop(), resolve()))
  })

/** Longer than any drawing waits. */
const settled = () => new Promise((resolve) => setTimeout(resolve, 150))

redrawOnUserEvents(window)
beforeAll(async () => {
  document.body.innerHTML = '<div id="app"></div>'
  // The shell only keeps the success callback, and the test decides when the answer comes.
  globalThis.nativeShell = { platform: 'iOS', exec: (success) => (answerShell = success) }
  drawPage(new Registry().put('filters', { leftpad: (value) => `${value}` } as Filters), '#app', Steps)
  await drawn()
})
// A drawing that is still due would find no page any more.
afterAll(settled)

test('what a late callback changes is shown, in inner parts too, without a word from the controller', async () => {
  controller.countLater()
  await vi.waitFor(() => expect(text()).toBe('100'))
  // Not awaited, because it can't go on before answerShell() is called.
  void controller.countAfterWalk()
  answerShell()
  await vi.waitFor(() => expect(text()).toBe('200'))
  // The value at the start is reported too, hence the leading 0.
  await vi.waitFor(() => expect(controller.seen).toEqual([0, 100, 200]))
})

test('a tap is drawn, the move of a finger and a character still being composed are not', async () => {
  // Drawings still due from the test before would otherwise be counted by the spy.
  await settled()
  const draw = vi.fn()
  const stop = onDrawn(draw)
  const paragraph = document.querySelector('p')!
  paragraph.dispatchEvent(new Event('touchmove', { bubbles: true }))
  paragraph.dispatchEvent(new InputEvent('input', { bubbles: true, isComposing: true }))
  await settled()
  expect(draw).not.toHaveBeenCalled()
  paragraph.click()
  await drawn()
  // The touchmove had raised the steps from 200 to 201 without a drawing, and the click makes 202.
  expect(text()).toBe('202')
  stop()
})

test('what a tap leads to is on the very next picture, also when something else fails', async () => {
  await settled()
  const fail = vi.fn()
  // The error thrown in the first tick is caught here, or it would fail the whole run.
  process.once('uncaughtException', fail)
  const paragraph = document.querySelector('p')!
  const lead = (): void => {
    nextTick(() => {
      throw new Error('of no concern')
    })
    // The change comes two ticks after the tap, behind a callback that fails, and must still make
    // the next frame.
    nextTick(() => nextTick(() => (controller.steps = 250)))
  }
  paragraph.addEventListener('click', lead, { once: true })
  paragraph.click()
  await new Promise(requestAnimationFrame)
  await Promise.resolve()
  expect(text()).toBe('250')
  await vi.waitFor(() => expect(fail).toHaveBeenCalled())
})

test('what a drawing takes away is not drawn once more', async () => {
  for (const steps of [300, 400]) {
    after(1, () => (controller.steps = steps))
    await vi.waitFor(() => expect(text()).toBe(`${steps}`))
  }
  expect(document.querySelector('i')).toBeNull()
  expect(stepsSeenByGuest).toContain(300)
  // At 400 the parent's drawing removes Guest, although Guest was due in the same round. A 400 in
  // the list would mean it was drawn after that.
  expect(stepsSeenByGuest).not.toContain(400)
})

test('a flood of answers asks for few drawings, and a page that nobody sees has them without frames', async () => {
  const draw = vi.fn()
  const stop = onDrawn(draw)
  await Promise.all(Array.from({ length: 50 }, () => new Promise<void>((resolve) => after(0, resolve))))
  // Frames are now never delivered, as on a hidden page, so the drawing has to come by another
  // way.
  vi.stubGlobal('requestAnimationFrame', () => 0)
  await drawn()
  expect(draw.mock.calls.length).toBeLessThan(20)
  stop()
  after(1, () => (controller.steps = 500))
  await vi.waitFor(() => expect(text()).toBe('500'))
  vi.unstubAllGlobals()
})
