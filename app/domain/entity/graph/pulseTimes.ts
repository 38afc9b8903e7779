import type { DateTime } from '@/base/dates'
import type { PulseInformationData } from '@/domain/entity/wellness/PulseInformationData'
import { PulseMeasureMode } from '@/domain/entity/wellness/PulseMeasureMode'
import { stringToNumberList } from './numberLists'
import { isTimed, type TimedPulse } from './TimedPulse'

/** Start and end come to fit the samples, in full cycles. */
export function pulseTimeCorrection(pulseInfoList: readonly PulseInformationData[]): void {
  for (const pulseInfo of pulseInfoList.filter(isTimed)) {
    setDuration(pulseInfo)
    timeStraddleCorrection(pulseInfo)
    lackSecondsCorrection(pulseInfo)
    setStartDateTime(pulseInfo)
  }
}

/** The samples decide where there are too few of them for the time that went by. */
export function setDuration(pulseInfo: TimedPulse): void {
  const { startDatetime, endDatetime, measureMode, measureCycle, pulseList } = pulseInfo
  const elapsed = Math.trunc((endDatetime.toMillis() - startDatetime.toMillis()) / 1000)
  const sampled = stringToNumberList(pulseList).length * measureCycle
  const isSampled = measureMode === PulseMeasureMode.PULSE && sampled <= elapsed
  pulseInfo.measureDuration = isSampled ? sampled : elapsed + getLackSecond(elapsed, measureCycle)
}

/** To the next full cycle. */
export function getLackSecond(duration: number, measureCycle: number): number {
  const rest = duration % measureCycle
  return rest ? measureCycle - rest : 0
}

/** A measurement that crossed a full hour moves to begin at the last one. */
export function timeStraddleCorrection(pulseInfo: TimedPulse): void {
  const { startDatetime, endDatetime, measureDuration } = pulseInfo
  if (isFullHour(startDatetime) || isFullHour(endDatetime) || startDatetime.hour === endDatetime.hour) return
  pulseInfo.startDatetime = endDatetime.startOf('hour')
  pulseInfo.endDatetime = pulseInfo.startDatetime.plus({ seconds: measureDuration })
}

const isFullHour = ({ minute, second }: DateTime): boolean => minute === 0 && second === 0

export function lackSecondsCorrection(pulseInfo: TimedPulse): void {
  const seconds = getLackSecond(pulseInfo.endDatetime.second, pulseInfo.measureCycle)
  pulseInfo.endDatetime = pulseInfo.endDatetime.plus({ seconds })
}

export function setStartDateTime(pulseInfo: TimedPulse): void {
  pulseInfo.startDatetime = pulseInfo.endDatetime.minus({ seconds: pulseInfo.measureDuration })
}
