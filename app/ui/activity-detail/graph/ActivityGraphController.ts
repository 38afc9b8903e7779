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

/** The graph of one card. Another function draws it anew: for exercise there is one with the goal and one without. */
export class ActivityGraphController {
  static readonly feature = graph
  static readonly inject = ['activityDetailGraphUseCaseService', 'ApplicationSettingCallService'] as const

  readonly draw = this.drawingOf(false)
  readonly drawWithGoal = this.drawingOf(true)

  constructor(
    private readonly graphs: ActivityDetailGraphUseCaseServiceImplement,
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly id: GraphId,
    private readonly data: ActivityDetailData,
  ) {}

  private drawingOf(hasGoal: boolean): Draw {
    const { graphs, settings, id, data } = this
    if (id === 'step') return (host) => drawSteps(host, graphs, data)
    if (id === 'calorie' || data.mode !== 'day') return (host) => drawStack(host, graphs, id, data, hasGoal)
    return (host) => drawPulse(host, graphs, id, data, settings.getTimeStyle() === TimeStyle.TWELVE_TENSE)
  }
}
