/*
 * Answers calls about simple days, measurements, sleeps and the totals of today from the lists
 * that the watch holds. Simple days go out as a stream, while measurements and sleeps are first
 * listed by index and then fetched one at a time. Once a record is flagged as uploaded, it drops
 * out of the index table but can still be read by its index. Before leaving, stored values take
 * the form of the link: dates and durations are split into members, calories become tenths and raw
 * bytes become base64.
 */
import { parseDate, type DateTime } from '@/base/dates'
import type { GetDataFilterDefine, UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import { writeMeasurementLog, writeMeasurementSummary } from '@sandbox/watch/codec/pulses'
import type { Clock, MeasurementSummary, SimpleDay } from '@sandbox/watch/codec/records'
import { writeSimpleDay } from '@sandbox/watch/codec/simpleDay'
import { LinkError, linkCode } from '@sandbox/watch/LinkError'
import { dateMembers, dateTimeMembers, durationMembers, withFlags } from '@sandbox/watch/members'
import type { Stored, Watch } from '@sandbox/watch/state'
import type { Actions } from './Asked'
import { indexTable, recordAt, setFlag, stream } from './records'

const base64 = (bytes: Uint8Array): string => Buffer.from(bytes).toString('base64')

export const simpleActivity: Actions = {
  // The arguments stay together as one tuple, which stream takes apart again. No entry size is
  // given, so only the count and the records are reported, without dataSize or readSize.
  getActivityData: ({ watch, transfer }, ...part: [offset: number, filter: GetDataFilterDefine, limit: number]) =>
    stream(transfer, watch.simpleDays, part, simpleDayRecord),
  updateActivityDataUploadFlag: ({ watch }, index: number, flag: UploadFlagDefine) =>
    setFlag(watch.simpleDays, index, flag),
}

/**
 * The encoded bytes hold just the date and the hours. The upload flag is in neither form of the
 * answer.
 */
function simpleDayRecord({ index, date, hours }: Stored<SimpleDay>): object {
  return {
    index,
    ...dateMembers('activity', parseDate(date)!),
    // Both names are in use.
    activityHourData: hours,
    lapIndex: hours,
    summerTime: 0,
    byteData: base64(writeSimpleDay({ date, hours })),
  }
}

export const measurement: Actions = {
  getMeasurementLightDataIndexTable: ({ watch }) => indexTable(watch.measurements),
  getMeasurementSummaryLightData({ watch }, _serialNumber: string, index: number) {
    const { summary } = recordAt(watch.measurements, index)
    return { index, ...summaryRecord(summary), byteData: base64(writeMeasurementSummary(summary)) }
  },
  // Reads the log of the same stored record whose summary getMeasurementSummaryLightData gives, so
  // one index serves both calls. Each series goes out as text with commas.
  getMeasurementLightData({ watch }, _serialNumber: string, index: number) {
    const { log } = recordAt(watch.measurements, index)
    const trend = log.trend.join(',')
    return {
      pulse: log.pulse.join(','),
      actionAnalysis: log.actionAnalysis.join(','),
      // Both names are in use.
      vennorMethod: trend,
      quorvelMethod: trend,
      pitch: log.pitch.join(','),
      byteData: base64(writeMeasurementLog(log)),
    }
  },
  updateMeasurementSummaryLightDataUploadFlag: (
    { watch },
    _serialNumber: string,
    index: number,
    flag: UploadFlagDefine,
  ) => setFlag(watch.measurements, index, flag),
  getSleepSummaryIndexTable: ({ watch }) => indexTable(watch.sleeps),
  getSleepSummaryData({ watch }, _serialNumber: string, index: number) {
    // The durations are taken out because they go through durationMembers. Of what remains,
    // clockMembers reads the start, the end and the offset.
    const { deepSleep, restlessSleep, awakeSleep, ...sleep } = recordAt(watch.sleeps, index)
    return {
      index,
      ...clockMembers('sleep', sleep, 'TimeZone'),
      ...durationMembers('deepSleep', deepSleep),
      ...durationMembers('restlessSleep', restlessSleep),
      ...durationMembers('awakeSleep', awakeSleep),
      measurementMode: 'UNKNOWN',
    }
  },
  updateSleepSummaryDataUploadFlag: ({ watch }, index: number, flag: UploadFlagDefine) =>
    setFlag(watch.sleeps, index, flag),
}

const durations = [
  'easyZoneDuration',
  'fatBurnZoneDuration',
  'aerobicZoneDuration',
  'anaerobicZoneDuration',
  'maximumZoneDuration',
  'physicalHighStressDuration',
  'physicalLowStressDuration',
  'mentalHighStressDuration',
  'mentalLowStressDuration',
] as const

/**
 * The order of the spreads matters: the raw summary comes first, so that the converted members
 * after it replace those of the same name. With the summary last, calories would go out as whole
 * units again. The byteData beside this record is written from the raw summary, not from these
 * members.
 */
const summaryRecord = (summary: MeasurementSummary): object => ({
  ...summary,
  ...clockMembers('measurement', summary, 'Timezone'),
  ...durationMembers('measurementTime', summary.measurementTime),
  ...Object.assign({}, ...durations.map((name) => durationMembers(name, summary[name]))),
  exerciseCalorieOut: tenths(summary.exerciseCalorieOut),
  restCalorieOut: tenths(summary.restCalorieOut),
  ...withFlags({ totalUpFloorCount: 0, totalDownFloorCount: 0 }),
})

/** The watch counts in tenths of a kilocalorie. */
const tenths = (calories: number): number => Math.round(calories * 10)

export const totals: Actions = {
  // This table is open to every model, so the ability is checked here. A model that doesn't stay
  // connected therefore answers serviceNotFound, not the unknownClass that askWatch gives for a
  // name it can't find.
  getRealTimeProfile({ watch, model, now }) {
    if (!model.abilities.includes('companion')) throw new LinkError(linkCode.serviceNotFound)
    return totalsOfToday(watch, now)
  },
}

/** What the watch shows of today so far. */
function totalsOfToday({ measurements, sleeps }: Watch, now: DateTime): object {
  // The day is that of the phone's clock, whatever secondsAhead says about the watch.
  const isToday = (date: string) => parseDate(date)!.hasSame(now, 'day')
  // A measurement counts in full on the day it starts: one from 23:00 to 01:00 adds nothing to the
  // second day.
  const today = measurements.filter(({ summary }) => isToday(summary.startDateTime)).map(({ summary }) => summary)
  // Gives 0 on a day without measurements. Calories are rounded after adding: 0.04 and 0.04 make
  // 0.08, which tenths turns into 1, while rounding each of them first would give 0.
  const sum = (member: (typeof durations)[number] | 'step' | 'distance' | 'exerciseCalorieOut' | 'restCalorieOut') =>
    today.reduce((total, summary) => total + summary[member], 0)
  // A sleep belongs to the day it ends, so last night counts for this morning. The first match is
  // taken, and without one both durations below are 0.
  const night = sleeps.find(({ endDateTime }) => isToday(endDateTime))
  return {
    exerciseCalorieOut: tenths(sum('exerciseCalorieOut')),
    restCalorieOut: tenths(sum('restCalorieOut')),
    steps: sum('step'),
    distance: sum('distance'),
    ...Object.assign({}, ...durations.map((name) => durationMembers(name, sum(name)))),
    ...durationMembers('deepSleep', night?.deepSleep ?? 0),
    ...durationMembers('restlessSleep', night?.restlessSleep ?? 0),
  }
}

/** Start and end in universal time, with the offset and the daylight saving of each in quarters of an hour. */
function clockMembers(prefix: string, { startDateTime, endDateTime, timeZoneOffset }: Clock, zoneName: string): object {
  // With a timeZoneOffset of 60 and a date whose own offset is 120, the zone member is 60 / 15 = 4
  // and the daylight saving is (120 - 60) / 15 = 4. Start and end are worked out apart, as the
  // clocks may change between them.
  const membersOf = (name: string, text: string) => {
    const date = parseDate(text)!
    return {
      ...dateTimeMembers(name, date.toUTC()),
      [`${name}${zoneName}`]: timeZoneOffset / 15,
      [`${name}Dst`]: (date.offset - timeZoneOffset) / 15,
    }
  }
  return { ...membersOf(`${prefix}Start`, startDateTime), ...membersOf(`${prefix}End`, endDateTime) }
}
