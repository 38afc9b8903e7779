/*
 * Sets out who visits the app's screens and how each screen is reached. `holders` is plain data:
 * for each holder an optional act that prepares the phone, then named lists of steps. The acts
 * above it come in three kinds: those on `app` work what the phone shows, those on `page` work the
 * simulator's controls around it, and those with `withServices` send script text that calls the
 * app's own services. Nothing runs when this is loaded, apart from putting the lists together.
 * Some stations go on from where the one before them ended, so the order of entries counts.
 */
import type { Registry } from '@/base/registry'
import { dialogSamples, pickerSamples } from '@sandbox/showcase/samples'
import { catalogue } from '@sandbox/watch/catalogue'
import { load } from '../browser'
import type { Person } from '../Person'
import { linkStrava, lookAtDashboard, openLargeMap, signIn, withServices } from '../services'
import { signUp } from '../signUp'

/**
 * The result may be anything, so a Playwright call can be returned as it is, whether it yields
 * nothing or a list of chosen options. The promise has to be returned or awaited, or the next step
 * would begin too early.
 */
type Act = (person: Person) => Promise<unknown>
/** A path is opened, the key of a text tapped; a function does anything else. */
export type Step = string | Act

/** Somebody with a phone, and where they stop to look: the name of each sight, and the steps that lead there. */
export interface Holder {
  /** What has happened on the phone before. */
  readonly before?: Act
  /**
   * Entries are kept in the order they are written. 'your data, copy ordered' opens no path and
   * taps what 'your data, copy' left on the screen, so it can't be moved or visited alone. A name
   * that is a whole number would jump to the front, as JavaScript lists such keys first.
   */
  readonly stations: Readonly<Record<string, readonly Step[]>>
}

/**
 * Unchecking a box that is already unchecked does nothing, so this may follow itself. Its place
 * among the steps decides what still gets through: 'sync history' synchronises once before it and
 * once after.
 */
const withoutInternet: Act = ({ page }) => page.getByLabel('Internet').uncheck()
/** No answer comes, so whatever waits for one stays busy. */
const withSlowInternet: Act = ({ page }) => page.route(/^http:..[^/]+.cloud./, () => {})
/**
 * Stands before the path in a station, so that the page opened next finds no watch from the start.
 */
const withoutWatch: Act = ({ page }) => page.getByLabel('Beside the phone').uncheck()
/**
 * Undoes the week of records that `withWatch` chose, for stations that need a watch with nothing
 * on it yet.
 */
const withNewWatch: Act = ({ page }) => page.getByLabel('Memory').selectOption('As new')
/**
 * Ticks the first box only. Unlike a click, `check` leaves a box ticked that is ticked already.
 */
const tick: Act = ({ app }) => app.getByRole('checkbox').first().check()
/**
 * Fills the last text field of the page and replaces what stood there. A page that gets another
 * field further down needs an act of its own, as the goals do with `first()` and `nth(2)`.
 */
const type =
  (text: string): Act =>
  ({ app }) =>
    app.getByRole('textbox').last().fill(text)
/** For what has a name instead of a text of the tables. */
const choose =
  (name: RegExp): Act =>
  ({ app }) =>
    app.getByRole('button', { name }).first().click()
/**
 * Waits until the first match is visible, and fails when the page's time limit runs out. `first()`
 * is needed because Playwright refuses to wait for a locator with several matches. Stations end
 * with it where the content comes later than the page, so that the sight isn't taken of an empty
 * one.
 */
const until =
  (selector: string): Act =>
  ({ app }) =>
    app.locator(selector).first().waitFor()

/**
 * Presses a button of the simulator, not of the app. The click goes through `load` because it
 * replaces the page inside the phone, and the next step must meet the new one. A name given as
 * text also matches as part of a longer one, in any case of letters.
 */
const press =
  (name: string): Act =>
  ({ page }) =>
    load(page, () => page.getByRole('button', { name }).click())
