import type { DateTime } from '@/base/dates'
import type { PulseInformationData } from '@/domain/entity/wellness/PulseInformationData'

/** A measurement that tells when its samples were taken. Others say nothing of a day. */
export type TimedPulse = PulseInformationData & {
  startDatetime: DateTime
  endDatetime: DateTime
  measureCycle: number
  measureDuration: number
}

export const isTimed = (info: PulseInformationData): info is TimedPulse =>
  Boolean(info.startDatetime && info.endDatetime && info.measureCycle)
