import { DateTime, isoDay } from '@/base/dates'
import { DataServiceConstants } from './DataServiceConstants'

const DAYS_BACK = 30
const { Parameters } = DataServiceConstants.DataStore

/**
 * The web doesn't tell which weights or meals have changed, so those of the last days before `lastSince` are fetched
 * again. Null stands for everything.
 */
export function refetchStart(lastSince: DateTime | null | undefined): string | null {
  if (!lastSince) return Parameters.Date.NONE
  // The phone's clock may have been ahead at that time; without this nothing new would come until then.
  const start = DateTime.min(lastSince, DateTime.local()).minus({ days: DAYS_BACK })
  const day = isoDay(start)
  return day > Parameters.Date.DEFAULT ? day : Parameters.Date.NONE
}
