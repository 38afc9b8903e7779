import { isoDay, localDate } from '@/base/dates'
import type { ActivityGoalDataServiceImplement } from '@/domain/data/goals/ActivityGoalDataServiceImplement'
import type { ActivityDailyBaseInformationData } from '@/domain/entity/wellness/ActivityDailyBaseInformationData'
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
    if (asked.to < OLD_DATE) return null
    const isMeasured = await ask(this.datastore.existWellnessActivity, this.userId)
    const term = isMeasured ? asked : await this.getNewestTerm(asked)
    const { getActivityDailyBaseInfoList: list } = this.datastore
    const days = term && (await ask(list, this.userId, term.from, term.to, -1))
    if (!term || !days?.length) return null
    return createActivityDetailData(await this.requestSummaryData(days, term, isMeasured), term)
  }

  private get userId(): string {
    return this.settings.getUserId()
  }

  private async getNewestTerm(asked: Term): Promise<Term | null> {
    const { DISP_MODE_WEEK, DISP_MODE_MONTH } = ActivityDetailDispModeType
    if (asked.mode !== DISP_MODE_WEEK && asked.mode !== DISP_MODE_MONTH) return asked
    const { getActivityDailySummaryInfoList: list } = this.datastore
    const [newest] = await ask(list, this.userId, OLD_DATE, asked.to, 1)
    return newest ? termAround(asked.mode, localDate(newest.date!)!, this.settings.getWeekdayId()) : null
  }

  /** Everything is read at once: on a slow phone the ways there and back take longer than the answers. */
  private async requestSummaryData(
    base: readonly ActivityDailyBaseInformationData[],
    { from, to }: Term,
    isMeasured: boolean,
  ): Promise<ActivityDao> {
    const { datastore, userId } = this
    const first = from < OLD_DATE ? OLD_DATE : from
    const dayBefore = isoDay(localDate(first)!.minus({ days: 1 }))
    const [[previousDay, ...worn], simple, daily, sleep, meal, goal] = await Promise.all([
      ask(datastore.getWellnessActivityInfoListOfResettingCalorie, userId, dayBefore, to),
      ask(datastore.getSimpleActivityInfoList, userId, first, to),
      ask(datastore.getActivityDailySummaryInfoList, userId, first, to, -1),
      ask(datastore.getSleepDailyInfoList, userId, from, to),
      ask(datastore.getMealDailyInfoList, userId, from, to),
      // Without its goals a day is still worth seeing.
      this.goals.getGoal(localDate(to)!).catch(() => null),
    ])
    const [measured, counted] = [worn, simple].map(
      (days: readonly ActivityDetail[]) => new Map(days.map((day) => [day.date, day])),
    )
    const days = base.map(({ date, activityKind: kind, isSimpleActivityFlag }): ActivityDay => {
      const isWorn = kind === ActivityKind.WELLNESS
      const source = kind === ActivityKind.SIMPLE ? counted : isWorn || isMeasured ? measured : undefined
      return { date: date!, kind: kind!, detail: source?.get(date), isMerged: isWorn && Boolean(isSimpleActivityFlag) }
    })
    return { days, previousDay, daily, sleep, meal, goal }
  }
}
