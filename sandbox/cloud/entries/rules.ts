/** "07:10:00" */
export const isClock = (value: unknown): boolean => /^([01]\d|2[0-3]):[0-5]\d:[0-5]\d$/.test(String(value))

/**
 * Both bounds count as inside. Text such as "5" is refused, and NaN fails the comparisons.
 */
export const isBetween =
  (low: number, high: number) =>
  (value: unknown): boolean =>
    typeof value === 'number' && value >= low && value <= high
