import type { DataClassHeader } from './DataClassBinaryData'
import type { SettingValue } from './dataKeys'

// The layouts of the settings classes and the cells of the screens are data: definition files describe them.

export enum BinaryFormat {
  number = 0,
  string = 1,
  signedNumber = 2,
}

/** What becomes of a value outside its limits that comes from the watch. One that somebody sets goes to the nearer limit. */
export enum Correct {
  no = 0,
  minMax = 1,
  default = 2,
}

/** The limits of a value, in the unit in which people see it. */
export interface ValidateItemInterface {
  /** For which unit these limits are. */
  readonly validateId: number
  readonly unitConvert: number
  readonly correct: Correct
  readonly max: number
  readonly min: number
  readonly step: number
  /** Accepted besides the range. */
  readonly selectList: readonly SettingValue[]
  /** In a new record, and where a correction puts it. */
  readonly default: SettingValue
  /** The rule by which other settings change these limits. */
  readonly dynamicValid: number
}

export interface DataCellFormatInterface {
  readonly key: string
  readonly binaryFormat: BinaryFormat
  readonly byteOffset: number
  readonly byteSize: number
  /** It has no bytes: only the screens know it. */
  readonly isVirtualKey: boolean
  readonly dynamicConvert: number
  readonly dynamicValidateTypeId: number
  /** One for each unit; never empty. */
  readonly validateList: readonly ValidateItemInterface[]
}

/** A fixed area, and behind it any number of records of the same size. */
export interface DataClassFormatInterface extends DataClassHeader {
  readonly headerDataCellList: readonly DataCellFormatInterface[]
  readonly headerByteSize: number
  /** Names its list of records; empty where it has none. */
  readonly addKey: string
  readonly addDataCellListBinarySize: number
  readonly addDataMaxCount: number
  readonly addDataCellList: readonly DataCellFormatInterface[]
}

/** A choice of a list: what is stored, and the key of its text. */
export interface Option {
  value: number
  name: string
}

/** A cell of a settings screen, and at the same time the screen that it opens. */
export interface PreferenceCellFormat {
  uiKey: string
  title: string
  subtitle: string
  fontSize: number
  imageType: number
  controller: number
  /** The data key of its setting, as text. */
  key: string
  /** The list of records that its screen shows, and the cell that is the pattern for each of them. */
  addKey: string
  addUiKey: string
  screenType: number
  /** The cells of its screen. */
  hierarchy: readonly string[]
  placeholder: string
  max: number
  min: number
  unit: number
  selectList: readonly Option[]
  isEnable: boolean
  isDisplay: boolean
  dependency: number
  dependency2: number
}

const noLimits: ValidateItemInterface = {
  validateId: 0,
  unitConvert: 0,
  correct: Correct.no,
  max: 0,
  min: 0,
  step: 1,
  selectList: [],
  default: '',
  dynamicValid: 0,
}
const noCell: DataCellFormatInterface = {
  key: '',
  binaryFormat: BinaryFormat.number,
  byteOffset: 0,
  byteSize: 0,
  isVirtualKey: false,
  dynamicConvert: 0,
  dynamicValidateTypeId: 0,
  validateList: [noLimits],
}

/** What a definition file means where it says nothing. */
export const defaultEntitiy = {
  ValidateItemInterface: (): ValidateItemInterface => noLimits,
  DataCellFormatInterface: (): DataCellFormatInterface => noCell,
  preferenceCellFormatInterface: (): PreferenceCellFormat => ({
    uiKey: '',
    title: '',
    subtitle: '',
    fontSize: 0,
    imageType: 0,
    controller: 1,
    key: '',
    addKey: '',
    addUiKey: '',
    screenType: 0,
    hierarchy: [],
    placeholder: '',
    max: 0,
    min: 0,
    unit: 0,
    selectList: [],
    isEnable: true,
    isDisplay: true,
    dependency: 0,
    dependency2: 0,
  }),
} as const
