import { translate, type FilledIn } from '@/base/translation'
import { UnitConvertUtil } from '@/base/UnitConvertUtil'
import { ValidationUtil } from '@/base/ValidationUtil'
import { BODYFAT, WEIGHT } from '@/domain/entity/constant/limits'
import type { GoalValues } from './goalValues'

/** What the fields hold: null for an empty one, undefined for a text that is no number. */
export type EnteredGoal = { readonly [Field in keyof GoalValues]: GoalValues[Field] | undefined }

interface Rule {
  /** The key of its name. */
  readonly label: string
  readonly least: number
  readonly most: number
  /** Without it only whole numbers will do. */
  readonly decimalLength?: number
  readonly multiple?: number
  /** An empty field without a word of its own counts as 0. */
  readonly isRequired?: boolean
  readonly isOptional?: boolean
}

const { MIN, MAX } = WEIGHT.RANGE
const fat = { decimalLength: 1, least: BODYFAT.RANGE.MIN, most: BODYFAT.RANGE.MAX, isOptional: true }
const plan = {
  steps: { label: 'STR_EDIT_TARGET-003', least: 1000, most: 30_000, multiple: 100 },
  exerciseTime: { label: 'STR_EDIT_TARGET-027', least: 0, most: 120, isOptional: true },
  calories: { label: 'STR_EDIT_TARGET-006', least: 1, most: 99_999 },
  intakeCalories: { label: 'STR_EDIT_TARGET-010', least: 1, most: 4000 },
}

/** What is wrong with the weights, the fats and the period; only the first thing is told. */
export function checkBody(goal: EnteredGoal, isYardPond: boolean): string | null {
  const system = isYardPond ? 'MILE' : 'METER'
  const weight = { decimalLength: 1, least: MIN[system], most: MAX[system], isRequired: true }
  return (
    checkNumber(goal.currentWeight, { label: 'STR_EDIT_TARGET-012', ...weight }) ??
    checkNumber(goal.currentBodyFat, { label: 'STR_EDIT_TARGET-015', ...fat }) ??
    checkNumber(goal.goalWeight, { label: 'STR_EDIT_TARGET-018', ...weight }) ??
    checkNumber(goal.goalBodyFat, { label: 'STR_EDIT_TARGET-019', ...fat }) ??
    (goal.period ? null : say('STR_EDIT_TARGET-020', 'EMSG_VALIDATION_REQUIRED')) ??
    checkLoss(goal, weight.most)
  )
}

/** The same for what somebody wants to do each day. */
export const checkPlan = (goal: EnteredGoal): string | null =>
  checkNumber(goal.steps, plan.steps) ??
  checkNumber(goal.exerciseTime, plan.exerciseTime) ??
  checkNumber(goal.calories, plan.calories) ??
  checkNumber(goal.intakeCalories, plan.intakeCalories)

/** Whoever loses more than a twentieth a month risks their health. Weights are in one unit, whichever. */
export function leastHealthyWeight(weight: number, months: number): number {
  let least = weight
  for (let month = 0; month < months; month++) least *= 0.95
  return UnitConvertUtil.ceilFractionDigits(least, 1)
}

function checkLoss({ currentWeight, goalWeight, period }: EnteredGoal, maxValue: number): string | null {
  const minValue = leastHealthyWeight(currentWeight!, period!)
  if (goalWeight! >= minValue) return null
  return say('STR_EDIT_TARGET-018', 'EMSG_VALIDATION_NUMBER_RANGE_FOR_HEALTHRISK', { minValue, maxValue })
}

function checkNumber(value: number | null | undefined, rule: Rule): string | null {
  const { label, least: minValue, most: maxValue, decimalLength, multiple, isRequired, isOptional } = rule
  const outOfRange = () => say(label, 'EMSG_VALIDATION_NUMBER_RANGE', { minValue, maxValue })
  if (value === undefined) return say(label, 'EMSG_VALIDATION_NUMBER_FORMAT')
  if (value === null && isOptional) return null
  if (value === null && isRequired) return say(label, 'EMSG_VALIDATION_REQUIRED')
  if (decimalLength && !ValidationUtil.isDecimal(value, decimalLength)) {
    return say(label, 'EMSG_VALIDATION_NUMBER_DECIMAL', { decimalLength })
  }
  if (!decimalLength && !ValidationUtil.isInteger(value)) {
    // The smallest and the largest numbers are written with an exponent.
    return ValidationUtil.isNumber(value) ? say(label, 'EMSG_VALIDATION_NUMBER_INTEGER') : outOfRange()
  }
  if (!ValidationUtil.isRangeValue(value, minValue, maxValue)) return outOfRange()
  if (!multiple || value! % multiple === 0) return null
  return say(label, 'EMSG_VALIDATION_NUMBER_MULTIPLE', { multiple, unit: translate('STR_EDIT_TARGET-005') })
}

const say = (label: string, message: string, values?: FilledIn): string =>
  translate(message, { value: translate(label), ...values })
