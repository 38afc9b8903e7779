// @vitest-environment jsdom
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { onDrawn, redraw } from '@/base/redraw'
import { Registry } from '@/base/registry'
import type { ActivityDetailData, ActivityTotals } from '@/domain/usecase/activity-detail/ActivityDetailData'
import type { Filters } from '@/filter/Filters'
import { app } from '@/module'
import { drawPage } from '@/ui/drawPage'
import ActivityCards from './ActivityCards.vue'

const usual = {
  startDate: '2024-03-09',
  mode: 'day' as const,
  graphData: [],
  goalData: { goalSteps: 0, goalCalorie: 0, goalCalorieIn: 0, goalSleep: 28_800, goalActivityTime: 0 },
  fillGraphData: {},
  stackBarGraphData: {},
  exerciseLowerUpperLimit: {},
  isMerged: false,
  isShowYTicks: false,
}
/** Each figure tells of which term it is. */
const term = (figure: number, totals: Partial<ActivityTotals> = {}) =>
  ({
    ...usual,
    totalData: { totalSteps: figure, totalExercise: figure, totalCalorie: figure, totalSleep: figure, ...totals },
  }) as ActivityDetailData

/**
 * The cards read this variable whenever they are drawn. Vue doesn't watch it, so a new value shows
 * only after redraw().
 */
let data = term(111)
const figures = () =>
  [...document.querySelectorAll('.activity-card')].map((card) => parseInt(card.querySelector('.num')!.textContent))
/** Ends with the first drawing of it. */
const show = (next: ActivityDetailData) =>
  new Promise<void>((resolve) => {
    data = next
    // Listens before the redraw is asked for, so that the drawing can't be missed, and stops after
    // the first one.
    const stop = onDrawn(() => (stop(), resolve()))
    redraw()
  })

beforeAll(() => {
  // jsdom has no ResizeObserver. This one can be set up and stopped but never reports a size.
  vi.stubGlobal(
    'ResizeObserver',
    class {
      observe() {}
      disconnect() {}
    },
  )
  document.body.innerHTML = '<div id="app"></div>'
  // Whatever filter a card asks for writes the value as it is, so the number in the card is the
  // figure of its term.
  const filters = new Proxy({} as Filters, { get: () => (value: unknown) => `${value as string}` })
  const cards = defineComponent({ render: () => h(ActivityCards, { data, hasMind: false, isGoalShown: false }) })
  drawPage(new Registry(app).put('filters', filters), '#app', cards)
})
// A drawing that is still due would find no page any more.
afterAll(() => new Promise((resolve) => setTimeout(resolve, 150)))

test('the first card changes at once, and the others follow', async () => {
  await vi.waitFor(() => expect(figures()).toEqual([111, 111, 111, 111]))
  await show(term(222))
  // Right after the first drawing only the first card has to be new. The other three may still
  // show 111 and are waited for.
  expect(figures()[0]).toBe(222)
  await vi.waitFor(() => expect(figures()).toEqual([222, 222, 222, 222]))
})

test('cards of which the next term knows nothing go at once, even while they change', async () => {
  await show(term(333))
  // Comes while the cards may still be changing to 333. Without steps and calories two of the four
  // cards remain, and the first of them must show 444 at once.
  await show(term(444, { totalSteps: -1, totalCalorie: -1 }))
  expect(figures()[0]).toBe(444)
  await vi.waitFor(() => expect(figures()).toEqual([444, 444]))
  // With all figures known again, the two cards have to come back.
  await show(term(555))
  await vi.waitFor(() => expect(figures()).toEqual([555, 555, 555, 555]))
})
