/*
 * Tries in a real browser what the phone lays over the app or opens beside it: the in-app browser,
 * the login in a tab of its own, and notices. Code run inside the app reports back through
 * `document.title`, which the tests poll. Waits for a tab to open or close begin before the act
 * that causes it, or a quick one could be missed.
 */
import { expect, test } from 'vitest'
import { somebody } from '@sandbox/cloud/somebody'
import { inApp, useBrowser } from './browser'

const open = useBrowser()

test('the browser in the app shows a page, lets links out and is closed by whoever wants to', async () => {
  const page = await open()
  const app = page.frameLocator('#main')
  await app.getByRole('button').first().waitFor()
  const openPage = () =>
    inApp(
      page,
      `import('/app/base/browser.ts').then(({ openBrowser }) => {
        const browser = openBrowser('/cloud/app/info', '_blank', 'location=no,closebuttoncaption=Done,whitelisturl=' + location.origin + '/cloud/app/')
        browser.addEventListener('other', ({ clicked }) => (document.title = 'clicked ' + clicked))
        browser.addEventListener('exit', () => (document.title = 'closed'))
      })`,
    )
  await openPage()
  const browser = app.locator('.in-app-browser')
  const shown = browser.frameLocator('iframe').locator('main')
  // The link leads out of `/cloud/app/`, the one address range that `openPage` allows inside. It
  // therefore has to open in a tab of its own and be told to the app as `other`.
  await shown.evaluate((main) => main.insertAdjacentHTML('beforeend', '<a href="/cloud/portal">Guide</a>'))
  const [tab] = await Promise.all([page.waitForEvent('popup'), shown.getByText('Guide').click()])
  await tab.close()
  await expect.poll(() => inApp(page, 'document.title')).toBe('clicked true')
  await browser.getByRole('button', { name: 'Done' }).click()
  await expect.poll(() => inApp(page, 'document.title')).toBe('closed')

  const message = app.getByText('Read more about it')
  await inApp(
    page,
    `import('/app/domain/usecase/shared/dialog/ModalDialogServiceImplement.ts').then(({ ModalDialogServiceImplement }) => {
      new ModalDialogServiceImplement().messageDialogOpen(null, 'Read more about it', null)
      dispatchEvent(new Event('click'))
    })`,
  )
  await message.waitFor()
  await openPage()
  // The back key must close just the browser on top. If it reached the app as well, the dialog
  // opened before would go too, and the last wait would fail.
  await page.getByRole('button', { name: 'Back key' }).click()
  await browser.waitFor({ state: 'detached' })
  await message.waitFor()
})

test('who logs in with the phone’s browser returns to the app with a code', async () => {
  const page = await open()
  await page.frameLocator('#main').getByRole('button').first().waitFor()
  const opening = page.waitForEvent('popup')
  // The callback is called twice. Result 0 comes first and opens the login page; the return from
  // there brings another result with the code. The state has a space to show that it survives the
  // way through the address: the title ends up as `1 a b true`.
  await inApp(
    page,
    `Promise.all([import('/app/gateway/appControl/AuthDeeplinkComponentServiceImplement.ts'), import('/app/base/ServerSettings.ts')])
      .then(([{ AuthDeeplinkComponentServiceImplement }, { ServerSettings }]) => {
        const { UI_PATH, CLIENT_ID, REDIRECT_URI } = ServerSettings.CommonPF
        const query = new URLSearchParams({ client_id: CLIENT_ID, redirect_uri: REDIRECT_URI, response_type: 'code', state: 'a b' })
        const service = new AuthDeeplinkComponentServiceImplement()
        service.setDeeplink(({ code, state }, result) => {
          if (result === 0) service.openLoginPage(UI_PATH + '/login/?' + query)
          else document.title = result + ' ' + state + ' ' + Boolean(code)
        })
      })`,
  )
  const tab = await opening
  await tab.locator('[name=mail]').fill(somebody.mailAddress)
  await tab.locator('[name=password]').fill(somebody.password)
  const closing = tab.waitForEvent('close')
  await tab.getByRole('button').click()
  await closing
  await expect.poll(() => inApp(page, 'document.title')).toBe('1 a b true')
})

test('notices slide in over the app, and away again', async () => {
  const page = await open()
  await page.frameLocator('#main').getByRole('button').first().waitFor()
  const push = (text: string) =>
    inApp(page, `nativeShell.exec(() => {}, () => {}, 'AppNotification', 'pushNotification', ['3', null, '${text}'])`)
  await push('8,000 steps!')
  // The name matches part of the text, so the same locator finds both notices. The first has to be
  // gone before the second is pushed.
  const notice = page.getByRole('button', { name: 'steps!' })
  await notice.click()
  await notice.waitFor({ state: 'detached' })
  await push('9,000 steps!')
  // Jumps to the end of the animation instead of waiting for it; the notice then has to leave
  // without a tap.
  await notice.evaluate((banner) => banner.getAnimations().forEach((one) => one.finish()))
  await notice.waitFor({ state: 'detached' })
})
