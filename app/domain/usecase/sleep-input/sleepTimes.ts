import { firstMessage } from '@/base/firstMessage'
import { translate } from '@/base/translation'
import type { SleepTimeData } from './SleepData'

const DAY = 24 * 60
const MAX_HOURS = 12
const clock = /^([01]\d|2[0-3]):([0-5]\d)$/

const minutesOf = (time: string | null): number => {
  const [, hours, minutes] = clock.exec(time ?? '') ?? []
  return Number(hours) * 60 + Number(minutes)
}

/** Who wakes up earlier on the clock has fallen asleep the evening before. */
export const isFromEvening = ({ asleepTime, wakeupTime }: SleepTimeData): boolean =>
  minutesOf(wakeupTime) < minutesOf(asleepTime)

/** As the clock counts them: the night in which it is changed has as many as any other. */
export const lengthOf = (sleep: SleepTimeData): number =>
  minutesOf(sleep.wakeupTime) - minutesOf(sleep.asleepTime) + (isFromEvening(sleep) ? DAY : 0)

export const hasTimesOf =
  (sleep: SleepTimeData) =>
  (other: SleepTimeData): boolean =>
    other.asleepTime === sleep.asleepTime && other.wakeupTime === sleep.wakeupTime

/** The message for the first period with which something is wrong. */
export function validateSleepData(sleeps: readonly SleepTimeData[]): string | null {
  const [asleep, wakeup] = ['STR_SLEEP_INPUT-005', 'STR_SLEEP_INPUT-006'].map((key) => ({ value: translate(key) }))
  const messages = sleeps.map((sleep, index) => {
    const { asleepTime, wakeupTime } = sleep
    const isThere = sleeps.slice(index + 1).some(hasTimesOf(sleep))
    return firstMessage([
      [!asleepTime, 'EMSG_VALIDATION_REQUIRED', asleep],
      [!wakeupTime, 'EMSG_VALIDATION_REQUIRED', wakeup],
      [isThere, 'EMSG_SLEEP_DUPLICATED', {}],
      [!clock.test(asleepTime ?? ''), 'EMSG_VALIDATION_NUMBER_FORMAT', asleep],
      [!clock.test(wakeupTime ?? ''), 'EMSG_VALIDATION_NUMBER_FORMAT', wakeup],
      [
        lengthOf(sleep) > MAX_HOURS * 60,
        'EMSG_SLEEP_RANGE_LESS',
        { value: translate('STR_SLEEP_INPUT-007', { hours: MAX_HOURS }) },
      ],
      [lengthOf(sleep) === 0, 'EMSG_SLEEP_SAME_TIME', {}],
    ])
  })
  return messages.find(Boolean) ?? null
}
