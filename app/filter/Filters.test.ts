/*
 * Calls the filters by name with stored values and compares the texts they give. One Filters
 * object serves the whole run: its settings service is a stub that reads a shared object, so a
 * test changes the user's choices by writing to that object and calling the same filter again. The
 * tables pin down limits, rounding and the dashes for missing values in English; the tests after
 * them cover temperature, clock, languages and dates.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { DateTime } from '@/base/dates'
import { changeLanguage } from '@/base/translation'
import { LanguageCode, PFDateTimeFormat, TemperatureId, TimeStyle, UnitSystem } from '@/domain/entity/constant/settings'
import { PoolSizeUnit } from '@/domain/entity/workout/workoutDefine'
import { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { Filters } from './Filters'

/**
 * The casts widen the types, so that tests can later assign other languages, or undefined for the
 * units.
 */
const settings = {
  language: LanguageCode.EN as LanguageCode,
  units: UnitSystem.METRIC as UnitSystem | undefined,
  temperature: TemperatureId.CENT,
  timeStyle: TimeStyle.FULL_TENSE,
}
/**
 * The getters read settings when called and not when Filters is built. If they returned fixed
 * values, switching units in the middle of a test would have no effect.
 */
const filters = new Filters({
  getLanguage: () => settings.language,
  getUnitSystem: () => settings.units,
  getTemperatureId: () => settings.temperature,
  getTimeStyle: () => settings.timeStyle,
  getDateTimeFormat: () => PFDateTimeFormat.DMY_SLASH,
} as ApplicationSettingCallServiceImplement)

/**
 * The language belongs to the translation module and not to a filter, so it has to be put back
 * around tests that change it. The promise is returned for vitest to wait on.
 */
const speakEnglish = () => changeLanguage('en')
beforeEach(speakEnglish)
afterEach(speakEnglish)
// Temperature and time style are not put back here; the tests that depend on them set them before
// each call.
beforeEach(() => void Object.assign(settings, { language: LanguageCode.EN, units: UnitSystem.METRIC }))

type Name = keyof Filters
/**
 * The filters take different parameters, so the cast gives them one signature that a table can
 * use. What a row passes is therefore not checked by the compiler.
 */
const show = (name: Name, ...given: unknown[]): unknown => (filters[name] as (...all: unknown[]) => unknown)(...given)

