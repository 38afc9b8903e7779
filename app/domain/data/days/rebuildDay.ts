import { isoDay } from '@/base/dates'
import { ActivityTrendUtil } from '@/domain/entity/graph/ActivityTrendUtil'
import type { PulseInformationData } from '@/domain/entity/wellness/PulseInformationData'
import type { PulseUpdateStatus } from '@/domain/entity/wellness/PulseUpdateStatus'
import type { WellnessActivityInformationData } from '@/domain/entity/wellness/WellnessActivityInformationData'
import { dayBefore } from '@/gateway/datastore/filledDays'

/** The phone's database, however its caller wants to hear of failures. */
export interface DayStore {
  getPulseInfoList(
    userId: string,
    statuses: readonly PulseUpdateStatus[] | null,
    from: string,
    to: string,
  ): Promise<PulseInformationData[]>
  getWellnessActivityInfo(userId: string, date: string): Promise<WellnessActivityInformationData | null>
  setWellnessActivityInfo(userId: string, day: WellnessActivityInformationData): Promise<unknown>
  deleteWellnessActivityInfo(userId: string, date: string): Promise<unknown>
}

/**
 * Makes a day's record anew from its measurements, and that of the next day, to which those that run past midnight
 * belong as well. Without a measurement there is no record, unless the next day has one: it came from the web, which has
 * that day's measurements.
 */
export async function rebuildDay(store: DayStore, userId: string, date: string): Promise<void> {
  for (const day of [date, dayBefore(date, -1)]) {
    const pulses = await store.getPulseInfoList(userId, null, dayBefore(day, 1), day)
    const isMeasured = day === date || pulses.some(({ startDatetime }) => isoDay(startDatetime!) === day)
    if (!isMeasured && (await store.getWellnessActivityInfo(userId, day))) continue
    const activity = ActivityTrendUtil.calcActivityTrend(day, pulses)
    if (activity) await store.setWellnessActivityInfo(userId, activity)
    else await store.deleteWellnessActivityInfo(userId, day)
  }
}
