/*
 * Turns the record of one day and its meals into lists to draw: 24 hours for steps and calories,
 * 144 slots for exercise and mind. A missing day gives zeros, to which meals are still added.
 * Step, pulse and activity lists of another length give way to defaults, while calorie lists are
 * taken as they come. Exercise and mind share `slotGraph`, which asks a callback for the zone of
 * each slot.
 */
import { ActivityTrend } from '@/domain/entity/wellness/ActivityTrend'
import type { ActivityTrendDto } from './ActivityTrendDto'
import { DayOfHour, DayOfSlot, isMeasured, ofLength } from './dayParts'
import {
  CalorieDailyGraph,
  ExerciseDailyGraph,
  ExerciseZone,
  MindDailyGraph,
  MindZone,
  StepDailyGraph,
} from './graphRecords'
import type { Maybe, MaybeList } from './Maybe'
import type { MealDto } from './MealDto'
import { createNumberList } from './numberLists'
import { ObjectUtil } from './ObjectUtil'

export const createDailyStepGraph = (day: Maybe<ActivityTrendDto>): StepDailyGraph =>
  Object.assign(new StepDailyGraph(), { steps: ofLength(DayOfHour, day?.steps) ?? noHours() })

/** A meal counts in the hour of its own clock. */
export function createDailyCalorieGraph(day: Maybe<ActivityTrendDto>, meals: MaybeList<MealDto>): CalorieDailyGraph {
  const exercise = day?.exerciseCalorieOut ?? noHours()
  // `eat_in` needs a list of its own because meals are added to it in place; the others may be the
  // day's own arrays.
  const graph = Object.assign(new CalorieDailyGraph(), {
    exercise_out: isMeasured(day) ? exercise : noHours(),
    rest_out: day?.restCalorieOut ?? noHours(),
    mix_out: isMeasured(day) ? noHours() : exercise,
    eat_in: noHours(),
  })
  for (const meal of meals ?? []) {
    if (meal?.startDatetime) graph.eat_in[meal.startDatetime.hour()] += meal.calorieIn ?? 0
  }
  return graph
}

const noHours = (): number[] => createNumberList(DayOfHour, 0)

export function createDailyExerciseGraph(day: Maybe<ActivityTrendDto>): ExerciseDailyGraph {
  const upper = day?.upperZoneLimit
  const lower = day?.lowerZoneLimit
  // A limit of 0 counts as given. Testing `hasLimits` also narrows both limits to numbers for the
  // comparisons below.
  const hasLimits = ObjectUtil.isDefined(upper) && ObjectUtil.isDefined(lower)
  return slotGraph(new ExerciseDailyGraph(), day, (activity, pulse) => {
    if (activity !== ActivityTrend.ACTIVITY || !hasLimits) return ExerciseZone.NONE
    if (pulse > upper) return ExerciseZone.UPPER_ZONE
    return pulse < lower ? ExerciseZone.BELOW_ZONE : ExerciseZone.FAT_BURN_ZONE
  })
}

const mindZones = new Map([
  [ActivityTrend.MENTAL_HIGH_STRESS, MindZone.HIGH_STRESS_ZONE],
  [ActivityTrend.MENTAL_LOW_STRESS, MindZone.LOW_STRESS_ZONE],
])

export const createDailyMindGraph = (day: Maybe<ActivityTrendDto>): MindDailyGraph =>
  slotGraph(new MindDailyGraph(), day, (activity) => mindZones.get(activity) ?? MindZone.NONE)

/**
 * Fills and returns the graph it is given. Both lists have 144 values by the time they are paired,
 * so each pulse finds its activity.
 */
function slotGraph<Zone extends number, Graph extends { pulses: number[]; zone: Zone[] }>(
  graph: Graph,
  day: Maybe<ActivityTrendDto>,
  zoneOf: (activity: ActivityTrend, pulse: number) => Zone,
): Graph {
  const pulses = ofLength(DayOfSlot, day?.pulse) ?? createNumberList(DayOfSlot, 0)
  const activities = ofLength(DayOfSlot, day?.activityTrend) ?? createNumberList(DayOfSlot, ActivityTrend.NONE)
  return Object.assign(graph, { pulses, zone: pulses.map((pulse, slot) => zoneOf(activities[slot], pulse)) })
}
