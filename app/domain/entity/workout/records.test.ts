/*
 * Checks the two conversions that the workout records go through, from JSON text and back, and
 * from null to the database's numbers and back, and then the questions about sport and type.
 * Tables of cases run the same checks over many record classes, so a new class is covered by
 * adding a row. The last test joins both subjects by building a whole workout from a device's
 * measurement.
 */
import { expect, test } from 'vitest'
import { parseDate } from '@/base/dates'
import { JSONConverter } from '@/base/JSONConverter'
import { DeviceGPSMeasurementData } from '@/domain/entity/device/DeviceGPSMeasurementData'
import { MultiSportsDetailInformationData } from './MultiSportsDetailInformationData'
import { MultiSportsGpsData } from './MultiSportsGpsData'
import { MultiSportsInformationData } from './MultiSportsInformationData'
import { MultiSportsProductInformationData } from './MultiSportsProductInformationData'
import { PersonalRecordInformationData } from './PersonalRecordInformationData'
import { WorkoutAllInformationData } from './WorkoutAllInformationData'
import { WorkoutCacheData } from './WorkoutCacheData'
import { WorkoutCategory, WorkoutEvent, WorkoutType } from './workoutDefine'
import { WorkoutDetailInformationData } from './WorkoutDetailInformationData'
import { WorkoutGraphData } from './WorkoutGraphData'
import { WorkoutGraphLapIndexData } from './WorkoutGraphLapIndexData'
import { WorkoutInformationData } from './WorkoutInformationData'
import { WorkoutLapData } from './WorkoutLapData'
import { WorkoutPlanInformationData } from './WorkoutPlanInformationData'
import { WorkoutProductInformationData } from './WorkoutProductInformationData'
import { WorkoutSummaryInformationData } from './WorkoutSummaryInformationData'

// `dates` names the fields that must be parsed. The first of them also serves for the cases of a
// missing date.
test.each([
  { Record: WorkoutInformationData, dates: ['startDateTime', 'endDateTime'] },
  { Record: MultiSportsInformationData, dates: ['startDateTime', 'endDateTime'] },
  { Record: WorkoutSummaryInformationData, dates: ['startDateTime'] },
  { Record: WorkoutCacheData, dates: ['startDateTime', 'endDateTime'] },
  { Record: PersonalRecordInformationData, dates: ['achievedDatetime'] },
  { Record: WorkoutPlanInformationData, dates: ['updateDatetime'] },
])('$Record.name comes back from its text as it went', ({ Record, dates }) => {
  // The offset with a half hour shows whether the zone survives: a date turned into UTC or local
  // time would be written back as different text.
  const written = '2017-05-01T09:30:00-03:30'
  // Members from later versions stay, whatever they are called.
  const unknown = `"__proto__":{"id":"other"},"constructor":1,"new":[{"${dates[0]}":"later"}]`
  // The date's name appears once more inside "new" with the text "later", which must stay text, as
  // only the record's own fields are parsed.
  const json = `{${dates.map((name) => `"${name}":"${written}"`).join()},"id":null,${unknown}}`
  const record = Record.fromJSON(json)!
  // The "__proto__" member must end up as data and leave the record's class alone.
  expect(Object.getPrototypeOf(record)).toBe(Record.prototype)
  for (const name of dates) expect(record).toHaveProperty(name, parseDate(written))
  // Compares the text itself, so the order of members, the null of "id" and the unknown members
  // all have to be kept.
  expect(JSONConverter.toJSON(record)).toBe(json)

  expect(Record.fromJSON('null')).toBeNull()
  // All three spellings of a missing date must leave the field present with null.
  for (const missing of ['{}', `{"${dates[0]}":null}`, `{"${dates[0]}":""}`]) {
    expect(Record.fromJSON(missing)).toHaveProperty(dates[0], null)
  }
})

