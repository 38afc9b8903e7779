/*
 * Describes the settings of a watch byte by byte, as classes with a fixed area and, for some, a
 * list of records. `layout` puts the cells one behind the other, so an offset is the sum of the
 * sizes before it: to move, add or resize a cell with bytes shifts what follows in its area. Cells
 * made with `shown` take no bytes and shift nothing; conversions tie them to the stored cells.
 * `layouts` joins the groups of cells with their class numbers.
 */
import { Convert, Limit, MeasuredIn, Shown, Unit } from '@/domain/entity/deviceSetting/codes'
import { DataClass, sports } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import {
  byte,
  layout,
  long,
  of,
  onOff,
  shown,
  signedLong,
  signedWord,
  text,
  word,
  type Cell,
  type Measure,
} from './cells'

// The settings as a watch keeps them. Its bytes can't change once it is sold.
// A key stands only once among all classes with the same index.

const kilometres: Measure = {
  in: MeasuredIn.kilometresOrMiles,
  units: [
    {
      unit: Unit.lengthUnitKiloMeter,
      shown: Shown.meterToKilometerSecondDecimalPlace,
      limits: [0.01, 99.99],
      step: 0.01,
    },
    { unit: Unit.lengthUnitMile, shown: Shown.meterToMileSecondDecimalPlace, limits: [0.01, 62], step: 0.01 },
  ],
}
/**
 * In seconds: 120 to 1800 is 2:00 to 30:00 for a kilometre, 190 to 2900 is 3:10 to 48:20 for a
 * mile. With about 1.609 kilometres to the mile, both ranges cover nearly the same speeds.
 */
const pace: Measure = {
  in: MeasuredIn.pace,
  units: [
    { unit: Unit.paceUnitMinPerKm, shown: Shown.paceKm, limits: [120, 1800] },
    { unit: Unit.paceUnitMinPerMile, shown: Shown.paceKmToMile, limits: [190, 2900] },
  ],
}
/**
 * 99.9 kilometres are about 62 miles, so the upper limits agree.
 */
const speed: Measure = {
  in: MeasuredIn.speed,
  units: [
    { unit: Unit.speedUnitKmPerHour, shown: Shown.speedKmToKmFirstDecimalPlace, limits: [1, 99.9], step: 0.1 },
    { unit: Unit.speedUnitMilePerHour, shown: Shown.speedKmToMileFirstDecimalPlace, limits: [1, 62], step: 0.1 },
  ],
}
/**
 * 50 metres are about 54.7 yards, so the upper limits nearly agree, while the lower one is 15 in
 * either unit.
 */
const poolLength: Measure = {
  in: MeasuredIn.metresOrYards,
  units: [
    { unit: Unit.lengthUnitMeter, shown: Shown.meterToMeter, limits: [15, 50] },
    { unit: Unit.lengthUnitYard, shown: Shown.meterToYard, limits: [15, 55] },
  ],
}
/**
 * `Unit.no` is 0, and for that `limitsOf` sets no correction.
 */
const degrees: Measure = {
  in: MeasuredIn.nothing,
  units: [{ unit: Unit.no, shown: Shown.latLon, limits: [-180, 180] }],
}

/**
 * Places count from 0. The result is flattened by one level, so `make` may return one cell or a
 * group of them.
 */
const many = <Made>(count: number, make: (number: number) => Made | Made[]): Made[] =>
  Array.from({ length: count }, (_, place) => make(place)).flat() as Made[]

/**
 * Here `converts` ties a stored byte to switches of 0 or 1 that have no bytes. The distance byte
 * begins at 1 and feeds one switch; `display.lightTiming` is a single byte for four.
 */
