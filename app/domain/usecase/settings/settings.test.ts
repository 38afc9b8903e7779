/*
 * Runs the settings, height and weight services against a sandbox of the web and the phone's
 * database. Each test gets a new registry and so new services, while the web and the database are
 * the ones set up for the file. Tests tell the web something first, act through the services, then
 * compare what is held, what the web has and what the phone has stored. Held answers and prepared
 * refusals put failures and delays at a chosen moment.
 */
import { afterAll, beforeEach, expect, test } from 'vitest'
import { Registry } from '@/base/registry'
import { currentLanguage } from '@/base/translation'
import { AppUser } from '@/domain/entity/account/AppUser'
import type { SettingInformation } from '@/domain/entity/account/SettingInformation'
import {
  CountryCode,
  LanguageCode,
  Timezone,
  TimeStyle,
  UnitSystem,
  WeekdayId,
} from '@/domain/entity/constant/settings'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { SettingErrorType } from '@/domain/entity/error/SettingSharedServiceError'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withWebManager } from '@sandbox/cloud/withWebManager'
import settingsModule from './module'

const { its, datastore, main, web } = withWebManager()
let registry: Registry
let ownSettings: SettingInformation
/**
 * Looked up at each call, because restart() replaces the registry and a kept reference would still
 * hold the old settings.
 */
const facade = () => registry.get('ApplicationSettingCallService')
const run = <Result>(act: () => Result): Result => its.page.run(act)

/** As after a restart of the app: nothing is held. */
function restart(): void {
  // Only the services are new. The web manager and the database are put in again as they are, so
  // what they have stored outlasts the restart.
  registry = new Registry(settingsModule)
    .put('webManagerService', web.manager)
    .put('datastoreComponentService', datastore)
}

beforeEach(async () => {
  restart()
  // update() is given no user, so the id of the last login has to be stored beforehand.
  await main(datastore.setLastLoginUserId, web.user)
})
// The language in use belongs to the translation module and not to a registry, so the last test's
// choice is cleared here.
afterAll(() => facade().clear())

const held = () => ({
  user: facade().getUserId(),
  country: facade().getCountry(),
  language: facade().getLanguage(),
  units: facade().getUnitSystem(),
  weekday: facade().getWeekdayId(),
  zone: facade().getTimeZone(),
  clock: facade().getTimeStyle(),
})

/** Has told everything once. */
async function register(): Promise<void> {
  const zone = { time_zone: 'Asia/Tokyo', time_style: '24' }
  await web.ask('PUT /1/~/', { language: 'en', country: 'JP', unit_system: 'metric_system', ...zone })
  await web.ask('PUT /1/halcyx/~/account/', { country_code: 'JP' })
}

test('settings come from the web, and from the phone where there is no way to the web', async () => {
  await register()
  // The account says "en" and the application's configuration "zh-TW". The expected language below
  // shows that the configuration decides.
  await web.ask('PUT /1/halcyx/~/application_config/', { language: 'zh-TW' })
  await run(() => facade().update())
  const settings = {
    user: web.user,
    country: CountryCode.JP,
    language: LanguageCode.ZH_TW,
    units: UnitSystem.METRIC,
    weekday: WeekdayId.MONDAY,
    zone: Timezone.ASIA_TOKYO,
    clock: TimeStyle.FULL_TENSE,
  }
  expect(held()).toEqual(settings)
  expect(currentLanguage()).toBe('zh-TW')

  // Nothing is held now and the web can't be reached, so equal settings can only come from what
  // the first update() stored on the phone.
  restart()
  web.cloud.isReachable = false
  await run(() => facade().update())
  expect(held()).toEqual(settings)

  await facade().clear()
  expect([facade().getUserId(), currentLanguage()]).toEqual([undefined, 'en'])
})

test('a phone without the whole settings says so, not that it is offline', async () => {
  web.cloud.isReachable = false
  // Only the configuration is stored, without a user's record. Its "ja" mustn't be taken over
  // alone, so the language is still "en" after the failure.
  await main(datastore.setApplicationConfig, web.user, { language: 'ja' })
  await expect(run(() => facade().update())).rejects.toEqual({
    type: SettingErrorType.DB_READ,
    dialog: ErrorDialogPattern.EDLG_WEB_OTHER_ERROR,
    errorCode: '9437185',
    developerInformation: '',
  })
  expect(facade().getLanguage()).toBe('en')
})