test('the cache keeps every byte', () => {
  // Every value from 0 to 255 occurs once, so an encoding that loses bytes above 127 would show.
  const bytes = Uint8Array.from({ length: 256 }, (_, byte) => byte).buffer
  const json = JSONConverter.toJSON({ binaryData: bytes })
  // Views on both buffers let the contents be compared byte by byte.
  expect(new Uint8Array(WorkoutCacheData.fromJSON(json)!.binaryData!)).toEqual(new Uint8Array(bytes))
  expect(WorkoutCacheData.fromJSON('{"binaryData":null}')!.binaryData).toBeNull()
})

test('a graph knows its laps', () => {
  // The null after the first lap is there to be dropped: one lap is expected from two entries.
  const graph = WorkoutGraphData.fromJSON('{"times":"0,12,25","lapIndex":[{"lapNumber":1,"graphIndex":2},null]}')!
  expect(graph.lapIndex).toEqual([{ lapNumber: 1, graphIndex: 2 }])
  expect(graph.lapIndex![0]).toBeInstanceOf(WorkoutGraphLapIndexData)
  // A list that is null becomes empty, whereas one that is absent, in the next line, stays absent.
  expect(WorkoutGraphData.fromJSON('{"lapIndex":null}')!.lapIndex).toEqual([])
  expect(WorkoutGraphData.fromJSON('{}')).not.toHaveProperty('lapIndex')
})

/**
 * What fields common to workouts and sessions hold when nothing is known; note that it is 0 for
 * the rank and -1 for the distance.
 */
const noTime = { temperature: -999, rank: 0, timeZoneOffset: -999, dayLightSavingsTime: -999, distance: -1 }

// A null under `stored` marks a field that has no such number and has to stay null even while the
// record is written.
test.each([
  { Record: WorkoutInformationData, stored: { ...noTime, totalBinarySize: -1, workoutId: null, updateStatus: null } },
  { Record: MultiSportsInformationData, stored: { ...noTime, totalBinarySize: -1, multiSportsId: null } },
  {
    Record: WorkoutDetailInformationData,
    stored: { minHR: -1, startElevation: -99999, goalElevation: -99999, full: -1, vo2MaxErrorCode: null },
  },
  { Record: MultiSportsDetailInformationData, stored: { maxHeartRate: -1, stayTimeHrzone5: -1 } },
  { Record: WorkoutLapData, stored: { lapNumber: -1, swimStyleDecision: -1 } },
  { Record: WorkoutGraphData, stored: { totalSwimDistance: -1, times: null } },
  { Record: WorkoutProductInformationData, stored: { targetHRZone5Lower: -1, fwVersion: null } },
  { Record: MultiSportsProductInformationData, stored: { targetHRZone5Lower: -1, fwVersion: null } },
  { Record: PersonalRecordInformationData, stored: { kindPriority: -1, achievedDatetime: null } },
])('$Record.name has numbers in place of null while it is written', ({ Record, stored }) => {
  // Starts from the same fields, all null, so that one table serves both directions.
  const nulls = Object.fromEntries(Object.keys(stored).map((name) => [name, null]))
  // The classes in the table take different records; `never` fits the parameter of each.
  const record = Object.assign(new Record(), nulls) as never
  Record.nullValueToNumberDefaultValue(record)
  expect(record).toMatchObject(stored)
  Record.numberDefaultValueToNullValue(record)
  expect(record).toMatchObject(nulls)
})

test('only missing numbers change, and a number that stands for null is lost', () => {
  // `UN_DEFINE` (-1) and rank 0 are the very numbers that stand for null, while distance 0 is a
  // real value because -1 stands for its null.
  const given = { event: WorkoutEvent.UN_DEFINE, distance: 0, rank: 0, isShared: false, note: '' }
  const workout = Object.assign(new WorkoutInformationData(), given)
  WorkoutInformationData.nullValueToNumberDefaultValue(workout)
  // The given values are untouched, and the temperature, which was absent, gets its number.
  expect(workout).toMatchObject({ ...given, temperature: -999 })
  // Text has no number in the list, so the field is not even created.
  expect(workout).not.toHaveProperty('name')
  WorkoutInformationData.numberDefaultValueToNullValue(workout)
  // The sport and the rank are now null although they were given; the distance is still 0.
  expect(workout).toMatchObject({ ...given, event: null, rank: null, temperature: null })

  // Neither call may throw without a record; that is all these two lines check.
  WorkoutInformationData.nullValueToNumberDefaultValue(null)
  WorkoutInformationData.numberDefaultValueToNullValue(undefined)
})