const display = [
  byte('display.unit.distance', { converts: Convert.distanceUnit, first: 1 }),
  shown('systemSetting.unit.distance', onOff),
  byte('display.time12or24', { converts: Convert.time12or24, first: 2 }),
  shown('systemSetting.time12or24', onOff),
  byte('systemSetting.bgColor', { limits: [1, 2], first: 1 }),
  byte('display.lightTiming', { converts: Convert.displayLightTiming, first: 3 }),
  ...of('display.lightTiming', [
    shown('wristTurn', onOff),
    shown('button', onOff),
    shown('workout', onOff),
    shown('smartphone', onOff),
  ]),
]

/**
 * Fills the places after the last screen that is shown: 30 places with [1, 2, 3, 4] become 1, 2,
 * 3, 4 and then 26 times 255.
 */
const endOfList = 255
/** The places of a list that the watch shows in this order. */
const order = (name: string, places: number, shownFirst: readonly number[]) =>
  many(places, (place) => byte(`${name}.screen${place}`, { first: shownFirst[place] ?? endOfList }))
/**
 * Takes 52 bytes: two for design and customize, then 30 and 20 for the orders. The places take up
 * their bytes even when unused, so showing more screens by default changes values but no offsets.
 */
const watchFace = [
  byte('watchFace.design', { limits: [1, 5], first: 1 }),
  byte('watchFace.customize', { limits: [1, 4], first: 1 }),
  ...order('watchFace.order.upButon', 30, [1, 2, 3, 4]),
  ...order('watchFace.order.downButon', 20, [sports.run, sports.walk, sports.treadmill]),
]

/**
 * Year, month and day have no limits of their own, so `limitsOf` allows what fits into the bytes,
 * 0 to 65535 for the year and 0 to 255 for the others, and corrects nothing.
 */
const clock = [
  word('time.utc.year', { first: 2024 }),
  byte('time.utc.month', { first: 1 }),
  byte('time.utc.day', { first: 1 }),
  ...of('systemSetting', [
    byte('timeZone.method', { converts: Convert.timeZoneOnOff, first: 1 }),
    shown('timeZone.method.onOff', onOff),
    byte('timeZone.time', { limits: [0, 60], first: 9 }),
    byte('summerTime', { converts: Convert.summerTime2 }),
    shown('summerTime.onOff', onOff),
  ]),
]

/**
 * Without `as const` the limits would have the type number[], which doesn't fit the pair that a
 * wish asks for.
 */
const heartRate = (first: number) => ({ limits: [30, 240], first }) as const
/**
 * The zones adjoin: each minimum begins one above the maximum before it, such as 100 and 101.
 * Whoever changes one first value must move its neighbour as well.
 */
const fitness = of('physicalInfo', [
  byte('autoAdjust.onOff', onOff),
  byte('hrWarmingUp.max', heartRate(100)),
  byte('hrFatBurning.min', heartRate(101)),
  byte('hrFatBurning.max', heartRate(120)),
  byte('hrAerobic.min', heartRate(121)),
  byte('hrAerobic.max', heartRate(140)),
  byte('hrAnaerobic.min', heartRate(141)),
  byte('hrAnaerobic.max', heartRate(160)),
  byte('hrMaximum.min', heartRate(161)),
])

/**
 * In the order of the bits in `weekly`, from the highest: 0b1111100 sets Monday to Friday and
 * leaves out the weekend.
 */
const days = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday']
/** Sunday is the lowest bit, and Monday the highest. */
const [weekdays, anyTime] = [0b1111100, [0, 2359]] as const
/**
 * Each alarm stores four bytes: onOff, weekly, hour and minute. The place is added to the
 * conversion number, so the fifth alarm uses 104 and 114, the last numbers meant for alarms.
 * `time` shows hour and minute as one number up to 2359, so 7:00 is 700.
 */
const alarms = many(5, (place) =>
  of(`wakeUpAlarm${place + 1}`, [
    byte('onOff', onOff),
    byte('weekly', { converts: Convert.alarm1Weekly + place, first: weekdays }),
    ...days.map((day) => shown(`date.${day}`, onOff)),
    byte('hour', { limits: [0, 23], first: 7 }),
    byte('minute', { limits: [0, 59] }),
    shown('time', { limits: anyTime, converts: Convert.alarm1Time + place }),
  ]),
)

