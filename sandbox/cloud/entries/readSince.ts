import { parseDate } from '@/base/dates'
import { serverTime } from '@sandbox/cloud/asked'
import { Refusal } from '@sandbox/cloud/Refusal'

/**
 * The time from which the app asks for changes, as the servers write it; without one it asks for everything. Times are
 * whole seconds, so what changed in that very second is told again.
 */
export function readSince(text: unknown): string {
  if (text === undefined || text === null) return ''
  const date = typeof text === 'string' && parseDate(text)
  if (!date) throw new Refusal(400, 'validation_error')
  return serverTime(date)
}
