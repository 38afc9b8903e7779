/*
 * Tries the controls on the showcase page: dialogs, wheels, the day picker, tabs and rows that can
 * be moved. A test of a dialog opens its sample, works it by key, mouse or finger, and where a
 * choice is at stake reads the answer from the page's status line. A value can change before the
 * control has come to rest, so values and positions are awaited apart from each other.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { useBrowser } from './browser'
import { putFinger } from './finger'

const open = useBrowser()
const show = async (sample: string): Promise<Page> => {
  const page = await open('/sandbox/showcase/')
  await page.getByRole('button', { name: sample, exact: true }).click()
  await page.getByRole('dialog').waitFor()
  return page
}
/** Whether the screen below the dialog hears of it. */
const pressBackKey = (page: Page): Promise<boolean> =>
  page.evaluate(() => {
    let isHeard = false
    // Added last and on the same target, so it stays silent where an earlier listener stops the
    // event. dispatchEvent runs the listeners before it returns, which settles isHeard.
    document.addEventListener('backbutton', () => (isHeard = true))
    document.dispatchEvent(new Event('backbutton'))
    return isHeard
  })
const answer = (page: Page): Promise<string> => page.getByRole('status').innerText()

test('a dialog stays whatever is done beside its buttons, and its keys work', async () => {
  const page = await show('message')
  await page.mouse.click(5, 5)
  // Chromium can close a dialog at a repeated Escape even if the page prevented the first one, so
  // a single press would prove too little.
  for (const key of ['Escape', 'Escape', 'Escape']) await page.keyboard.press(key)
  expect(await pressBackKey(page)).toBe(false)
  const dialog = page.getByRole('dialog')
  await dialog.waitFor()
  await dialog.getByRole('button').focus()
  await page.keyboard.press('Enter')
  await dialog.waitFor({ state: 'detached' })
})

test('a wheel turns by key, by mouse and by a tap, and takes what stands in its band', async () => {
  const page = await show('integer')
  const wheel = page.getByRole('listbox')
  const chosen = wheel.locator('[aria-selected=true]')
  await expect.poll(() => chosen.innerText()).toBe('120')
  const middleOf = async (part: Locator) => {
    const { y, height } = (await part.boundingBox())!
    return y + height / 2
  }
  // The value may change while the wheel still turns, so its place is awaited separately: the
  // chosen row has to be centred to within a pixel.
  const arrives = () =>
    expect.poll(async () => Math.abs((await middleOf(chosen)) - (await middleOf(wheel)))).toBeLessThan(1)
  await arrives()
  await wheel.focus()
  await page.keyboard.press('ArrowDown')
  await expect.poll(() => chosen.innerText()).toBe('121')
  await page.keyboard.press('End')
  await expect.poll(() => chosen.innerText()).toBe('240')
  // It waits until the window takes the mouse, which by itself would wait for nothing.
  await wheel.hover({ position: { x: 20, y: 100 } })
  const { x, y } = (await wheel.boundingBox())!
  await page.mouse.down()
  // Far beyond its edge, and not quite three rows.
  await page.mouse.move(x - 200, y + 250, { steps: 5 })
  await page.mouse.up()
  // Pulled down from 100 to 250, that is 150 pixels at about 52 a row: 2.9 rows round to three,
  // and 240 becomes 237.
  await expect.poll(() => chosen.innerText()).toBe('237')
  await wheel.getByText('239', { exact: true }).click()
  await expect.poll(() => chosen.innerText()).toBe('239')
  await arrives()
  await wheel.hover()
  // 520 pixels up are ten rows, from 239 to 229. The wheel has to be at rest before, or what is
  // left of the last turn would mix in.
  await page.mouse.wheel(0, -520)
  await expect.poll(() => chosen.innerText()).toBe('229')
  await page.getByRole('button', { name: 'OK' }).click()
  await expect.poll(() => answer(page)).toBe('[229]')
})

test('a tapped row counts at once, however long the wheel turns', async () => {
  const page = await show('integer')
  // A dispatched click does not wait for the element to hold still, unlike click(), so OK follows
  // while the wheel may still be turning.
  await page.getByRole('option', { name: '122' }).dispatchEvent('click')
  await page.getByRole('button', { name: 'OK' }).dispatchEvent('click')
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  expect(await answer(page)).toBe('[122]')
})

