import type { WatchModel } from '@/domain/entity/device/models'
import type { SportName } from '@/domain/entity/deviceSetting/DeviceSettingConst'

/** What the settings of a watch offer. All of it follows from its row in the catalogue. */
export interface Watch {
  /** In its list of workouts. A watch without a list has one set of screens for everything. */
  readonly sports: readonly SportName[]
  /** It counts the whole day. */
  readonly hasActivity: boolean
  readonly hasFace: boolean
  /** It stays connected, rings and tells of calls. */
  readonly isCompanion: boolean
  /** One of the large ones: with hands on its face, and finely drawn screens. */
  readonly isMultiSport: boolean
  /** The steps of its intervals have no goals, and it knows no races. */
  readonly isPlain: boolean
}

export const watchOf = ({ settings, abilities }: WatchModel): Watch => ({
  sports: settings?.sports ?? [],
  hasActivity: abilities?.isAvailableActivitySetting === true,
  hasFace: abilities?.isAvailableWatchFaceSetting === true,
  isCompanion: abilities?.isSupportedPermanentConnection === true,
  isMultiSport: settings?.isMultiSport === true,
  isPlain: settings?.hasPlainIntervals === true,
})

export type Goal = keyof typeof goalNumbers
/** What a sport can have for its goal, by the watch's numbers. */
export const goalNumbers = {
  off: 0,
  heartRate: 1,
  pace: 2,
  time: 3,
  distance: 4,
  interval: 5,
  race: 7,
  speed: 8,
  swimInterval: 9,
  swimDistance: 10,
} as const

export interface Sport {
  readonly goals: readonly Goal[]
  /** The watch counts laps, in numbered sets. */
  readonly hasLaps?: true
  readonly isOnFoot?: true
  readonly isOutdoors?: true
}
const common = ['off', 'heartRate', 'time', 'distance'] as const
const trained = [...common, 'pace', 'interval'] as const
const running = { goals: [...trained, 'race'], hasLaps: true, isOnFoot: true } as const

export const sportSettings: Readonly<Record<SportName, Sport>> = {
  run: { ...running, isOutdoors: true },
  trailrun: { ...running, isOutdoors: true },
  indoorrun: running,
  treadmill: { goals: common, hasLaps: true, isOnFoot: true },
  walk: { goals: common, hasLaps: true, isOnFoot: true, isOutdoors: true },
  bike: { goals: [...common, 'speed'], hasLaps: true, isOutdoors: true },
  indoorbike: { goals: common, hasLaps: true },
  poolswim: { goals: ['off', 'swimInterval', 'swimDistance'] },
  ows: { goals: common, isOutdoors: true },
  other1: { goals: common, hasLaps: true, isOutdoors: true },
  other2: { goals: common, hasLaps: true, isOutdoors: true },
  triathlon: { goals: [], isOutdoors: true },
}
/** Of a watch that doesn't tell sports apart. */
export const anySport: Sport = { goals: trained, hasLaps: true, isOnFoot: true, isOutdoors: true }
