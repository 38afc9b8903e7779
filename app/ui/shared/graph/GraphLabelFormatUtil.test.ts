/*
 * Runs the time format through its switches for hours and padding, the Japanese signs and a
 * missing value.
 */
import { expect, test } from 'vitest'
import { GraphLabelFormatUtil } from './GraphLabelFormatUtil'

// 3725 seconds are 1 hour, 2 minutes and 5 seconds; without hours, the hour goes into the minutes
// as 62:05.
test.each<[number | null, boolean, boolean, boolean, string, string]>([
  [0, true, false, true, 'en', '0:00:00'],
  [3725, true, false, true, 'en', '1:02:05'],
  [3725, true, true, true, 'fr-CA', '01:02:05'],
  [36_000, true, false, true, 'en', '10:00:00'],
  [3725, true, false, true, 'ja', `1:02'05"`],
  [125, false, false, false, 'en', '2:05'],
  [125, false, false, true, 'en', '02:05'],
  [3725, false, false, false, 'en', '62:05'],
  [null, true, false, true, 'en', ''],
])(
  '%s s with hours %s, filled up %s and %s, in %s read %s',
  (seconds, isHour, isHourTop, isMinuteTop, language, text) => {
    expect(GraphLabelFormatUtil.setTimeFormat(seconds, isHour, isHourTop, isMinuteTop, language)).toBe(text)
  },
)
