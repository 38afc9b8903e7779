/*
 * Opens each kind of picker and plays the user on the modal that appears. The request handed to
 * the selector is spelled out as one line of text, so a test can compare all columns at a glance,
 * and an answer is then given by the texts of the wanted rows. Both helpers look at the newest
 * open modal, so a picker must be opened before either is used. What counts in the end is what the
 * callback hears.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { DateTime, formatDate, parseDate } from '@/base/dates'
import { openModals, type Modal } from '@/base/modals'
import { changeLanguage, translate } from '@/base/translation'
import { TimeStyle } from '@/domain/entity/constant/settings'
import { CustomPickerServiceImplement } from './CustomPickerServiceImplement'
import type { Selector } from './showSelector'

const pickers = new CustomPickerServiceImplement()
const selector = () => (openModals.at(-1) as Modal<Selector>).values
// Modals are shared by all tests, and a confirmed answer isn't relied on to close its own.
afterEach(() => openModals.forEach((modal) => modal.close()))

/** "_" is an empty column, "30..40@1" a wheel from 30 to 40 that stands at its second row. */
function columns(): string {
  // A column with a single row is a fixed text or an empty place and is shown without a position;
  // the position after "@" is the index of the row, not its value.
  const { items, defaultValueIndexes } = selector().request
  return items
    .map(([rows], place) => {
      const texts = rows.map(({ text }) => (text === ' ' ? '_' : text))
      return texts.length > 1 ? `${texts[0]}..${texts.at(-1)}@${defaultValueIndexes[place]}` : texts[0]
    })
    .join(' ')
}

/** Turns the wheels to the rows with these texts; the selector may answer with numbers or with their texts. */
function choose(...texts: string[]): void {
  // Texts are used up from left to right, one for each wheel with several rows. Columns with a
  // single row answer with index 0 and take no text, so a wheel that has shrunk to one row must be
  // left out by the caller.
  const { request, confirm } = selector()
  const wanted = [...texts]
  const answer = request.items.map(([rows]) => {
    const index = rows.length > 1 ? rows.findIndex(({ text }) => text === wanted[0]) : 0
    if (rows.length > 1) wanted.shift()
    return { index: String(index) }
  })
  confirm(answer)
}

// Only the sign between the wheels follows the language: 2.5 still stands at row 2 of the whole
// numbers and row 5 of the tenths. The language holds for the whole module, hence the change back
// at the end.
test('a wheel for decimals has the comma of the language', async () => {
  await changeLanguage('fr-CA')
  pickers.decimalUnit(0, 3, 0.1, 'km', 2.5, () => {})
  expect(columns()).toBe('_ _ _ 0..3@2 , 0..9@5 km _ _')
  await changeLanguage('en')
})

// 13:05 becomes the second half of the day, hour 1 and minute 5. Hours run from 0 to 11 here, so
// the first half with 0 and 15 comes back as "00:15".
test('whoever writes the half of the day first also chooses it first', async () => {
  await changeLanguage('ja')
  const done = vi.fn()
  pickers.timeOfDay('13:05', TimeStyle.TWELVE_TENSE, done)
  expect(columns()).toBe('_ 午前..午後@1 0..11@1 : 00..59@5 _')
  choose('午前', '0', '15')
  expect(done).toHaveBeenCalledWith('00:15')
  await changeLanguage('en')
})

/**
 * Lets the table below write H, M and S for units whose words depend on the language.
 */
const units: Readonly<Record<string, string>> = {
  H: 'STR_DEVSET_UNIT_HOURS_PICKER',
  M: 'STR_DEVSET_UNIT_MINUTES_PICKER',
  S: 'STR_DEVSET_UNIT_SECONDS_PICKER',
}

/**
 * A row of the table holds its title, the call, the columns expected at first, the texts to choose
 * and the arguments that the callback must get. Most pickers pass one value; mmss and hhmm pass
 * two, so 2 and "05" arrive as 2 and 5.
 */
