/*
 * Lets a user choose the upper and lower limit of a heart-rate zone on a wheel. Both pickers take
 * the zone's present limit and its allowed range from the list held here, then share one private
 * method that opens the wheel, stores the choice through the service and fetches the list again.
 */
import deviceSetting from '@/domain/usecase/device-setting/module'
import type {
  HrRange,
  HrZoneUseCaseServiceImplement,
} from '@/domain/usecase/device-setting/special/HrZoneUseCaseServiceImplement'
import type { CustomPickerServiceImplement } from '@/domain/usecase/shared/picker/CustomPickerServiceImplement'

/** The limits of the heart-rate zones, from the lowest zone up. */
export class HrZoneController {
  static readonly feature = deviceSetting
  static readonly inject = ['HrZoneUseCaseService', 'customPickerService'] as const
  /**
   * The initialiser reads zones, so the constructor parameter has to be assigned before the fields
   * are.
   */
  hrRangeList: readonly HrRange[] = this.zones.getHrList()

  constructor(
    private readonly zones: HrZoneUseCaseServiceImplement,
    private readonly wheels: CustomPickerServiceImplement,
  ) {}

  getEnableEdit(): boolean {
    return this.zones.isEnableEdit()
  }

  integerPickerHRMax(zone: number): void {
    const { minUpperLimit, maxUpperLimit, upperLimit } = this.hrRangeList[zone]
    this.pick(minUpperLimit, maxUpperLimit, upperLimit, (value) => this.zones.setHrMax(value, zone))
  }

  integerPickerHRMin(zone: number): void {
    const { minLowerLimit, maxLowerLimit, lowerLimit } = this.hrRangeList[zone]
    this.pick(minLowerLimit, maxLowerLimit, lowerLimit, (value) => this.zones.setHrMin(value, zone))
  }

  private pick(min: number, max: number, value: number, set: (value: number) => void): void {
    if (!this.getEnableEdit()) return
    // The list is fetched after each stored choice, so the next wheel starts from what the service
    // then reports.
    this.wheels.integer(min, max, 1, value, (chosen) => {
      set(chosen)
      this.hrRangeList = this.zones.getHrList()
    })
  }
}