/**
 * Two stored bytes stand behind four switches: `event` has one, `setting` has three.
 */
const phoneNotices = of('smartphoneEvent', [
  byte('event', { converts: Convert.smartPhoneEventOnOff }),
  shown('event.onOff', { ...onOff, converts: Convert.smartPhoneEventOnRefer }),
  byte('setting', { converts: Convert.smartPhoneEvent }),
  shown('setting.notWorkout', onOff),
  shown('setting.workout', onOff),
  shown('setting.sleep', onOff),
])

/**
 * Hour and minute are stored; `hourMinute` joins them for the screens and takes no bytes. The
 * conversion differs between start and finish, so each caller passes its own.
 */
const timeOfSleep = (name: string, converts: Convert, hour: number) =>
  of(`dailyActivity.sleep.${name}`, [
    byte('hour', { limits: [0, 23], first: hour }),
    byte('minute', { limits: [0, 59] }),
    shown('hourMinute', { limits: anyTime, converts }),
  ])
const activity = [
  byte('dailyActivity.targetHrZone.method', { limits: [1, 2], first: 2 }),
  ...timeOfSleep('startTime', Convert.sleepStartTime, 22),
  ...timeOfSleep('finishTime', Convert.sleepEndTime, 6),
  shown('dailyActivity.sleep.onOff', { ...onOff, converts: Convert.sleepDetermineOnOff }),
]

/**
 * A way point takes 51 bytes: 32 for the name, three for the setting, two for the altitude, eight
 * for the position and six for the date. They all stand in the fixed area and not in a list, so
 * the place is part of the key, beginning with `waypoint0`.
 */
const wayPoints = many(DataClass.key.WayPoint.count, (place) =>
  of(`waypoint${place}`, [
    text('name'),
    byte('setting.method'),
    byte('setting.state.waypoint', onOff),
    byte('setting.state.altitude', onOff),
    signedWord('altitude', { limits: [-500, 9000] }),
    signedLong('latitude', { measure: degrees }),
    signedLong('longitude', { measure: degrees }),
    ...of(
      'date',
      ['year', 'month', 'day', 'hour', 'minute', 'second'].map((part) => byte(part)),
    ),
  ]),
)

const numberOfSet = { limits: [0, 4] } as const
/**
 * A target is stored in three cells, its type and two parameters whose meaning depends on that
 * type. So each meaning has a shown cell with limits of its own: `param2` may be a time from 60 to
 * 35,940 seconds, which is 9:59 hours, or a distance that begins at 5 kilometres. A shown value
 * outside its limits goes back to `first` where it has one, not to the nearer limit.
 */
const sport = of('measure.individual', [
  ...many(4, (place) =>
    of(`screen${place + 1}`, [
      // Three lines, two lines, one, and the last screen is switched off.
      byte('display', { limits: [0, 13], first: 3 - place }),
      byte('top', { first: 1 }),
      byte('middle', { first: 3 }),
      byte('bottom', { first: 5 }),
    ]),
  ),
  byte('lap.display', { ...onOff, first: 1 }),
  byte('lap.top', { first: 1 }),
  byte('lap.bottom', { first: 2 }),
  byte('paceGraph', { limits: [0, 2] }),
  byte('hrGraph', { limits: [0, 2] }),
  byte('speedGraph', { limits: [0, 2] }),
  byte('autoLap.info', { ...onOff, first: 1 }),
  byte('autoLap', numberOfSet),
  byte('hrAlarm.info', onOff),
  word('metronome', { converts: Convert.metronome }),
  shown('metronome.value', { limits: [100, 240], first: 180, in: MeasuredIn.beats }),
  shown('metronome.onOff', onOff),
  byte('poolSize.unit', onOff),
  long('poolSize', { measure: poolLength, first: 25 }),
  byte('distanceMeasure', { limits: [0, 5], first: 1, limitedBy: Limit.gpsMesureOutdoorDefault }),
  byte('target.type', { limits: [0, 10] }),
  word('target.param1', { converts: Convert.trainingParameter1 }),
  long('target.param2', { converts: Convert.trainingParameter2 }),
  ...of('target.type', [
    shown('hrZone.param1', numberOfSet),
    shown('targetPace.param1', numberOfSet),
    shown('interval.param1', numberOfSet),
    shown('race.param1', numberOfSet),
    shown('targetSpeed.param1', numberOfSet),
    shown('interval.swim.param1', { limits: [1, 99], first: 4 }),
    shown('time.param2', { limits: [60, 35_940], step: 60, first: 1800 }),
    shown('distance.param2', { measure: kilometres, first: 5 }),
    shown('interval.swim.param2', { limits: [25, 2000], step: 5, first: 100, in: MeasuredIn.metresOrYards }),
    shown('distance.swim.param2', { limits: [25, 9975], step: 5, first: 1000, in: MeasuredIn.metresOrYards }),
  ]),
])

