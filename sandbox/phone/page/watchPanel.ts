/*
 * Lets someone set up the watch beside the phone by hand: its model, its place, its memory and its
 * workouts. A control sends its action through act, and the overview that comes back goes to show,
 * which redraws the panel from it, so the controls follow the answer and not the click.
 */
import { SmoothWorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { handOn, Overview } from '../../watch/hand'
import { find, keepLooking, move, offer } from './hand'

/** The watch on the desk beside the phone. */
const model = find<HTMLSelectElement>('#watch')
const range = find<HTMLInputElement>('#range')
const cradle = find<HTMLInputElement>('#cradle')

const act = async (action: keyof ReturnType<typeof handOn>, value?: unknown): Promise<void> =>
  show(await move<Overview>(action, value))

function show({ names, name, isInRange, isOnCradle, workouts, newWorkouts }: Overview): void {
  // The names come with the overview, so the options are added only while the list is empty;
  // otherwise they would double with the next answer.
  if (!model.length) model.append(...names.map((one) => new Option(one)))
  // Setting a value or a tick from code fires no change event, so showing an answer doesn't send
  // another action.
  model.value = name!
  range.checked = isInRange!
  cradle.checked = isOnCradle!
  find('#workouts').textContent = `${newWorkouts} of ${workouts}`
}

model.onchange = () => void act('chooseWatch', model.value)
range.onchange = () => void act('placeWatch', range.checked)
cradle.onchange = () => void act('cradleWatch', cradle.checked)
offer(
  '#memory',
  { 'As new': 'new', 'A week': 'week', Full: 'full', 'Odd data': 'odd' },
  (contents) => void act('fillWatch', contents),
)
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
  (sport) => void act('recordWorkout', sport),
)
keepLooking(() => act('lookAtWatch'), 3000)