type Open = (on: CustomPickerServiceImplement, done: (...result: unknown[]) => void) => void
// Steps decide the rows: 1 to 9 by 3 gives 1, 4 and 7, and 1237 by 5 stands at 1, 2, 3 and 5. mmss
// and hhmm start from seconds, so 125 is 2:05 and 5400 is 1:30. lap, time and time24 instead write
// both parts as one number, the first times 100 plus the second: 1205 is 12 and 05, 5 is five past
// midnight. The wheels for a height keep the last four digits, so 12345 shows 2345. Longer units
// leave fewer empty columns at the sides.
test.each<[string, Open, string, string[], unknown[]]>([
  ['integer', (on, done) => on.integer(30, 40, 10, 35, done), '_ _ 30..40@0 _ _', ['40'], [40]],
  ['an uneven range', (on, done) => on.integer(1, 9, 3, 4, done), '_ _ 1..7@1 _ _', ['7'], [7]],
  ['integerUnit', (on, done) => on.integerUnit(0, 9, 1, 'min', 3, done), '_ _ 0..9@3 min _ _', ['9'], [9]],
  ['decimal', (on, done) => on.decimal(0.5, 3, 0.1, 2.5, done), '_ _ 1..3@1 . 0..9@5 _ _', ['1', '0'], [1]],
  [
    'decimalUnit',
    (on, done) => on.decimalUnit(0.5, 3, 0.5, 'km', 2.5, done),
    '_ _ _ 0..3@2 . 0..5@1 km _ _',
    ['3', '5'],
    [3.5],
  ],
  [
    'with a longer unit',
    (on, done) => on.decimalUnit(0, 3, 0.1, 'mile', 3, done),
    '_ _ 0..3@3 . 0..9@0 mile _',
    ['3', '0'],
    [3],
  ],
  [
    'with a long unit',
    (on, done) => on.decimalUnit(0, 3, 0.1, 'metres', 3, done),
    '_ 0..3@3 . 0..9@0 metres _',
    ['2', '9'],
    [2.9],
  ],
  [
    'hundredths',
    (on, done) => on.secondDecimalPlaceUnit(0, 3, 0.05, 'km', 1.5, done),
    '_ _ _ 0..3@1 . 00..95@10 km _ _',
    ['1', '05'],
    [1.05],
  ],
  ['speed', (on, done) => on.speed(0, 2, 0.1, 'km/h', 1.8, done), '_ _ _ 0..2@1 . 0..9@8 km/h _ _', ['2', '1'], [2.1]],
  [
    'digits in fives',
    (on, done) => on.integerSplitDigitsPicker(0, 1500, 5, 'm', 1237, done),
    '_ _ 0..1@1 0..9@2 0..9@3 0..5@1 m _',
    ['1', '2', '3', '5'],
    [1235],
  ],
  [
    'few digits',
    (on, done) => on.integerSplitDigitsPicker(0, 99, 1, 'm', 7, done),
    '_ _ _ _ 0..9@0 0..9@7 m _',
    ['0', '4'],
    [4],
  ],
  ['mmss', (on, done) => on.mmss(0, 3600, 5, 125, done), '_ _ _ 0..60@2 M 00..55@1 S _ _ _', ['2', '05'], [2, 5]],
  ['mmss in minutes', (on, done) => on.mmss(60, 600, 60, 120, done), '_ _ _ 1..10@1 M 00 S _ _ _', ['7'], [7, 0]],
  ['a pace', (on, done) => on.mmss(0, 600, 1, 45, done, ''), '_ _ 0..10@0 M 00..59@45 S  _', ['4', '30'], [4, 30]],
  ['ss', (on, done) => on.ss(5, 59, 1, 9, done), '_ _ 5..59@4 S _ _', ['6'], [6]],
  ['hhmm', (on, done) => on.hhmm(0, 86400, 300, 5400, done), '_ 0..24@1 H 00..55@6 M _', ['24', '00'], [24, 0]],
  ['hhmm below an hour', (on, done) => on.hhmm(0, 1800, 300, 900, done), '_ 0 H 00..30@3 M _', ['30'], [0, 30]],
  [
    'lap',
    (on, done) => on.lap(0, 99, 5, ['min', 's'], 1205, done),
    '_ _ _ 0..99@12 min 00..55@1 s _ _ _',
    ['12', '05'],
    [1205],
  ],
  [
    'midnight',
    (on, done) => on.time(1, 12, 1, ['AM', 'PM', ':'], 0, done),
    '_ 1..12@11 : 00..59@0 AM..PM@0 _',
    ['12', '05', 'AM'],
    [5],
  ],
  [
    'noon',
    (on, done) => on.time(1, 12, 1, ['AM', 'PM', ':'], 1200, done),
    '_ 1..12@11 : 00..59@0 AM..PM@1 _',
    ['12', '30', 'PM'],
    [1230],
  ],
  [
    'afternoon',
    (on, done) => on.time(1, 12, 1, ['AM', 'PM', ':'], 1305, done),
    '_ 1..12@0 : 00..59@5 AM..PM@1 _',
    ['11', '59', 'PM'],
    [2359],
  ],
  ['time24', (on, done) => on.time24(0, 23, 1, [':'], 5, done), '_ 0..23@0 : 00..59@5 _', ['7', '30'], [730]],
  [
    'altitude',
    (on, done) => on.altitude(0, 0, 0, 'm', -120, done),
    '_ _ -..+@0 0..9@0 0..9@1 0..9@2 0..9@0 m _',
    ['-', '0', '0', '0', '0'],
    [0],
  ],
  [
    'a height beyond its wheels',
    (on, done) => on.altitude(0, 0, 0, 'm', 12345, done),
    '_ _ -..+@1 0..9@2 0..9@3 0..9@4 0..9@5 m _',
    ['-', '0', '1', '2', '0'],
    [-120],
  ],
])('%s', (_, open, shown, texts, result) => {
  const done = vi.fn()
  open(pickers, done)
  // Replaces the letters only where they stand alone, so "AM..PM" keeps its M.
  expect(columns()).toBe(shown.replace(/\b[HMS]\b/g, (unit) => translate(units[unit])))
  choose(...texts)
  // Compares the whole list of calls, so a callback that ran twice would fail as well.
  expect(done.mock.calls).toEqual([result])
})

