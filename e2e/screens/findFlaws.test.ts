/*
 * Holds both finders to small examples, some with a flaw and some that only resemble one. Layouts
 * are drawn in a real browser, because findFlaws measures boxes; findWrongTexts gets plain
 * strings. The comparisons are exact, so a false alarm fails a test just like a missed flaw.
 */
import { expect, test } from 'vitest'
import { useBrowser } from '../browser'
import { findFlaws } from './findFlaws'
import { findWrongTexts } from './findWrongTexts'

const open = useBrowser()

test('what is wrong with how a page stands there is found, and nothing else', async () => {
  const page = await open()
  // The phone would miss what the next pages don't have.
  await page.goto('about:blank')
  const look = async (body: string) => {
    await page.setContent(`<body style="margin: 0; font: 16px/24px sans-serif">${body}`)
    // Only the kind of flaw is kept, the part before the colon.
    return (await page.evaluate(findFlaws)).flaws.map((flaw) => flaw.slice(0, flaw.indexOf(':')))
  }
  const long = 'A sentence that needs more than one line'
  const box = (style: string) => `<p style="margin: 0; width: 90px; ${style}">${long}</p>`
  expect(await look(box(''))).toEqual([])
  // 24 pixels hold one line of this font, while the sentence needs several at a width of 90.
  expect(await look(box('height: 24px; overflow: hidden'))).toEqual(['Cut off'])
  expect(await look(box('white-space: nowrap; overflow: hidden; text-overflow: ellipsis'))).toEqual(['Cut off'])
  // The same height, but it scrolls: nothing is lost, and the hidden lines don't count as lying
  // over the text below.
  expect(await look(box('height: 24px; overflow: auto') + 'Below the list')).toEqual([])
  expect(await look(box('') + '<b style="position: absolute; top: 4px; left: 9px">Over it</b>')).toEqual(['Overlap'])
  expect(await look(`<div style="width: 2000px">${long}</div>`)).toEqual(['Too wide'])
  expect(await look(`<div style="white-space: nowrap; margin-left: 900px">${long}</div>`)).toEqual([
    'Cut off',
    'Too wide',
  ])
  expect(await look('<img src="/nowhere.png">')).toEqual(['No picture'])
  // Behind a dialog nothing counts.
  expect(await look(`${box('height: 24px; overflow: hidden')}<dialog open>Well</dialog>`)).toEqual([])
})

test('a reader is told of keys, gaps and other languages', () => {
  // Takes the quoted text out of each message, without its closing mark.
  const wrong = (language: string, ...texts: string[]) =>
    findWrongTexts(texts, language).map((flaw) => flaw.slice(flaw.indexOf('“') + 1, -1))
  const unfinished = ['BTN_OK', 'STR_NOT-001', 'PAIRED-001', 'Hello {{name}}', 'NaN km', 'undefined']
  expect(wrong('en', ...unfinished, 'RK-200', 'GPS')).toEqual(unfinished)
  expect(wrong('en', 'Cancel', 'キャンセル')).toEqual(['キャンセル'])
  // Cancel is a foreign word here, while OK and km pass in French too.
  expect(wrong('fr-CA', 'Annuler', 'Cancel', 'OK', 'km')).toEqual(['Cancel'])
  expect(wrong('ja', 'Strava', 'Something nobody put into words', 'Cancel')).toEqual([
    'Something nobody put into words',
    'Cancel',
  ])
})
