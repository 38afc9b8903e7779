import { Grade, type DeviceModel, type ModelTypeDefine } from '@/domain/entity/device/DeviceDataDefine'

/** What a model can be asked beyond its identity, its profile and its workouts. */
export type Ability = 'simpleActivity' | 'target' | 'measurement' | 'companion'

export interface Model {
  readonly name: string
  /** By which the phone knows it. */
  readonly pairingId: string
  /** What it calls out while it waits for a phone. */
  readonly advertisedName: string
  readonly serialNumber: string
  readonly model: keyof typeof DeviceModel
  readonly modelType: keyof typeof ModelTypeDefine
  readonly destination: string
  readonly grade: Grade
  /** The version with which it leaves the factory. */
  readonly firmwareVersion: string
  readonly abilities: readonly Ability[]
  /** How many raw units make a kilogram or a centimetre in the profile, a kilogram in the goals, a kilocalorie there. */
  readonly units: { readonly profile: number; readonly goalWeight: number; readonly goalCalorie: number }
  /** Its years in the goals count from here. */
  readonly goalYear: number
}

const [us, jp, cn] = ['1840', '2392', '6156']
const simple: readonly Ability[] = ['simpleActivity']
const withGoals: readonly Ability[] = ['simpleActivity', 'target']
const measuring: readonly Ability[] = ['target', 'measurement']
/** Stays connected: knows its user, takes the time and new firmware from the phone. */
const companion: readonly Ability[] = ['target', 'measurement', 'companion']

type Row = [
  name: string,
  advertisedName: string,
  modelCharacter: string,
  model: Model['model'],
  modelType: Model['modelType'],
  destination: string,
  firmwareVersion: string,
  abilities: readonly Ability[],
  grade?: Grade,
]
const rows: readonly Row[] = [
  ['RK-200', 'RK 201', 'F', 'P615', 'Q712', us, '1.00', simple],
  ['RK-220', 'RK 202', 'F', 'P617', 'Q715', jp, '1.00', withGoals],
  ['RK-400', 'RK 203', '1', 'P612', 'Q710', us, '1.39', []],
  ['RK-500', 'RK 204', '9', 'P611', 'Q710', us, '1.40', []],
  ['RK-600', 'RK 205', 'F', 'P610', 'Q710', jp, '1.52', []],
  ['RK-620', 'RK 206', 'F', 'P618', 'Q714', us, '1.00', withGoals],
  ['RK-700', 'RK 207', 'F', 'P614', 'Q711', us, '1.00', []],
  ['RK-750', 'RK 208', 'F', 'P616', 'Q713', jp, '1.05', measuring],
  ['T-20', 'T-20 SIM 000301', 'F', 'UNKNOWN', 'Q716', cn, '1.01', companion],
  ['T-27', 'T-27 SIM 000302', 'F', 'UNKNOWN', 'Q716', us, '1.10', companion],
  ['T-60', 'T-60 SIM 000303', 'F', 'UNKNOWN', 'Q718', jp, '1.08', companion],
  ['T-67', 'T-67 SIM 000308', 'F', 'UNKNOWN', 'Q718', us, '1.08', companion],
  ['T-400', 'T-400 SIM 000304', 'F', 'UNKNOWN', 'Q717', jp, '1.10', companion],
  ['T-447', 'T-447 SIM 000305', 'F', 'UNKNOWN', 'Q719', us, '1.10', companion],
  ['N-450', 'N-450 SIM 000306', 'F', 'UNKNOWN', 'Q719', jp, '0.94', companion, Grade.PREMIUM],
  // Calls itself by the name of a model that the app looks for, but isn't one that it supports.
  ['W-200', 'T-460 SIM 000307', 'F', 'UNKNOWN', 'Q720', cn, '1.00', companion],
  ['Unknown model', 'RK 999', '2', 'UNKNOWN', 'Q710', us, '1.00', []],
]

export const catalogue: readonly Model[] = rows.map(
  ([name, advertisedName, character, model, modelType, destination, firmwareVersion, abilities, grade]) => {
    const isFine = abilities === companion
    const hasFineGoals = abilities.includes('measurement')
    const counter = advertisedName.slice(-3).padStart(6, '0')
    return {
      name,
      pairingId: `SIM-${counter}`,
      advertisedName,
      // Counter, two reserved places, model, production type, October of a year ending in 7, platform in reverse.
      serialNumber: `${counter}00${character}AX7${modelType.split('').toReversed().join('')}`,
      model,
      modelType,
      destination,
      grade: grade ?? Grade.NORMAL,
      firmwareVersion,
      abilities,
      units: { profile: isFine ? 100 : 1, goalWeight: hasFineGoals ? 100 : 1, goalCalorie: hasFineGoals ? 10 : 1 },
      goalYear: hasFineGoals && !isFine ? 2000 : 0,
    }
  },
)
