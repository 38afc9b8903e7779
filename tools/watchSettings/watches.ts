import { sports, type SportName } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import { DeviceSettingType } from '@/domain/entity/deviceSetting/DeviceSettingType'
import { watchSports } from '@/domain/entity/deviceSetting/watchSports'
import { classIds } from './layouts'

/** What the settings of a watch offer. */
export interface Watch {
  /** In its list of workouts. A watch without a list has one set of screens for everything. */
  readonly sports: readonly Exclude<SportName, 'trailrun'>[]
  /** It counts the whole day. */
  readonly hasActivity?: true
  readonly face?: 'digital' | 'digitalAndAnalog'
  /** Its measurement screens are drawn finely. */
  readonly isSharp?: true
  /** It stays connected, rings and tells of calls. */
  readonly isCompanion?: true
  /** Not the smallest one: its intervals have no goals, and it knows no races. */
  readonly isSimple?: true
}

const firstSports = ['run', 'walk', 'treadmill'] as const
const companion = { hasActivity: true, isCompanion: true, face: 'digital', sports: firstSports } as const
const rk: Watch = { sports: [] }
const rkWithSports: Watch = { sports: ['run', 'walk', 'bike', 'treadmill'] }
const multiSports: Watch = {
  ...companion,
  face: 'digitalAndAnalog',
  isSharp: true,
  sports: [
    ...firstSports,
    ...(['indoorrun', 'bike', 'indoorbike', 'poolswim', 'ows', 'triathlon', 'other1', 'other2'] as const),
  ],
}
export const watches: Readonly<Record<string, Watch>> = {
  'T-20': { ...companion, isSimple: true },
  'T-60': companion,
  'T-400': multiSports,
  'T-450': multiSports,
  'RK-200': rk,
  'RK-220': { sports: ['run', 'walk'] },
  'RK-400': rk,
  'RK-500': rk,
  'RK-600': rk,
  'RK-620': rkWithSports,
  'RK-700': rk,
  'RK-750': { ...rkWithSports, hasActivity: true },
}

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
export const sportSettings: Readonly<Record<Exclude<SportName, 'trailrun'>, Sport>> = {
  run: { goals: [...trained, 'race'], hasLaps: true, isOnFoot: true, isOutdoors: true },
  walk: { goals: common, hasLaps: true, isOnFoot: true, isOutdoors: true },
  treadmill: { goals: common, hasLaps: true, isOnFoot: true },
  indoorrun: { goals: [...trained, 'race'], hasLaps: true, isOnFoot: true },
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
