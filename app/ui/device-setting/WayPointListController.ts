/*
 * Lists the places for way points and leads on to the map of all or to a single one. The list is
 * taken from the service once, and a search for addresses is started at construction.
 */
import deviceSetting from '@/domain/usecase/device-setting/module'
import type {
  WayPointItem,
  WayPointUseCaseServiceImplement,
} from '@/domain/usecase/device-setting/special/WayPointUseCaseServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

/** All places for way points that the watch has, taken and free. */
export class WayPointListController {
  static readonly feature = deviceSetting
  static readonly inject = ['WayPointUseCaseService', 'viewHistoryUseCaseService', 'backKeyService'] as const

  readonly items: readonly WayPointItem[] = this.wayPoints.getWayPointList()

  constructor(
    private readonly wayPoints: WayPointUseCaseServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    backKey.updateBackKeyDownAction(this.back)
    // Not awaited, so the list can be on display before the addresses are found.
    void wayPoints.findAddresses()
  }

  get isEmpty(): boolean {
    // Free places are in the list too, so its length can't tell whether a way point exists.
    return !this.items.some(({ isEnable }) => isEnable)
  }

  readonly back = (): void => this.history.pop()

  showAll(): void {
    this.history.push('/way-point-all-show-map')
  }

  open(number: number): void {
    this.history.push(`/way-point-select-map/${number}`)
  }
}
