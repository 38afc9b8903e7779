import type { FrameLocator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { somebody } from '@sandbox/cloud/somebody'
import { inApp, useBrowser } from './browser'

const open = useBrowser()

/** Runs code with the app's `get`, which gives its services, and `ask`, which calls one that has callbacks. */
const withServices = (page: Page, act: string) =>
  inApp(
    page,
    `(async () => {
      const { registryKey } = await import('/app/ui/shared/useController.ts')
      const registry = document.querySelector('#app').__vue_app__._context.provides[registryKey]
      const get = (name) => registry.get(name)
      const ask = (name, action, ...given) =>
        new Promise((resolve, reject) => get(name)[action](...given, resolve, (...errors) => reject(errors)))
      const answer = await (async () => { ${act} })()
      dispatchEvent(new Event('click'))
      return answer
    })()`,
  )

async function signIn(page: Page): Promise<void> {
  await withServices(
    page,
    `await ask('webManagerService', 'authenticationCommonPFWithPassword', ...${JSON.stringify(Object.values(somebody))})
    await ask('webManagerService', 'saveTemporaryAuthenticationInfo')
    const { userId } = await ask('datastoreComponentService', 'getLoginInfo')
    await ask('datastoreComponentService', 'setLastLoginUserId', userId)
    await get('ApplicationSettingCallService').update()`,
  )
}

/** As from the main menu: "back" leads to the screen before. */
const goTo = (page: Page, route: string) => withServices(page, `get('viewHistoryUseCaseService').push('${route}')`)

/** The app once it has chosen its first screen. */
async function launch(page: Page): Promise<FrameLocator> {
  const app = page.frameLocator('#main')
  await app.locator('.launch').waitFor()
  await app.locator('.launch').waitFor({ state: 'detached' })
  return app
}

async function start(): Promise<{ page: Page; app: FrameLocator }> {
  const page = await open()
  // Then a screen is gone as soon as the next one stands.
  await page.emulateMedia({ reducedMotion: 'reduce' })
  const app = await launch(page)
  await signIn(page)
  await reset(page)
  return { page, app }
}

/** The account's own settings count, not the phone's; other roads meet them too. */
const reset = (page: Page, language = 'en') =>
  withServices(
    page,
    `const settings = get('ApplicationSettingCallService')
    const { userInfo, accountInfo, appConfig } = await settings.getApplicationSettings()
    Object.assign(userInfo, { unitSystem: 'metric_system', dateTimeFormat: 'yyyy/mm/dd' })
    Object.assign(appConfig, { language: '${language}' })
    await settings.setApplicationSettings({ userInfo, accountInfo, appConfig })
    await get('settingBodyHeightUseCaseService').syncBodyHeightToWebToDB(settings.getUserId(), 168)`,
  )

test('what is set holds after a restart, and everywhere in the app', async () => {
  const { page, app } = await start()
  const choose = (title: string, option: string) => app.getByLabel(title, { exact: true }).selectOption(option)
  await goTo(page, '/application-setting')
  await app.getByText('Metric').first().waitFor()
  await choose('Language', '日本語')
  await app.getByRole('button', { name: 'キャンセル' }).click()
  await goTo(page, '/application-setting')
  await app.getByText('Metric').first().waitFor()
  await choose('Units', 'Imperial')
  await choose('Date format', 'dd/mm/yyyy')
  await choose('Language', 'Français (Canada)')
  await app.getByRole('button', { name: 'Terminé' }).click()
  await app.getByText('Fuseau horaire').waitFor({ state: 'detached' })

  await page.getByRole('button', { name: 'Start the app again' }).click()
  await launch(page)
  await goTo(page, '/profile-setting')
  await app.getByText('12/04/1991').waitFor()
  const inches = app.getByRole('textbox').last()
  expect(await inches.inputValue()).toBe('6')
  await inches.fill('7')
  await app.getByRole('button', { name: 'Terminé' }).click()
  await app.getByText('Date de naissance').waitFor({ state: 'detached' })
  await goTo(page, '/profile-setting')
  await app.getByText('12/04/1991').waitFor()
  expect(await inches.inputValue()).toBe('7')
  await reset(page)
})

test('a service is linked on its own page, and the phone’s health store with its consent', async () => {
  const { page, app } = await start()
  await goTo(page, '/link-application-setting')
  const [tab] = await Promise.all([page.waitForEvent('popup'), app.getByText('Strava').click()])
  const closing = tab.waitForEvent('close')
  await tab.getByRole('button').click()
  await closing
  await app.getByRole('button', { name: 'Strava: Unlink' }).click()
  await app.getByRole('button', { name: 'OK' }).click()
  await app.getByRole('button', { name: 'Strava: Link' }).waitFor()

  const health = app.getByRole('switch')
  await health.click()
  await app.getByRole('button', { name: 'OK' }).click()
  await page.getByRole('button', { name: 'Allow', exact: true }).click()
  await expect.poll(() => health.getAttribute('aria-checked')).toBe('true')
  await health.click()
  await app.getByRole('button', { name: 'OK' }).click()
  await expect.poll(() => health.getAttribute('aria-checked')).toBe('false')
})

test('a campaign opens over the app and goes for good; what is new is read once', async () => {
  const { page, app } = await start()
  const findCampaigns = () =>
    withServices(
      page,
      `get('deviceManager').getPairingInformation = (found) => found({ getDeviceName: () => 'T-447' })
      return get('campaignUseCaseService').campaignCache = await get('campaignUseCaseService').getCampaigns()`,
    )
  expect(await findCampaigns()).toMatchObject({ campaigns: [{ isVisit: false }] })
  await goTo(page, '/ad-campaign')
  const browser = app.locator('.in-app-browser')
  await browser.frameLocator('iframe').getByText('New straps for your T-447').waitFor()
  await browser.getByLabel('Don’t show again').check()
  await browser.getByRole('button', { name: 'Close' }).click()
  await browser.waitFor({ state: 'detached' })
  await expect.poll(findCampaigns).toMatchObject({ campaigns: [{ isVisit: true }] })

  const isNew = () =>
    withServices(
      page,
      `return get('VersionService').fetchVersion().then(() => get('VersionService').hasNewFeatureUpdated)`,
    )
  expect(await isNew()).toBe(true)
  await goTo(page, '/new-feature-introduction')
  await app.getByRole('button', { name: 'Continue' }).click()
  await expect.poll(isNew).toBe(false)
})
