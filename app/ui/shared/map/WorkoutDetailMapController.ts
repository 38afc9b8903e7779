/*
 * Loads the stored route of one workout as soon as it is constructed, and asks for an explanation
 * only if there is none. Enlarging hands the same workout to the zoomed map through the shared
 * route service.
 */
import type { MapMessage, ShownWorkout } from '@/domain/usecase/map/MapDataDefinitions'
import type { MapUseCaseServiceImplement } from '@/domain/usecase/map/MapUseCaseServiceImplement'
import map from '@/domain/usecase/map/module'
import type { MapItem, WorkoutRouteService } from '@/domain/usecase/map/WorkoutRouteService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

export class WorkoutDetailMapController {
  static readonly feature = map
  static readonly inject = ['workoutRouteService', 'mapUseCaseService', 'viewHistoryUseCaseService'] as const
  route: ShownWorkout | null = null
  message: MapMessage | null = null

  constructor(
    private readonly routes: WorkoutRouteService,
    private readonly maps: Pick<MapUseCaseServiceImplement, 'explainNoRoute'>,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    private readonly item: MapItem,
  ) {
    void this.load()
  }

  readonly enlarge = (): void => {
    // Set before the push, since `ZoomMapController` takes the item from the service while it
    // starts and then clears it. The copy keeps this controller's own item apart from the shared
    // one.
    this.routes.mapItem = { ...this.item }
    this.history.push('/zoom-map', 'zoomIn')
  }

  private async load(): Promise<void> {
    this.route = await this.routes.getStoredRoute(this.item)
    if (!this.route) this.message = await this.maps.explainNoRoute(this.item.workoutId, this.item.event)
  }
}
