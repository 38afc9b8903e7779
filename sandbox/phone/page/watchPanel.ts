import { SmoothWorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { handOn, Overview } from '../../watch/hand'

/** The watch on the desk beside the phone. */
const find = <Element extends HTMLElement>(selector: string): Element => document.querySelector<Element>(selector)!
const watch = find<HTMLSelectElement>('#watch')
const range = find<HTMLInputElement>('#range')
const cradle = find<HTMLInputElement>('#cradle')

type Move = keyof ReturnType<typeof handOn>

async function move(action: Move, value: unknown = null): Promise<void> {
  const response = await fetch(`/desk/${action}`, { method: 'POST', body: JSON.stringify(value) })
  show((await response.json()) as Overview)
}

function show({ names, name, isInRange, isOnCradle, workouts, newWorkouts }: Overview): void {
  if (!watch.length) watch.append(...names.map((one) => new Option(one)))
  watch.value = name!
  range.checked = isInRange!
  cradle.checked = isOnCradle!
  find('#workouts').textContent = `${newWorkouts} of ${workouts}`
}

/** A list that does something and then stands at its first line again. */
function offer(selector: string, choices: Readonly<Record<string, unknown>>, action: Move): void {
  const list = find<HTMLSelectElement>(selector)
  list.append(new Option('Choose', ''), ...Object.keys(choices).map((text) => new Option(text)))
  list.onchange = () => {
    void move(action, choices[list.value])
    list.value = ''
  }
}

watch.onchange = () => void move('chooseWatch', watch.value)
range.onchange = () => void move('placeWatch', range.checked)
cradle.onchange = () => void move('cradleWatch', cradle.checked)
offer('#memory', { 'As new': 'new', 'A week': 'week', Full: 'full', 'Odd data': 'odd' }, 'fillWatch')
offer(
  '#sport',
  {
    Run: SmoothWorkoutEvent.RUN,
    Walk: SmoothWorkoutEvent.WALK,
    'Trail run': SmoothWorkoutEvent.TRAILRUN,
    Hike: SmoothWorkoutEvent.TREKKING,
    Treadmill: SmoothWorkoutEvent.TREADMILL,
    Ride: SmoothWorkoutEvent.BIKE,
    'Indoor ride': SmoothWorkoutEvent.INDOOR_BIKE,
    'Pool swim': SmoothWorkoutEvent.POOL_SWIM,
    'Open-water swim': SmoothWorkoutEvent.OPEN_WATER_SWIM,
    Triathlon: SmoothWorkoutEvent.MULTI_SPORTS,
  },
  'recordWorkout',
)
void move('lookAtWatch')
// The app takes workouts over by itself; and while the server starts anew nobody answers.
setInterval(() => void move('lookAtWatch').catch(() => {}), 3000)
