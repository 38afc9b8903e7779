/*
 * Shows and changes the watch face and the activity item stored under one uiKey. It keeps no
 * values of its own: each getter asks a service again, and change writes a complete pair back,
 * built on what is shown at that moment.
 */
import type { Option } from '@/domain/entity/deviceSetting/cellFormats'
import deviceSetting from '@/domain/usecase/device-setting/module'
import type { MeasurementScreenUseCaseServiceImplement } from '@/domain/usecase/device-setting/special/MeasurementScreenUseCaseServiceImplement'
import type {
  WatchFaceUseCaseServiceImplement,
  WatchFaceValue,
} from '@/domain/usecase/device-setting/special/WatchFaceUseCaseServiceImplement'

const toOptions = (options: readonly Option[]) => options.map(({ name, value }) => ({ label: name, value }))

/** What the watch shows while nobody trains. */
export class WatchFaceController {
  static readonly feature = deviceSetting
  static readonly inject = ['WatchFaceUseCaseService', 'MeasurementScreenUseCaseService'] as const

  constructor(
    private readonly faces: WatchFaceUseCaseServiceImplement,
    private readonly screens: MeasurementScreenUseCaseServiceImplement,
    private readonly uiKey: string,
  ) {}

  get shown(): WatchFaceValue {
    // Without a stored setting both values are 0, so change always has a full pair to build on.
    return this.faces.getSettingScreen(this.uiKey) ?? { watchFace: 0, activityItem: 0 }
  }

  get isReversed(): boolean {
    return this.screens.isScreenColorReverse()
  }

  get faceOptions() {
    return toOptions(this.faces.getWatchFaceSelectList(this.uiKey))
  }

  get itemOptions() {
    return toOptions(this.faces.getActivityItemList(this.uiKey))
  }

  change(value: Partial<WatchFaceValue>): void {
    // Passing only watchFace 3 saves it together with the present activityItem.
    this.faces.saveScreenSetValue(this.uiKey, { ...this.shown, ...value })
  }
}
