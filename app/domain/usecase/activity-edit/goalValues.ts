import { DateTime, isoDay, localDate } from '@/base/dates'
import { UnitConvertUtil } from '@/base/UnitConvertUtil'
import { PeriodID } from '@/domain/entity/constant/screens'
import type { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import type { CalcActivityGoalResultData } from '@/gateway/web/CalcActivityGoalResultData'

/** What somebody enters. Weights are in their own unit, `exerciseTime` in minutes; null where nothing is set. */
export interface GoalValues {
  readonly currentWeight: number | null
  readonly currentBodyFat: number | null
  readonly goalWeight: number | null
  readonly goalBodyFat: number | null
  readonly period: PeriodID | null
  readonly steps: number | null
  readonly exerciseTime: number | null
  readonly calories: number | null
  readonly intakeCalories: number | null
}

/** A period has the same number of days whenever it begins. */
export const daysOfPeriod: Readonly<Record<PeriodID, number>> = {
  [PeriodID.SHORT]: 90,
  [PeriodID.NORMAL]: 180,
  [PeriodID.LONG]: 365,
}
const periods = [PeriodID.SHORT, PeriodID.NORMAL, PeriodID.LONG]

const { convertKirogramToPound, convertPoundToKirogram, convertSecondToMinute, ...rounding } = UnitConvertUtil
const { roundFractionDigits, floorFractionDigits } = rounding

/** Zero stands for none. */
const given = (value: number | null | undefined): number | null => (value && value > 0 ? value : null)

/** What is stored, in the units of the form. */
export function goalValuesOf(
  goal: ActivityGoalInformationData | null,
  body: { readonly weight?: number | null; readonly fat?: number | null },
  isYardPond: boolean,
): GoalValues {
  const weightOf = (kilograms: number | null | undefined): number | null => {
    const value = given(kilograms)
    return isYardPond ? roundFractionDigits(convertKirogramToPound(value), 1) : value
  }
  const [from, to] = [goal?.date, goal?.endDate].map((day) => (day ? localDate(day) : null))
  const length = from && to ? Math.round(to.diff(from, 'days').days) : 0
  return {
    currentWeight: weightOf(body.weight),
    currentBodyFat: given(body.fat),
    goalWeight: weightOf(goal?.goalWeight),
    goalBodyFat: given(goal?.goalFat),
    period: periods.find((months) => daysOfPeriod[months] === length) ?? null,
    steps: given(goal?.goalSteps),
    exerciseTime: floorFractionDigits(convertSecondToMinute(given(goal?.goalActivityTime)), 0),
    calories: given(goal?.goalCalorieOut),
    intakeCalories: given(goal?.goalCalorieIn),
  }
}

export const kilogramsOf = (weight: number, isYardPond: boolean): number =>
  isYardPond ? roundFractionDigits(convertPoundToKirogram(weight), 2) : weight

/** The goal that begins today, as the web and the phone keep it. */
export function createGoal(values: GoalValues, isYardPond: boolean): ActivityGoalInformationData {
  const now = DateTime.local()
  const goalDurationDay = daysOfPeriod[values.period!]
  return {
    date: isoDay(now),
    endDate: isoDay(now.plus({ days: goalDurationDay })),
    goalWeight: kilogramsOf(values.goalWeight!, isYardPond),
    // Of what is left out the web keeps the last goal.
    goalFat: values.goalBodyFat ?? 0,
    goalCalorieIn: values.intakeCalories,
    goalCalorieOut: values.calories,
    goalSteps: values.steps,
    goalActivityTime: (values.exerciseTime ?? 0) * 60,
    goalDurationDay,
    goalDurationMonth: values.period,
    updateDatetime: now,
  }
}

const between = (least: number, value: number, most: number): number => Math.min(Math.max(value, least), most)

/** What the server recommends, as far as it can be entered. Of steps it says nothing. */
export function planOf({
  zoneDuration = 0,
  goalTotalCalorieOut: burnt = 0,
  goalExercizeCalorieOut: exercise = 0,
}: CalcActivityGoalResultData): Pick<GoalValues, 'steps' | 'exerciseTime' | 'calories' | 'intakeCalories'> {
  return {
    steps: 10_000,
    exerciseTime: between(0, Math.floor(zoneDuration / 60), 120),
    calories: between(1, Math.round(burnt), 99_999),
    intakeCalories: between(1, Math.round(burnt - exercise), 4000),
  }
}
