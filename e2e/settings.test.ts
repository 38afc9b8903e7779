/*
 * Drives the settings screens inside the frame `#main` by taps, and reaches the app's services
 * where a tap would be a detour. Each test begins with `start`, which opens a page, signs in and
 * then resets the account's preferences, so that labels can be looked up in English and units and
 * dates have a known form. The reset comes after signing in because it asks the services for that
 * user's id. Preferences belong to the account and not to the page, so the test that changes them
 * resets them again at its end.
 */
import type { FrameLocator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { inApp, startAgain, useBrowser } from './browser'
import { goTo, signIn, withServices } from './services'

const open = useBrowser()

/** The app has chosen its first screen. */
const enter = (app: FrameLocator) => app.locator('.view:not(:has(.launch))').waitFor()

/**
 * Waits for a view without `.launch` before signing in, because the services are found through the
 * mounted app. The reset comes last, since it writes to the settings of whoever is signed in.
 */
async function start(): Promise<{ page: Page; app: FrameLocator }> {
  const page = await open()
  // Then a screen is gone as soon as the next one stands.
  await page.emulateMedia({ reducedMotion: 'reduce' })
  const app = page.frameLocator('#main')
  await enter(app)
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

test('a web that doesn’t answer holds nobody in the settings', async () => {
  const { page, app } = await start()
  // This handler neither fulfils, continues nor aborts a matching request, so the request stays
  // pending instead of failing. It is set after `start`, whose sign-in needs answers.
  await page.route(/^http:..[^/]+.cloud./, () => {})
  for (const [screen, name] of [
    ['/application-setting', 'Cancel'],
    ['/profile-setting', 'Cancel'],
    ['/link-application-setting', 'Back'],
  ]) {
    await goTo(page, screen)
    // Seeing the wait first proves that the screen is still without its data when the button is
    // tapped.
    await app.getByRole('status', { name: 'Please wait' }).waitFor()
    const leave = app.getByRole('button', { name, exact: true })
    await leave.click()
    // The button has to be gone before the next screen is opened. Two of these screens have a
    // Cancel button, and the one left over could be taken for the new one.
    await leave.waitFor({ state: 'detached' })
  }
})

test('two taps on Back that a busy phone hands over together go back once', async () => {
  const { page, app } = await start()
  // The history ends in information, terms, licence. Going back once leads to `/terms`, while
  // going back twice would lead to `/information`, so the last route tells the two apart.
  for (const screen of ['/information', '/terms', '/license']) await goTo(page, screen)
  await app.getByRole('heading', { name: 'licences' }).waitFor()
  // Both clicks run in one go within the page, so the app can't draw anything between them. Two
  // clicks sent from the test would leave it time to do so.
  await app.getByRole('button', { name: 'Back' }).evaluate((back: HTMLElement) => {
    back.click()
    back.click()
  })
  expect(await withServices(page, `return get('viewHistoryUseCaseService').currentRouteName()`)).toBe('/terms')
})

test('what is set holds after a restart, and everywhere in the app', async () => {
  const { page, app } = await start()
  const choose = (title: string, option: string) => app.getByLabel(title, { exact: true }).selectOption(option)
  await goTo(page, '/application-setting')
  await app.getByText('Metric').first().waitFor()
  await choose('Language', '日本語')
  // The label is Japanese already, before anything is saved: the screen follows the choice at
  // once. That "Metric" is found again after Cancel and a second visit shows that the choice was
  // dropped.
  const cancel = app.getByRole('button', { name: 'キャンセル' })
  await cancel.click()
  await cancel.waitFor({ state: 'detached' })
  await goTo(page, '/application-setting')
  await app.getByText('Metric').first().waitFor()
  await choose('Units', 'Imperial')
  await choose('Date format', 'dd/mm/yyyy')
  // The language comes last. Once it is French, the titles "Units" and "Date format" could no
  // longer be found by their English names.
  await choose('Language', 'Français (Canada)')
  await app.getByRole('button', { name: 'Terminé' }).click()
  await app.getByText('Fuseau horaire').waitFor({ state: 'detached' })

  await startAgain(page)
  await enter(app)
  await goTo(page, '/profile-setting')
  // With dd/mm/yyyy this is the 12th of April. Under the format that `reset` sets, the same day
  // would begin with the year.
  await app.getByText('12/04/1991').waitFor()
  const inches = app.getByRole('textbox').last()
  // The reset stored 168 cm, which is 66.1 inches: 5 feet, which are 60 inches, and 6 more. The
  // last text field holds the inches.
  expect(await inches.inputValue()).toBe('6')
  await inches.fill('7')
  await app.getByRole('button', { name: 'Terminé' }).click()
  await app.getByText('Date de naissance').waitFor({ state: 'detached' })
  await goTo(page, '/profile-setting')
  await app.getByText('12/04/1991').waitFor()
  // A locator looks its element up anew each time, so this reads the field of the screen just
  // opened and not the one that was filled.
  expect(await inches.inputValue()).toBe('7')
  // Gives the account back its English, its metric units and its 168 cm, as tests that sign in
  // with it look for English labels.
  await reset(page)
})

test('a service is linked on its own page, and the phone’s health store with its consent', async () => {
  const { page, app } = await start()
  await goTo(page, '/link-application-setting')
  // The wait for the popup begins before the tap, or a tab that opens quickly could be missed. The
  // wait for its closing is set up before its button is pressed for the same reason.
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
  // This question is asked by the page around the app, hence `page` and not `app`. Switching on
  // takes the app's OK and this consent, switching off takes the OK alone.
  await page.getByRole('button', { name: 'Allow', exact: true }).click()
  await expect.poll(() => health.getAttribute('aria-checked')).toBe('true')
  await health.click()
  await app.getByRole('button', { name: 'OK' }).click()
  await expect.poll(() => health.getAttribute('aria-checked')).toBe('false')
})

test('a campaign opens over the app and goes for good; what is new is read once', async () => {
  const { page, app } = await start()
  // Makes the app believe that a T-447 is paired, then fetches the campaigns, puts them in the
  // service's cache and returns them, as an assignment yields its value. Each call fetches afresh,
  // so polling it shows when the visit has been recorded.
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
  await app.locator('#container_dashboard').waitFor()
  await expect.poll(findCampaigns).toMatchObject({ campaigns: [{ isVisit: true }] })

  // Reads the flag after `fetchVersion` has settled, so that the answer rests on a fresh fetch.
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

test('the menu leads to every setting and back, and has a dot until the news is opened', async () => {
  const { page, app } = await start()
  const tap = (name: string) => app.getByRole('button', { name, exact: true }).click()
  await goTo(page, '/dashboard')
  const dot = app.locator('.news-dot')
  await dot.waitFor()
  // Looks from within the page, at the first drawing that has a menu, at what lies under the point
  // 30, 90. A look from the test would come some drawings later. The answer is false if the view
  // itself lies there, so that a second tap at that point would hit no entry.
  const takesTap = await inApp(
    page,
    `import('/app/base/redraw.ts').then(({ onDrawn }) => new Promise((resolve) => {
      const stop = onDrawn(() => {
        if (!document.querySelector('.menu')) return
        stop()
        resolve(!document.elementFromPoint(30, 90).matches('.view'))
      })
      document.querySelector('[aria-label=Menu]').click()
    }))`,
  )
  // The news come to stand where the menu was tapped, perhaps twice.
  expect(takesTap).toBe(false)
  // The accessible name includes "New" while the news is unread, and the match is exact.
  const [news] = await Promise.all([page.waitForEvent('popup'), tap('News New')])
  await news.getByText('Plans for your next race').waitFor()
  await news.close()
  await dot.waitFor({ state: 'detached' })
  // Each round starts with the menu open. The first finds it so after the news, and the tap on
  // Menu at the end opens it for the next.
  for (const [entry, sight, back] of [
    ['Settings', 'Air pressure', 'Cancel'],
    ['Profile', 'Date of birth', 'Cancel'],
    ['Linked services', 'TrainingPeaks', 'Back'],
    ['About Orvanta', 'Privacy policy', 'Back'],
  ]) {
    await tap(entry)
    await app.getByText(sight).waitFor()
    await tap(back)
    await tap('Menu')
  }
})