// 35 lies between the rows 30 and 40: the wheel starts at index 0, while the default item for that
// column still says "35".
test('the selector is told what it shows, and what stands there at first though it is no row', () => {
  pickers.integer(30, 40, 10, 35, () => {})
  expect(selector().request).toEqual({
    items: [
      [[{ text: ' ', value: ' ' }]],
      [[{ text: ' ', value: ' ' }]],
      [
        [
          { text: '30', value: 30 },
          { text: '40', value: 40 },
        ],
      ],
      [[{ text: ' ', value: ' ' }]],
      [[{ text: ' ', value: ' ' }]],
    ],
    defaultValueIndexes: [0, 0, 0, 0, 0],
    defaultItems: { 0: ' ', 1: ' ', 2: '35', 3: ' ', 4: ' ' },
    positiveButtonText: translate('STR_DEVSET_BUTTON_OK'),
    negativeButtonText: translate('STR_DEVSET_BUTTON_CANCEL'),
    displayKey: 'text',
  })
})

// The two empty columns on the left are on show but have no entry in the result. Fixed texts
// return unchanged in their place, and each wheel gives the caller's own value with the index of
// its row.
test('wheels of the caller’s own: one entry for each of its columns', () => {
  const done = vi.fn()
  const options = ['Run', 'Bike'].map((text) => ({ text, value: { sport: text } }))
  pickers.custom([{ options, selectedIndex: 1 }, 'in', { options, selectedIndex: 0 }], done, { leftPad: 2 })
  expect(columns()).toBe('_ _ Run..Bike@1 in Run..Bike@0')
  choose('Run', 'Bike')
  expect(done).toHaveBeenCalledWith([
    { value: { sport: 'Run' }, index: 0 },
    'in',
    { value: { sport: 'Bike' }, index: 1 },
  ])
})

test('a chosen time is today’s, and who cancels chooses nothing', () => {
  const done = vi.fn()
  pickers.timeWithDate(DateTime.local(2012, 2, 3, 13, 5), done)
  // Dismissing must not reach the callback; the count of one call at the end covers both pickers.
  openModals.at(-1)!.dismiss()
  pickers.time24WithDate(parseDate('2012-02-03T13:05:00-05:00')!, done)
  // The given time carries its own offset, and its hour 13 is the row where the wheel must stand.
  expect(columns()).toContain('0..23@13')
  choose('7', '30')
  expect(done).toHaveBeenCalledTimes(1)
  // The picker was opened with a day in 2012, but only hour and minute are chosen: the result has
  // the current date, with seconds and milliseconds at zero.
  expect(formatDate(done.mock.calls[0][0] as DateTime, 'YYYY-MM-DD HH:mm:ss.SSS')).toBe(
    `${formatDate(DateTime.local(), 'YYYY-MM-DD')} 07:30:00.000`,
  )
})
