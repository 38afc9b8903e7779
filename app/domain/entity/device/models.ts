import type { LanguageCode } from '@/base/LocaleUtility'
import type { SportName } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import type { DeviceServiceName } from '@/domain/manager/device/watchModels'
import type { AbsDeviceComponentServiceImplement } from '@/gateway/device/AbsDeviceComponentServiceImplement'
import { DeviceDestinationCode, DeviceModel, Grade, ModelTypeDefine } from './DeviceDataDefine'
import { MACHINE_ID } from './MACHINE_ID'

/** A name under which a model is sold. */
export interface ModelName {
  readonly name: string
  /** Where people choose which watch they have: the key of the text, and in which languages it stands there. */
  readonly title?: string
  readonly languages?: readonly LanguageCode[]
  /** Only watches made for these places and of this grade bear the name. */
  readonly destinations?: readonly DeviceDestinationCode[]
  readonly grade?: Grade
}

/** What the workouts of some models tell beyond time, place and pulse. */
type Measure = 'vo2Max' | 'trainingEffect' | 'heartRateZones'
type Question = keyof AbsDeviceComponentServiceImplement & `is${'Available' | 'Supported' | 'Lzw'}${string}`

/** Definition files of a watch's settings, in `resource/device-setting/`. */
interface SettingsFiles {
  /** The firmware with which they begin to count. */
  readonly from: number
  /** As it stands in their names. */
  readonly version: string
  /** They only change what is read. The screens are those of the version before. */
  readonly hasNoScreens?: true
}

/** What a phone can edit of it. */
export interface WatchSettings {
  /** Under which its definition files stand. */
  readonly name: string
  /** Newest first. */
  readonly files: readonly SettingsFiles[]
  /** The firmware that began to tell which settings were changed on the watch, so that the app may keep copies. */
  readonly cachedFrom?: number
  /** Its list of workouts. Without one, all workouts share their settings. */
  readonly sports?: readonly SportName[]
  /** The first of them begins with one press. */
  readonly hasQuickStart?: true
  /** The list can be sorted, laps have names from the start, and the day has screens for heart rate and mind. */
  readonly isMultiSport?: true
  /** Their steps have no goals. */
  readonly hasPlainIntervals?: true
}

/** All there is to know of a model. */
export interface WatchModel {
  /** The first that fits a watch is its name; a list to choose from shows them in this order. */
  readonly names: readonly ModelName[]
  /** How the serial number tells it: by the type that it ends in and, where several share that, by a character. */
  readonly type?: ModelTypeDefine
  readonly character?: string
  /** Only the RK series has these numbers. */
  readonly model?: DeviceModel
  readonly machineId?: MACHINE_ID
  /** How the names begin that it calls out; its own names where this is missing. */
  readonly advertised?: readonly string[]
  /** How it is made to look for a phone. The app takes no watch without it. */
  readonly pairing?: 'settings' | 'hold' | 'menu' | 'menuThenHold'
  /** Which class talks to it, in `manager/device/`. */
  readonly service?: DeviceServiceName
  /** What the app can ask of it: always, or from a firmware on. */
  readonly abilities?: Readonly<Partial<Record<Question, true | number>>>
  readonly measures?: readonly Measure[]
  /** It holds goals, but the phone leaves them alone when it is paired. */
  readonly keepsGoals?: true
  /** How the name of its firmware begins, where that isn't its own. */
  readonly firmware?: string
  readonly settings?: WatchSettings
}

const { US, JP, CN, TW, UNKNOWN } = DeviceDestinationCode
const america = ['en', 'fr-CA'] as const
const everywhere = ['ja', 'zh-TW', ...america] as const

/** Worn for a workout, and connected for each task anew. */
const running = {
  isAvailableAGPSData: true,
  isAvailableProfileInfo: true,
  isAvailableWorkoutSetting: true,
  isAvailableGeneralSetting: true,
} as const
const firstRunning = {
  ...running,
  isAvailableAGPSData: 1.4,
  isAvailableWorkoutSetting: 1.4,
  isAvailableGeneralSetting: 1.4,
} as const
/** Worn all day and all night, and connected for as long as the phone is near. */
const companion = {
  ...running,
  isAvailableAGPSLocations: true,
  isAvailableUpdateFirmware: true,
  isAvailableTarget: true,
  isAvailableMeasurementSummaryData: true,
  isAvailableSleepSummary: true,
  isAvailableTimeInformation: true,
  isAvailableAutoAGPS: true,
  isAvailableDeviceStatus: true,
  isAvailableUserIdSetting: true,
  isAvailableSecurityLevel: true,
  isAvailableMutex: true,
  isAvailableDataEvent: true,
  isSupportedPermanentConnection: true,
  isLzwEncodeOfGPSMeasurementAllData: true,
  isAvailableWatchFaceSetting: true,
  isAvailableActivitySetting: true,
} as const

