/*
 * Checks which message validateSleepData gives for the sleep periods of a day, or null when they
 * can stand.
 */
import { beforeAll, expect, test } from 'vitest'
import { changeLanguage } from '@/base/translation'
import { validateSleepData } from './sleepTimes'

beforeAll(() => changeLanguage('en'))

/**
 * An empty side becomes null, as a time not entered: '-06:00' has no asleepTime.
 */
const period = (times: string) => {
  const [asleepTime, wakeupTime] = times.split('-').map((time) => time || null)
  return { sleepId: null, resourceId: null, asleepTime, wakeupTime }
}

// 20:00 to 08:00 is 480 - 1200 + 1440 = 720 minutes, just allowed.
test.each([
  [['22:00-07:00'], null],
  [['20:00-08:00'], null],
  [['20:00-08:01'], 'A period can’t be longer than 12 hours'],
  [['07:00-07:00'], 'Falling asleep and waking up can’t be at the same time'],
  [['23:00-06:00', '23:00-06:00'], 'Two periods have the same times'],
  [['23:00-06:00', '23:30-06:00', '05:00-06:30'], null],
  [['-06:00'], 'Fell asleep: please enter a value'],
  [['23:00-06:00', '23:00-'], 'Woke up: please enter a value'],
])('%j: %s', (periods, message) => {
  expect(validateSleepData(periods.map(period))).toBe(message)
})
