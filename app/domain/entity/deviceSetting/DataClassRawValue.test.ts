/*
 * Checks the conversions in which one raw cell and its named neighbours depend on each other,
 * chosen by the number in `dynamicConvert`. Each case builds a layout with a single such cell,
 * puts the values into a store, runs one direction and reads the store again. In the large table,
 * input spreads the raw value over the neighbours and output builds it anew from them. Times of
 * day go the other way round.
 */
import { expect, test } from 'vitest'
import { defaultEntitiy } from './cellFormats'
import { DataClassFormatVo } from './DataClassFormatVo'
import { DataClassKeyValueStore } from './DataClassKeyValueStore'
import { dataClassRawValueList } from './DataClassRawValue'

type Values = Record<string, number>

/** Converts the cell "raw", beside which the others stand, and gives what they hold then. */
function convert(direction: 'input' | 'output', dynamicConvert: number, raw: number, others: Values): Values {
  const cell = { ...defaultEntitiy.DataCellFormatInterface(), key: 'raw', dynamicConvert }
  // It serves both as the layout and as the header that asks for it, so the two always agree on
  // class and index.
  const layout = {
    classId: 1,
    index: 0,
    headerByteSize: 1,
    addKey: '',
    addDataCellListBinarySize: 0,
    addDataMaxCount: 0,
  }
  const formats = new DataClassFormatVo([{ ...layout, headerDataCellList: [cell], addDataCellList: [] }], [layout])
  // All values share place 3. A converter that looked for neighbours at place 0 would read empty
  // texts, and what it set there would be lost, since the store never adds entries.
  const store = new DataClassKeyValueStore(
    // A record further down has its own neighbours.
    Object.entries({ raw, ...others }).map(([key, value]) => ({ classId: 1, index: 0, arrayIndex: 3, key, value })),
  )
  dataClassRawValueList[direction].oneTimeConvert(formats, store)
  return Object.fromEntries(store.getAll().map(({ key, value }) => [key, Number(value)]))
}

const [startHour, startMinute] = ['dailyActivity.sleep.startTime.hour', 'dailyActivity.sleep.startTime.minute']
const [finishHour, finishMinute] = ['dailyActivity.sleep.finishTime.hour', 'dailyActivity.sleep.finishTime.minute']
const isOn = 'systemSetting.summerTime.onOff'
const zone = 'systemSetting.timeZone.time'
const type = 'measure.individual.target.type'

// A row holds the title, the conversion, the raw value, the neighbours after input and the raw
// value after output. Days are bits from Monday up: 65 is 1 for Monday plus 64 for Sunday, and 255
// comes back as 127 because the eighth bit is no day. Output writes the summer shift that belongs
// to the zone: at 42 quarters of an hour it is 2 quarters, at 630 minutes it is 30 minutes.
test.each<[string, number, number, Values, number]>([
  [
    'days of an alarm',
    100,
    65,
    { 'wakeUpAlarm1.date.monday': 1, 'wakeUpAlarm1.date.friday': 0, 'wakeUpAlarm1.date.sunday': 1 },
    65,
  ],
  [
    'a bit that is no day',
    104,
    255,
    Object.fromEntries(
      ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'].map((day) => [
        `wakeUpAlarm5.date.${day}`,
        1,
      ]),
    ),
    127,
  ],
  ['notices', 130, 255, { 'smartphoneEvent.event.onOff': 1 }, 255],
  ['kilometres by any other code', 131, 0, { 'systemSetting.unit.distance': 0 }, 1],
  ['miles', 131, 2, { 'systemSetting.unit.distance': 1 }, 2],
  ['24 hours', 132, 2, { 'systemSetting.time12or24': 1 }, 2],
  ['the time zone set by hand', 39, 2, { 'systemSetting.timeZone.method.onOff': 0 }, 2],
  [
    'the metronome',
    92,
    180,
    { 'measure.individual.metronome.onOff': 1, 'measure.individual.metronome.value': 180 },
    180,
  ],
  ['no metronome', 92, 0, { 'measure.individual.metronome.onOff': 0 }, 0],
  ['the range of a pace', 30, 90, { 'targetPace.range.onOff': 1, 'targetPace.range.time': 90 }, 90],
  ['a race by time', 81, 1500, { 'race.method': 1, 'race.value.time': 1500 }, 1500],
  ['a warning by distance', 80, 256, { 'race.alarm.method': 1, 'race.alarm.value.distance': 256 }, 256],
  ['a goal of time', 91, 600, { [type]: 3, 'measure.individual.target.type.time.param2': 600 }, 600],
  ['what a goal has no use for', 90, 7, { [type]: 3 }, 0],
  ['what belongs to an unknown goal', 90, 7, { [type]: 6 }, 7],
  [
    'the pace of a sprint',
    70,
    5000,
    { 'interval.sprint.target.type': 2, 'interval.sprint.target.value.pace': 5000 },
    5000,
  ],
  ['a sprint by heart rate, which has no range', 72, 9, { 'interval.sprint.target.type': 1 }, 9],
  ['summer on Lord Howe Island', 38, 4, { [isOn]: 1, [zone]: 42 }, 2],
  ['summer elsewhere', 38, 2, { [isOn]: 1, [zone]: 9 }, 4],
  ['the same for older watches', 37, 60, { [isOn]: 1, [zone]: 630 }, 30],
])('%s', (_, dynamicConvert, raw, shown, again) => {
  // These decide what the raw value means, so they must stand in the store before input runs. All
  // other neighbours start at 0, which shows that input really fills them.
  const selectors = new Set(['race.method', 'race.alarm.method', type, 'interval.sprint.target.type', zone])
  const fresh = Object.fromEntries(Object.entries(shown).map(([key, value]) => [key, selectors.has(key) ? value : 0]))
  expect(convert('input', dynamicConvert, raw, fresh)).toEqual({ raw, ...shown })
  expect(convert('output', dynamicConvert, raw, shown).raw).toBe(again)
})

test('a time of day is one number, and sleep that is switched off begins and ends at midnight', () => {
  const [on, off] = [1, 0].map((value) => ({ 'dailyActivity.sleep.onOff': value, [startHour]: 7, [startMinute]: 5 }))
  // Hours count as hundreds: 7 * 100 + 5 is 705, and 2359 splits into 23 and 59.
  expect(convert('input', 140, 0, on).raw).toBe(705)
  expect(convert('output', 140, 2359, on)).toMatchObject({ [startHour]: 23, [startMinute]: 59 })
  expect(convert('output', 140, 2359, off)).toMatchObject({ [startHour]: 0, [startMinute]: 0 })
  const sleep = { [startHour]: 7, [startMinute]: 15, [finishHour]: 7, [finishMinute]: 15 }
  // Sleep counts as switched on only if its start and finish differ; one minute is enough. The raw
  // value starts as the opposite of what is expected, so it has to be written.
  expect(convert('input', 142, 1, sleep).raw).toBe(0)
  expect(convert('input', 142, 0, { ...sleep, [finishMinute]: 16 }).raw).toBe(1)
})

test.each([
  [1, 0, 2],
  [0, 0, 1],
  [0, 1, 0],
])('laps with timing %i and method %i are of type %i', (timing, method, lapType) => {
  // The 9 is none of the expected types, so a cell left untouched would fail. Timing 1 gives type
  // 2; with timing 0 the method decides between 1 and 0.
  expect(convert('input', 160, 9, { 'lap.timing': timing, 'lap.method': method }).raw).toBe(lapType)
})
