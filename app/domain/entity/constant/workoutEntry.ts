export enum Weather {
  NONE = 0,
  SUNNY = 1,
  CLOUDY = 2,
  RAINY = 3,
  SNOWY = 4,
  /** Described in words. */
  TEXT = 5,
}

export enum TemperatureInputMethod {
  NUMBER = 0,
  TEXT = 1,
}

/** What stands for no temperature and no rank where a workout is stored or sent. */
export const TEMPERATURE_NULL_VALUE = -999
export const RANK_NULL_VALUE = 0
