/*
 * Compares a day's summary with its goals and turns the outcome into categories, a pace and texts.
 * It keeps no state: a table of amounts and aims feeds the check for reached goals, while the pace
 * comes from the steps alone and is then handed on to the progress text. Missing amounts and goals
 * count as 0 where this code calculates with them.
 */
import { translate } from '@/base/translation'
import type { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import type { ActivityDailySummaryInformationData } from '@/domain/entity/wellness/ActivityDailySummaryInformationData'
import type { Settings } from '@/filter/measure'
import { calorieFilter, stepsFilter } from '@/filter/measureFilters'

/** What a day can have a goal for. The first one counts most. */
export enum ActivityCategory {
  Step = 0,
  Exercise = 1,
  Calorie = 2,
}

export enum ActivityGoalProgress {
  NONE = 0,
  GOOD_PACE = 1,
  FAST_PACE = 2,
}

type Goal = ActivityGoalInformationData
type Summary = ActivityDailySummaryInformationData
type Amount = number | null | undefined

/**
 * Amount and aim must share a unit: for exercise both are seconds. The functions run only when a
 * category is checked, which lets them name the class declared further down.
 */
const reached: Readonly<Record<ActivityCategory, (summary: Summary, goal: Goal) => [Amount, Amount]>> = {
  [ActivityCategory.Step]: (summary, goal) => [summary.steps, goal.goalSteps],
  [ActivityCategory.Exercise]: (summary, goal) => [
    ActivityGoalAhievementLogic.calcTotalOverFatBurnZone(summary),
    goal.goalActivityTime,
  ],
  [ActivityCategory.Calorie]: (summary, goal) => [summary.totalCalorieOut, goal.goalCalorieOut],
}

const paceKeys: Readonly<Partial<Record<ActivityGoalProgress, string>>> = {
  [ActivityGoalProgress.GOOD_PACE]: 'STR_NOTIFICATION_006',
  [ActivityGoalProgress.FAST_PACE]: 'STR_NOTIFICATION_007',
}

/** How far a day has come with its goals. A goal of 0 is none. */
export class ActivityGoalAhievementLogic {
  static filterToOnlyGoalAchievement(
    this: void,
    categories: readonly ActivityCategory[],
    summary: Summary,
    goal: Goal,
  ): ActivityCategory[] {
    const isReached = (category: ActivityCategory) => {
      const [amount, aim] = reached[category](summary, goal)
      // Without a goal nothing is reached: 0 steps against 0 fail on the first half, 8000 against
      // 8000 pass.
      return (aim ?? 0) > 0 && (amount ?? 0) >= aim!
    }
    return categories.filter(isReached).toSorted((one, other) => one - other)
  }

  /** Seconds of exercise. */
  static calcTotalOverFatBurnZone(this: void, summary: Summary): number {
    const { fatBurnZoneDuration, aerobicZoneDuration, anaerobicZoneDuration, maximumZoneDuration } = summary
    return [fatBurnZoneDuration, aerobicZoneDuration, anaerobicZoneDuration, maximumZoneDuration].reduce<number>(
      (total, seconds) => total + (seconds ?? 0),
      0,
    )
  }

  /** Only steps have a pace. Without a goal any step is a fast one. */
  static getGoalProgress(
    this: void,
    category: ActivityCategory,
    goal: Goal,
    summary: Summary,
  ): ActivityGoalProgress | null {
    if (category !== ActivityCategory.Step) return null
    const steps = summary.steps ?? 0
    // Having no steps stops before the division, as 0 / 0 would give NaN. Any steps against a goal
    // of 0 give Infinity and so the fast pace. Rounding comes before the comparison: 5570 of 8000
    // is 69.6, becomes 70 and is already fast.
    const percent = steps && Math.round((steps / (goal.goalSteps ?? 0)) * 100)
    if (percent >= 70) return ActivityGoalProgress.FAST_PACE
    return percent >= 50 ? ActivityGoalProgress.GOOD_PACE : ActivityGoalProgress.NONE
  }

  static makeGoalString(this: void, category: ActivityCategory, goal: Goal, settings: Settings): string {
    if (category === ActivityCategory.Step) return stepsFilter(settings)(goal.goalSteps, 'DAY')
    if (category === ActivityCategory.Calorie) return calorieFilter(settings)(goal.goalCalorieOut, 'DAY')
    // Part minutes are dropped: 1799 seconds show as 29.
    return Math.floor((goal.goalActivityTime ?? 0) / 60) + translate('STR_EDIT_TARGET-028')
  }

  /** Null where there is no pace to speak of. */
  static makeProgressString(
    this: void,
    category: ActivityCategory,
    progress: ActivityGoalProgress | null,
    goal: Goal,
    summary: Summary,
    settings: Settings,
  ): string | null {
    // `NONE` is 0 and ends here like null, so neither gets a text. `progress` is taken as given
    // and must come from the same goal and summary.
    const key = progress && paceKeys[progress]
    const steps = summary.steps ?? 0
    // 6000 of 8000 leaves 2000 and keeps the text of the pace; from 0 down the pace no longer
    // matters.
    const left = (goal.goalSteps ?? 0) - steps
    if (category !== ActivityCategory.Step || !key) return null
    const write = (count: number) => stepsFilter(settings)(count, 'DAY')
    return translate(left > 0 ? key : 'STR_NOTIFICATION_008', { now: write(steps), diff: write(left) })
  }
}
