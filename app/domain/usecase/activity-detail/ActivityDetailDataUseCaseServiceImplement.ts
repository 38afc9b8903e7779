/*
 * Gathers what the phone's database holds of a term and has `createActivityDetailData` turn it
 * into what cards and graphs show. The days come from the base list, and each gets its detail from
 * either the measured or the counted activities. If the asked term has no days, a week or month
 * moves to the newest daily summary and is read once more.
 */
import { isoDay, localDate } from '@/base/dates'
import type { ActivityGoalDataServiceImplement } from '@/domain/data/goals/ActivityGoalDataServiceImplement'
import { ActivityKind } from '@/domain/entity/wellness/ActivityKind'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { ActivityDao, ActivityDay, ActivityDetail } from './ActivityDao'
import type { ActivityDetailData } from './ActivityDetailData'
import { createActivityDetailData } from './createActivityDetailData'
import { ActivityDetailDispModeType, OLD_DATE, termAround, type Term } from './terms'

declare module '@/base/registry' {
  interface Services {
    activityDetailDataUseCaseService: ActivityDetailDataUseCaseServiceImplement
  }
}

/** What the database knows of some days, as their cards and graphs show it. */
export class ActivityDetailDataUseCaseServiceImplement {
  /**
   * The names stand in the order of the constructor's parameters; a change to one needs the same
   * change to the other.
   */
  static readonly inject = [
    'datastoreComponentService',
    'activityGoalDataService',
    'ApplicationSettingCallService',
  ] as const

  constructor(
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly goals: Pick<ActivityGoalDataServiceImplement, 'getGoal'>,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId' | 'getWeekdayId'>,
  ) {}

  /**
   * Null where nothing is known of the term. Somebody without a watch that measures the pulse gets the newest week or month
   * up to there of which something is. Rejects with what the database says.
   */
  async getActivityCardData(asked: Term): Promise<ActivityDetailData | null> {
    // Days are ISO strings, so comparing them as text follows the calendar. A term that merely
    // begins before OLD_DATE goes on.
    if (asked.to < OLD_DATE) return null
    const known = await this.requestSummaryData(asked)
    // Only base entries count as days: a term with nothing but sleep or meals still falls back to
    // the newest one.
    if (known.days.length) return createActivityDetailData(known, asked)
    const term = await this.getNewestTerm(asked)
    return term && createActivityDetailData(await this.requestSummaryData(term), term)
  }

  private get userId(): string {
    return this.settings.getUserId()
  }

  private async getNewestTerm({ mode, to }: Term): Promise<Term | null> {
    const { DISP_MODE_WEEK, DISP_MODE_MONTH } = ActivityDetailDispModeType
    // A single day or a custom term is never moved; it stays without data.
    if (mode !== DISP_MODE_WEEK && mode !== DISP_MODE_MONTH) return null
    const { getActivityDailySummaryInfoList: list } = this.datastore
    const [newest] = await ask(list, this.userId, OLD_DATE, to, 1)
    // If the summary found is of 2024-05-15, a week asked for in June becomes the week around 15
    // May.
    return newest ? termAround(mode, localDate(newest.date!)!, this.settings.getWeekdayId()) : null
  }

  /** Everything is read at once: on a slow phone the ways there and back take longer than the answers. */
  private async requestSummaryData({ from, to }: Term): Promise<ActivityDao> {
    const { datastore, userId } = this
    const first = from < OLD_DATE ? OLD_DATE : from
    const dayBefore = isoDay(localDate(first)!.minus({ days: 1 }))
    // The wellness list is asked for from one day earlier, and its first entry is split off by
    // position as the day before. Any failure among these rejects the whole, except that of the
    // goals, which become null.
    const [isMeasured, base, [previousDay, ...worn], simple, daily, sleep, meal, goal] = await Promise.all([
      ask(datastore.existWellnessActivity, userId),
      ask(datastore.getActivityDailyBaseInfoList, userId, from, to, -1),
      ask(datastore.getWellnessActivityInfoListOfResettingCalorie, userId, dayBefore, to),
      ask(datastore.getSimpleActivityInfoList, userId, first, to),
      ask(datastore.getActivityDailySummaryInfoList, userId, first, to, -1),
      ask(datastore.getSleepDailyInfoList, userId, from, to),
      ask(datastore.getMealDailyInfoList, userId, from, to),
      // Without its goals a day is still worth seeing.
      this.goals.getGoal(localDate(to)!).catch(() => null),
    ])
    // Both lists become maps by date, in the order in which they went in: worn days are
    // `measured`, simple ones `counted`.
    const [measured, counted] = [worn, simple].map(
      (days: readonly ActivityDetail[]) => new Map(days.map((day) => [day.date, day])),
    )
    // A SIMPLE day takes its detail from the counted steps, a WELLNESS day from the measured ones.
    // Other kinds look among the measured only if the user has any wellness activity. A day
    // without a match is kept, with its detail undefined.
    const days = base.map(({ date, activityKind: kind, isSimpleActivityFlag }): ActivityDay => {
      const isWorn = kind === ActivityKind.WELLNESS
      const source = kind === ActivityKind.SIMPLE ? counted : isWorn || isMeasured ? measured : undefined
      return { date: date!, kind: kind!, detail: source?.get(date), isMerged: isWorn && Boolean(isSimpleActivityFlag) }
    })
    return { days, previousDay, daily, sleep, meal, goal }
  }
}