test('changed settings go to the web first; what the account platform has already stays', async () => {
  await register()
  const { userInfo, accountInfo, appConfig } = await run(() => facade().getApplicationSettings())
  // The user is copied before the change, so the country CA and the missing id are in the given
  // record only, not in the one that was read.
  const change: SettingInformation = {
    userInfo: Object.assign(userInfo!.copy(), { userId: undefined, country: CountryCode.CA, timeStyle: '12' }),
    accountInfo,
    appConfig: Object.assign(appConfig!, { language: 'en', timeZone: Timezone.EUROPE_PARIS }),
  }
  const answered = await run(() => facade().setApplicationSettings(change))
  // JP was registered, so CA is dropped, while the time style "12" gets through. The answer is a
  // record of its own: the given one still says CA and has no id.
  expect(answered.userInfo).toMatchObject({ userId: web.user, country: 'JP', timeStyle: '12' })
  expect(change.userInfo).toMatchObject({ userId: undefined, country: 'CA' })
  expect(held()).toMatchObject({ language: 'en', zone: 'Europe/Paris', clock: '12' })
  // The web writes the language as "en-US" where the app and the phone have "en", so a comparison
  // across the two must allow for that.
  expect(await web.ask('GET /1/halcyx/~/application_config/')).toMatchObject({ language: 'en-US' })
  expect(await main(datastore.getApplicationConfig, web.user)).toMatchObject({ language: 'en' })
})

test('settings and a height that have just been changed aren’t turned back by an older answer', async () => {
  await register()
  const height = registry.get('settingBodyHeightUseCaseService')
  const settings = await run(() => facade().getApplicationSettings())
  // Gives the web an older height to answer with: 160 is what the held request would bring back.
  await run(() => height.syncBodyHeightToWebToDB(web.user, 160))
  const held = ['GET /1/users/', 'wellness_basic'].map((on) => web.cloud.faults.hold(on))
  const asked = run(() => Promise.all([facade().getApplicationSettings(), height.syncBodyHeightFromWebToDB(web.user)]))
  // Both reads must be under way before anything is changed. Otherwise they could simply fetch the
  // new values, and the test would show nothing.
  await Promise.all(held.map(({ isReady }) => isReady))
  settings.userInfo!.unitSystem = UnitSystem.YARDPOND
  settings.appConfig!.language = LanguageCode.JA
  await run(() => facade().setApplicationSettings(settings))
  await run(() => height.syncBodyHeightToWebToDB(web.user, 170))
  // The old answers arrive only after the new values have been stored. Those who asked get yards
  // and pounds and 170, not the metric system and 160.
  held.forEach(({ release }) => release())
  expect(await asked).toMatchObject([{ userInfo: { unitSystem: UnitSystem.YARDPOND } }, 170])
  expect([facade().getUnitSystem(), currentLanguage()]).toEqual([UnitSystem.YARDPOND, 'ja'])
  expect(await run(() => height.getBodyHeightFromDB(web.user))).toBe(170)
})

// The table is built before beforeEach has run, so each row holds a function: the registry and
// ownSettings get their values only later.
test.each<[string, () => Promise<unknown>]>([
  ['read', () => facade().getApplicationSettings()],
  ['sent', () => facade().setApplicationSettings(ownSettings)],
  ['read at the start', () => facade().update()],
])('an answer with settings that were %s doesn’t bring back who has signed out meanwhile', async (_, ask) => {
  await register()
  ownSettings = await run(() => facade().getApplicationSettings())
  const { isReady, release } = web.cloud.faults.hold('/application_config/')
  const asked = run(ask)
  // Signing out has to fall between the request and its answer. The request itself must still end
  // without an error, as it is awaited below.
  await isReady
  await run(() => facade().clear())
  release()
  await asked
  expect(facade().getUserId()).toBeUndefined()
  // Whoever signs in again is there.
  await run(() => facade().update())
  // Dropping the late answer mustn't shut out later ones: a new update() finds the user again.
  expect(facade().getUserId()).toBe(web.user)
})

