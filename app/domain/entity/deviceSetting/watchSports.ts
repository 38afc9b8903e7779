import type { SportName } from './DeviceSettingConst'
import { DeviceSettingType } from './DeviceSettingType'

/** The numbers that the watch has for the sports of its workout list. */
export enum WorkoutPreviewActivityIndex {
  run = 0,
  walk = 1,
  bike = 2,
  trekking = 3,
  treadmill = 4,
  poolSwim = 5,
  openWaterSwim = 6,
  trailRun = 7,
  otherOne = 30,
  triathlon = 40,
  indoorRun = 64,
  indoorBike = 66,
  otherTwo = 94,
  /** Stands behind the last one. */
  endOfList = 255,
}

export interface WatchSport {
  readonly value: WorkoutPreviewActivityIndex
  readonly index: SportName | 'trekking'
  readonly title: string
  readonly picture: string
  /** What has to be read before its screen can be shown. */
  readonly settingType: DeviceSettingType
}

const { run, walk, bike, trekking, treadmill, poolSwim, openWaterSwim, trailRun } = WorkoutPreviewActivityIndex
const { otherOne, triathlon, indoorRun, indoorBike, otherTwo } = WorkoutPreviewActivityIndex

type Row = readonly [WorkoutPreviewActivityIndex, index: SportName, text: string, picture: string, DeviceSettingType]
const rows: readonly Row[] = [
  [run, 'run', 'RUN', 'run', DeviceSettingType.run],
  [walk, 'walk', 'WALK', 'walk', DeviceSettingType.walk],
  [bike, 'bike', 'BIKE', 'bike', DeviceSettingType.bike],
  [treadmill, 'treadmill', 'TREADMILL', 'treadmill', DeviceSettingType.treadmill],
  [poolSwim, 'poolswim', 'POOL_SWIM', 'pool_swim', DeviceSettingType.poolSwim],
  [openWaterSwim, 'ows', 'OPENWATER_SWIM', 'swim', DeviceSettingType.openWaterSwim],
  [trailRun, 'trailrun', 'TRAIL_RUN', 'trailrun', DeviceSettingType.trailrun],
  [otherOne, 'other1', 'OTHER1', 'others1', DeviceSettingType.other1],
  [triathlon, 'triathlon', 'TRIATHLON', 'triathlon', DeviceSettingType.triathlon],
  [indoorRun, 'indoorrun', 'INDOOR_RUN', 'indoor_run', DeviceSettingType.indoorrun],
  [indoorBike, 'indoorbike', 'INDOOR_BIKE', 'indoor_bike', DeviceSettingType.indoorbike],
  [otherTwo, 'other2', 'OTHER2', 'others2', DeviceSettingType.other2],
]
const pictures = 'resource/img/watchPreview/'

/** Every sport that a watch can have in its workout list. */
export const watchSports: readonly WatchSport[] = [
  ...rows.map(([value, index, text, picture, settingType]) => ({
    value,
    index,
    title: `STR_DEVSET_MEASUREMENT_SETTINGS_WORKOUT_TYPE_${text}`,
    picture: `${pictures}i_mydevice_display_${picture}.png`,
    settingType,
  })),
  // No watch offers it, so nobody has named or drawn it yet.
  {
    value: trekking,
    index: 'trekking',
    title: '(仮)トレッキング',
    picture: pictures,
    settingType: DeviceSettingType.trekking,
  },
]