/**
 * What stands before it is in force while the app starts. 'launch' slows the Internet first, so
 * the start itself is held up; 'linked services, no network' restarts first and only then cuts the
 * connection.
 */
const restart = press('Start the app again')
/**
 * Begins the newcomer's stations, so each of them starts from an empty phone and none depends on
 * the one before.
 */
const newPhone: Act = async (person) => {
  await press('Install the app anew')(person)
  // The installed app needs a moment to reach its first page. This is the button that `begin` taps
  // next, and 'introduction', which has no further step, relies on this wait alone.
  await person.button('STR_INITIAL_SETTINGS-121').waitFor()
}

/**
 * Signs in, sets the app to the person's language and marks the first set-up as completed, so that
 * stations can open any path directly.
 */
async function enter({ page, language }: Person): Promise<void> {
  await signIn(page)
  // The language is filled in here, before the text is sent; `get` and `ask` mean something only
  // where it runs. The settings are read first and spread into the new ones, so that nothing but
  // `language` changes. An object with the language alone would leave out the rest of `appConfig`.
  await withServices(
    page,
    `const settings = get('ApplicationSettingCallService')
    const { appConfig, ...others } = await settings.getApplicationSettings()
    await settings.setApplicationSettings({ ...others, appConfig: { ...appConfig, language: '${language}' } })
    await ask('datastoreComponentService', 'setInitializeCompleted', true)`,
  )
}

/** With everything that the web knows of a year. */
async function enterWithYear(person: Person): Promise<void> {
  // The sync needs somebody who is signed in, so this can't change places with the next line.
  await enter(person)
  // The script waits for the sync to end, so the first station already finds the year on the
  // phone.
  await withServices(person.page, `await get('dataSyncUseCaseService').syncData()`)
}

/** Ten days ago, whatever the time is now. */
const openFullDay: Act = ({ page }) =>
  withServices(
    page,
    `const day = new Date(Date.now() - 864000000).toLocaleDateString('sv')
    get('viewHistoryUseCaseService').replaceRootRoute('/activity-detail?selectedDate=' + day)`,
  )

/** The latest one of a sport. */
const showLatest =
  (event: number): Act =>
  ({ page }) =>
    withServices(
      page,
      `const user = get('ApplicationSettingCallService').getUserId()
      const search = { event: ${event}, limit: 1, offset: 0 }
      const [{ workoutId }] = await ask('datastoreComponentService', 'getAllWorkoutInfoList', user, search)
      get('WorkoutDetailSharedService').setTransition(2, workoutId)
      get('viewHistoryUseCaseService').replaceRootRoute('/workout-detail?event=${event}&isMultiSportsAll=${event === 40}')`,
    )
/** The latest one of all. */
const openWorkout: readonly Step[] = [
  '/workout-list',
  ({ app }) => app.locator('.workout-row').first().click(),
  until('.workout-heading'),
]

/** By the pencil on the card of a measure. */
const enterFrom =
  (card: string): Act =>
  ({ app }) =>
    app.locator(`${card} .round`).click()
/**
 * Differs from `type` in two ways: it takes the first field instead of the last, and it ends with
 * Enter.
 */
const enterWeight =
  (text: string): Act =>
  async ({ app }) => {
    const field = app.getByRole('textbox').first()
    await field.fill(text)
    // `fill` sets the value without any key stroke, so whatever the page does upon Enter needs
    // this press. For 'weight, wrong' that comes after the 500.
    await field.press('Enter')
  }

/** Only with steps, by the hour, and without a night. */
const countSteps: Act = ({ page }) =>
  withServices(
    page,
    `const date = new Date().toLocaleDateString('sv')
    const hourItems = [8, 12, 18].map((hour) => ({ hour, steps: 1400, estimateDistance: 980, totalCalorieOut: 60 }))
    const day = { date, steps: 4200, estimateDistance: 2940, totalCalorieOut: 180, serialNumber: 'a', hourItems }
    const user = get('ApplicationSettingCallService').getUserId()
    await ask('datastoreComponentService', 'setSimpleActivityInfo', user, day)`,
  )

