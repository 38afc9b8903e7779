import type { DeviceSleepSummaryData } from '@/domain/entity/device/DeviceSleepSummaryData'
import { SleepInformationData } from './SleepInformationData'
import { SleepUpdateStatus } from './SleepUpdateStatus'

/** A night as the phone keeps it until the web has it. The watch tells only light sleep from deep. */
export const sleepOf = (summary: DeviceSleepSummaryData): SleepInformationData =>
  Object.assign(new SleepInformationData(), {
    startDatetime: summary.getSleepStartDateTime(),
    endDatetime: summary.getSleepEndDateTime(),
    durationL1: summary.getRestlessSleepTime(),
    durationL4: summary.getDeepSleepTime(),
    awakeDuration: summary.getAwakeSleepTime(),
    updateStatus: SleepUpdateStatus.NOT_UPLOAD,
    sleepIndex: summary.index,
  })
