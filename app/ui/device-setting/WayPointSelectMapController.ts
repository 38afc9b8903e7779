/*
 * Edits one way point, inside an edit mode of the service that the constructor opens. Moving the
 * place and changing the altitude go straight to the service, which also says whether saving is
 * possible. The mode is closed in one of two ways, ended by save or cancelled by back, and each
 * then returns to the previous page.
 */
import type { Parameters } from '@/base/location'
import deviceSetting from '@/domain/usecase/device-setting/module'
import type { DeviceSettingsAlertUseCaseServiceImplement } from '@/domain/usecase/device-setting/session/DeviceSettingsAlertUseCaseServiceImplement'
import type {
  WayPointItem,
  WayPointUseCaseServiceImplement,
} from '@/domain/usecase/device-setting/special/WayPointUseCaseServiceImplement'
import type { LocationDetail } from '@/domain/usecase/map/MapView'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { CustomPickerServiceImplement } from '@/domain/usecase/shared/picker/CustomPickerServiceImplement'

/** One way point: its name, its place on the map, and how high it lies. */
export class WayPointSelectMapController {
  static readonly feature = deviceSetting
  static readonly inject = [
    'WayPointUseCaseService',
    'DeviceSettingsAlertUseCaseService',
    'viewHistoryUseCaseService',
    'backKeyService',
    'customPickerService',
  ] as const

  readonly item: WayPointItem

  constructor(
    private readonly wayPoints: WayPointUseCaseServiceImplement,
    private readonly alerts: DeviceSettingsAlertUseCaseServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
    private readonly wheels: CustomPickerServiceImplement,
    { wayPointNumber }: Parameters,
  ) {
    // The route parameter is text and serves as an index from 0: '2' opens the third entry of the
    // list.
    const number = Number(wayPointNumber)
    this.item = wayPoints.getWayPointList()[number]
    wayPoints.startEditMode(number)
    backKey.updateBackKeyDownAction(() => void this.back())
  }

  get points(): readonly LocationDetail[] {
    const place = this.wayPoints.getLocation()
    // The map takes a list, so a way point without a location gives an empty one.
    return place ? [place] : []
  }

  get canSave(): boolean {
    return this.wayPoints.isDisplaySaveButton()
  }

  place({ lat, lon }: LocationDetail): void {
    this.wayPoints.updateLocation(lat, lon)
  }

  switchAltitude(): void {
    // The new state is the opposite of what item holds.
    this.wayPoints.updateAltitudeEnable(!this.item.isAltitudeEnable)
  }

  pickAltitude(): void {
    const { altitudeMin, altitudeMax, altitudeInterval, altitude } = this.item
    // Range and step come from the way point itself, and only a confirmed choice reaches the
    // service.
    this.wheels.altitude(altitudeMin, altitudeMax, altitudeInterval, 'm', altitude, (value) =>
      this.wayPoints.updateAltitude(value),
    )
  }

  async save(): Promise<void> {
    // The name is checked last, and only if no alert is open and saving is possible. If it is
    // refused, edit mode stays open and nothing is lost.
    if (this.alerts.isShow() || !this.canSave || !(await this.wayPoints.checkSettingName())) return
    this.wayPoints.endEditMode()
    this.history.pop()
  }

  async back(): Promise<void> {
    if (this.alerts.isShow()) return
    const texts = ['EMSG_DEVSET_MSG_CONFIRM_CANCEL_SETTINGS', 'GMSG_DEVSET_MSG_CONFIRM_CANCEL_SETTINGS'] as const
    // Without changes the page closes at once. With changes the user has to confirm, and a refusal
    // leaves edit mode running.
    if (this.wayPoints.isEditUpdate() && !(await this.alerts.showConfirmAlert(...texts))) return
    this.wayPoints.cancelEditMode()
    this.history.pop()
  }
}
