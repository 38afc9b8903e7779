import { parseDate } from '@/base/dates'
import { readRecord } from '@sandbox/cloud/asked'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { CloudRequest, Slice } from '@sandbox/cloud/resource'

interface Wish {
  readonly days: number
  readonly base_weight: number
  readonly goal_weight: number
  readonly basic_user_data: {
    readonly date_of_birth: string
    readonly height: number
    /** 1 for a man. */
    readonly sex: number | string
  }
}

/** What has to be eaten less or burnt more to lose a kilogram. */
const caloriesPerKilogram = 7200
/** Of somebody who sits most of the day, over what the body needs at rest. */
const usualActivity = 1.4
const caloriesPerMinuteAndKilogram = 0.09

/** How much to burn and to eat a day to reach a weight in time. */
export const goalCalculation: Slice = {
  schema: '',
  resources: { 'POST /1/wellness/users/{user}/calculate_goal/': calculateGoal },
}

function calculateGoal(request: CloudRequest) {
  const { days, base_weight: weight = 0, goal_weight, basic_user_data: body } = readRecord<Wish>(request)
  const born = parseDate(body?.date_of_birth)
  const age = born ? request.now.diff(born, 'years').years : NaN
  const needAtRest = 10 * weight + 6.25 * Number(body?.height) - 5 * age + (Number(body?.sex) === 1 ? 5 : -161)
  const surplus = ((weight - Number(goal_weight)) * caloriesPerKilogram) / Number(days)
  if (!(weight > 0 && Number(days) > 0 && needAtRest + surplus < Infinity)) throw new Refusal(400, 'validation_error')
  // One half by moving, the other by eating less.
  const exercise = Math.max(surplus / 2, 0)
  const eaten = needAtRest * usualActivity - surplus / 2
  const minutes = exercise / (caloriesPerMinuteAndKilogram * weight)
  return {
    code: 0,
    status: 0,
    goal_data: {
      goal_total_calorie_out: Math.round(needAtRest * usualActivity + exercise),
      goal_exercise_calorie_out: Math.round(exercise),
      goal_calorie_in: {
        goal_calorie_in_low: Math.round(eaten * 0.9),
        goal_calorie_in_mid: Math.round(eaten),
        goal_calorie_in_high: Math.round(eaten * 1.1),
      },
      zone_duration: Math.round(minutes * 60),
    },
  }
}
