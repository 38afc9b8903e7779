import { nothing } from './answers'
import { operation, type Read } from './operation'

/** The operations on what the database keeps for each of a user's days. Days are "YYYY-MM-DD". */

export const getDay = <Answer, Result>(action: string, read: Read<Answer, Result, [userId: string, date: string]>) =>
  operation(action, (userId: string, date: string) => [userId, date], read)
export const deleteDay = (action: string) => getDay(action, nothing)

/** Both days are included; null leaves a side open. */
export const getDays = <Answer, Result>(action: string, read: Read<Answer, Result>) =>
  operation(action, (userId: string, from: string | null, to: string | null) => [userId, from, to], read)
export const deleteDays = (action: string) => getDays(action, nothing)