/** What every numbered set has before its own. */
const ofSet = (name: string, own: readonly Cell[]) =>
  of(name, [byte('settingMethod', onOff), word('menuDataNumber', { first: 1 }), text('name'), ...own])
/** A part of the way, by time or by distance. */
const part = (time: Cell) => [
  byte('method', { ...onOff, first: 1 }),
  time,
  long('distance', { measure: kilometres, first: 1 }),
]
/**
 * The time is in seconds, and 5999 is 99:59. A section takes seven bytes: one for the method, two
 * for the time and four for the distance, both of which are stored whichever the method picks.
 */
const section = part(word('time', { limits: [10, 5999], first: 300 }))
const rangeOfPace = { limits: [5, 59], first: 10 } as const

/**
 * The conversion belongs to the shown cell here: `type` has three values, while the stored
 * `timing` has only 0 and 1.
 */
const laps = ofSet('lap', [byte('timing', onOff), shown('type', { limits: [0, 2], converts: Convert.autoLap })])

/**
 * Both phases have the same cells, but their conversions differ. The one stored `target.value`
 * serves a heart rate value from 0 to 4 and a pace, each shown with its own limits. A phase takes
 * 14 bytes.
 */
const phase = (name: string, value: Convert, range: Convert) =>
  of(`interval.${name}`, [
    ...part(word('time', { limits: [10, 5999], first: 60 })),
    byte('target.type', { limits: [0, 2] }),
    long('target.value', { converts: value }),
    shown('target.value.hr', { limits: [0, 4] }),
    shown('target.value.pace', { measure: pace, first: 300 }),
    word('range', { converts: range }),
    shown('range.onOff', onOff),
    shown('range.time', rangeOfPace),
  ])
const intervals = ofSet('interval', [
  byte('timing', { ...onOff, converts: Convert.intervalProgrammableRepeatAndRepeat }),
  byte('repeat', { limits: [1, 99], first: 1 }),
])
/**
 * A record takes 29 bytes: two phases of 14 and one for the repeat. The keys already begin with
 * `interval.`, so `layouts` passes these cells on without `of`.
 */
const interval = [
  ...phase('sprint', Convert.intervalSprintTargetValue, Convert.intervalSprintRangeValue),
  ...phase('rest', Convert.intervalRestTargetValue, Convert.intervalRestRangeValue),
  byte('interval.programableRepeat', {
    limits: [1, 99],
    first: 1,
    limitedBy: Limit.intervalProgrammableRepeatLimit,
  }),
]

/**
 * Other settings can narrow the 5 to 59 further here; the same range in `phase` has no such rule.
 */
const paces = ofSet('targetPace', [
  byte('timing', onOff),
  word('range', { converts: Convert.targetPaceRange }),
  shown('range.onOff', onOff),
  shown('range.time', { ...rangeOfPace, limitedBy: Limit.targetPaceRangeUpperLimit }),
])
/**
 * `range.speed` only names its unit, so 1 to 10 holds for kilometres and miles alike. The class
 * number is that of the paces; `layouts` therefore gives the three bike sets an index of their
 * own, `sports.bike * 256 + set`.
 */
