import { removeOwn } from '@sandbox/cloud/entries/rows'
import type { CloudRequest, Resource, Slice } from '@sandbox/cloud/resource'
import { changeWorkout, registerWorkout } from './edits'
import { listWorkouts } from './lists'
import { sports, type Sport } from './sports'
import { workoutSchema } from './store'

const user = '/1/halcyx/users/{user}'

/** Each sport has a list of its own, and so have sessions and the legs in them. */
export const workouts: Slice = {
  schema: workoutSchema,
  resources: {
    ...Object.assign({}, ...sports.map(resourcesOf)),
    [`GET ${user}/workouts/`]: (request) => listWorkouts(request),
  },
}

function resourcesOf(sport: Sport): Record<string, Resource> {
  const path = `${user}/${sport.word}/workouts/`
  const common = {
    [`GET ${path}`]: (request: CloudRequest) => listWorkouts(request, sport.event),
    [`PUT ${path}{id}/`]: (request: CloudRequest) => changeWorkout(request, sport),
  }
  if (sport.isLeg) return common
  return {
    ...common,
    [`POST ${path}`]: (request) => registerWorkout(request, sport),
    // The legs go with their session.
    [`DELETE ${path}{id}/`]: (request) => void removeOwn(request, 'workout', `event = ${sport.event}`),
  }
}
