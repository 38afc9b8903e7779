/*
 * Supplies the locations of the way points for one map, and makes the back key return to the
 * previous page.
 */
import deviceSetting from '@/domain/usecase/device-setting/module'
import type { WayPointUseCaseServiceImplement } from '@/domain/usecase/device-setting/special/WayPointUseCaseServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

export class WayPointAllShowMapController {
  static readonly feature = deviceSetting
  static readonly inject = ['WayPointUseCaseService', 'viewHistoryUseCaseService', 'backKeyService'] as const

  /**
   * Read once at construction; later changes to the way points aren't fetched.
   */
  readonly points = this.wayPoints.getAllLocations()

  constructor(
    private readonly wayPoints: WayPointUseCaseServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    // An arrow function in a field is already set when the constructor body runs, and needs no
    // binding.
    backKey.updateBackKeyDownAction(this.back)
  }

  readonly back = (): void => this.history.pop()
}