// Keywords count when written wholly in small letters or capitals. 'Up' rounds as if nothing were
// given, and 'Week' gets the limit of a day. Values over a limit are shown as the limit, and a
// distance of 0 in whole units is raised to 1. Rounded down, 42,195 m are 42.1 km; rounded up,
// their 26.219 miles are 26.3. An altitude of −400 m is shown in metres, but its −1,312 ft fall
// below the threshold and give dashes.
test.each<[name: Name, given: unknown[], metric: string, imperial: string]>([
  ['distance', [42_195, 'day'], '42.2km', '26.2mi'],
  ['distance', [42_195, 'day', 3], '42.195km', '26.219mi'],
  ['distance', [42_195, 'day', 1, true, 'down'], '42.1', '26.2'],
  ['distance', [42_195, 'day', 1, true, 'UP'], '42.2', '26.3'],
  ['distance', [42_195, 'day', 1, true, 'Up'], '42.2', '26.2'],
  ['distance', [0, 'day'], '0.0km', '0.0mi'],
  ['distance', [-1, 'day', 3], '-,---.-km', '-,---.-mi'],
  ['distance', [null], '-,---.-km', '-,---.-mi'],
  ['distance', [1_000_000, 'year', null, true], '999.9', '621.3'],
  ['distance', [1_000_000, 'Week', 3, true], '999.999', '621.371'],
  ['distance', [1_000_000, 'day', 0, true], '1,000', '621'],
  ['distance', [1_000_000, 'week', 1, true], '1,000.0', '621.4'],
  ['distance', [0, 'total', 0, true], '1', '1'],
  ['distance', [2e9, 'TOTAL', 0, true], '999,999', '621,370'],
  ['distance', [2e9, 'total', 1, true], '999,999.9', '621,371.1'],
  ['distance', [2e9, 'month', 0, true], '99,999', '62,136'],
  ['distance', [42_195, 'day', 3, false, 'off', 'sns'], '42.195 km', '26.219 mi'],
  ['distance', [42_195, 'day', 3, true, 'off', 'Sns'], '42.195', '26.219'],
  ['pooldistance', [1500], '1,500m', '1,640yd'],
  ['pooldistance', [1500, 'total', true, 'up'], '1,500', '1,641'],
  ['pooldistance', [0.9144 * 50, 'total', true, 'down'], '45', '50'],
  ['pooldistance', [2e9, 'day', true], '999,999', '1,093,612'],
  ['pooldistance', [2e9, 'total', true, 'off', 'SNS'], '999,999,999 ', '1,093,613,297 '],
  ['pooldistance', [-1, 'day'], '---m', '---yd'],
  ['altitude', [123.4, 'normal'], '123m', '405ft'],
  ['altitude', [0, 'normal', true], '0', '0'],
  ['altitude', [-400, 'normal', true], '-400', '-,---'],
  ['altitude', [-999.6, 'normal', true], '-,---', '-,---'],
  ['altitude', [40_000, 'normal', true], '32,767', '99,999'],
  ['altitude', [0.4, 'accumulation'], '-,---m', '1ft'],
  ['altitude', [0.5, 'ACCUMULATION'], '1m', '2ft'],
  ['stride', [95.4], '95cm', '38in'],
  ['stride', [300, true], '255', '100'],
  ['stride', [0.3, true], '0', '0'],
  ['stride', [0, true], '---', '---'],
  ['pace', [300], '5:00/km', '8:03/mi'],
  ['pace', [307, true, 'sns'], '5:07 ', '8:14 '],
  ['pace', [0], '--:--/km', '--:--/mi'],
  ['pace', [0.3, true], '0:00', '0:00'],
  ['pace', [60_000, true], '999:59', '999:59'],
  ['averagepace', [0.3, true], '--:--', '--:--'],
  ['averagepace', [40_000, true], '546:07', '878:53'],
  ['averagepace', [undefined], '--:--/km', '--:--/mi'],
  ['poolpace', [100], '1:40/100 m', '1:31/100 yd'],
  ['averagepoolpace', [60_000, true, 'sns'], '546:07', '878:53'],
  ['averagepoolpace', [0.3, true], '0:00', '0:00'],
  ['speed', [10_000], '10.0km/h', '6.2mph'],
  ['speed', [40, true], '0.0', '0.0'],
  ['speed', [2e6, true], '999.9', '621.3'],
  ['speed', [0], '---.-km/h', '---.-mph'],
  ['weight', [70], '70.0kg', '154.3lb'],
  ['weight', [25, true], '30.0', '66.2'],
  ['weight', [200, true], '180.0', '396.8'],
  ['weight', [0], '--kg', '--lb'],
])('%s of %j is %j, or %j', (name, given, metric, imperial) => {
  // The same filter is asked three times with only the setting changed, which also proves that it
  // doesn't remember the system from an earlier call.
  expect(show(name, ...given)).toBe(metric)
  settings.units = UnitSystem.YARDPOND
  expect(show(name, ...given)).toBe(imperial)
  // Without a unit system the result has to be the imperial one.
  settings.units = undefined
  expect(show(name, ...given)).toBe(imperial)
})

