/*
 * Holds the validation of watch records to tables that say, field by field, what five sample
 * values become and which sports keep the field. One helper turns a table into the record the
 * watch wrote, another into the record expected afterwards. Each case goes in as JSON text, so
 * reading the answer is covered along with the limits. A sample index applies to a whole record at
 * once, which lets zone bounds and zone times be tested together. The last tests cover unknown
 * sports, single bounds and absent parts.
 */
import { expect, test } from 'vitest'
import { parseDate } from '@/base/dates'
import { DeviceGPSMeasurementAllData } from '@/domain/entity/device/DeviceGPSMeasurementAllData'
import { SmoothWorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { DeviceWorkoutValidationUtil } from './DeviceWorkoutValidationUtil'

/** Five values of the watch, each with what becomes of it. */
type Samples = [written: unknown, kept: unknown][]

/**
 * Out-of-range values go to the nearest limit and a missing one stays null: with clamped(0, 99),
 * -1 becomes 0 and 100 becomes 99.
 */
const clamped = (low: number, high: number): Samples => [
  [low - 1, low],
  [low, low],
  [high, high],
  [high + 1, high],
  [null, null],
]
/**
 * A value that is too high drops to the bottom here, and a missing one is filled in: with
 * orLowest(0, 1000), both 1001 and null become 0.
 */
const orLowest = (low: number, high: number): Samples => [
  [low - 1, low],
  [low, low],
  [high, high],
  [high + 1, low],
  [null, low],
]
const orNull = (low: number, high: number): Samples => [
  [low - 1, null],
  [low, low],
  [high, high],
  [high + 1, null],
  [null, null],
]
/**
 * Zero counts as no value, while the top is still clamped: with aboveZero(255), 0 becomes null and
 * 256 becomes 255.
 */
const aboveZero = (high: number): Samples => [
  [0, null],
  [1, 1],
  [high, high],
  [high + 1, high],
  [null, null],
]
/**
 * Zero, null and text must come out as they went in, so a limit or a default for falsy values
 * would show here.
 */
const unchecked: Samples = [-7, 0, 9999999, null, 'text'].map((value) => [value, value])
/**
 * The number -32767 means no value and must be recognised before clamping, which would turn it
 * into -500. Its neighbour -32768 is just a low value and is raised to -500.
 */
const elevation: Samples = [
  [-32767, null],
  [-501, -500],
  [-500, -500],
  [32768, 32767],
  [-32768, -500],
]
/**
 * Zero lies inside the limits and still means no value, while -1 is kept.
 */
const climb: Samples = [
  [0, null],
  [-32769, -32768],
  [-1, -1],
  [32768, 32767],
  [null, null],
]
// The zones have no bounds in the last two samples, so the watch can't have counted there.
const bound: Samples = [
  [-1, 0],
  [0, 0],
  [254, 254],
  [255, undefined],
  [null, null],
]
/**
 * The fourth time, 60, is within the limits and is still emptied, because bound gives undefined
 * for both ends of the zone in that sample. The order of the rows must therefore match that of
 * bound.
 */
const inZone: Samples = [
  [-1, 0],
  [359999999, 359999999],
  [360000000, 359999999],
  [60, null],
  [null, null],
]

// Who keeps a field: swims in open water, in a pool, and what is done on land.
const [all, swims, pool, openOrLand, poolOrLand, land, none] = ['opl', 'op', 'p', 'ol', 'pl', 'l', '']
/**
 * keptBy holds a letter for each family that keeps the field. A field that the family doesn't keep
 * is expected to be null, whatever its samples say.
 */
type Fields = Record<string, [keptBy: string, samples: Samples]>
const numbered = (name: (zone: number) => string, field: Fields[string]): Fields =>
  Object.fromEntries([1, 2, 3, 4, 5].map((zone) => [name(zone), field]))

const bounds = {
  ...numbered((zone) => `targetHRZone${zone}Lower`, [all, bound]),
  ...numbered((zone) => `targetHRZone${zone}Upper`, [all, bound]),
}
const span: Fields = {
  measurementTime: [all, clamped(0, 3599999)],
  measurementTimeCentisecond: [all, clamped(0, 99)],
  timeZoneOffset: [all, orNull(-720, 840)],
  dayLightSavingsTime: [all, orNull(0, 120)],
  note: [all, unchecked],
  editType: [all, unchecked],
}

/**
 * An unchecked row is a test too: it fails once the field gets a limit. poolSizeUnit replaces the
 * last sample of orLowest, since a missing unit stays null while a 2 becomes 0.
 */
const workout: Record<string, Fields> = {
  workoutInformationData: {
    ...span,
    isChildWorkout: [all, unchecked],
    distance: [land, clamped(0, 2147483647)],
    swimTime: [swims, clamped(0, 3599999)],
    swimTimeCentisecond: [swims, unchecked],
    swimDistance: [swims, clamped(0, 4294967295)],
    poolSize: [swims, clamped(0, 204800)],
    poolSizeUnit: [swims, orLowest(0, 1).with(4, [null, null])],
  },
  workoutDetailInformationData: {
    lapCount: [all, orLowest(0, 1000)],
    calorie: [all, clamped(0, 99999)],
    avePulse: [all, aboveZero(255)],
    maxHR: [all, aboveZero(255)],
    lastLogInterval: [all, unchecked],
    restNumber: [pool, unchecked],
    mode: [swims, orLowest(1, 4)],
    swimPace: [swims, clamped(0, 15359)],
    averagesStroke: [swims, clamped(0, 65535)],
    totalStroke: [swims, clamped(0, 65535)],
    averagesStrokeTime: [swims, clamped(0, 255)],
    averagesStrokeRate: [swims, clamped(0, 1200)],
    swimStyle: [swims, unchecked],
    swimStyleDecision: [swims, unchecked],
    averagesSwolf: [swims, unchecked],
    intervalCount: [swims, clamped(0, 255)],
    intervalTime: [swims, clamped(0, 65536)],
    avePace: [land, clamped(0, 15359)],
    aveSpeed: [land, clamped(0, 2147483647)],
    avePitch: [land, clamped(0, 32767)],
    aveStride: [land, clamped(0, 255)],
    steps: [land, clamped(0, 2147483647)],
    minHR: [land, aboveZero(255)],
    startElevation: [land, elevation],
    goalElevation: [land, elevation],
    totalAscentAltitude: [land, climb],
    totalDescentAltitude: [land, climb],
    ...numbered((zone) => `stayTimeHRZone${zone}`, [land, inZone]),
    vo2Max: [land, clamped(0, 32767)],
    vo2MaxErrorCode: [land, unchecked],
    reliability: [land, clamped(0, 255)],
    fiveKm: [land, clamped(0, 921599)],
    tenKm: [land, clamped(0, 921599)],
    half: [land, clamped(0, 921599)],
    full: [land, clamped(0, 921599)],
    trainingEffect: [none, unchecked],
    trainingEffectId: [none, unchecked],
  },
  workoutGraphData: {
    times: [all, unchecked],
    heartRates: [all, unchecked],
    lapIndex: [all, unchecked],
    swimDistances: [swims, unchecked],
    swimPace: [swims, unchecked],
    totalSwimDistance: [swims, unchecked],
    heartRateAccuracies: [openOrLand, unchecked],
    distances: [poolOrLand, unchecked],
    totalDistance: [poolOrLand, unchecked],
    timesCentisecond: [pool, unchecked],
    strokeCount: [pool, unchecked],
    swolf: [pool, unchecked],
    maxHR: [pool, unchecked],
    swimLapNumber: [pool, unchecked],
    swimKind: [pool, unchecked],
    pace: [land, unchecked],
    speeds: [land, unchecked],
    pitches: [land, unchecked],
    strides: [land, unchecked],
    altitudes: [land, unchecked],
    slopes: [land, unchecked],
  },
  workoutProductInformationData: { ...bounds, fwVersion: [all, unchecked] },
}

/**
 * A lap's heart-rate limits are clamped, so 255 stays 255 here, while the same number as a zone
 * bound of the product means no bound.
 */
const lap: Fields = {
  lapNumber: [all, unchecked],
  endPoint: [all, aboveZero(999999)],
  time: [all, clamped(0, 92159999)],
  timeCentisecond: [all, unchecked],
  splitTime: [all, clamped(0, 359999999)],
  calorie: [all, clamped(0, 99999)],
  pace: [all, clamped(0, 15359)],
  aveHR: [all, aboveZero(255)],
  maxHR: [all, aboveZero(255)],
  swimLapNumber: [swims, orLowest(0, 400)],
  intervalNumber: [swims, orLowest(0, 255)],
  swimDistance: [swims, clamped(0, 4294967295)],
  swimSplitDistance: [swims, clamped(0, 4294967295)],
  swimKind: [swims, clamped(0, 3)],
  strokeTime: [swims, clamped(0, 255)],
  strokeRate: [swims, clamped(0, 1200)],
  strokeCount: [swims, clamped(0, 65535)],
  swolf: [swims, clamped(0, 999)],
  swimStyle: [swims, orLowest(0, 4)],
  swimStyleDecision: [swims, orLowest(0, 2)],
  kind: [land, clamped(0, 3)],
  distance: [land, clamped(0, 2147483647)],
  splitDistance: [land, clamped(0, 2147483647)],
  speed: [land, clamped(0, 2147483647)],
  pitch: [land, clamped(0, 32767)],
  stride: [land, clamped(0, 255)],
  steps: [land, clamped(0, 2147483647)],
  ascentAltitude: [land, climb],
  descentAltitude: [land, climb],
  minHR: [land, aboveZero(255)],
  hrZoneStayTime: [land, clamped(0, 359999999)],
  hrZoneArrivalTime: [land, clamped(0, 359999999)],
  hrZoneUpperLimit: [land, clamped(0, 255)],
  hrZoneLowerLimit: [land, clamped(0, 255)],
}

const session: Record<string, Fields> = {
  multiSportsInformationData: { ...span, distance: [all, clamped(0, 2147483647)] },
  multiSportsDetailInformationData: {
    calorie: [all, clamped(0, 99999)],
    pulse: [all, aboveZero(255)],
    maxHeartRate: [all, aboveZero(255)],
    minHeartRate: [all, aboveZero(255)],
    ...numbered((zone) => `stayTimeHrzone${zone}`, [all, inZone]),
    trainingEffect: [none, unchecked],
    trainingEffectId: [none, unchecked],
  },
  multiSportsProductInformationData: { ...bounds, fwVersion: [all, unchecked] },
}

const written = (fields: Fields, sample: number) =>
  Object.fromEntries(Object.entries(fields).map(([name, [, samples]]) => [name, samples[sample][0]]))
/**
 * Takes the same column of the table as written does, but its second value. For family 'p', a
 * field marked 'ol' gives null and one marked 'pl' gives the kept value.
 */
const kept = (fields: Fields, sample: number, family: string) =>
  Object.fromEntries(
    Object.entries(fields).map(([name, [keptBy, samples]]) => [
      name,
      keptBy.includes(family) ? samples[sample][1] : null,
    ]),
  )
const records = (parts: Record<string, Fields>, make: (fields: Fields) => object) =>
  Object.fromEntries(Object.entries(parts).map(([name, fields]) => [name, make(fields)]))

/** What comes out of the watch link's answer, without the classes. */
const validate = (answer: object) => {
  // Turning the answer into text gives each call records of its own. Validation changes records in
  // place, so otherwise a second use of the same input would start from corrected values.
  const read = DeviceGPSMeasurementAllData.fromJSON(JSON.stringify(answer))!
  return DeviceWorkoutValidationUtil.validateDeviceGPSMeasurementAllData(read)
}

test.each([
  [SmoothWorkoutEvent.OPEN_WATER_SWIM, 'o'],
  [SmoothWorkoutEvent.POOL_SWIM, 'p'],
  [SmoothWorkoutEvent.RUN, 'l'],
  [SmoothWorkoutEvent.TRANSITION, 'l'],
  [SmoothWorkoutEvent.OTHER2, 'l'],
])('a workout of sport %i is held to its limits and fields, alone and as a leg', (event, family) => {
  for (const sample of [0, 1, 2, 3, 4]) {
    const recorded = records(workout, (fields) => written(fields, sample))
    // The sport is set outside the tables because it decides the family, so it must stay the same
    // through all five samples.
    Object.assign(recorded.workoutInformationData, { event })
    // The second lap has sample 1 in each round, so the two laps mostly differ and each must be
    // corrected by its own values.
    const given = { ...recorded, workoutLapDataList: [written(lap, sample), written(lap, 1)] }

    const expected = records(workout, (fields) => kept(fields, sample, family))
    Object.assign(expected.workoutInformationData, { event })
    const workoutLapDataList = [kept(lap, sample, family), kept(lap, 1, family)]

    const alone = validate({ deviceGPSMeasurementData: given }).deviceGPSMeasurementData
    expect(alone).toMatchObject({ ...expected, workoutLapDataList })
    const multiSports = { multiSportsInformationData: {}, multiSportsChildInformationDataList: [given] }
    const { multiSportsChildInformationDataList: legs } = validate({
      deviceMultiSportsData: multiSports,
    }).deviceMultiSportsData!
    expect(legs).toEqual([alone])
  }
})

test('a session keeps all its fields but the training effect', () => {
  for (const sample of [0, 1, 2, 3, 4]) {
    const { deviceMultiSportsData } = validate({
      deviceMultiSportsData: records(session, (fields) => written(fields, sample)),
    })
    // With all as the family, 'opl' is looked up in keptBy, which succeeds for the fields marked
    // all. The training effect is marked none, so null is expected.
    expect(deviceMultiSportsData).toMatchObject(records(session, (fields) => kept(fields, sample, all)))
  }
})

// undefined vanishes in the JSON, so it stands for an answer with no sport at all. Each case must
// end as event 0, with the distance kept and the swim distance emptied.
test.each([127, -1, null, undefined, 'constructor'])('the unknown sport %s counts as a run', (event) => {
  const startDateTime = '2020-05-01T09:00:00+09:00'
  const workoutInformationData = { event, startDateTime, distance: 5, swimDistance: 5 }
  const { deviceGPSMeasurementData } = validate({ deviceGPSMeasurementData: { workoutInformationData } })
  const kept = { event: 0, startDateTime: parseDate(startDateTime), distance: 5, swimDistance: null }
  expect(deviceGPSMeasurementData!.workoutInformationData).toMatchObject(kept)
})

test('time in a zone needs one bound', () => {
  const zoneTimes = (workoutProductInformationData?: object) => {
    const workoutDetailInformationData = { stayTimeHRZone1: 60, stayTimeHRZone2: 60 }
    const parts = { workoutInformationData: {}, workoutDetailInformationData, workoutProductInformationData }
    const detail = validate({ deviceGPSMeasurementData: parts }).deviceGPSMeasurementData!.workoutDetailInformationData!
    return [detail.stayTimeHRZone1, detail.stayTimeHRZone2]
  }
  // Zone 1 has only an upper bound of 0, and zero counts as a bound, so its 60 stays. In zone 2
  // the check of the product first turns 255 into undefined, which leaves no bound and takes the
  // time away.
  expect(zoneTimes({ targetHRZone1Upper: 0, targetHRZone2Lower: 255 })).toEqual([60, null])
  expect(zoneTimes()).toEqual([null, null])
})

test('what was not recorded is null, but there is always a list of laps', () => {
  const answer = { byteData: 'AQID', deviceGPSMeasurementData: { workoutInformationData: {} } }
  const { byteData, deviceGPSMeasurementData: alone, ...rest } = validate(answer)
  expect(new Uint8Array(byteData!)).toEqual(new Uint8Array([1, 2, 3]))
  expect(alone).toMatchObject({
    workoutDetailInformationData: null,
    workoutGraphData: null,
    workoutLapDataList: [],
    workoutProductInformationData: null,
  })
  expect(rest).toEqual({})
  // toEqual passes over properties of an object that are undefined, so the keys are compared as
  // well: a part that wasn't given may not even appear as a name.
  expect(Object.keys(validate({ byteData: 'AQID' }))).toEqual(['byteData'])
})

// In the last case the session has its information and only a leg lacks it, which is enough to
// refuse the whole answer.
test.each([
  { deviceGPSMeasurementData: { workoutLapDataList: [] } },
  { deviceMultiSportsData: { multiSportsChildInformationDataList: [] } },
  { deviceMultiSportsData: { multiSportsInformationData: {}, multiSportsChildInformationDataList: [{}] } },
])('a workout, session or leg without its information is refused', (answer) => {
  expect(() => validate(answer)).toThrow('without its information')
})