test('settings that the web refuses leave all that is held, and the given records, as they were', async () => {
  await register()
  const settings = await run(() => facade().getApplicationSettings())
  // Two refusals wait for the same address and are used up in this order: the first send meets the
  // 503 and reports maintenance, the second meets the 500 and gets the dialog for a bad response.
  web.cloud.faults.answer('PUT /1/halcyx/users', new Refusal(503, 'system_maintenance'))
  web.cloud.faults.answer('PUT /1/halcyx/users', new Refusal(500, 'internal_server_error'))
  const send = () => run(() => facade().setApplicationSettings(settings))
  await expect(send()).rejects.toMatchObject({ type: SettingErrorType.WEB_MAINTENANCE })
  await expect(send()).rejects.toMatchObject({ dialog: ErrorDialogPattern.EDLG_WEB_RESPONSE })
  // This time the account goes through and the configuration doesn't.
  web.cloud.faults.answer('/application_config/', new Refusal(500, 'internal_server_error'))
  await expect(send()).rejects.toMatchObject({ type: SettingErrorType.WEB_RESPONSE })
  // The web's spelling would be "en-US", so "en" shows that the failed send left the given record
  // alone.
  expect(settings.appConfig!.language).toBe('en')
  expect(facade().getLanguage()).toBe('en')
})

test('a full phone takes no new settings, and the old ones stay in use', async () => {
  await register()
  const { userInfo } = await run(() => facade().getApplicationSettings())
  // The phone has no room left, and the very long name makes sure that the new answer needs some.
  its.phone.datastore.limitSize(0)
  web.cloud.faults.answer('GET /1/users/', { id: web.user, family_name: 'x'.repeat(100_000) })
  await expect(run(() => facade().getApplicationSettings())).rejects.toMatchObject({
    type: SettingErrorType.DB_DISC_FULL,
    dialog: ErrorDialogPattern.EDLG_DB_WRITE_DISC_FULL,
  })
  // Compares the object itself, not its content: the record that was held before is still the one
  // in use.
  expect(facade().getUserInformationData()).toBe(userInfo)
})

test('what somebody has never told gets a default in the app, and stays open on the account platform', async () => {
  const platform = registry.get('commonPlatformUseCaseService')
  const exchange = registry.get('settingSharedService')
  // The app is told US and "en" for a user who has told nothing. The missing country further down
  // shows that these defaults aren't written to the web when null is sent.
  expect(await run(() => platform.getUserFromWeb(web.user))).toMatchObject({ country: 'US', language: 'en' })
  await expect(run(() => exchange.getAccountInfoFromWeb(web.user))).rejects.toMatchObject({
    type: SettingErrorType.WEB_ACCOUNT_TRACE_NOT_FOUND,
  })
  await run(() => exchange.setSettingInfoToWeb(web.user, null))
  expect(await web.ask('GET /1/~/')).not.toHaveProperty('country')

  const user = Object.assign(new AppUser(), { userId: web.user, country: CountryCode.TW, timeZone: 'Asia/Taipei' })
  const moved = Object.assign(user.copy(), { country: CountryCode.FR, language: 'fr-CA', timeZone: 'Europe/Paris' })
  await run(() => platform.setUserToWeb(web.user, user))
  // The country and time zone were told by the first call and stay, though the second asks for
  // France and Paris. The language wasn't among them, so "fr-CA" is taken.
  expect(await run(() => platform.setUserToWeb(web.user, moved))).toMatchObject({
    country: 'TW',
    language: 'fr-CA',
    timeZone: 'Asia/Taipei',
  })
})

test('of all weights on the web the newest comes to the phone; a new one is kept as the web stores it', async () => {
  const weights = registry.get('settingBodyWeightUseCaseService')
  const stored = () => main(datastore.getBodyConditionWeightList, web.user, null, null)
  expect(await run(() => weights.syncLatestBodyWeightFromWebToDB(web.user))).toBeNull()
  expect(await run(() => weights.hasBodyWeightInDB(web.user))).toBe(false)

  // The later day is sent first, so the newest by date isn't the last one sent: 61 of 2 June has
  // to win over 62 of 1 June.
  for (const [date, bodyWeight] of [
    ['2024-06-02', 61],
    ['2024-06-01', 62],
  ] as const) {
    await run(() => weights.setBodyWeightToWeb(web.user, { date, bodyWeight }))
  }
  const newest = await run(() => weights.syncLatestBodyWeightFromWebToDB(web.user))
  expect(newest).toMatchObject({ date: '2024-06-02', bodyWeight: 61 })
  expect(await stored()).toEqual([newest])

  const changed = await run(() => weights.syncBodyWeightToWebToDB(web.user, { date: '2024-06-02', bodyWeight: 60.5 }))
  // A weight for the same day takes the place of the old one: the id stays, 61 becomes 60.5, and
  // the phone still has a single entry.
  expect(changed).toMatchObject({ id: newest!.id, bodyWeight: 60.5 })
  expect(await stored()).toEqual([changed])
  expect(await run(() => weights.hasBodyWeightInDB(web.user))).toBe(true)
})
