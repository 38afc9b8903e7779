/*
 * Renders the component to a string, without a browser, and checks that the unit begins after the
 * number, even where dashes stand for its digits.
 */
import { expect, test } from 'vitest'
import { createSSRApp } from 'vue'
import { renderToString } from 'vue/server-renderer'
import MeasureText from './MeasureText.vue'

test.each([
  ['8.42km', '8.42<small>km</small>'],
  ['25.0°C', '25.0<small>°C</small>'],
  ['--.-%', '--.-<small>%</small>'],
])('the unit of %s is smaller, and whole', async (text, expected) => {
  expect(await renderToString(createSSRApp(MeasureText, { text }))).toContain(expected)
})
