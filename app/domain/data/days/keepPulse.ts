import type { DateTime } from '@/base/dates'
import type { PulseInformationData } from '@/domain/entity/wellness/PulseInformationData'
import { PulseUpdateStatus } from '@/domain/entity/wellness/PulseUpdateStatus'

/** The phone's database, however its caller wants to hear of failures. */
export interface PulseStore {
  getPulseInfoWithPrimaryColumns(userId: string, start: DateTime, end: DateTime): Promise<PulseInformationData | null>
  registerPulseInfo(userId: string, pulse: PulseInformationData): Promise<unknown>
  updatePulseInfo(pulse: PulseInformationData): Promise<unknown>
}

/** Stores a measurement of the web's. One of the same time that the web doesn't have yet stays as it is. */
export async function keepPulse(store: PulseStore, userId: string, pulse: PulseInformationData): Promise<void> {
  const known = await store.getPulseInfoWithPrimaryColumns(userId, pulse.startDatetime!, pulse.endDatetime!)
  if (!known) await store.registerPulseInfo(userId, pulse)
  else if (known.updateStatus !== PulseUpdateStatus.NOT_UPLOAD) {
    await store.updatePulseInfo(Object.assign(pulse, { pulseId: known.pulseId }))
  }
}