test('the legs on the track of a session have them too', () => {
  // One leg has a null index and neither has an event, so both null and absent fields are tried in
  // the nested list.
  const gps = JSONConverter.toObject(
    new MultiSportsGpsData(),
    '{"gpsTime":null,"eventIndex":[{"index":null},{"index":4}]}',
  )!
  MultiSportsGpsData.nullValueToNumberDefaultValue(gps)
  expect(gps).toEqual({
    gpsTime: null,
    eventIndex: [
      { index: -1, event: -1 },
      { index: 4, event: -1 },
    ],
  })
  MultiSportsGpsData.numberDefaultValueToNullValue(gps)
  expect(gps.eventIndex).toEqual([
    { index: null, event: null },
    { index: 4, event: null },
  ])
  // A track without a list of legs must not throw either.
  MultiSportsGpsData.nullValueToNumberDefaultValue(Object.assign(gps, { eventIndex: null }))
})

test('every sport has its category, and legs have none of their own', () => {
  const { CATEGORY_1: foot, CATEGORY_2: water, CATEGORY_3: vehicle, OTHER: other } = WorkoutCategory
  const categories = {
    RUN: foot,
    INDOOR_RUN: foot,
    OPEN_WATER_SWIM: water,
    INDOOR_BIKE: vehicle,
    MULTI_RUN: other,
    MULTI_SPORTS: other,
  }
  // The keys are names of the enum, so each is first turned into its number.
  for (const [event, category] of Object.entries(categories)) {
    expect(WorkoutInformationData.workoutEventToCategory(WorkoutEvent[event as keyof typeof WorkoutEvent])).toBe(
      category,
    )
  }
  expect(WorkoutInformationData.workoutEventToCategory(null)).toBe(other)

  // The values of a numeric enum include its names as strings; the filter drops them, since the
  // legs are looked up by number.
  const legs = Object.values(WorkoutEvent).filter((event) =>
    WorkoutInformationData.isChildWorkout(event as WorkoutEvent),
  )
  expect(legs).toHaveLength(14)
  expect(legs).not.toContain(WorkoutEvent.MULTI_SPORTS)

  // The numbers 1 to 7 are all the types there are; 2 to 5 remain, so `OLYMPIC` (7) does not count
  // as a race.
  const races = [1, 2, 3, 4, 5, 6, 7, null].filter((type: WorkoutType | null) => WorkoutInformationData.isRace(type))
  expect(races).toEqual([WorkoutType.RACE, WorkoutType.RACE_TEN_KM, WorkoutType.RACE_HARF, WorkoutType.RACE_FULL])
})

test('a measurement becomes a whole workout that holds no numbers in place of null', () => {
  // Rank 0 and "full" -1 both stand for null, one in each of the two records that get converted.
  const measurement = DeviceGPSMeasurementData.fromJSON(
    '{"workoutInformationData":{"rank":0,"__proto__":{}},"workoutDetailInformationData":{"full":-1},"workoutLapDataList":[]}',
  )!
  const whole = WorkoutAllInformationData.fromDeviceGPSMeasurementData(measurement)
  // Would fail if the "__proto__" member of the measurement had been assigned instead of defined.
  expect(whole).toBeInstanceOf(WorkoutAllInformationData)
  expect(whole).toMatchObject({ rank: null, detailInformation: { full: null }, gpsData: null })
  // The same array, not an equal one: a change to the laps of either is seen in both.
  expect(whole.lapDataList).toBe(measurement.workoutLapDataList)
})
