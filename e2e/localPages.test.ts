/*
 * Drives the static pages under /resource/static-contents at the size of a phone and checks how
 * they answer to dragging, passing time, taps, the wheel and the address. A test opens one page
 * through onPhone, acts on it, and reads the result from the document: a marked item, a measured
 * width or a count. Where the page needs a moment to follow, the reading is polled.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { useBrowser } from './browser'

const open = useBrowser()
const onPhone = async (path: string): Promise<Page> => {
  const page = await open(`/resource/static-contents/${path}`)
  // The size changes only after the page has been opened, so it may still be adapting when a test
  // goes on.
  await page.setViewportSize({ width: 375, height: 600 })
  return page
}

test('a finger turns a page when it goes further than a tap', async () => {
  const page = await onPhone('en/guidance.html')
  const current = () => page.locator('.guidance_item.cur h1').innerText()
  const drag = async (across: number) => {
    await page.mouse.move(200, 300)
    await page.mouse.down()
    await page.mouse.move(200 + across, 300)
    await page.mouse.up()
    return current()
  }
  // 70 pixels are still a tap and 71 turn the page, which pins the limit between the two in both
  // directions.
  expect(await drag(-70)).toBe('Pull down to fetch new data')
  expect(await drag(-71)).toBe('Tap a card to see more')
  expect(await drag(71)).toBe('Pull down to fetch new data')
  // Before the first page there is nothing, so even a long drag stays. The last page is checked
  // likewise below.
  expect(await drag(300)).toBe('Pull down to fetch new data')
  await page.locator('.pager button').last().click()
  expect(await drag(-300)).toBe('Change the watch from your phone')
})

test('a slide show turns by itself, and begins anew', async () => {
  const page = await onPhone('en/welcome.html')
  await page.clock.install({ time: 0 })
  // A slow machine takes seconds between the steps.
  await page.clock.pauseAt(1000)
  // Loaded again, the page starts its timers on the paused clock, which from here moves only by
  // runFor.
  await page.reload()
  const current = () => page.locator('.pager .cur').getAttribute('aria-label')
  await page.locator('.pager button').last().click()
  expect(await current()).toBe('Every goal, always in sight')
  // 3000 ms after the last slide was chosen it still stands; at 4500 in all the show has gone on.
  await page.clock.runFor(3000)
  expect(await current()).toBe('Every goal, always in sight')
  await page.clock.runFor(1500)
  expect(await current()).toBe('Every run, read at a glance')
})

test('a wide table fits a phone, and a tap shows it in its own size', async () => {
  const page = await onPhone('about-this-app/privacy_en-US.html')
  const width = async () => (await page.locator('table').boundingBox())!.width
  await expect.poll(width).toBeCloseTo(347)
  await page.locator('table').click()
  expect(await width()).toBe(767)
  await page.mouse.click(200, 590)
  expect(await width()).toBeCloseTo(347)
  await page.locator('table').click()
  // 800 pixels have room for the table's 767, so the overlay must go without a tap.
  await page.setViewportSize({ width: 800, height: 600 })
  await expect.poll(() => page.locator('.tablefitOverlay').count()).toBe(0)
})

test('a long text hides its header from who reads on, and leads to its places', async () => {
  const page = await onPhone('about-this-app/terms_en-US.html')
  await page.emulateMedia({ reducedMotion: 'reduce' })
  const isHidden = () => page.locator('.headerGlobal.is_hide').count()
  await page.getByRole('link', { name: 'Leaving' }).click()
  await expect.poll(isHidden).toBe(1)
  expect(new URL(page.url()).hash).toBe('')
  await page.mouse.wheel(0, -40)
  await expect.poll(isHidden).toBe(0)
})

test('who pairs a watch sees that watch', async () => {
  const page = await onPhone('ja/pairing2_pattern2.html#RK-620')
  const picture = page.locator('img')
  expect(await picture.getAttribute('src')).toContain('hold-RK-620')
  // The address alone doesn't prove a picture: naturalWidth stays 0 until one has really been
  // loaded.
  await expect.poll(() => picture.evaluate((one: HTMLImageElement) => one.naturalWidth)).toBeGreaterThan(0)
})