const firstSports = { sports: ['run', 'walk', 'treadmill'], hasQuickStart: true } as const
const allSports = {
  sports: [
    ...firstSports.sports,
    ...(['indoorrun', 'bike', 'indoorbike', 'poolswim', 'ows', 'triathlon', 'other1', 'other2'] as const),
  ],
  hasQuickStart: true,
  isMultiSport: true,
} as const
const rkSports = ['run', 'walk', 'bike', 'treadmill'] as const
const firstFiles = [{ from: 1, version: '01.00' }] as const

const rkSeries = { advertised: ['RK '] } as const
const firstRkSeries = {
  ...rkSeries,
  type: ModelTypeDefine.Q710,
  pairing: 'hold',
  abilities: firstRunning,
  firmware: 'RK-600/500/400',
} as const

const firstRkFiles = [{ from: 1.4, version: '01.40' }] as const

/**
 * The catalogue, newest first. A new model is a row here, with the type of its hardware and the text of its name, and a
 * drawing in `ui/shared/drawing/watch/`; one that takes its records in a form of its own also needs a class.
 */
export const watchModels: readonly WatchModel[] = [
  {
    names: [
      {
        name: 'N-450',
        title: 'STR_PAIRING_MODEL-018',
        languages: ['ja', 'zh-TW'],
        destinations: [JP, TW],
        grade: Grade.PREMIUM,
      },
      {
        name: 'T-467',
        title: 'STR_PAIRING_MODEL-020',
        languages: america,
        destinations: [US],
        grade: Grade.PREMIUM,
      },
      { name: 'T-450', title: 'STR_PAIRING_MODEL-016', languages: ['ja'], destinations: [JP] },
      { name: 'T-447', title: 'STR_PAIRING_MODEL-017', languages: america, destinations: [US, UNKNOWN] },
      // Looked for and taken too, though no watch says that this is its name.
      { name: 'T-460', destinations: [] },
    ],
    type: ModelTypeDefine.Q719,
    machineId: MACHINE_ID.MACHINE_ID_Q719,
    pairing: 'menuThenHold',
    service: 'T447',
    abilities: companion,
    measures: ['vo2Max', 'trainingEffect', 'heartRateZones'],
    settings: { name: 'T-450', files: [{ from: 0.34, version: '01.00' }], cachedFrom: 1.1, ...allSports },
  },
  {
    names: [
      { name: 'T-400', title: 'STR_PAIRING_MODEL-014', languages: ['ja', 'zh-TW'], destinations: [JP, CN, TW] },
      { name: 'T-407', title: 'STR_PAIRING_MODEL-015', languages: america, destinations: [US, UNKNOWN] },
    ],
    type: ModelTypeDefine.Q717,
    machineId: MACHINE_ID.MACHINE_ID_Q717,
    pairing: 'menuThenHold',
    service: 'T400',
    abilities: companion,
    measures: ['vo2Max', 'trainingEffect', 'heartRateZones'],
    settings: { name: 'T-400', files: [{ from: 0.94, version: '01.00' }], cachedFrom: 1.1, ...allSports },
  },
  {
    names: [
      { name: 'T-60', title: 'STR_PAIRING_MODEL-012', languages: ['ja'], destinations: [JP, CN, TW] },
      { name: 'T-67', title: 'STR_PAIRING_MODEL-013', languages: america, destinations: [US, UNKNOWN] },
    ],
    type: ModelTypeDefine.Q718,
    machineId: MACHINE_ID.MACHINE_ID_Q718,
    pairing: 'menuThenHold',
    service: 'T60',
    abilities: companion,
    measures: ['vo2Max', 'trainingEffect'],
    settings: { name: 'T-60', files: [{ from: 0.86, version: '01.00' }], cachedFrom: 1.08, ...firstSports },
  },
  {
    names: [
      { name: 'T-20', destinations: [CN] },
      { name: 'T-27', title: 'STR_PAIRING_MODEL-011', languages: america, destinations: [US, UNKNOWN] },
    ],
    type: ModelTypeDefine.Q716,
    machineId: MACHINE_ID.MACHINE_ID_Q7161,
    advertised: ['T-20 ', 'T-27 '],
    pairing: 'menu',
    service: 'T20',
    abilities: { ...companion, isAvailableAGPSLocations: 1.02 },
    settings: {
      name: 'T-20',
      files: [{ from: 1.02, version: '01.02' }, { from: 1.01, version: '01.01', hasNoScreens: true }, ...firstFiles],
      cachedFrom: 1.1,
      hasPlainIntervals: true,
      ...firstSports,
    },
  },
  {
    names: [{ name: 'W-200', destinations: [CN, UNKNOWN] }],
    type: ModelTypeDefine.Q720,
    machineId: MACHINE_ID.MACHINE_ID_Q720,
    service: 'W200',
    abilities: companion,
    measures: ['vo2Max', 'trainingEffect', 'heartRateZones'],
    settings: { name: 'W-200', files: firstFiles },
  },
  {
    ...rkSeries,
    names: [{ name: 'RK-750', title: 'STR_PAIRING_MODEL-007', languages: ['ja', 'zh-TW'] }],
    type: ModelTypeDefine.Q713,
    model: DeviceModel.P616,
    machineId: MACHINE_ID.MACHINE_ID_P616,
    pairing: 'settings',
    service: 'RK750',
    abilities: {
      ...running,
      isAvailableTarget: true,
      isAvailableMeasurementSummaryData: true,
      isAvailableSleepSummary: true,
      isAvailableActivitySetting: true,
    },
    measures: ['vo2Max'],
    keepsGoals: true,
    settings: { name: 'RK-750', files: [{ from: 1.05, version: '01.05' }, ...firstFiles], sports: rkSports },
  },
  {
    ...rkSeries,
    names: [{ name: 'RK-700', title: 'STR_PAIRING_MODEL-006', languages: everywhere }],
    type: ModelTypeDefine.Q711,
    model: DeviceModel.P614,
    machineId: MACHINE_ID.MACHINE_ID_P614,
    pairing: 'hold',
    service: 'RK700',
    abilities: running,
    settings: { name: 'RK-700', files: firstFiles },
  },
  {
    ...rkSeries,
    names: [{ name: 'RK-620', title: 'STR_PAIRING_MODEL-005', languages: ['ja'] }],
    type: ModelTypeDefine.Q714,
    model: DeviceModel.P618,
    machineId: MACHINE_ID.MACHINE_ID_P618,
    pairing: 'hold',
    service: 'RK620',
    abilities: { ...running, isAvailableSimpleActivityData: true, isAvailableTarget: true },
    measures: ['vo2Max'],
    settings: { name: 'RK-620', files: firstFiles, sports: rkSports },
  },
  {
    ...firstRkSeries,
    names: [{ name: 'RK-600', title: 'STR_PAIRING_MODEL-004', languages: everywhere }],
    character: 'F',
    model: DeviceModel.P610,
    machineId: MACHINE_ID.MACHINE_ID_P610,
    service: 'RK600',
    settings: { name: 'RK-600', files: firstRkFiles },
  },
  {
    ...firstRkSeries,
    names: [{ name: 'RK-500', title: 'STR_PAIRING_MODEL-003', languages: ['ja', ...america] }],
    character: '9',
    model: DeviceModel.P611,
    machineId: MACHINE_ID.MACHINE_ID_P611,
    service: 'RK500',
    settings: { name: 'RK-500', files: firstRkFiles },
  },
  {
    ...firstRkSeries,
    names: [{ name: 'RK-400', title: 'STR_PAIRING_MODEL-002', languages: ['ja', 'zh-TW'] }],
    character: '1',
    model: DeviceModel.P612,
    machineId: MACHINE_ID.MACHINE_ID_P612,
    service: 'RK400',
    settings: { name: 'RK-400', files: firstRkFiles },
  },
  {
    ...rkSeries,
    names: [{ name: 'RK-220', title: 'STR_PAIRING_MODEL-001', languages: ['ja'] }],
    type: ModelTypeDefine.Q715,
    model: DeviceModel.P617,
    machineId: MACHINE_ID.MACHINE_ID_P617,
    pairing: 'hold',
    service: 'RK220',
    abilities: { ...running, isAvailableSimpleActivityData: true, isAvailableTarget: true },
    settings: { name: 'RK-220', files: firstFiles, sports: ['run', 'walk'] },
  },
  {
    ...rkSeries,
    names: [{ name: 'RK-200', title: 'STR_PAIRING_MODEL-000', languages: everywhere }],
    type: ModelTypeDefine.Q712,
    model: DeviceModel.P615,
    machineId: MACHINE_ID.MACHINE_ID_P615,
    pairing: 'settings',
    service: 'RK200',
    abilities: { ...running, isAvailableSimpleActivityData: true },
    settings: { name: 'RK-200', files: firstFiles },
  },
  // The app doesn't pair it, but shows its workouts.
  { names: [{ name: 'V-30' }], settings: { name: 'V-30', files: firstFiles } },
]

/** By any of its names. */
export const modelNamed = (name: string | null | undefined): WatchModel | undefined =>
  watchModels.find(({ names }) => names.some((one) => one.name === name))

/** All names of the models that fit. */
export const namesOf = (fits: (model: WatchModel) => unknown): readonly string[] =>
  watchModels.filter(fits).flatMap(({ names }) => names.map(({ name }) => name))

/** A name that nobody knows may measure everything. */
const without = (measure: Measure) => namesOf(({ measures }) => !measures?.includes(measure))
export const VO2MAX_INCOMPATIBLE_DEVICE = without('vo2Max')
export const TE_NONCOMPLIANT_DEVICE = without('trainingEffect')
export const INCOMPATIBLE_HEART_RATE_DEVICE = without('heartRateZones')
