/*
 * Sums up the workouts of a period and draws them as bars, by distance or by time. Picking a bar
 * in either graph sets the shared index, and the redraw that follows lets totals and sports count
 * that bar alone.
 */
import { redraw } from '@/base/redraw'
import { UnitSystem } from '@/domain/entity/constant/settings'
import type { Trends } from '@/domain/usecase/body-condition/Trends'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { drawWorkouts } from '@/ui/body-condition/graph/drawWorkouts'
import {
  aggregateSummaryDistanceAndTime,
  SUMMARY_EVENT,
  valuesOf,
  type SummaryGraph,
} from '@/ui/body-condition/graph/workoutSums'

/** The workouts of a period, or of the bar under somebody's finger. */
export class WorkoutSummaryController {
  static readonly inject = ['ApplicationSettingCallService'] as const

  /**
   * Just creates the two functions; trends and settings are read when one of them runs, so a
   * changed unit or language shows at the next drawing.
   */
  readonly draw = { distance: this.drawingOf('distance'), time: this.drawingOf('time') }
  /** Both graphs have the same bars, so it outlasts a change between them. */
  private picked?: number

  constructor(
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUnitSystem' | 'getLanguage'>,
    private readonly trends: Pick<Trends, 'workouts' | 'barSlots'>,
  ) {}

  get totals(): Record<SummaryGraph, number> {
    return aggregateSummaryDistanceAndTime(this.shown)
  }

  /** The same for each sport. */
  get sports() {
    return SUMMARY_EVENT.map(({ category, name, fill }) => {
      // Each bar is kept but reduced to one category, so the sum for a sport is made in the same
      // way as the totals.
      const parts = this.shown.map(({ categoryAggregateList: all }) => ({
        categoryAggregateList: all.filter((one) => one.category === category),
      }))
      return { name, fill, ...aggregateSummaryDistanceAndTime(parts) }
    })
  }

  /**
   * Compared with undefined because 0 is a valid bar. Picking bar 3 gives slice(3, 4), a list of
   * one, and with no workouts the list is simply empty instead of holding an undefined entry.
   */
  private get shown(): Trends['workouts'] {
    const { workouts } = this.trends
    // There is none where they couldn't be read.
    return this.picked === undefined ? workouts : workouts.slice(this.picked, this.picked + 1)
  }

  private drawingOf(graph: SummaryGraph) {
    return (host: HTMLElement): void => {
      const { workouts, barSlots } = this.trends
      const isImperial = this.settings.getUnitSystem() === UnitSystem.YARDPOND
      const series = SUMMARY_EVENT.map(({ category, fill }) => ({
        fill,
        values: valuesOf(workouts, category, graph, isImperial),
      }))
      drawWorkouts(host, barSlots, series, graph, this.settings.getLanguage(), this.picked, (index) => {
        // Has to come before redraw(), which would otherwise show the sums of the former bar.
        this.picked = index
        redraw()
      })
    }
  }
}
