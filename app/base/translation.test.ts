/*
 * Runs lookup, filling and number format against the locale tables. The chosen language is state
 * of the module, so it carries over from one test to the next.
 */
import { afterAll, expect, test } from 'vitest'
import { changeLanguage, translate, translateMarkup } from './translation'

afterAll(() => changeLanguage('en'))

test('texts come in the chosen language; what is no key stays as it is', async () => {
  await changeLanguage('ja')
  expect(translate('BTN_BACK')).toBe('戻る')
  await changeLanguage('en')
  expect(translate('BTN_BACK')).toBe('Back')
  expect(translate('Your run: 50% {{done}}')).toBe('Your run: 50% {{done}}')
  // An inherited property of the table object must not pass for a key.
  expect(translate('constructor')).toBe('constructor')
  expect(translate(null)).toBe('')
})

test('what is filled into markup stays text', () => {
  const values = { deviceName: '<img src=x onerror=alert(1)> $& {{deviceName}}' }
  // Filled-in text is neither expanded as a replacement pattern nor searched for places again.
  expect(translate('Found {{deviceName}}', values)).toBe(`Found ${values.deviceName}`)
  expect(translateMarkup('<b>{{ deviceName }}</b>', values)).toBe(
    '<b>&lt;img src=x onerror=alert(1)&gt; $&amp; {{deviceName}}</b>',
  )
})

test('numbers that are filled in have the decimal point of the language', async () => {
  // A version given as a string keeps its point.
  const say = () => translate('{{least}} – {{most}} v{{version}}', { least: 0.01, most: 99.5, version: '1.2' })
  expect(say()).toBe('0.01 – 99.5 v1.2')
  await changeLanguage('fr-CA')
  expect(say()).toBe('0,01 – 99,5 v1.2')
})
