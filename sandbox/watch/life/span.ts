/*
 * Turns a start and a measured duration into the times and the distance that head a recording,
 * with summer time kept apart from the zone's own offset.
 */
import { recordText, type DateTime } from '@/base/dates'
import { EditType } from '@/domain/entity/workout/workoutDefine'
import type { Clock, Span } from '@sandbox/watch/codec/records'

/**
 * In summer an offset of 120 minutes is stored as 60, beside the 60 that spanOf puts into
 * dayLightSavingsTime.
 */
export function clockOf(start: DateTime, end: DateTime): Clock {
  return {
    startDateTime: recordText(start),
    endDateTime: recordText(end),
    timeZoneOffset: start.offset - daylightSaving(start),
  }
}

const daylightSaving = (date: DateTime): number => (date.isInDST ? 60 : 0)

/** `seconds` were measured; the clock ran on while the watch was stopped. */
export function spanOf(start: DateTime, seconds: number, pause: number, distance: number): Span {
  // 1830.47 seconds are kept as 1830 and 47 hundredths.
  const measurementTime = Math.floor(seconds)
  return {
    ...clockOf(start, start.plus({ seconds: measurementTime + pause })),
    dayLightSavingsTime: daylightSaving(start),
    measurementTime,
    measurementTimeCentisecond: Math.round((seconds - measurementTime) * 100),
    distance: Math.round(distance),
    editType: EditType.NORMAL_EDIT,
  }
}
