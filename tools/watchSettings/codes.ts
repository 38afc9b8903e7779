// Numbers of the definition files, as `DataClassRawValue` and `DataClassRawValueValidate` understand them.

/** How the watch's own value becomes others. */
export enum Convert {
  targetPaceRange = 30,
  summerTime2 = 38,
  timeZoneOnOff = 39,
  intervalProgrammableRepeatAndRepeat = 50,
  displayLightTiming = 60,
  smartPhoneEvent = 61,
  intervalSprintTargetValue = 70,
  intervalRestTargetValue = 71,
  intervalSprintRangeValue = 72,
  intervalRestRangeValue = 73,
  raceAlarmValue = 80,
  raceSpeedBarometerValue = 81,
  trainingParameter1 = 90,
  trainingParameter2 = 91,
  metronome = 92,
  /** Up to the fifth alarm. */
  alarm1Weekly = 100,
  alarm1Time = 110,
  smartPhoneEventOnOff = 130,
  distanceUnit = 131,
  time12or24 = 132,
  targetSpeedRange = 133,
  sleepStartTime = 140,
  sleepEndTime = 141,
  sleepDetermineOnOff = 142,
  smartPhoneEventOnRefer = 150,
  autoLap = 160,
}

/** How other settings narrow the limits. */
export enum Limit {
  intervalProgrammableRepeatLimit = 6,
  gpsMesureOutdoorDefault = 10,
  targetPaceRangeUpperLimit = 20,
  targetSpeedRangeUpperLimit = 21,
}

/** What a value is measured in. The watch decides between the two. */
export enum MeasuredIn {
  nothing = 0,
  metresOrYards = 11,
  kilometresOrMiles = 12,
  pace = 30,
  speed = 31,
  beats = 40,
}

/** One of the two, for its own limits. */
export enum Unit {
  no = 0,
  lengthUnitYard = 12,
  lengthUnitMeter = 13,
  lengthUnitKiloMeter = 14,
  lengthUnitMile = 15,
  paceUnitMinPerKm = 30,
  paceUnitMinPerMile = 31,
  speedUnitKmPerHour = 32,
  speedUnitMilePerHour = 33,
}

/** From the watch's fixed-point number to what is shown. */
export enum Shown {
  meterToYard = 11,
  meterToKilometerSecondDecimalPlace = 13,
  meterToMileSecondDecimalPlace = 15,
  meterToMeter = 17,
  paceKmToMile = 30,
  speedKmToMileFirstDecimalPlace = 31,
  paceKm = 32,
  speedKmToKmFirstDecimalPlace = 33,
  latLon = 50,
}
