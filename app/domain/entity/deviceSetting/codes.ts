// Numbers of the definition files, as `DataClassRawValue` and `DataClassRawValueValidate` understand them.

/** How the watch's own value becomes others. */
export enum Convert {
  yearMonthDateHourMinuteSecond = 21,
  targetPaceRange = 30,
  referSettingUnit = 31,
  summerTime1 = 37,
  summerTime2 = 38,
  timeZoneOnOff = 39,
  intervalProgrammableRepeatAndRepeat = 50,
  displayLightTiming = 60,
  smartPhoneEvent = 61,
  vibrationTiming = 62,
  intervalSprintTargetValue = 70,
  intervalRestTargetValue = 71,
  intervalSprintRangeValue = 72,
  intervalRestRangeValue = 73,
  raceAlarmValue = 80,
  raceSpeedBarometerValue = 81,
  trainingParameter1 = 90,
  trainingParameter2 = 91,
  metronome = 92,
  displayAutoChange = 94,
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
  Hr1UnderLimitMaxIsUnderHr1UpperLimit = 1,
  Hr2UnderLimitMaxIsUnderHr2UpperLimit = 2,
  Hr3UnderLimitMaxIsUnderHr3UpperLimit = 3,
  Hr4UnderLimitMaxIsUnderHr4UpperLimit = 4,
  Hr5UnderLimitMaxIsUnderHr5UpperLimit = 5,
  intervalProgrammableRepeatLimit = 6,
  UpperLimitIsUnderMaxHr = 7,
  gpsMesureOutdoorDefault = 10,
  targetPaceRangeUpperLimit = 20,
  targetSpeedRangeUpperLimit = 21,
}

/** What a value is measured in. The watch decides between the two. */
export enum MeasuredIn {
  nothing = 0,
  centimetresOrInches = 10,
  metresOrYards = 11,
  kilometresOrMiles = 12,
  kilogramsOrPounds = 20,
  pace = 30,
  speed = 31,
  beats = 40,
}

/** One of the two, for its own limits. */
export enum Unit {
  no = 0,
  lengthUnitCentimeter = 10,
  lengthUnitInch = 11,
  lengthUnitYard = 12,
  lengthUnitMeter = 13,
  lengthUnitKiloMeter = 14,
  lengthUnitMile = 15,
  weightUnitKilogram = 20,
  weightUnitPound = 21,
  paceUnitMinPerKm = 30,
  paceUnitMinPerMile = 31,
  speedUnitKmPerHour = 32,
  speedUnitMilePerHour = 33,
}

/** From the watch's fixed-point number to what is shown. */
export enum Shown {
  cmToInch = 10,
  meterToYard = 11,
  meterToKilometerFirstDecimalPlace = 12,
  meterToKilometerSecondDecimalPlace = 13,
  meterToMileFirstDecimalPlace = 14,
  meterToMileSecondDecimalPlace = 15,
  cmToCm = 16,
  meterToMeter = 17,
  meterToMeterFirstDecimalPlace = 18,
  meterToYardFirstDecimalPlace = 19,
  kgToLbInteger = 20,
  kgToLbFirstDecimalPlace = 21,
  kgToLbSecondDecimalPlace = 22,
  kgToKgInteger = 23,
  kgToKgFirstDecimalPlace = 24,
  kgToKgSecondDecimalPlace = 25,
  paceKmToMile = 30,
  speedKmToMileFirstDecimalPlace = 31,
  paceKm = 32,
  speedKmToKmFirstDecimalPlace = 33,
  paceToSpeedKmFirstDecimalPlace = 34,
  paceToSpeedMileFirstDecimalPlace = 35,
  minToSec = 40,
  latLon = 50,
}
