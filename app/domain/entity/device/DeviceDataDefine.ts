export enum Sex {
  FEMALE = 0,
  MALE = 1,
  UNKNOWN = 99,
}

export enum MeasurementLogType {
  PRODUCT_DATA = 0,
  UNKNOWN = 99,
}

export enum MeasurementLogMode {
  SIMPLE_MODE = 0,
  PULSE_MODE = 1,
  INTERMITTENT_MODE = 2,
  UNKNOWN = 99,
}

/** Why the watch ended a measurement. */
export enum MeasurementEndReason {
  KEY_OPERATION = 0,
  BREAK_DETECTION = 1,
  START_CHARGING = 2,
  LOW_BATTERY = 3,
  MEMORY_FULL = 4,
  HOUR_00 = 5,
  SLEEP_START_END = 6,
  RESET = 7,
  HOUR_MEASUREMENT_SUMMARY = 8,
  UNKNOWN = 99,
}

export enum DeviceDistanceUnit {
  METRE = 0,
  MILE = 1,
  UNKNOWN = 99,
}

/** Minutes; `UNKNOWN` is no shift. */
export enum DeviceSummerTime {
  TIME_0 = 0,
  TIME_30 = 30,
  TIME_60 = 60,
  UNKNOWN = 99,
}

/** The models of the RK series. */
export enum DeviceModel {
  P610 = 0,
  P611 = 1,
  P612 = 2,
  P613 = 3,
  P614 = 4,
  P615 = 5,
  P616 = 6,
  P617 = 7,
  P618 = 8,
  UNKNOWN = 9,
}

/** The watch's hardware platform. The names are data: they end the serial number, reversed, and are sent as product code. */
export enum ModelTypeDefine {
  Q710 = 0,
  Q711 = 1,
  Q712 = 2,
  Q713 = 3,
  Q714 = 4,
  Q715 = 5,
  Q716 = 6,
  Q718 = 7,
  Q717 = 8,
  Q719 = 9,
  Q720 = 10,
  UNKNOWN = 11,
}

export enum DeviceDestinationCode {
  US = 0,
  JP = 1,
  CN = 2,
  TW = 3,
  UNKNOWN = 4,
}

/** Which records a read from the watch returns. Not the numbers of `UploadFlagDefine`. */
export enum GetDataFilterDefine {
  NONE = 0,
  NOT_UPLOADED = 1,
  UPLOADED = 2,
  PARTIALLY_UPLOADED = 3,
}

/** What the app writes to a record on the watch once it has been uploaded. */
export enum UploadFlagDefine {
  UPLOADED = 0,
  NOT_UPLOADED = 1,
  PARTIALLY_UPLOADED = 2,
}

export enum TimeZoneAdjustType {
  AUTO = 1,
  MANUAL = 2,
  UNKNOWN = 99,
}

export enum SyncSmartPhoneType {
  OFF = 0,
  ON = 1,
  UNKNOWN = 99,
}

export enum AutoSerchType {
  OFF = 0,
  ON = 1,
  UNKNOWN = 99,
}

export enum CommunicationSpeedSetting {
  LOW_SPEED = 0,
  HIGH_SPEED = 1,
}

export enum Grade {
  NORMAL = 32,
  PREMIUM = 80,
  DEFAULT = 255,
  UNKNOWN = 99,
}

export enum WorkoutTypeInfo {
  NONE = 0,
  RUN = 1,
  MULTI_SPORTS = 3,
  SWIM = 4,
}

export enum InitialSetting {
  NOT_INIT = 0,
  INIT = 1,
}

export enum MeasurementSleepMode {
  UNKNOWN = 99,
}

/** Some members come by name. A name that only looks like one, such as "7" or "constructor", is unknown. */
export function memberByName<Member extends number>(
  members: { readonly [name: string]: string | Member } & { readonly UNKNOWN: Member },
  name: unknown,
): Member {
  const member = typeof name === 'string' && Object.hasOwn(members, name) ? members[name] : null
  return typeof member === 'number' ? member : members.UNKNOWN
}
