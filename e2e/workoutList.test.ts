/*
 * Searches, opens and deletes workouts in a list of a synchronised year, and checks the layout of
 * its rows in French. The first test counts the workouts at the start and derives its later
 * numbers from that count, so it doesn't depend on how many there are. `compare` asks the app's
 * services what the phone and the web hold, which shows whether deleting has reached both.
 */
import { expect, test } from 'vitest'
import { useBrowser } from './browser'
import { Person } from './Person'
import { goTo, signIn, withServices } from './services'

const open = useBrowser()

/** How many workouts the list has, and how many the phone and the web each lack of the other's. */
const compare = ({ page }: Person) =>
  withServices(
    page,
    `const user = get('ApplicationSettingCallService').getUserId()
    const [newest] = await ask('datastoreComponentService', 'getAllWorkoutInfoList', user, { limit: 1, offset: 0 })
    const ids = await get('workoutDAOService').getIDList()
    const since = newest.startDateTime.minus({ years: 9 })
    const difference = await get('workoutDifferenceDAOService').getDifference(since, ids)
    return [
      await ask('datastoreComponentService', 'getAllWorkoutInfoCount', user, {}),
      Object.values(difference.addedWorkoutList).flat().length,
      difference.deletedWorkoutIdList.length,
    ]`,
  ) as Promise<[count: number, phoneLacks: number, webLacks: number]>

test('a workout is found among all, opened and left to the same place; what is deleted goes everywhere', async () => {
  const person = await Person.withNewPhone(await open(), 'workouts')
  const { page, app } = person
  await signIn(page)
  await withServices(page, `await get('dataSyncUseCaseService').syncData()`)
  const [all] = await compare(person)
  await goTo(page, '/workout-list')
  const rows = app.locator('.workout-row')
  const ticks = rows.locator('input')
  const search = app.getByLabel(person.text('STR_SEARCH_000'))
  await expect.poll(() => search.innerText()).toContain(String(all))

  const scrollToEnd = () => app.locator('.workout-table').evaluate((one) => (one.scrollTop = one.scrollHeight))
  const oldest = (await withServices(
    page,
    `const [oldest] = await get('workoutListUseCaseService').getSum(${all}, 1); return oldest.timeString`,
  )) as string
  // One jump to the end may not be enough, as the list can grow while it is scrolled. Each try
  // scrolls again, until the last row shows the time of the oldest workout.
  await expect.poll(() => scrollToEnd().then(() => rows.last().innerText())).toContain(oldest)
  const row = rows.nth(-3)
  const day = (await row.locator('.workout-day').textContent())!
  // Finds the row by its day and not by its place, which may be another one once the list has been
  // drawn anew. The day has to occur once among the rows, or evaluating would fail.
  const heightOf = () => rows.filter({ hasText: day }).evaluate((one) => one.getBoundingClientRect().y)
  // Rows are much wider than the phone.
  const position = { x: 60, y: 30 }
  // A click that has to wait scrolls, too, so it waits before the height is taken.
  await row.click({ position, trial: true })
  const before = await heightOf()
  await row.click({ position })
  await rows.first().waitFor({ state: 'detached' })
  await app.getByLabel(person.text('BTN_BACK')).click()
  // The row must come back at the height where it was tapped, give or take less than two pixels
  // for rounding.
  await expect.poll(async () => Math.abs((await heightOf()) - before)).toBeLessThan(2)

  await search.click()
  await app.getByLabel(person.text('STR_SEARCH_006')).selectOption(person.text('STR_WORKOUT_EVENT_RUN'))
  await person.tap('STR_SEARCH_004')
  await expect.poll(() => search.innerText()).toContain(` / ${all}`)
  // `parseInt` stops at the first character that is no digit, so '120 / 300' gives the 120 that
  // were found.
  const runs = parseInt(await search.innerText())
  await person.tap('workoutList.menu')
  await app.getByRole('menuitem', { name: person.text('workoutList.menu.delete') }).click()
  await app.getByLabel(person.text('workoutList.all')).click()
  // All runs have been ticked, so these two clicks take the ticks off the first and the fourth
  // row. With 120 runs, 118 are left to delete.
  for (const place of [0, 3]) await ticks.nth(place).click()
  await person.tap('workoutList.delete')
  await app
    .getByRole('dialog')
    .getByText(String(runs - 2))
    .waitFor()
  await person.tap('BTN_OK')
  await app.getByRole('dialog').getByText(person.text('MSG_DELETE')).waitFor()
  await person.tap('BTN_OK')
  // The search still applies, so the two spared runs are what it finds. With 300 workouts and 120
  // runs, 300 - 120 + 2 leaves '2 / 182'.
  await expect.poll(() => search.innerText()).toContain(`2 / ${all - runs + 2}`)
  await expect.poll(() => rows.count()).toBe(2)
  // The two zeros mean that neither side has a workout the other lacks: the web has deleted the
  // runs, too, and doesn't send them back.
  expect(await compare(person)).toEqual([all - runs + 2, 0, 0])
})

test('a race’s time by the twelve hours of a dial and its flag stand beside the map, in French, too', async () => {
  const { page, app } = await Person.withNewPhone(await open(), 'workouts', 'fr-CA', 360)
  await signIn(page)
  // The language and the style of time are saved before the list is opened, so that its rows are
  // drawn with them from the start.
  await withServices(
    page,
    `await get('dataSyncUseCaseService').syncData()
    const settings = get('ApplicationSettingCallService')
    const { appConfig, userInfo } = await settings.getApplicationSettings()
    Object.assign(appConfig, { language: 'fr-CA' })
    Object.assign(userInfo, { timeStyle: '12' })
    await settings.setApplicationSettings({ appConfig, userInfo })`,
  )
  await goTo(page, '/workout-list')
  const flag = app.locator('.workout-day svg').first()
  const scroll = () => app.locator('.workout-table').evaluate((one) => one.scrollBy(0, 400))
  // Not every workout has a flag. Each try scrolls 400 pixels further until a row with one has
  // been drawn.
  await expect.poll(() => scroll().then(() => flag.isVisible())).toBe(true)
  const [end, map] = await flag.evaluate((one) => [
    one.getBoundingClientRect().right,
    one.closest('.workout-row')!.querySelector('.workout-map')!.getBoundingClientRect().left,
  ])
  // The flag's right edge must lie left of the map's left edge in the same row, so a longer time
  // can't push it over the map.
  expect(end).toBeLessThan(map)
})