/** With a watch that was worn for a week. */
const withWatch =
  (name: string) =>
  async (person: Person): Promise<void> => {
    // The account comes before the watch, because the pairing and the firmware question below
    // belong to an app that is already set up.
    await enter(person)
    const { page } = person
    // Model and memory are chosen before the connection is made, so that the app meets the watch
    // as it should be.
    await page.getByLabel('Model').selectOption(name)
    await page.getByLabel('Memory').selectOption('A week')
    // The name serves twice, as an option of the simulator and as a key to the catalogue, and must
    // be the same in both. The exclamation mark only quiets the type checker: a name that isn't in
    // the catalogue throws here.
    const { pairingId, advertisedName } = catalogue.find((model) => model.name === name)!
    // The order matters: the pairing is saved once there is a connection, and the firmware is
    // looked up before the question about it is put. The callback answers that question at once,
    // so that it doesn't cover a later sight. Both values from the catalogue land between single
    // quotes and must not contain one.
    await withServices(
      page,
      `await ask('deviceManager', 'connect', '${pairingId}', '${advertisedName}')
      await ask('deviceManager', 'savePairing')
      const firmware = get('firmwareUpdateService')
      await firmware.getFirmwareDownloadInformation()
      // Who was asked once isn't asked again.
      await firmware.isShowFirmWareUpdateDialog(() => true)`,
    )
  }

/**
 * Returns a list to be spread into a station, or used whole as for 'face'. The wait for the foot
 * of the page lets the next tap find the settings instead of the page before.
 */
const openSettings = (tile: string): Step[] => ['/watch', tile, until('.foot')]
/**
 * Shared by 'run' and 'waypoint'. The latter copies it by spreading, so neither changes it for the
 * other.
 */
const openRun = [...openSettings('STR_MYDEV-012'), 'STR_DEVSET_MEASUREMENT_SETTINGS_WORKOUT_TYPE_RUN', until('.dial')]

/** A watch that has recorded something calls the phone by itself. */
async function synchronise({ page }: Person): Promise<void> {
  // Text of an expression, not a number. It goes into two scripts and is worked out anew each time
  // it runs there. It uses `user`, so the text of the next line has to precede it.
  const count = `(await ask('datastoreComponentService', 'getSyncResultInfoList', user, null, 20, 0)).length`
  const user = `const user = get('ApplicationSettingCallService').getUserId()`
  // Counted before anything is recorded. The watch calls by itself, so a count taken afterwards
  // might include the new result already, and the loop below would wait for a change that has
  // happened.
  const before = (await withServices(page, `${user}; return ${count}`)) as number
  await page.getByLabel('Record').selectOption('Run')
  // Looks every 100 milliseconds whether the count differs from `before`: with 0 at first, it ends
  // as soon as there is 1. 'sync history' also calls this without Internet, so an attempt of that
  // kind has to leave a result too.
  await withServices(page, `${user}; while (${count} === ${before}) await new Promise((go) => setTimeout(go, 100))`)
}

/**
 * Puts a page of the showcase into the phone's frame in place of the app, so that later steps
 * reach it through `app` as usual. It signs nobody in, which is why the holder 'showcase' has no
 * `before`.
 */
const showcase =
  (part: string): Act =>
  ({ page, language }) => {
    const address = `/sandbox/showcase/index.html?part=${part}&language=${language}`
    // The callback runs in the browser and can't see variables from here, so the address is handed
    // over as an argument.
    return load(page, () =>
      page.locator('#main').evaluate((frame: HTMLIFrameElement, src) => (frame.src = src), address),
    )
  }
