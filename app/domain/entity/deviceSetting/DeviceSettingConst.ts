import { key } from './settingKeys'

/** The watch's own numbers of its sports. */
export const sports = {
  run: 0,
  walk: 1,
  bike: 2,
  treadmill: 4,
  indoorrun: 64,
  indoorbike: 66,
  poolswim: 5,
  ows: 6,
  trailrun: 7,
  other1: 30,
  other2: 94,
  triathlon: 40,
} as const
export type SportName = keyof typeof sports

/** An instance of a data class, and how definition files and data-key texts call it. */
export interface DataClassIndex {
  readonly value: number
  readonly name: string
}
type IndexName = 'default' | `no${1 | 2 | 3 | 4 | 5}` | SportName | `${SportName}No${1 | 2 | 3}`

const indexes: readonly DataClassIndex[] = [
  { name: 'default', value: 0 },
  ...[0, 1, 2, 3, 4].map((value) => ({ name: `No${value + 1}`, value })),
  ...Object.entries(sports).map(([name, value]) => ({ name, value })),
  ...Object.entries(sports).flatMap(([name, sport]) =>
    [0, 1, 2].map((set) => ({ name: `${name}No${set + 1}`, value: sport * 256 + set })),
  ),
]

/** Texts write some of these names with a capital. */
export const toIndexName = (name: string): string => name.charAt(0).toLowerCase() + name.slice(1)

export const DataClass = {
  key,
  /**
   * A sport has its number as its index; its numbered sets have it in the high byte, and their own number less one in the
   * low byte. So names share values: the first set, the first one of running, and running itself are all 0.
   */
  index: Object.fromEntries(indexes.map((one) => [toIndexName(one.name), one])) as Readonly<
    Record<IndexName, DataClassIndex>
  >,
  /** The lists of records that a data class can hold. */
  addKey: {
    interval: 'add.interval',
    autoLap: 'add.autoLap',
    targetPace: 'add.targetPace',
    race: 'add.race',
    targetSpeed: 'add.targetSpeed',
    MaxCount: {
      /** All repeats of a set together, however many records they are in. */
      interval: 99,
      autoLap: 200,
      targetPace: 200,
      targetSpeed: 200,
      race: 50,
    },
  },
  /** What an imperial unit is in the watch's fixed-point numbers. It counts with exactly these. */
  unit_coversion_factor: {
    inch: 10_404,
    mile: 412_000,
    mile_integer: 412,
    pounds: 29_727,
    second_per_hour: 3600,
    pace_mile: 6592,
    yard: 3745,
  },
} as const

/** The rollback point that holds the settings as they were read from the watch. */
export const updateKey = 'deviceSetting'

/** The screens of one sport, and the one of its measurement screens; without a sport that of all together. */
export const workoutUiKey = (sport: SportName): string => `root.measure.${sport}`
export const screenSettingsUiKey = (sport?: SportName): string =>
  `${sport ? workoutUiKey(sport) : 'root.measure'}.screenSettings`
