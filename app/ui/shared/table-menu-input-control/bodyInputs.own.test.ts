/*
 * Tests the height and weight inputs through what a page has of them: the texts of the fields, the
 * message and the values handed out. The helper open makes a controller on a small page object and
 * shows the first value, and type enters texts as a user would. The tables then cover showing a
 * value, entering one, and the limits in both systems; the last test changes the units in between.
 */
import { beforeAll, expect, test } from 'vitest'
import { changeLanguage } from '@/base/translation'
import { UnitSystem } from '@/domain/entity/constant/settings'
import type { BodyInputBindings, BodyInputController } from './BodyInputController'
import { SettingBodyHeightInputController } from './SettingBodyHeightInputController'
import { SettingBodyWeightInputController } from './SettingBodyWeightInputController'

const { METRIC, YARDPOND } = UnitSystem
// The messages are compared word for word, so the language has to be set before the first test.
beforeAll(() => changeLanguage('en'))

function open(Class: new (bindings: BodyInputBindings) => BodyInputController, value: number | null, unit: UnitSystem) {
  const page = { in: value, unitSystem: unit, message: null as string | null, out: [] as (number | null)[] }
  // The getters read the page object at each access, so a test can change the units after the
  // controller is made.
  const vm = new Class({
    get in() {
      return page.in
    },
    get unitSystem() {
      return page.unitSystem
    },
    outAction: (entered) => page.out.push(entered),
    showResult: (message) => (page.message = message),
  })
  vm.inChanged()
  const texts = () => vm.fields.map(({ model }) => model.text)
  // Every field reports as soon as it is filled. Two fields therefore give two entries, the first
  // with the old inches: from 180 cm, typing 5 and 7 reports 5 ft 11 in and then 5 ft 7 in. This
  // is why the height tests look at the last entry.
  const type = (...entered: string[]) =>
    vm.fields.forEach(({ model, typed }, index) => {
      model.typed = entered[index]
      typed()
    })
  return { page, vm, texts, type }
}

// Inches are rounded to whole ones, which matters at the edge: 240 cm are 94.5 inches and show as
// 7 ft 10 in, while 241 cm are 94.9 and show as 7 ft 11 in, one too many.
test.each<[number | null, UnitSystem, string[], string | null]>([
  [null, METRIC, [''], 'Height: please enter a value'],
  [170.18, METRIC, ['170.2'], null],
  [100, YARDPOND, ['3', '3'], 'Inches: from 4 to 11'],
  [101.6, YARDPOND, ['3', '4'], null],
  [240, YARDPOND, ['7', '10'], null],
  [241, YARDPOND, ['7', '11'], 'Inches: from 0 to 10'],
])('a height of %s in the %s shows %j: %s', (height, unit, shown, message) => {
  const { page, texts } = open(SettingBodyHeightInputController, height, unit)
  expect(texts()).toEqual(shown)
  expect(page.message).toBe(message)
  // Showing a value is no entry, even when it brings up a message.
  expect(page.out).toEqual([])
})

// A number that breaks a limit is still handed out, together with its message; a text that is no
// number is handed out as null.
test.each<[UnitSystem, string[], number | null, string | null]>([
  [METRIC, ['170,5'], 170.5, null],
  [METRIC, ['１７０'], 170, null],
  [METRIC, ['170.'], 170, null],
  [METRIC, ['99.9'], 99.9, 'Height: from 100 to 240'],
  [METRIC, ['170.55'], 170.55, 'Height: no more than 5 characters'],
  [METRIC, ['tall'], null, 'Height: please enter a number'],
  [YARDPOND, ['5', '7'], 170.18, null],
  [YARDPOND, ['5', ''], 152.4, null],
  [YARDPOND, ['3', ''], 91.44, 'Inches: from 4 to 11'],
  [YARDPOND, ['', '7'], 17.78, 'Feet: from 3 to 7'],
  [YARDPOND, ['5.5', '0'], 167.64, 'Height: whole numbers only'],
  [YARDPOND, ['', ''], null, 'Height: please enter a value'],
])('a height in the %s entered as %j is %s cm: %s', (unit, entered, height, message) => {
  const { page, type } = open(SettingBodyHeightInputController, 180, unit)
  type(...entered)
  expect(page.out.at(-1)).toBe(height)
  expect(page.message).toBe(message)
})

// 1234.5 has six characters, so its length is named before its range. 61.55 has five and gets as
// far as the check of decimals.
test.each<[UnitSystem, string, number | null, string | null]>([
  [METRIC, '61.5', 61.5, null],
  [METRIC, '1234.5', 1234.5, 'Weight: no more than 5 characters'],
  [METRIC, '61.55', 61.55, 'Weight: too many decimals, 1 at most'],
  [YARDPOND, '66.2', 30.03, null],
  [YARDPOND, '396.8', 179.99, null],
  [YARDPOND, '66.1', 29.98, 'Weight: from 66.2 to 396.8'],
])('a weight in the %s entered as %s is %s kg: %s', (unit, entered, weight, message) => {
  const { page, type } = open(SettingBodyWeightInputController, 60, unit)
  type(entered)
  expect(page.out).toEqual([weight])
  expect(page.message).toBe(message)
})

test('other units show the same measure, and nobody is told of an entry', () => {
  const { page, vm, texts, type } = open(SettingBodyHeightInputController, 180, YARDPOND)
  type('5', '7')
  page.unitSystem = METRIC
  vm.unitSystemChanged()
  expect(texts()).toEqual(['170.2'])
  expect(page.out.at(-1)).toBe(170.18)
  // A stored weight can fail without being touched: 30 kg show as 66.1 pounds, and the minimum is
  // 66.2.
  const weight = open(SettingBodyWeightInputController, 30, YARDPOND)
  expect([weight.texts(), weight.page.message]).toEqual([['66.1'], 'Weight: from 66.2 to 396.8'])
})