/**
 * Only the names are wanted. The lists ask for a registry, but no app runs here, so this one
 * answers every `get` with an empty object; that holds as long as a list doesn't use a service
 * while it is being built. Each name becomes a station and also the exact text of the button to
 * press, and a name found in both lists gives one station.
 */
const samples = [dialogSamples, pickerSamples].flatMap((list) =>
  Object.keys(list({ get: () => ({}) } as never as Registry)),
)

/**
 * Chosen by its place, as the text changes with the language. Counting starts at 0, so this is the
 * third option, and a new one above it would shift the choice.
 */
const showRuns: Act = ({ app }) => app.locator('.choice-list').selectOption({ index: 2 })
/** The latest one, as far down as it goes. */
const openDayWithRoute: Act = async ({ app }) => {
  // Only a day with a mark in it contains an `i`, and the last of those is the latest in the month
  // shown. The station waits for such a mark before it comes here.
  await app.locator('.calendar-cell:has(i)').last().click()
  // Until the workouts are there the page is shorter, and the next line would scroll to an end
  // that then moves further down.
  await app.locator('.calendar-workout').first().waitFor()
  // This `page` is the scrolled element in the browser, not Playwright's page. Scrolling by the
  // full height goes too far, and the browser stops at the end.
  await app.locator('.view-scroll').evaluate((page) => page.scrollTo(0, page.scrollHeight))
}

/**
 * Makes 18 cards numbered 0 to 17, all with status 1 and each in the place of its number. It has
 * to run before the dashboard is opened; the station then waits for the eighteenth card, which is
 * number 17.
 */
const showAllCards: Act = ({ page }) =>
  withServices(
    page,
    `const user = get('ApplicationSettingCallService').getUserId()
    const cards = Array.from({ length: 18 }, (_, cardId) => ({ cardId, status: 1, order: cardId }))
    await ask('datastoreComponentService', 'setCardDisplayConfigList', user, cards)`,
  )
/**
 * Opens the dialog directly with medals that are already stored, so nothing has to be won first.
 * It lies over whatever page is open, hence the dashboard before it.
 */
const showMedals: Act = ({ page }) =>
  withServices(
    page,
    `const medals = await get('personalRecordsDAOService').getPersonalRecords(3)
    get('modalDialogService').modalWindowOpen('get-achievement-contents', null, medals)`,
  )

/**
 * `as const` keeps the list from being changed, since several stations share it. Through
 * `newPhone` each of them begins with a fresh installation.
 */
const begin = [newPhone, 'STR_INITIAL_SETTINGS-121'] as const
/**
 * Goes one step beyond `begin`. 'licence agreement' leaves the same path there and asks for the
 * details instead of agreeing.
 */
const registration = [...begin, 'BTN_AGREE'] as const

/**
 * Where an act stands among the steps is part of the sight. 'settings, busy' slows the Internet
 * before the page opens, so the page itself stays waiting; 'firmware, on its way' does so only
 * after the page is open, so that the update is what gets stuck. Likewise `countSteps` and
 * `showAllCards` store their data before the path that shows it.
 */