// These don't depend on the unit system. Limits differ in kind: a body fat of 85 is lowered to
// 70.0, while a heart rate of 254.4 becomes a dash. That one is tested before rounding, since it
// would round to the 254 that is still shown. A lap time in 'hm' goes to the nearest minute and
// carries over: 329 s give 0:05, 330 s give 0:06, and 3,570 s are 59.5 minutes and so 1:00.
// timeinterval cuts off instead, leaving 3,599 s at 0:59.
test.each<[name: Name, given: unknown[], shown: unknown]>([
  ['heartrate', [120], '120bpm'],
  ['heartrate', [253.6, true], '254'],
  ['heartrate', [254.4, true], '-'],
  ['heartrate', [0.7], '-bpm'],
  ['bodyfat', [0.9], '--%'],
  ['bodyfat', [1], '1.0%'],
  ['bodyfat', [85, true], '70.0'],
  ['vo2max', [0, true], '--'],
  ['vo2max', [999.9, true], '--'],
  ['vo2max', [45.15, true], '45.2'],
  ['pitch', [0.3], '0/min'],
  ['pitch', [0, true], '-'],
  ['pitch', [12_000, true], '9,999'],
  ['strokerate', [0.4], '-/min'],
  ['strokerate', [0.6, true], '1'],
  ['strokerate', [2e6, true], '999,999'],
  ['strokecount', [150_000, true], '99,999'],
  ['swolf', [30.2], '31'],
  ['swolf', [31], '31'],
  ['swolf', [-0.5], '-'],
  ['swolf', [undefined], '-'],
  ['trainingEffect', [2.55], '2.6'],
  ['trainingEffect', [7], '5.0'],
  ['trainingEffect', [0], '0.0'],
  ['trainingEffect', [-1], '-.-'],
  ['poolsize', [25, PoolSizeUnit.METRE], '25'],
  ['poolsize', [50, PoolSizeUnit.POUND], '55'],
  ['poolsize', [22.86, PoolSizeUnit.POUND], '25'],
  ['poolsize', [0.5], '-'],
  ['poolsize', [null], '-'],
  ['poolsize', [1200, PoolSizeUnit.METRE], '999'],
  ['poolsize', [1200, PoolSizeUnit.POUND], '-'],
  ['steps', [1234.5, 'day'], '1,235 steps'],
  ['steps', [0, 'day', true], '0'],
  ['steps', [-0.4], '--- steps'],
  ['steps', [150_000, 'total', true], '99,999'],
  ['steps', [150_000, 'WEEK', true], '150,000'],
  ['steps', [12_345_678, 'month', true], '9,999,999'],
  ['calorie', [2345.4], '2,345 kcal'],
  ['calorie', [-0.4, 'day', true], '0'],
  ['calorie', [-2, 'day', true], '---'],
  ['calorie', [123_456, 'Week', true], '99,999'],
  ['remaindays', [-1], '1'],
  ['remaindays', [12.5], '13'],
  ['remaindays', [1500], '999'],
  ['remaindays', [null], '-'],
  ['duration', [-1500], '-999'],
  ['laptime', [3725], '1:02:05'],
  ['laptime', [0], '0:00:00'],
  ['laptime', [-1], '--:--:--'],
  ['laptime', [4e6, 'hms'], '999:59:59'],
  ['laptime', [4e6, null, 'total'], '1111:06:40'],
  ['laptime', [4e7, 'hms', 'TOTAL'], '9999:59:59'],
  ['laptime', [329, 'hm'], '0:05'],
  ['laptime', [330, 'hm'], '0:06'],
  ['laptime', [3570, 'HM'], '1:00'],
  ['laptime', [null, 'hm'], '0:00'],
  ['laptime', [3725, 'ms'], '62:05'],
  ['laptime', [65, 'ms'], '01:05'],
  ['laptime', [75, 's'], '75'],
  ['timeinterval', [27_000.9], '7:30'],
  ['timeinterval', [3599], '0:59'],
  ['timeinterval', [400_000, 'day'], '99:59'],
  ['timeinterval', [400_000, 'week'], '111:06'],
  ['timeinterval', [-1], '--:--'],
  ['leftpad', [7], '007'],
  ['leftpad', [12_345, 4], '2345'],
  ['leftpad', ['XXXX', 4], 'XXXX'],
  ['deviceName', ['T-20'], 'T-20'],
  ['deviceName', [null], null],
  ['pairingDevice', ['RK 123'], '123'],
  ['pairingDevice', ['RK'], 'RK watch'],
  ['pairingDevice', ['RK 1234'], 'RK watch'],
  ['pairingDevice', ['Velmora T-60 0815'], '0815'],
  ['pairingDevice', ['Velmora GPS T-60 0815'], '0815'],
  ['pairingDevice', ['Velmora T-60'], ''],
  ['pairingDevice', [null], ''],
])('%s of %j is %j', (name, given, shown) => expect(show(name, ...given)).toBe(shown))

