import type { Maybe } from './Maybe'

/** Series of numbers, and the text in which records keep them. */

export const createNumberList = <Value>(size: number, initValue: Value): Value[] => Array<Value>(size).fill(initValue)

export const createNumberListWithList = (size: number): number[][] => Array.from({ length: size }, () => [])

/** Whole numbers: fractions are cut off. */
export const stringToNumberList = (src: Maybe<string>): number[] =>
  src ? src.split(',').map((text) => parseInt(text, 10)) : []

export const numberListToString = (src: readonly number[]): string => src.join()
