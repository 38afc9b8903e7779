/*
 * Gathers what the body trends show for a period: it asks the datastore and the activity service
 * in parallel and turns the answers into slots, rounded values and a rating. Each reading has its
 * own fallback, so a failed one leaves its part empty and `getTrends` still resolves, with the
 * error in `failure`. Shown weights follow the user's unit system, and the VO2max rating depends
 * on age and sex.
 */
import { DateTime, formatDate, isoDay } from '@/base/dates'
import { UnitConvertUtil } from '@/base/UnitConvertUtil'
import { SexId, UnitSystem } from '@/domain/entity/constant/settings'
import { WorkoutAggregateTerm } from '@/domain/entity/workout/workoutDefine'
import type { ActivityDetailDataUseCaseServiceImplement } from '@/domain/usecase/activity-detail/ActivityDetailDataUseCaseServiceImplement'
import { ActivityDetailDispModeType } from '@/domain/usecase/activity-detail/terms'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { BodyConditionDispModeType, type Period } from './ShownPeriod'
import type { BodyTrend, Trends } from './Trends'
import { slotsOf } from './trendSlots'
import { rateVo2max } from './vo2maxNorms'

declare module '@/base/registry' {
  interface Services {
    bodyConditionDataUseCaseService: BodyConditionDataUseCaseServiceImplement
  }
}

/**
 * Workouts are asked for by one of these terms and an end day, unlike the other lists, which take
 * a first and a last day.
 */
const terms = {
  [BodyConditionDispModeType.DISP_MODE_1MONTH]: WorkoutAggregateTerm.ONE_MONTH,
  [BodyConditionDispModeType.DISP_MODE_3MONTH]: WorkoutAggregateTerm.THREE_MONTH,
  [BodyConditionDispModeType.DISP_MODE_1YEAR]: WorkoutAggregateTerm.ONE_YEAR,
}

const rounded = (value: number): number => UnitConvertUtil.roundFractionDigits(value, 1)

/** Who was born on 29 February grows older on 1 March in other years. */
export function getAge(dateOfBirth: string | null | undefined, on: DateTime): number {
  // An unknown date of birth gives age 0, the same as a newborn.
  if (!dateOfBirth) return 0
  // Month and day compare correctly as text. For someone born 1990-02-29, on 2023-02-28 "02-28" is
  // below "02-29", so the age is 2023 - 1990 - 1 = 32; a day later "03-01" makes it 33.
  const hadBirthday = formatDate(on, 'MM-DD') >= dateOfBirth.slice(5, 10)
  // A date of birth after `on` would give a negative age, so it is held at 0.
  return Math.max(on.year - Number(dateOfBirth.slice(0, 4)) - (hadBirthday ? 0 : 1), 0)
}

/** Reads what the trends show. */
export class BodyConditionDataUseCaseServiceImplement {
  static readonly inject = [
    'datastoreComponentService',
    'activityDetailDataUseCaseService',
    'ApplicationSettingCallService',
  ] as const

  constructor(
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly activity: Pick<ActivityDetailDataUseCaseServiceImplement, 'getActivityCardData'>,
    private readonly settings: Pick<
      ApplicationSettingCallServiceImplement,
      'getUserId' | 'getWeekdayId' | 'getUnitSystem' | 'getSex' | 'getDateOfBirth'
    >,
  ) {}

  /** One thing that can't be read takes nothing from the others. */
  async getTrends(period: Period): Promise<Trends> {
    const { datastore, settings } = this
    const user = settings.getUserId()
    // Goals and latest values are asked for as of today, the lists for the period. Looking back at
    // an old period therefore doesn't change the latest values.
    const [from, to, today] = [period.start, period.end, DateTime.local()].map(isoDay)
    let failure: unknown
    // Each `read` is already under way when it is passed in, so this only catches its error and
    // delays none of the others.
    const or = <Result>(none: Result, read: Promise<Result>): Promise<Result> =>
      read.catch((error: unknown) => {
        // Keeps the error that came first; later ones leave no trace but their fallbacks.
        failure ??= error
        return none
      })

    const barSlots = slotsOf(period, settings.getWeekdayId())
    // Covers the days of the bars rather than `from` to `to`, so that the activity fits the slots
    // it is drawn in.
    const term = { mode: ActivityDetailDispModeType.DISP_MODE_CUSTOM, from: barSlots.days[0], to: barSlots.lastDay }
    // The names match the calls by position alone, so both lists must be changed together.
    const [goal, weight, weights, fat, fats, vo2max, vo2maxes, workouts, activity] = await Promise.all([
      or(null, ask(datastore.getActivityGoalInfo, user, today)),
      or(null, ask(datastore.getBodyConditionWeight, user, today)),
      or([], ask(datastore.getBodyConditionWeightList, user, from, to)),
      or(null, ask(datastore.getBodyConditionFat, user, today)),
      or([], ask(datastore.getBodyConditionFatList, user, from, to)),
      or(null, ask(datastore.getBodyConditionVo2Max, user, today)),
      or([], ask(datastore.getBodyConditionVo2MaxList, user, from, to)),
      or([], ask(datastore.getWorkoutSummaryInfoList, user, to, terms[period.mode], settings.getWeekdayId())),
      or(null, this.activity.getActivityCardData(term)),
    ])

    const isImperial = settings.getUnitSystem() === UnitSystem.YARDPOND
    // Converts before rounding, so 70 kg becomes about 154.3 pounds.
    const shownWeight = (kilograms: number): number =>
      rounded(isImperial ? UnitConvertUtil.convertKirogramToPound(kilograms) : kilograms)
    // The database counts in tenths: 455 is shown as 45.5. `latest` stays in tenths, so the rating
    // below divides it again. The goal is fixed at 0.
    const fitness = trendOf(vo2max?.vo2Max, 0, vo2maxes, 'vo2Max', (tenths) => rounded(tenths / 10))
    return {
      lineSlots: slotsOf(period, null),
      barSlots,
      weight: trendOf(weight?.bodyWeight, goal?.goalWeight, weights, 'bodyWeight', shownWeight),
      fat: trendOf(fat?.bodyFat, goal?.goalFat, fats, 'bodyFat', rounded),
      vo2max: fitness,
      rating: rateVo2max(
        getAge(settings.getDateOfBirth(), period.end),
        settings.getSex() !== SexId.FEMALE,
        rounded(fitness.latest / 10),
      ),
      // They begin with the newest, and a month of the database may be longer than that of the calendar.
      workouts: workouts.slice(0, barSlots.days.length).toReversed(),
      activity,
      failure,
    }
  }
}

type Value = number | null | undefined

/**
 * `latest` and `goal` keep the database's unit, while `values` and `shownGoal` are converted: with
 * pounds chosen, a latest weight of 70 stays 70 although the same weight in `values` is about
 * 154.3. A missing number counts as 0, also inside a record, so it gives a point at zero and not a
 * gap.
 */
const trendOf = <Name extends string>(
  latest: Value,
  goal: Value,
  records: readonly ({ readonly date?: string | null } & { readonly [Key in Name]?: Value })[],
  name: Name,
  convert: (value: number) => number,
): BodyTrend => ({
  latest: latest ?? 0,
  goal: goal ?? 0,
  values: records.map((record) => ({ date: record.date!, value: convert(record[name] ?? 0) })),
  shownGoal: convert(goal ?? 0),
})
