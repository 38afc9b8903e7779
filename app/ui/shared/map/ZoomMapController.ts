/*
 * Shows the workout that another screen has left in the shared route service, on a map of its own.
 * Loading starts in the constructor and goes from the stored route to the whole one, so `route`
 * may change twice before `isTransmitting` turns false.
 */
import { MapMessage, type ShownWorkout } from '@/domain/usecase/map/MapDataDefinitions'
import map from '@/domain/usecase/map/module'
import type { WorkoutRouteService } from '@/domain/usecase/map/WorkoutRouteService'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

export class ZoomMapController {
  static readonly feature = map
  static readonly inject = [
    'workoutRouteService',
    'ApplicationSettingCallService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const
  readonly unitSystem = this.settings.getUnitSystem()
  route: ShownWorkout | null = null
  isTransmitting = true
  message: MapMessage | null = null

  constructor(
    private readonly routes: WorkoutRouteService,
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    // The arrow function keeps its `this` when handed over, and as a field it exists before the
    // constructor's body runs.
    backKey.updateBackKeyDownAction(this.closeZoomMap)
    void this.load()
  }

  readonly closeZoomMap = (): void => this.history.pop('zoomOut')

  /** What the phone has is shown at once, and will do where the web has no more. */
  private async load(): Promise<void> {
    // Taken once and cleared, so a later opening cannot pick up an old workout. Without an item
    // both loads are skipped and the message is set.
    const item = this.routes.mapItem
    this.routes.mapItem = null
    if (item) {
      this.route = await this.routes.getStoredRoute(item)
      // A failure and a null answer both leave the stored route in place.
      this.route = (await this.routes.getWholeRoute(item).catch(() => null)) ?? this.route
    }
    this.message = this.route ? null : MapMessage.NO_NETWORK
    this.isTransmitting = false
  }
}
