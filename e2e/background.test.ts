/*
 * Drives the runner in a real browser and checks that the phone loads the background page on
 * demand and again after it is lost. The callbacks write into `heard` in the app's window, which
 * the test polls from outside.
 */
import { expect, test } from 'vitest'
import { inApp, useBrowser } from './browser'

const open = useBrowser()

test('the phone loads the background page when the app wants it, and again when it is gone', async () => {
  const page = await open()
  await page.frameLocator('#main').getByRole('button', { name: 'Sign up' }).waitFor()
  // Reads and empties the list. The polls below only read, since emptying would lose the first
  // part of a sequence still coming in.
  const heard = () => inApp(page, 'heard.splice(0).join()')
  await inApp(
    page,
    `import('/app/gateway/backgroundSync/BackgroundSyncComponentServiceImplement.ts').then((module) => {
      window.heard = []
      window.runner = new module.BackgroundSyncComponentServiceImplement()
      const note = (what) => (value) => heard.push(what + (value ?? ''))
      runner.initializeSync(note('page'))
      runner.setActivitySyncEventCallback(null, note('event'), () => heard.push('failed'))
    })`,
  )
  await expect.poll(() => inApp(page, 'heard.join()')).toBe('page1,page2,page3')
  await heard()
  // Nobody is signed in.
  await inApp(page, 'runner.startActivitySync()')
  await expect.poll(() => inApp(page, 'heard.join()')).toBe('event1,failed,event2')
  await heard()
  await page.locator('#background').evaluate((frame: HTMLIFrameElement) => (frame.src = 'about:blank'))
  await expect.poll(() => inApp(page, 'heard.join()')).toBe('page2,page3')
})