// The upper limit is one temperature in both units: 120 becomes 99.9 °C, and 99.9 × 1.8 + 32 is
// 211.8 °F. The lower one is not, as −100 °C gives dashes but its −147.8 °F are shown. A value
// that rounds to zero loses its minus sign.
test.each([
  [25.04, '25.0°C', '77.1°F'],
  [0, '0.0°C', '32.0°F'],
  [-0.04, '0.0°C', '31.9°F'],
  [-100, '--.-°C', '-147.8°F'],
  [-150, '--.-°C', '--.-°F'],
  [120, '99.9°C', '211.8°F'],
  [null, '--.-°C', '--.-°F'],
])('%d degrees are %j or %j, whatever the other units', (celsius, cent, fahr) => {
  // The units stay metric throughout, so Fahrenheit here can come only from the temperature
  // setting.
  settings.temperature = TemperatureId.FAHR
  expect(filters.temperature(celsius)).toBe(fahr)
  settings.temperature = TemperatureId.CENT
  expect(filters.temperature(celsius)).toBe(cent)
})

// Seconds are dropped, and a time past the end of the day is held at 23:59. A text without a colon
// gives an empty text, as null does, and not dashes.
test.each([
  ['07:05', '7:05', '7:05 am'],
  ['00:00', '0:00', '12:00 am'],
  ['12:30', '12:30', '12:30 pm'],
  ['24:30', '23:59', '11:59 pm'],
  ['07:30:15', '7:30', '7:30 am'],
  ['0705', '', ''],
  [null, '', ''],
])('the clock shows %j as %j or %j', (text, full, twelve) => {
  settings.timeStyle = TimeStyle.TWELVE_TENSE
  expect(filters.timepoint(text)).toBe(twelve)
  settings.timeStyle = TimeStyle.FULL_TENSE
  expect(filters.timepoint(text)).toBe(full)
})

test('each language writes numbers and times in its own way', async () => {
  // Two places have to agree on the language: the stub answers getLanguage from settings, while
  // decimalPoint asks the translation module. The texts are made only after changeLanguage has
  // finished.
  const inLanguage = async (language: LanguageCode) => {
    settings.language = language
    await changeLanguage(language)
    return [
      filters.distance(1_234_500, 'week'),
      filters.distance(null),
      filters.pooldistance(999_999_999, 'total', true),
      filters.speed(10_000, true),
      filters.steps(12_345_678, 'month'),
      filters.laptime(3725),
      filters.laptime(7200, 'hm'),
      filters.laptime(3725, 'ms'),
      filters.pace(307),
    ]
  }
  // French changes the marks inside the dashes too, so an absent distance has the same shape as a
  // present one.
  const shown = await inLanguage('fr-CA')
  expect(shown).toEqual([
    '1 234,5km',
    '- ---,-km',
    '999 999 999',
    '10,0',
    '9 999 999 pas',
    '1:02:05',
    '2:00',
    '62:05',
    '5:07/km',
  ])
  // Times get minute and second marks here, and 'hm' keeps the minute mark although no seconds
  // follow. Numbers are grouped as in English.
  expect(await inLanguage('ja')).toEqual([
    '1,234.5km',
    '-,---.-km',
    '999,999,999',
    '10.0',
    '9,999,999歩',
    `1:02'05"`,
    `2:00'`,
    `62'05"`,
    `5'07"/km`,
  ])
  // The time marks are those of Japanese, but the kilometre is translated, also within the pace.
  expect(await inLanguage('zh-TW')).toEqual([
    '1,234.5公里',
    '-,---.-公里',
    '999,999,999',
    '10.0',
    '9,999,999 步',
    `1:02'05"`,
    `2:00'`,
    `62'05"`,
    `5'07"/公里`,
  ])
})

test('a day of another year has its year, as the user writes it', () => {
  // Luxon takes the current year when none is given, so this day is in this year whenever the test
  // runs.
  const day = DateTime.fromObject({ month: 6, day: 9 })
  // The weekday of 9 June changes from year to year, so the expected text is worked out from the
  // same date.
  expect(filters.day(day)).toBe(day.toFormat("ccc, d 'June'"))
  expect(filters.day(day.set({ year: 2023 }))).toBe('09/06/2023')
})
