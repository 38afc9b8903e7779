/*
 * Every control and the look once a second go through act, which sends one action and redraws the
 * whole panel from the answer. So the panel keeps no state of its own, and the checkbox follows
 * the store.
 */
import type { handOnHealth, HealthView } from '../health/hand'
import { find, keepLooking, move, offer } from './hand'

/** The phone's health store: its question to whoever holds the phone, and a look into it. */
const support = find<HTMLInputElement>('#health')
const question = find('#health-question')

/**
 * Only names that handOnHealth returns are accepted as actions.
 */
async function act(action: keyof ReturnType<typeof handOnHealth>, value?: unknown): Promise<void> {
  const { isSupported, isAsking, latest } = await move<HealthView>(action, value)
  support.checked = isSupported
  question.hidden = !isAsking
  find('#health-entries').textContent = latest.join('\n') || 'Nothing yet'
}

support.onchange = () => void act('supportHealth', support.checked)
find('#allow').onclick = () => void act('allowHealth', true)
find('#refuse').onclick = () => void act('allowHealth', false)
offer(
  '#measure',
  { 'Weight, 61.5 kg': ['weight', 61.5], 'Body fat, 18 %': ['fat', 18], 'Meal, 650 kcal': ['meal', 650] },
  (measured) => void act('measure', measured),
)
keepLooking(() => act('lookAtHealth'), 1000)
