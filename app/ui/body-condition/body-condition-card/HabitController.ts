/*
 * Turns the activity of a period into the bars of one habit. Both drawing functions share
 * trendOf() and differ only in whether it includes the goal.
 */
import type { Trends } from '@/domain/usecase/body-condition/Trends'
import { drawActivityTrend, trendOf } from '@/ui/body-condition/graph/drawTrendBars'
import type {
  ActivityDetailGraphUseCaseServiceImplement,
  GraphId,
} from '@/ui/shared/graph/ActivityDetailGraphUseCaseServiceImplement'
import graph from '@/ui/shared/graph/module'

/** The graph of one habit; for exercise there is one with the goal and one without. */
export class HabitController {
  static readonly feature = graph
  static readonly inject = ['activityDetailGraphUseCaseService'] as const

  /**
   * Worked out once, on creation, so other trends need a new controller. It needs the
   * constructor's parameters to be set before the fields are. Activity that is absent counts as
   * empty.
   */
  readonly isEmpty = !this.trendOf(false) || this.trendOf(false)!.isEmpty
  readonly draw = this.drawingOf(false)
  readonly drawWithGoal = this.drawingOf(true)

  constructor(
    private readonly graphs: ActivityDetailGraphUseCaseServiceImplement,
    private readonly id: GraphId,
    private readonly trends: Pick<Trends, 'activity' | 'barSlots'>,
  ) {}

  private trendOf(isGoalShown: boolean) {
    const { activity, barSlots } = this.trends
    return activity && trendOf(this.id, activity, barSlots, isGoalShown)
  }

  private drawingOf(isGoalShown: boolean) {
    return (host: HTMLElement): void => {
      // Calculated afresh at each drawing; without activity the host is left untouched.
      const trend = this.trendOf(isGoalShown)
      if (trend) drawActivityTrend(host, this.graphs, this.id, this.trends.barSlots, trend)
    }
  }
}
