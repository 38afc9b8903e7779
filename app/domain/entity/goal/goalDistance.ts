import type { Check } from '@/base/firstMessage'
import { translate } from '@/base/translation'
import { UnitConvertUtil } from '@/base/UnitConvertUtil'
import { ValidationUtil } from '@/base/ValidationUtil'
import { UnitSystem } from '@/domain/entity/constant/settings'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'

/** In what the distance of a goal or a plan is typed and shown, always as a whole number from 1 on. */
export interface GoalUnit {
  /** The key of its name. */
  readonly name: string
  readonly meters: number
  readonly most: { readonly week: number; readonly month: number; readonly plan: number }
}

const unit = (name: string, meters: number, week: number, month: number, plan: number): GoalUnit => ({
  name: `STR_EDITTRAININGPLAN-UNIT-${name}`,
  meters,
  most: { week, month, plan },
})
const { ONE_KILOMATER_PER_METER, ONE_MILE_PER_METER, ONE_METER_PER_YARD, roundFractionDigits } = UnitConvertUtil
const units = {
  land: {
    metric: unit('KM', ONE_KILOMATER_PER_METER, 9999, 99_999, 999_999),
    imperial: unit('MILE', ONE_MILE_PER_METER, 6213, 62_136, 621_370),
  },
  pool: {
    metric: unit('METER', 1, 999_999, 999_999, 999_999_999),
    imperial: unit('YARD', 1 / ONE_METER_PER_YARD, 1_093_612, 1_093_612, 1_093_609_998),
  },
}

export const goalUnitOf = (event: WorkoutEvent, unitSystem: UnitSystem): GoalUnit =>
  units[event === WorkoutEvent.POOL_SWIM ? 'pool' : 'land'][unitSystem === UnitSystem.YARDPOND ? 'imperial' : 'metric']

export const wholeUnitsOf = (meters: number, { meters: one }: GoalUnit): number => roundFractionDigits(meters / one, 0)
export const metersOf = (value: number, { meters: one }: GoalUnit, digits = 4): number =>
  roundFractionDigits(value * one, digits)

/** What is wrong with a distance as it was typed. `title` is the key of its name. */
export function checksOfDistance(
  title: string,
  { text, value }: { readonly text: string; readonly value: number | null | undefined },
  maxValue: number,
): Check[] {
  const values = { value: translate(title), minValue: 1, maxValue }
  return [
    [value === undefined, 'EMSG_VALIDATION_NUMBER_FORMAT', values],
    [!ValidationUtil.isInteger(text), 'EMSG_VALIDATION_NUMBER_INTEGER', values],
    [!ValidationUtil.isRangeValue(value, 1, maxValue), 'EMSG_VALIDATION_NUMBER_RANGE', values],
  ]
}