export const holders: Readonly<Record<string, Holder>> = {
  newcomer: {
    stations: {
      introduction: [newPhone],
      'introduction, for users of another service': [newPhone, 'STR_INITIAL_SETTINGS-122'],
      'introduction, agreement asked': begin,
      'licence agreement': [...begin, 'BTN_DETAIL'],
      registration,
      'registration, birth date missing': [...registration, tick, 'STR_INITIAL_SETTINGS-490'],
      'registration, birth date': [...registration, 'STR_INITIAL_SETTINGS-410'],
      'about you': [...registration, '/service-initial-setting'],
      'about you, sex missing': [...registration, '/service-initial-setting', 'STR_INITIAL_SETTINGS-590'],
    },
  },

  'somebody new': {
    // Neither the phone nor the web knows anything of them.
    before: signUp,
    stations: {
      dashboard: ['/dashboard', until('.edit-cards')],
      'workouts, none yet': ['/workout-list', until('.none')],
      'calendar, nothing yet': ['/workout-calendar', until('.calendar-activity')],
      'activity, nothing yet': ['/activity-detail'],
      'activity, steps alone': [countSteps, '/activity-detail', until('.activity-card')],
      'trends, nothing yet': ['/body-condition', until('.activity-card')],
      'distance goal, none yet': ['/workout-target-edit'],
      'plans, none yet': ['/workout-plan-list', until('.none')],
      'plan, first': ['/workout-plan-list', 'STR_TRAININGPLAN-020', until('.plan-rows')],
      'activity goal, first': ['/activity-edit?transition=popAnimation', until('.goal-row')],
      'medals, none yet': ['/achievement', until('.none')],
    },
  },

  member: {
    before: enter,
    stations: {
      'height and weight': ['/height-and-weight-input'],

      pairing: ['/pairing'],
      'pairing, models': ['/pairing-select-Model'],
      'pairing, steps': ['/pairing-select-Model', choose(/^RK-200$/)],
      'pairing, steps of a newer model': ['/pairing-select-Model', choose(/^(N-450|T-467)$/)],
      'pairing, search': ['/pairing-select-device', until('.found-watches')],
      'pairing, nothing found': [withoutWatch, '/pairing-select-device', until('.searching')],
      'pairing, help': ['/pairing-support'],
      'pairing, is the watch ready': ['/pairing-support-content/0'],
      'pairing, another phone': ['/pairing-support-content/1'],
      'pairing, surroundings': ['/pairing-support-content/2'],
      'pairing, done': ['/wizard-complete'],
      guidance: ['/guidance'],
      'new features': ['/new-feature-introduction'],

      'large map': [({ page }) => openLargeMap(page), until('.map-pin')],
      'large map, nothing to show': ['/zoom-map'],
      'watch, none': ['/watch', until('.local-page.stands ~ .above-tabs')],
      dashboard: ['/dashboard', until('.edit-cards')],
      'dashboard, no network': [withoutInternet, '/dashboard', until('.last-update')],
      'dashboard, cards': ['/dashboard-edit', until('.dragged-list')],
      menu: ['/dashboard', 'STR_MENU-000'],
      goals: ['/target-settings'],
      settings: ['/application-setting'],
      'settings, busy': [withSlowInternet, '/application-setting'],
      'settings, no network': [withoutInternet, '/application-setting'],
      profile: ['/profile-setting'],
      'profile, birth date': ['/profile-setting', 'STR_PROFILE-002'],
      'profile, height wrong': ['/profile-setting', type('20'), 'STR_APP-010'],
      account: ['/login'],
      'account, log out': ['/login', 'STR_ACCOUNT-008'],
      'leave the service': ['/service-withdrawal'],
      'leave the service, wrong password': ['/service-withdrawal', type('x'), 'STR_SERVICE_WITHDRAWAL_BUTTON-001'],
      'leave the service, confirm': [
        '/service-withdrawal',
        type('round-the-lake'),
        'STR_SERVICE_WITHDRAWAL_BUTTON-001',
      ],
      'linked services': ['/link-application-setting'],
      'linked services, no network': [restart, withoutInternet, '/link-application-setting', 'BTN_OK'],
      'linked services, health data': ['/link-application-setting', 'STR_LINK_APPLICATION-017'],
      about: ['/information'],
      'about, licence agreement': ['/terms'],
      'about, open-source licences': ['/license'],
      launch: [withSlowInternet, restart],
    },
  },

  'runner after a year': {
    before: enterWithYear,
    stations: {
      dashboard: [showAllCards, '/dashboard', until('.card:nth-of-type(18)')],
      'dashboard, new medals': ['/dashboard', showMedals, until('.new-medals')],
      calendar: ['/workout-calendar', until('.cell-content i')],
      'calendar, one sport': ['/workout-calendar', until('.cell-content i'), showRuns],
      'calendar, another month': ['/workout-calendar', until('.cell-content i'), choose(/20\d\d/)],
      'calendar, a day': ['/workout-calendar', until('.cell-content i'), openDayWithRoute],
      workouts: ['/workout-list', until('.workout-map .static-map')],
      'workouts, search': ['/search-condition-edit'],
      'workouts, columns': ['/workout-list-index-edit', until('.dragged-list')],
      'activity, day': [openFullDay, until('.activity-card')],
      'activity, week': ['/activity-detail', 'STR_DAILY_ACTIVITY-002'],
      'activity, month, with its goal': ['/activity-detail', 'STR_DAILY_ACTIVITY-003', 'STR_DAILY_ACTIVITY-084'],
      'activity, calendar': ['/activity-detail', choose(/20\d\d/)],
      'workout, added by hand': [
        '/workout-list',
        until('.workout-row'),
        'workoutList.menu.add',
        until('.workout-edit'),
      ],
      workout: [showLatest(0), until('.read-out')],
      'workout, in a pool': [showLatest(10), until('.read-out')],
      'workout, a session': [showLatest(40), until('.session-legs')],
      'workout, edited': [...openWorkout, 'workoutDetail.edit', 'STR_WORKOUT_DETAIL-037', until('.workout-edit')],
      'workout, memo': [...openWorkout, 'workoutDetail.editMemo', until('.memo')],
      'workout, shared': [...openWorkout, 'workoutDetail.share', 'STR_WORKOUT_DETAIL-039', until('.share-picture')],
      'workout, on a photo': [
        ...openWorkout,
        'workoutDetail.share',
        'STR_WORKOUT_DETAIL-040',
        choose(/^lake$/),
        until('.photo-layers img'),
      ],
      meals: [openFullDay, enterFrom('.tone-calories')],
      'meals, one of them': [openFullDay, enterFrom('.tone-calories'), 'STR_MEAL_INPUT-005'],
      'meals, none yet': ['/meal-input'],
      sleep: [openFullDay, enterFrom('.tone-sleep'), 'STR_SLEEP_INPUT-004'],
      weight: ['/weight-and-body-fat-input'],
      'weight, wrong': ['/weight-and-body-fat-input', enterWeight('500')],
      'trends, month': ['/body-condition', until('.activity-card')],
      'trends, three months': ['/body-condition', 'STR_TRENDS-011', until('.activity-card')],
      'trends, year': ['/body-condition', 'STR_TRENDS-012', until('.activity-card'), 'STR_TRENDS-105'],
      'trends, menu': ['/body-condition', ({ app }) => app.locator('.bar-button').click()],
      'trends, order': ['/body-condition-edit', until('.dragged-list')],
      'activity goal': ['/activity-edit', until('.goal-row')],
      'activity goal, worked out': [
        '/activity-edit?transition=popAnimation',
        until('.goal-row'),
        ({ app }) => app.getByRole('textbox').first().fill('62'),
        'STR_EDIT_TARGET-025',
      ],
      'activity goal, no weight': [
        '/activity-edit',
        until('.goal-row'),
        'STR_EDIT_TARGET-030',
        ({ app }) => app.getByRole('textbox').nth(2).fill('x'),
        'STR_EDIT_TARGET-002',
      ],
      'activity goal, no network': [withoutInternet, '/activity-edit'],
      'distance goal': ['/workout-target-edit?transition=popAnimation'],
      'distance goal, too much': ['/workout-target-edit', type('10000'), 'STR_WORKOUT_TARGET-002'],
      plans: ['/workout-plan-list', until('.plan')],
      'plans, to delete': [
        '/workout-plan-list',
        until('.plan'),
        'STR_TRAININGPLAN-002',
        'STR_TRAININGPLAN-021',
        ({ app }) => app.locator('.plan').first().click(),
      ],
      plan: ['/workout-plan-list', ({ app }) => app.locator('.plan').first().click(), until('.plan-rows')],
      medals: ['/achievement', until('.medal')],
      'medals, to delete': [
        '/achievement',
        until('.medal'),
        'STR_MEDAL-009',
        'STR_MEDAL-010',
        ({ app }) => app.locator('.medal-slot').first().click(),
      ],
      'your data': ['/export-data', until('.data-way')],
      'your data, copy': [
        ({ page }) => linkStrava(page),
        '/export-data',
        'managementMenu.copyApp',
        'BTN_OK',
        'workoutList.all',
      ],
      'your data, copy ordered': ['workoutList.checkboxModeButton.copy', 'common.button.ok', until('.copy-state')],
      'your data, copy under way': ['/copy-to-another-status', until('.copy-state')],
      'workouts, nothing found': ['/search-condition-edit', type('no such name'), 'STR_SEARCH_004', '/workout-list'],
      // The list stays as it is then.
      'workouts, to delete': [
        'STR_SEARCH_003',
        until('.workout-row'),
        'workoutList.menu',
        'workoutList.menu.delete',
        'workoutList.all',
        'workoutList.delete',
      ],
    },
  },

  'runner with a T-400': {
    before: withWatch('T-400'),
    stations: {
      dashboard: ['/dashboard'],
      'sync history': [withNewWatch, '/dashboard', synchronise, withoutInternet, synchronise, '/sync-info'],
      watch: ['/watch'],
      'watch, unpair': ['/watch', 'STR_MYDEV-211'],
      // The dashboard wakes the page that updates the watch.
      firmware: ['/dashboard', '/firmware-information'],
      'firmware, on its way': [
        '/dashboard',
        '/firmware-information',
        withSlowInternet,
        'STR_FIRM_UPDATE_009',
        'BTN_OK',
      ],
      'satellite data': ['/agps'],
      'satellite data, no watch': [withoutWatch, '/agps', 'STR_AGPS-003'],
      'workouts, none': [withNewWatch, '/watch', 'STR_MYDEV-102', until('dialog .dialog-foot')],
    },
  },

  'watch settings': {
    // Joins two acts, since `before` takes only one. What is done here is done once for the
    // holder, and the stations can start from the watch's page.
    before: async (person) => {
      await withWatch('T-400')(person)
      // Comes after the pairing, so that the dashboard is seen with the watch already known.
      await lookAtDashboard(person.page)
    },
    stations: {
      order: [...openSettings('STR_MYDEV-011'), 'STR_DEVSET_BUTTON_EDIT'],
      run: openRun,
      waypoint: [...openRun, 'STR_DEVSET_MEASUREMENT_SETTINGS_WAYPOINT_LIST', choose(/^1\./)],
      face: openSettings('STR_MYDEV-013'),
      zones: [...openSettings('STR_MYDEV-014'), 'STR_DEVSET_HEART_RATE_ZONES'],
    },
  },

  'runner with an RK-700': {
    before: withWatch('RK-700'),
    stations: {
      watch: ['/watch'],
      firmware: ['/firmware-information'],
      'satellite data': ['/agps'],
      workouts: ['/watch', 'STR_MYDEV-102', until('.pick')],
    },
  },

  'runner with an RK-220': {
    before: withWatch('RK-220'),
    stations: { watch: ['/watch'], activity: ['/watch', 'STR_MYDEV-101', until('.pick')] },
  },

  showcase: {
    stations: {
      graphs: [showcase('graphs')],
      rows: [showcase('rows')],
      maps: [showcase('maps'), until('.still-maps')],
      'maps, large': [showcase('maps'), choose(/^Large map$/), until('.large-map .map-pin')],
      ...Object.fromEntries(
        samples.map((name): [string, Step[]] => [
          name,
          [showcase('controls'), ({ app }) => app.getByRole('button', { name, exact: true }).click()],
        ]),
      ),
    },
  },
}
