import type { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { MapMessage, StaticMapKind } from '@/domain/usecase/map/MapDataDefinitions'
import type { MapUseCaseServiceImplement } from '@/domain/usecase/map/MapUseCaseServiceImplement'
import map from '@/domain/usecase/map/module'
import { createLapPoint, createLocations, type Track } from '@/domain/usecase/map/routeData'
import { RoutePicture } from './RoutePicture'

export interface StaticMapProps {
  /** Of the workout, or of the session when `event` is `MULTI_SPORTS`. */
  readonly id: number
  readonly event: WorkoutEvent
  readonly type: StaticMapKind
  /** For who has the track already; else it comes from the phone's database. */
  readonly gpsData?: Track | null
  /** For who knows why there is none, or that it is awaited; else the phone's database tells. */
  readonly noTrack?: MapMessage
}

export class StaticMapController {
  static readonly feature = map
  static readonly inject = ['mapUseCaseService'] as const
  message: MapMessage | null = null
  hasRoute = false
  private turn = 0

  constructor(
    private readonly maps: MapUseCaseServiceImplement,
    private readonly props: StaticMapProps,
    private readonly canvas: () => HTMLCanvasElement | null,
  ) {}

  ended(): void {
    this.turn++
  }

  /** Again when a track has arrived, the element shows another workout, or has another size. */
  async draw(): Promise<void> {
    const canvas = this.canvas()
    if (!canvas?.clientWidth || !canvas.clientHeight) return
    const turn = ++this.turn
    const isInUse = () => turn === this.turn
    const { id, event, type, gpsData } = this.props

    const track = gpsData ?? (await this.maps.getWorkoutGpsSummaryData(id, event))
    const hasLaps = track && type === StaticMapKind.dashboard
    const laps = hasLaps && (await this.maps.getWorkoutLapData(id, event, track.eventIndex))
    if (!isInUse()) return
    const locationsList = track ? createLocations(track) : []
    this.message = null
    this.hasRoute = locationsList.length > 0
    if (!this.hasRoute) {
      const message = this.props.noTrack ?? (await this.maps.explainNoRoute(id, event))
      if (isInUse()) this.message = message
      return
    }

    const picture = new RoutePicture(canvas, { locationsList, lapPoint: createLapPoint(laps || []) }, isInUse)
    await this.maps.drawStaticMap({ workoutId: id, event, type, canvas: picture }).catch((reason) => {
      if (!isInUse()) return
      console.warn('A map is missing', reason)
      this.message = MapMessage.NO_NETWORK
    })
  }
}
