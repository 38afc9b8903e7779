/*
 * Plays a runner's first day in one go, from signing up to a newly installed app that has to show
 * it all again. `runnerWith` turns the bare taps into named steps that share one page and one mail
 * address. Their order matters: a step starts on the screen where the one before it ended, and the
 * last one looks for what earlier ones typed, such as 'Round the lake', 80 and 134.
 */
import { expect, test } from 'vitest'
import { useBrowser } from './browser'
import { takeNewPhone, type Hand } from './newPhone'

const open = useBrowser()

test('a runner’s first day with a new watch, until another phone knows all of it', async () => {
  const she = runnerWith(await takeNewPhone(open))
  await she.signsUp()
  await she.pairsHerWatch()
  await she.runs()
  await she.namesAndSharesTheRun()
  await she.findsTheRunEverywhere()
  await she.setsGoalAndPlan()
  await she.entersWeightMealAndNight()
  await she.changesAScreenOfTheWatch()
  await she.walksWithoutNetwork()
  await she.takesAnotherPhone()
  await she.findsEverythingAgain()
})

function runnerWith({ page, app, tap, choose, see }: Hand) {
  // The time makes the address a new one at each run, so signing up meets no older account.
  // Logging in on the other phone uses the same address and so reaches the same data.
  const mail = `runner-${Date.now()}@orvanta.example`

  const button = (name: string | RegExp) => app.getByRole('button', { name })
  const find = (part: string, text: string) => app.locator(part, { hasText: text }).waitFor()
  const openTab = (name: string) => app.getByRole('tab', { name }).click()
  const pick = (name: string) => app.getByRole('menuitem', { name, exact: true }).click()

  async function openDayFromHome(): Promise<void> {
    await openTab('Home')
    await app.locator('.card', { hasText: 'Daily activity' }).getByRole('button', { name: 'Details' }).click()
  }

  async function select(title: string, option: string): Promise<void> {
    const choice = app.getByRole('combobox', { name: title })
    // The browser would also choose what no finger reaches yet.
    await choice.click({ trial: true })
    await choice.selectOption(option)
  }

  // Filling a field doesn't check whether something covers it, but clicking does. The click
  // therefore waits until a finger could reach the field.
  async function write(title: string | RegExp, text: string): Promise<void> {
    const field = app.getByRole('textbox', { name: title })
    await field.click()
    await field.fill(text)
  }

  // Wheels are counted from 0 within the open dialog. Waiting for the row to be selected keeps a
  // following 'OK' from confirming the wheel's former value.
  async function turn(wheel: number, to: string): Promise<void> {
    const row = { name: to, exact: true }
    const rows = app.getByRole('dialog').getByRole('listbox').nth(wheel)
    await rows.getByRole('option', row).click()
    await rows.getByRole('option', { ...row, selected: true }).waitFor()
  }

  // Finds the dialog by its name and waits until it has gone, so that one answer can follow
  // another, as after writing to the watch.
  async function answer(question: string, reply = 'OK'): Promise<void> {
    const dialog = app.getByRole('dialog', { name: question })
    await dialog.getByRole('button', { name: reply }).click()
    await dialog.waitFor({ state: 'detached' })
  }

  /** On the page in the phone's browser that the button opens. */
  async function identify(through: string): Promise<void> {
    // Waiting for the new tab has to begin before the tap that opens it; the other way round, the
    // event could pass unheard.
    const [tab] = await Promise.all([page.waitForEvent('popup'), tap(through)])
    await tab.getByLabel('Email address').fill(mail)
    await tab.getByLabel(/password/i).fill('first-steps')
    // No name is given, so this works as long as the page has exactly one button; with two, the
    // click would fail as ambiguous.
    await tab.getByRole('button').click()
  }

  return {
    async signsUp() {
      // They come when they come.
      await page.addLocatorHandler(app.getByRole('dialog', { name: 'New record!' }), () => tap('Close'))
      await tap('Sign up')
      await tap('Agree')
      await button(/^Date of birth/).click()
      // The index of each part is also its wheel: 0 turns to 1991, 1 to May and 2 to 12.
      for (const [wheel, part] of ['1991', 'May', '12'].entries()) await turn(wheel, part)
      await tap('OK')
      await app.getByRole('checkbox').check()
      await identify('Continue')
      await select('Sex', 'Female')
      await write('Height', '5')
      // The height has two fields, 5 in 'Height' and 6 in this one. Without the anchors the
      // pattern would match any title with 'in' somewhere in it.
      await write(/^in$/, '6')
      await write('Weight', '135.5')
      await tap('OK')
      await answer('Your account is ready')
    },

    async pairsHerWatch() {
      await page.getByLabel('Model').selectOption('T-447')
      await page.getByLabel('Memory').selectOption('As new')
      await page.getByLabel('Beside the phone').check()
      await tap('Pair now')
      await tap('T-447')
      await tap('Search for the watch')
      await choose('000305')
      await answer('Paired with 000305')
      await tap('See what’s new')
      await tap('Continue')
      await answer('New firmware is ready', 'Cancel')
    },

    async runs() {
      await page.getByLabel('Record').selectOption('Run')
      await app.locator('.latest-workout').getByRole('button', { name: 'Details' }).click()
      await app.getByRole('heading', { name: 'Run' }).waitFor()
    },

    async namesAndSharesTheRun() {
      await tap('Edit or delete')
      await pick('Edit')
      await write('Title', 'First steps')
      await tap('Done')
      await tap('Share')
      await pick('Share as text')
      await select('Workout', 'Everyone')
      await tap('Save and share')
      await tap('Send')
      await tap('Done')
      await tap('Back')
    },

    async findsTheRunEverywhere() {
      await see('First steps')
      await openTab('Calendar')
      await find('.calendar-workout', 'First steps')
      await openTab('Home')
      await tap('List')
      await button(/First steps/).click()
      await app.getByRole('heading', { name: 'First steps' }).waitFor()
      // The first 'Back' leaves the workout and the second the list, so the next step finds the
      // tabs again.
      await tap('Back')
      await tap('Back')
    },

    async setsGoalAndPlan() {
      await openTab('Goals')
      await button(/^Distance/).click()
      await write('Month', '80')
      await tap('Save')
      // The goal of 80 for the month comes back on the other phone as '/ 80 mi'.
      await answer('Updated')
      await button(/^Plans/).click()
      await tap('Add a plan')
      await write('Name', 'Round the lake')
      await write('Distance', '60')
      await tap('Save')
      await see('Round the lake')
      await tap('Back')
    },

    async entersWeightMealAndNight() {
      await openTab('Meals')
      await write('Weight', '134')
      await page.keyboard.press('Enter')
      await tap('Meals')
      await tap('Add a meal')
      await write('Calories', '640')
      await tap('OK')
      await find('.meal', '640')

      await openDayFromHome()
      await app.locator('.tone-sleep').getByRole('button', { name: 'Enter by hand' }).click()
      await tap('Add')
      // Just the first wheel is turned, to 12 and then to 7, and the others stay as offered. That
      // makes the night of 7:00 that is looked for below.
      for (const [time, hour] of [
        ['Fell asleep', '12'],
        ['Woke up', '7'],
      ]) {
        await button(time).click()
        await turn(0, hour)
        await tap('OK')
      }
      await tap('Done')
      await find('.tone-sleep', '7:00')
      await tap('Back')
    },

    async changesAScreenOfTheWatch() {
      await openTab('Watch')
      await tap('Workouts')
      await tap('Run Quick start')
      await select('Pace', 'Heart rate')
      await tap('Back')
      await tap('Write to watch')
      await answer('Write these settings to your watch?')
      // A second dialog reports the outcome, so the step ends when the watch has been written and
      // not when the question is answered.
      await answer('Your watch has the new settings')
    },

    async walksWithoutNetwork() {
      // This counter stands on the page around the app. Its first number is how many workouts the
      // watch still keeps as new, its second how many there are.
      const kept = page.getByText('New workouts').locator('output')
      const internet = page.getByLabel('Internet')
      await openTab('Home')
      await internet.uncheck()
      await page.getByLabel('Record').selectOption('Walk')
      await tap('List')
      await button(/Walk/).waitFor()
      await tap('Back')
      // It stays on the watch as well until the web has it.
      await expect.poll(() => kept.textContent()).toBe('1 of 2')
      await internet.check()
      await page.getByLabel('Record').selectOption('Indoor ride')
      // The ride is the third workout after the run and the walk. Once the network is back, both
      // the walk and the ride reach the web, and the count falls from 1 to 0.
      await expect.poll(() => kept.textContent()).toBe('0 of 3')
    },

    async takesAnotherPhone() {
      // The app starts without its former data, so whatever the last step finds must have come
      // back through the account.
      await page.getByRole('button', { name: 'Install the app anew' }).click()
      await tap('Log in')
      await identify('Agree')
      await answer('You are logged in')
      await tap('Later')
      await tap('See what’s new')
      await tap('Continue')
    },

    async findsEverythingAgain() {
      await see('Round the lake')
      await tap('List')
      for (const workout of [/First steps/, /Walk/, /Indoor/]) await button(workout).waitFor()
      await tap('Back')
      await openTab('Calendar')
      await select('What the days show', 'Run')
      await see('/ 80 mi')
      await openTab('Meals')
      // The second weight, 134, has taken the place of the 135.5 given at signing up. The field is
      // polled, as its value may come after the tab has opened.
      await expect.poll(() => app.getByRole('textbox', { name: 'Weight' }).inputValue()).toBe('134')
      await tap('Meals')
      await find('.meal', '640')
      await openDayFromHome()
      await find('.tone-sleep', '7:00')
    },
  }
}
