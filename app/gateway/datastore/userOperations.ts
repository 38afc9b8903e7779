/*
 * Makes operations that send the user id first, from an action's name and, for reads, a reader for
 * the answer. Setters add one value behind it, as JSON or as it is, and ignore what the phone
 * answers.
 */
import { parseDate, type DateTime } from '@/base/dates'
import { JSONConverter } from '@/base/JSONConverter'
import { nothing } from './answers'
import { operation, type Read } from './operation'

/** The operations on what the database keeps once for each user. */

export const getOfUser = <Answer, Result>(action: string, read: Read<Answer, Result, [userId: string]>) =>
  operation(action, (userId: string) => [userId], read)

export const setOfUser = <Type>(action: string) =>
  operation(action, (userId: string, value: Type) => [userId, JSONConverter.toJSON(value)], nothing)

/**
 * For values that need no JSON, such as dates, numbers and flags.
 */
export const setPlainOfUser = <Type>(action: string) =>
  operation(action, (userId: string, value: Type) => [userId, value], nothing)

export const getDateOfUser = (action: string) => getOfUser(action, parseDate)
export const setDateOfUser = (action: string) => setPlainOfUser<DateTime | null>(action)

/**
 * Sends the same as a read, the user id alone, but drops the answer.
 */
export const deleteOfUser = (action: string) => getOfUser(action, nothing)
