import { SettingUnitType } from '@/domain/entity/deviceSetting/unitText'

export interface MeasurementItem {
  readonly value: number
  readonly title: string
  /** What stands for it in a preview. */
  readonly sample: string
  readonly unit?: SettingUnitType | string
  /** Nothing to see in a hall. */
  readonly isOutdoors?: true
}

const title = (name: string) => `STR_DEVSET_MEASUREMENT_SETTINGS_DISPLAY_ITEM_${name}`

/** What a line of a measurement screen can show, by the watch's numbers. */
export const measurementItems: readonly MeasurementItem[] = [
  { value: 1, title: title('TIME'), sample: '43:17' },
  { value: 2, title: title('LAP_TIME'), sample: '5:08' },
  { value: 3, title: title('DISTANCE'), sample: '8.42', unit: SettingUnitType.km_mile },
  { value: 4, title: title('LAP_DISTANCE'), sample: '0.42', unit: SettingUnitType.km_mile },
  { value: 5, title: title('PACE'), sample: '5:08', unit: SettingUnitType.pace },
  { value: 6, title: title('LAP_PACE'), sample: '5:02', unit: SettingUnitType.pace },
  { value: 7, title: title('SPEED'), sample: '11.7', unit: SettingUnitType.speed },
  { value: 8, title: title('HEART_RATE'), sample: '148', unit: SettingUnitType.tempo },
  { value: 9, title: title('CALORIES'), sample: '512', unit: 'STR_DEVSET_UNIT_KILO_CALORIE' },
  { value: 10, title: title('ALTITUDE'), sample: '214', unit: 'STR_DEVSET_UNIT_METER', isOutdoors: true },
  { value: 11, title: title('STEPS'), sample: '7420' },
  // Its sample is drawn as two lines.
  { value: 39, title: title('POSITION'), sample: '', isOutdoors: true },
]
