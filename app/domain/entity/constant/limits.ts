/**
 * How many decimals each quantity is shown with, what stands for a missing value, and which values are shown or taken.
 * `METER` is metric, `MILE` whatever unit takes its place in the imperial system.
 */

export const COMMONLIMIT = {
  /** Languages that write numbers the French way. */
  LANGCODE: ['fr-CA'],
  DIGITS_BREAK: { NORMAL: ',', FR: ' ' },
  DECIMAL_POINT: { NORMAL: '.', FR: ',' },
} as const

/** Metres. */
export const ALTITUDE = {
  DIGITS: 0,
  NULLSTRING: '-,---',
  RANGE: {
    THRESHOLD: { NORMAL: -1000, ACCUMULATION: 0 },
    MIN: { METER: -32768, MILE: -99999 },
    MAX: { METER: 32767, MILE: 99999 },
  },
} as const

/** Seconds per kilometre. */
export const AVERAGEPACE = {
  DIGITS: 0,
  NULLSTRING: '--',
  RANGE: { MIN: 0, MAX: { METER: 32767, MILE: 52733 } },
} as const

export const BODYFAT = { DIGITS: 1, NULLSTRING: '--', RANGE: { MIN: 1.0, MAX: 70.0 } } as const

export const CALORIE = {
  DIGITS: 0,
  NULLSTRING: '---',
  RANGE: { MIN: 0, MAX: { DAY: 99999, WEEK: 999999, MONTH: 9999999 } },
} as const

/** Metres, with bounds in kilometres and miles. `DAY_DETAIL` is for three decimals. */
export const DISTANCE = {
  DIGITS: 1,
  NULLSTRING: '-,---.-',
  RANGE: {
    THRESHOLD: 0,
    MIN: { INT: 1, DECIMAL: 0.0 },
    MAX: {
      INT: {
        METER: { WEEK: 9999, MONTH: 99999, TOTAL: 999999 },
        MILE: { WEEK: 6213, MONTH: 62136, TOTAL: 621370 },
      },
      DECIMAL: {
        METER: { DAY: 999.9, WEEK: 9999.9, MONTH: 99999.9, TOTAL: 999999.9, DAY_DETAIL: 999.999 },
        MILE: { DAY: 621.3, WEEK: 6213.7, MONTH: 62137.1, TOTAL: 621371.1, DAY_DETAIL: 621.371 },
      },
    },
  },
} as const

/** Days that a goal is expected to take. */
export const DURATION = { DIGITS: 0, NULLSTRING: '-', RANGE: { MIN: -999, MAX: 999 } } as const

export const HEARTRATE = { DIGITS: 0, NULLSTRING: '-', RANGE: { MIN: 1, MAX: 254 } } as const

/** Seconds. */
export const LAPTIME = {
  DIGITS: 0,
  NULLSTRING: '--',
  RANGE: { MIN: 0, MAX: { NORMAL: 3599999, TOTAL: 35999999 } },
} as const

/** Seconds per kilometre. */
export const PACE = { DIGITS: 0, NULLSTRING: '--', RANGE: { MIN: 0, MAX: { METER: 59999, MILE: 59999 } } } as const

export const PITCH = { DIGITS: 0, NULLSTRING: '-', RANGE: { MIN: 0, MAX: 9999 } } as const

export const REMAINDAYS = { DIGITS: 0, NULLSTRING: '-', RANGE: { MIN: 1, MAX: 999 } } as const

/** Metres per hour, with bounds in km/h and mph. */
export const SPEED = {
  DIGITS: 1,
  NULLSTRING: '---.-',
  RANGE: { MIN: 0, MAX: { MATER: 999.9, MILE: 621.3 } },
} as const

export const STEPS = {
  DIGITS: 0,
  NULLSTRING: '---',
  RANGE: { MIN: 0, MAX: { DAY: 99999, WEEK: 999999, MONTH: 9999999 } },
} as const

/** Centimetres. */
export const STRIDE = { DIGITS: 0, NULLSTRING: '---', RANGE: { MIN: 0, MAX: { METER: 255, MILE: 100 } } } as const

/** Degrees Celsius. */
export const TEMPERATURE = {
  DIGITS: 1,
  NULLSTRING: '--.-',
  RANGE: { MIN: { CELSIUS: -99.9, FAHRENHEIT: -147.8 }, MAX: { CELSIUS: 99.9, FAHRENHEIT: 211.8 } },
} as const

export const VO2MAX = { DIGITS: 1, NULLSTRING: '--', RANGE: { MIN: 0.0, MAX: 999.9 } } as const

/** Kilograms. The imperial bounds lie inside the metric ones, so that what is accepted in pounds fits in kilograms. */
export const WEIGHT = {
  DIGITS: 1,
  NULLSTRING: '--',
  RANGE: { MIN: { METER: 30.0, MILE: 66.2 }, MAX: { METER: 180.0, MILE: 396.8 } },
  LENGTH: { MAX: { METER: 5, MILE: 5 } },
} as const

/** Metres. */
export const POOLDISTANCE = {
  DIGITS: 0,
  NULLSTRING: '---',
  RANGE: {
    MIN: 0,
    MAX: {
      METER: { DAY: 999999, WEEK: 999999, MONTH: 999999, TOTAL: 999999999 },
      MILE: { DAY: 1093612, WEEK: 1093612, MONTH: 1093612, TOTAL: 1093613297 },
    },
  },
} as const

/** Seconds per 100 metres. */
export const POOLPACE = { DIGITS: 0, NULLSTRING: '--', RANGE: { MIN: 0, MAX: { METER: 59999, MILE: 59999 } } } as const

export const STROKERATE = { DIGITS: 0, NULLSTRING: '-', RANGE: { MIN: 1, MAX: 999999 } } as const

export const STROKECOUNT = { DIGITS: 0, NULLSTRING: '-', RANGE: { MIN: 1, MAX: 99999 } } as const

export const SWOLF = { DIGITS: 0, NULLSTRING: '-', RANGE: { MIN: 1, MAX: 999999 } } as const

/** Seconds. */
export const TIMEINTERVAL = {
  DIGITS: 0,
  NULLSTRING: '--',
  RANGE: { MIN: 0, MAX: { DAY: 359999, WEEK: 3599999, MONTH: 3599999, TOTAL: 3599999 } },
} as const

/** Minutes after midnight. */
export const TIMEPOINT = { DIGITS: 0, NULLSTRING: '', RANGE: { MIN: 0, MAX: 1439 } } as const

/** Seconds per 100 metres. */
export const AVERAGEPOOLPACE = {
  DIGITS: 0,
  NULLSTRING: '--',
  RANGE: { MIN: 0, MAX: { METER: 32767, MILE: 52733 } },
} as const

/** Metres. */
export const POOLSIZE = { DIGITS: 0, NULLSTRING: '-', RANGE: { MIN: 1, MAX: 999 } } as const

/** Centimetres, or feet and inches. The imperial bounds lie inside the metric ones. */
export const HEIGHT = {
  DIGITS: { METER: 1, MILE: { FT: 0, INCH: 0 } },
  RANGE: {
    MIN: { METER: 100.0, MILE: { FT: 3, INCH: 4 } },
    MAX: { METER: 240.0, MILE: { FT: 7, INCH: 10 } },
  },
  LENGTH: { MAX: { METER: 5, MILE: { FT: 5, INCH: 5 } } },
} as const
