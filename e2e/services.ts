import type { Page } from 'playwright-core'
import { Visitor } from '@sandbox/cloud/account/Visitor'
import { somebody } from '@sandbox/cloud/somebody'
import { inApp } from './browser'

/** Runs code with the app's `get`, which gives its services, and `ask`, which calls one that has callbacks. */
export const withServices = (page: Page, act: string) =>
  inApp(
    page,
    `(async () => {
      const { provides } = document.querySelector('#app').__vue_app__._context
      const [registry] = Object.getOwnPropertySymbols(provides).map((key) => provides[key])
      const get = (name) => registry.get(name)
      const ask = (name, action, ...given) =>
        new Promise((resolve, reject) => get(name)[action](...given, resolve, (...errors) => reject(errors)))
      const answer = await (async () => { ${act} })()
      dispatchEvent(new Event('click'))
      return answer
    })()`,
  )

/** The person who has an account on the local servers from the start, on a phone that has been theirs for long. */
export const signIn = (page: Page) =>
  withServices(
    page,
    `await ask('webManagerService', 'authenticationCommonPFWithPassword', ...${JSON.stringify(Object.values(somebody))})
    await ask('webManagerService', 'saveTemporaryAuthenticationInfo')
    const { userId } = await ask('datastoreComponentService', 'getLoginInfo')
    await ask('datastoreComponentService', 'setLastLoginUserId', userId)
    await get('ApplicationSettingCallService').update()
    get('dataSyncUseCaseService').updateInitialSyncStatus()
    await ask('deviceManager', 'initialize')`,
  )

/** As if somebody had opened it from the screen that is shown: "back" leads there. */
export const goTo = (page: Page, route: string) =>
  withServices(page, `get('viewHistoryUseCaseService').push('${route}')`)

/** As the dashboard does: from now on the phone synchronises, and the app knows of newer firmware. */
export const lookAtDashboard = (page: Page) =>
  withServices(
    page,
    `get('BackgroundSyncUiManagementService')
    let events = 0
    await new Promise((done) => get('backgroundSyncUseCaseService').initializeSync(() => ++events === 2 && done()))
    await get('firmwareUpdateService').getFirmwareDownloadInformation()`,
  )

/** For the latest run of the person who is signed in. */
export async function openLargeMap(page: Page): Promise<void> {
  // The map's services come with its first screen.
  await goTo(page, '/zoom-map')
  await page.frameLocator('#main').locator('.zoom-map .label').waitFor()
  await withServices(
    page,
    `const user = get('ApplicationSettingCallService').getUserId()
    const [{ id }] = await ask('webManagerService', 'getWorkouts', user, 0, { limit: 1 })
    const workouts = await get('workoutDAOService').fetchWorkouts(0, [id])
    const [workoutId] = await get('workoutDAOService').addWorkouts(workouts)
    get('workoutRouteService').mapItem = { workoutId, event: 0 }
    get('viewHistoryUseCaseService').reload()`,
  )
}

/** Strava, for the person who is signed in, who agrees there. */
export async function linkStrava(page: Page): Promise<void> {
  const user = `const user = get('ApplicationSettingCallService').getUserId()`
  const address = await withServices(
    page,
    `${user}
    const links = await ask('webManagerService', 'getExternalCooperationList', user)
    return links.find(({ serviceId }) => serviceId === 2).authorizationURL`,
  )
  const visitor = new Visitor()
  await visitor.open(address as string)
  const [, code] = /code=([^&]+)/.exec(await visitor.send({}))!
  await withServices(
    page,
    `${user}
    await ask('webManagerService', 'updateExternalCooperation', user, '${code}', { serviceId: 2, cooperationSetting: {} })`,
  )
}
