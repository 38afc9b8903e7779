/*
 * Keeps exceptions in local storage, with one entry for each hit and a list of the ids in use.
 * Saving writes the entries first and the list last; reading follows the list and passes over
 * entries it can't use.
 */
import { instantText } from '@/base/dates'
import { JSONConverter } from '@/base/JSONConverter'
import { SendingData } from './SendingData'

const SENDING_DATA_IDS_KEY = 'gaSendingDataIdsKeyForLocalStorage'
const SENDING_DATA_KEY = 'gaSendingDataKeyForLocalStorage_'

/** Exceptions outlive the app; a screen view that can't be sent at once is worth nothing. */
export function saveSendingData(queue: Iterable<SendingData>): void {
  const hits = [...queue].filter((hit) => hit.isError)
  const ids = new Set(hits.map(({ id }) => id))
  try {
    for (const { id, screenName, error, hasSent, retryCount, timeStamp } of hits) {
      const stored = { id, screenName, error, hasSent, retryCount, timeStamp: instantText(timeStamp) }
      localStorage.setItem(SENDING_DATA_KEY + id, JSONConverter.toJSON(stored))
    }
    // Goes by the old list, so it must run before the new one is written, or entries no longer in
    // the queue would stay for good.
    for (const id of readIds()) if (!ids.has(id)) localStorage.removeItem(SENDING_DATA_KEY + id)
    localStorage.setItem(SENDING_DATA_IDS_KEY, JSON.stringify([...ids]))
  } catch (error) {
    console.debug('There is no room for exceptions:', error)
  }
}

export const getSendingData = (): SendingData[] =>
  readIds().flatMap((id) => {
    const hit = readOr(null, () => SendingData.fromJSON(localStorage.getItem(SENDING_DATA_KEY + id)))
    // The id must match the key, and the time must be readable because the queue is sorted by it.
    return hit?.id === id && hit.timeStamp ? hit : []
  })

function readIds(): string[] {
  const ids = readOr<unknown>([], () => JSON.parse(localStorage.getItem(SENDING_DATA_IDS_KEY) ?? '[]'))
  return Array.isArray(ids) ? ids : []
}

function readOr<Value>(fallback: Value, read: () => Value): Value {
  try {
    return read()
  } catch {
    return fallback
  }
}
