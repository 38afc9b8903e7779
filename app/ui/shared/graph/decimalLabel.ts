import { separate } from '@/filter/measure'
import { writeNumber } from '@/filter/writeNumber'

/** A value beside a graph, with one decimal. */
export const decimalLabel = (value: number, language: string): string => separate(writeNumber(value, 1), language)