const speeds = ofSet('targetSpeed', [
  byte('timing', onOff),
  word('range', { converts: Convert.targetSpeedRange }),
  shown('range.onOff', onOff),
  shown('range.speed', {
    limits: [1, 10],
    first: 2,
    in: MeasuredIn.speed,
    limitedBy: Limit.targetSpeedRangeUpperLimit,
  }),
])
/**
 * One stored `alarm.value` serves a time up to 3599 seconds, which is 59:59, and a distance.
 */
const races = ofSet('race', [
  byte('alarm.method', onOff),
  long('alarm.value', { converts: Convert.raceAlarmValue }),
  shown('alarm.value.time', { limits: [0, 3599], first: 30 }),
  shown('alarm.value.distance', { measure: kilometres, first: 0.1 }),
])
/**
 * A record takes nine bytes. The first values agree with each other: 1500 seconds for 5 kilometres
 * are 300 seconds for each.
 */
const raceSection = of('race', [
  long('distance', { measure: kilometres, first: 5 }),
  byte('method', { limits: [1, 2], first: 2 }),
  long('value', { converts: Convert.raceSpeedBarometerValue }),
  shown('value.time', { limits: [60, 35_940], step: 60, first: 1500 }),
  shown('value.pace', { measure: pace, first: 300 }),
])

/** The numbers of the classes, by the names that `watches.ts` has for them. */
export const classIds = {
  display: 0x2805,
  watchFace: 0x280a,
  clock: 0x2012,
  clockSource: 0x2013,
  fitness: 0x2120,
  alarms: 0x2810,
  phoneNotices: 0x2820,
  common: 0x2902,
  heartRate: 0x2930,
  activity: 0x6010,
  wayPoints: 0x7110,
  sport: 0x2925,
  laps: 0x7122,
  intervals: 0x7132,
  paces: 0x7142,
  /** The watch keeps the speeds of the bike where other sports have their paces. */
  speeds: 0x7142,
  races: 0x7150,
} as const

const { addKey } = DataClass
const { MaxCount } = addKey
/**
 * The key and the greatest number of records are looked up under the same kind, so they can't come
 * from different lists.
 */
const list = (kind: keyof typeof MaxCount, cells: readonly Cell[]) => ({
  addKey: addKey[kind],
  most: MaxCount[kind],
  cells,
})

/** One at index 0 serves all sports and sets that have none of their own. */
export const layouts = [
  layout(classIds.display, display),
  layout(classIds.watchFace, watchFace),
  layout(classIds.clock, clock),
  layout(classIds.clockSource, [byte('time.syncSmartPhone', { ...onOff, first: 1 })]),
  layout(classIds.fitness, fitness),
  layout(classIds.alarms, alarms),
  layout(classIds.phoneNotices, phoneNotices),
  layout(classIds.common, [byte('measure.common.autoPause', { ...onOff, first: 1 })]),
  layout(classIds.heartRate, [byte('hr.ready', onOff)]),
  layout(classIds.activity, activity),
  layout(classIds.wayPoints, wayPoints),
  layout(classIds.sport, sport),
  layout(classIds.laps, laps, list('autoLap', of('lap', section))),
  layout(classIds.intervals, intervals, list('interval', interval)),
  layout(
    classIds.paces,
    paces,
    list('targetPace', of('targetPace', [...section, long('pace', { measure: pace, first: 300 })])),
  ),
  ...[0, 1, 2].map((set) =>
    layout(
      classIds.speeds,
      speeds,
      list('targetSpeed', of('targetSpeed', [...section, long('speed', { measure: speed, first: 25 })])),
      sports.bike * 256 + set,
    ),
  ),
  layout(classIds.races, races, list('race', raceSection)),
]
