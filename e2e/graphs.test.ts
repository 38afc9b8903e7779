/*
 * Presses the mouse on the last graph of the showcase and drags it from one end to the other,
 * comparing the distance in the tip with the place of the pointer.
 */
import { expect, test } from 'vitest'
import { useBrowser } from './browser'

const open = useBrowser()

test('a finger reads a long graph from end to end, and a double tap ends it', async () => {
  const page = await open('/sandbox/showcase/?part=graphs')
  const graph = page.locator('.graph').last()
  const tip = graph.locator('.tip')
  await tip.waitFor({ state: 'attached' })
  await graph.scrollIntoViewIfNeeded()
  // Taken after scrolling, since the mouse is placed by the window's coordinates.
  const { x, y, width } = (await graph.boundingBox())!
  const moveTo = (at: number) => page.mouse.move(x + at, y + 150, { steps: 5 })
  // parseFloat gives NaN while the text does not start with a number, which meets neither bound
  // and lets the poll go on.
  const kilometres = async (): Promise<number> => parseFloat(await tip.locator('p').innerText())

  await moveTo(60)
  await page.mouse.down()
  await expect.poll(kilometres).toBeLessThan(10)
  await moveTo(width - 50)
  await expect.poll(kilometres).toBeGreaterThan(75)
  const box = (await tip.boundingBox())!
  expect(box.x + box.width).toBeLessThanOrEqual(x + width + 1)
  await moveTo(width - 5)
  await tip.waitFor({ state: 'hidden' })
  // The button is still down: near the edge the tip hides, and coming back has to bring it up
  // again.
  await moveTo(100)
  await tip.waitFor()
  await page.mouse.up()

  await page.mouse.dblclick(x + 100, y + 150)
  await tip.waitFor({ state: 'hidden' })
})
