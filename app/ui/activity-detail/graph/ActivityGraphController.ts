/*
 * Chooses how the graph of a card is drawn and hands the choice back as a function that needs only
 * the element to draw into. Steps have bars of their own, calories and longer terms get stacked
 * bars, and the other cards of a day a curve. The settings are asked for the time style at each
 * drawing of a curve.
 */
import { TimeStyle } from '@/domain/entity/constant/settings'
import type { ActivityDetailData } from '@/domain/usecase/activity-detail/ActivityDetailData'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type {
  ActivityDetailGraphUseCaseServiceImplement,
  GraphId,
} from '@/ui/shared/graph/ActivityDetailGraphUseCaseServiceImplement'
import graph from '@/ui/shared/graph/module'
import { drawStack, drawSteps } from './drawActivityBars'
import { drawPulse } from './drawPulse'

type Draw = (host: HTMLElement) => void

/** The graph of one card. */
export class ActivityGraphController {
  static readonly feature = graph
  static readonly inject = ['activityDetailGraphUseCaseService', 'ApplicationSettingCallService'] as const

  constructor(
    private readonly graphs: ActivityDetailGraphUseCaseServiceImplement,
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly id: GraphId,
  ) {}

  drawingOf(data: ActivityDetailData, hasGoal: boolean): Draw {
    const { graphs, settings, id } = this
    if (id === 'step') return (host) => drawSteps(host, graphs, data)
    // The order counts: past this line the data is that of a single day and the id one of sleep,
    // exercise and mind, which is what drawPulse takes.
    if (id === 'calorie' || data.mode !== 'day') return (host) => drawStack(host, graphs, id, data, hasGoal)
    return (host) => drawPulse(host, graphs, id, data, settings.getTimeStyle() === TimeStyle.TWELVE_TENSE)
  }
}
