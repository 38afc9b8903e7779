import { type DateTime, isoDay } from '@/base/dates'
import type { Services } from '@/base/registry'
import { RequestSize } from '@/base/requestSizes'
import { DataService } from '@/domain/data/DataService'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { SearchOrderDefine } from '@/gateway/web/SearchOrderDefine'

/** What the services for both kinds of goals have in common. A goal holds from its day on, until there is a newer one. */
export abstract class GoalDataService<Goal> extends DataService {
  constructor(
    settings: Pick<Services['ApplicationSettingCallService'], 'getUserId'>,
    protected readonly webManager: WebManagerServiceImplement,
    datastore: DatastoreComponentServiceImplement,
  ) {
    super(settings, datastore)
  }

  abstract pushGoal(goal: Goal): Promise<null>

  /** What is stored leaves the list. */
  storeGoalList(goals: Goal[] | null | undefined): Promise<void> {
    const store = (goal: Goal) => this.pushGoal(goal)
    return this.passing('storeGoalListToDataStore', this.each(goals, store))
  }

  /** The newest first. */
  protected createInitialFetchSearchCondition(from: DateTime | null | undefined, to: DateTime | null | undefined) {
    return {
      from: from ? isoDay(from) : null,
      to: to ? isoDay(to) : null,
      limit: RequestSize.GOALS,
      order: SearchOrderDefine.DESC,
    }
  }
}
