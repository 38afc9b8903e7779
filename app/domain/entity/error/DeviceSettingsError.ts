/*
 * Describes failures around a watch's settings and finds the sentence to show for each. The code
 * selects a dialog from a table, with one general dialog for codes that have no entry. `toFailure`
 * passes on only that dialog, so whoever needs the code or the validation details must read them
 * from the error itself.
 */
import type { DialogPattern } from './ErrorDialogPattern'
import { KnownError, type Failure } from './KnownError'

/** What can go wrong with the settings of a watch while everything below them works. */
export enum DeviceSettingsErrorCode {
  JSONFileLoadError = 1,
  UnsupportFirmwareVerionError = 3,
  ValidRangeError = 5,
  ValidInputUnsupportCharactorError = 6,
  ValidInputLengthOverError = 7,
  ValidDuplicateNameError = 8,
  WaypointMapCreateFaild = 13,
}

/** What was wrong with something entered. */
export interface DeviceSettingsValidationInfo {
  /** The key of the setting's name. */
  readonly settingName: string
  readonly rangeMin: number
  readonly rangeMax: number
  readonly unitType: number
}

/**
 * Used for codes missing from the table below, at present `JSONFileLoadError`. A new code without
 * an entry gets this dialog too, and the compiler doesn't complain because the table is partial.
 */
const usual: DialogPattern = ['EMSG_DEVSET_MSG_UPDATE_APPLICATION', null]
const dialogs: Readonly<Partial<Record<DeviceSettingsErrorCode, DialogPattern>>> = {
  [DeviceSettingsErrorCode.UnsupportFirmwareVerionError]: ['GMSG_WATCH_UPDATE_FIRMWARE', null],
  [DeviceSettingsErrorCode.ValidRangeError]: ['EMSG_VALIDATION_NUMBER_RANGE', null],
  [DeviceSettingsErrorCode.ValidInputUnsupportCharactorError]: [
    'EMSG_DEVSET_MSG_INPUT_TITLE_WITH_BAD_CHARS',
    'GMSG_INPUT_HALFWIDTH_ALPHA_NEUMERIC',
  ],
  [DeviceSettingsErrorCode.ValidInputLengthOverError]: ['EMSG_VALIDATION_TEXT_RANGE_LESS', null],
  [DeviceSettingsErrorCode.ValidDuplicateNameError]: [
    'EMSG_DEVSET_MSG_INPUT_NAME_ALREADY_REGISTERED',
    'GMSG_DEVSET_MSG_INPUT_NAME_ALREADY_REGISTERED',
  ],
  [DeviceSettingsErrorCode.WaypointMapCreateFaild]: [
    'EMSG_DEVSET_MSG_WAYPOINT_MAP_NETWORK_ERROR',
    'GMSG_DEVSET_MSG_WAYPOINT_MAP_NETWORK_ERROR',
  ],
}

/** Its code is for callers: people read the sentence. */
export class DeviceSettingsError extends KnownError {
  constructor(
    readonly errorCode: DeviceSettingsErrorCode,
    readonly validationInfo?: DeviceSettingsValidationInfo,
  ) {
    super()
  }

  /**
   * Worked out from the code on each read, so the two can't disagree.
   */
  get dialog(): DialogPattern {
    return dialogs[this.errorCode] ?? usual
  }

  toFailure(): Failure {
    return { dialog: this.dialog }
  }
}