test('who turns a picker down chooses nothing, with the back key neither', async () => {
  const page = await show('integer')
  expect(await pressBackKey(page)).toBe(false)
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  // Opened again on the same page: show would load a new one with an empty status line, and an
  // answer given by the back key would go unnoticed.
  await page.getByRole('button', { name: 'integer', exact: true }).click()
  await page.getByRole('dialog').waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  expect(await answer(page)).toBe('')
})

test('a day is reached with arrow keys', async () => {
  const page = await show('calendar')
  const month = page.getByRole('dialog').getByRole('heading')
  const present = await month.innerText()
  await page.getByRole('button', { name: 'Next month' }).click()
  // Until the heading changes, the 15 in view may still be that of the old month.
  await expect.poll(() => month.innerText()).not.toBe(present)
  await page.getByRole('button', { name: '15', exact: true }).focus()
  // A week down from the 15th is the 22nd, and a day to the right the 23rd, which exists in any
  // month.
  await page.keyboard.press('ArrowDown')
  await page.keyboard.press('ArrowRight')
  await page.keyboard.press('Enter')
  await expect.poll(() => answer(page)).toMatch(/-23T00:00/)
})

test('a wheel follows the finger, and takes what stands in its band', async () => {
  const page = await show('integer')
  const wheel = page.getByRole('listbox')
  // Not before the sheet has come to rest.
  await wheel.hover()
  const finger = await putFinger(page, wheel, 100, 230)
  await finger.move(-170)
  await finger.lift()
  await expect.poll(() => wheel.locator('[aria-selected=true]').innerText()).not.toBe('120')
  await page.getByRole('button', { name: 'OK' }).click()
  // 170 pixels are a little over three rows, but the wheel may run on after the finger leaves. So
  // the pattern takes 120 to 129, and the check above has ruled out 120.
  await expect.poll(() => answer(page)).toMatch(/^\[12\d\]$/)
})

test('tabs and the like act on keys too', async () => {
  const page = await open('/sandbox/showcase/')
  const tab = page.getByRole('tab', { name: 'Trends' })
  await tab.focus()
  await page.keyboard.press('Enter')
  await expect.poll(() => tab.getAttribute('aria-selected')).toBe('true')
})

test('rows are moved by finger, by mouse and by keys, and a screen reader tells the new place', async () => {
  const page = await open('/sandbox/showcase/?part=rows')
  const rows = page.locator('.cards li')
  const grip = (name: string) => rows.filter({ hasText: name }).locator('.grip')
  // Reads the focused element, so it also shows that the focus stays with the moved row.
  const told = () => page.evaluate(() => [document.activeElement?.ariaLabel, document.activeElement?.ariaValueText])

  const finger = await putFinger(page, grip('Trends'), 30, 20)
  await finger.move(-80)
  await finger.lift()
  await expect.poll(told).toEqual(['Trends', 'Place 2 of 8'])
  // From place 2 down to 5, by Home to 1, and down again to 2.
  for (const key of ['ArrowDown', 'ArrowDown', 'ArrowDown', 'Home', 'ArrowDown']) await page.keyboard.press(key)
  await expect.poll(told).toEqual(['Trends', 'Place 2 of 8'])
  expect((await rows.allInnerTexts()).slice(0, 4)).toEqual(['Home', 'Trends', 'Calendar', 'Meals'])

  // Held at the edge it goes on to rows that nobody saw.
  await page.getByText('100', { exact: true }).click()
  await rows.nth(5).locator('.grip').hover()
  await page.mouse.down()
  await page.mouse.move(500, 910, { steps: 3 })
  // The mouse keeps still from here, so the list has to scroll on by itself.
  await page.waitForFunction(() => document.querySelector('.cards')!.getBoundingClientRect().top < -500)
  await page.mouse.up()
  // 'Place 27 of 100' would give 27; the row began at place 6.
  await expect.poll(async () => Number((await told())[1]?.split(' ')[1])).toBeGreaterThan(20)
  expect(await rows.last().innerText()).toBe('100')
})
