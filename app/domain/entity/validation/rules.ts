/** A missing value is null or absent. */
type Value = number | null | undefined

/** How a value of the watch is brought between its limits, or emptied. */
export type Rule = (data: Value, lowerLimit: number, upperLimit: number, illegalData?: number) => Value

export const getDataWithLimit: Rule = (data, lowerLimit, upperLimit) =>
  isMissing(data) ? null : Math.min(Math.max(data, lowerLimit), upperLimit)

export const getDataWithLimitInLowerLimit: Rule = (data, lowerLimit, upperLimit) =>
  isWithin(data, lowerLimit, upperLimit) ? data : lowerLimit

export const getDataWithLimitInNull: Rule = (data, lowerLimit, upperLimit) =>
  isWithin(data, lowerLimit, upperLimit) ? data : null

/** The watch has a number of its own for no value, which may lie outside the limits. */
export const getDataWithIlligalData: Rule = (data, lowerLimit, upperLimit, illegalData) =>
  data === illegalData ? null : getDataWithLimit(data, lowerLimit, upperLimit)

/** The lower limit itself means no value. */
export const getDataWithLowerLimitInNull: Rule = (data, lowerLimit, upperLimit) =>
  isMissing(data) || data <= lowerLimit ? null : Math.min(data, upperLimit)

/** The upper limit itself means no value, and so does everything above. */
export const getDataWithUpperLimitINUndefined: Rule = (data, lowerLimit, upperLimit) =>
  isMissing(data) ? null : data >= upperLimit ? undefined : Math.max(data, lowerLimit)

/** Nothing between the two is allowed. */
export const getFlag: Rule = (data, defaultFlag, onFlag) =>
  isMissing(data) ? null : data === onFlag ? onFlag : defaultFlag

const isMissing = (data: Value): data is null | undefined => data === null || data === undefined
const isWithin = (data: Value, lowerLimit: number, upperLimit: number): boolean =>
  !isMissing(data) && data >= lowerLimit && data <= upperLimit
