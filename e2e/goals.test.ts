/*
 * Sets goals and plans through the screens, as a person would, and looks for the result where it
 * should show up. The first test takes a goal into the calendar and a plan from its making to its
 * deletion. The second uses the time while a request is held back to try to change the weight it
 * was sent for.
 */
import { expect, test } from 'vitest'
import { useBrowser } from './browser'
import { withNewPhone } from './newPhone'
import { goTo } from './services'

const open = useBrowser()

test('somebody sets a first goal and sees it in the calendar, and makes a plan, changes it and gives it up', async () => {
  const { page, app, tap, see } = await withNewPhone(open)
  await goTo(page, '/dashboard')
  const openTab = (name: string) => app.getByRole('tab', { name }).click()
  await openTab('Goals')
  await app.getByRole('button', { name: /^Distance/ }).click()
  await app.getByRole('combobox', { name: 'Sport' }).selectOption('Walk')
  const month = app.getByRole('textbox', { name: 'Month' })
  await month.fill('80')
  // It only puts the keyboard away.
  await month.press('Enter')
  await tap('Save')
  await tap('OK')
  await openTab('Calendar')
  await app.locator('.choice-list').selectOption('Walk')
  await see('/ 80 km')

  await openTab('Goals')
  await app.getByRole('button', { name: /^Plans/ }).click()
  await tap('Add a plan')
  await app.getByRole('textbox', { name: 'Name' }).fill('Round the lake')
  const distance = app.getByRole('textbox', { name: 'Distance' })
  await distance.fill('80')
  await distance.press('Enter')
  await tap('Save')
  const plan = app.locator('.plan', { hasText: 'Round the lake' })
  await plan.click()
  await app.getByRole('textbox', { name: 'Distance' }).fill('160')
  await tap('Save')
  // innerText may put a line break between the number and its unit, so any white space is let
  // through.
  await expect.poll(() => plan.innerText()).toMatch(/\/ 160\s*km/)

  await tap('Plans menu')
  await app.getByRole('menuitem', { name: 'Delete plans' }).click()
  // Above, a tap opened the plan; after 'Delete plans' it marks the plan for deletion.
  await plan.click()
  await tap('Delete')
  await tap('OK')
  await plan.waitFor({ state: 'detached' })
  await tap('Back')
  await see('Goals')
})

test('while the day is worked out nobody changes for which weight', async () => {
  const { page, app, tap } = await withNewPhone(open)
  await goTo(page, '/activity-edit')
  await app.getByRole('textbox', { name: 'Weight today' }).fill('70')
  const goal = app.getByRole('textbox', { name: 'Goal weight' })
  await goal.fill('68')
  await app.getByRole('combobox').selectOption('6 months')
  const steps = app.getByRole('textbox', { name: 'Steps' })
  await steps.fill('8000')
  // Measured before the request, for the bare mouse: a locator's click would wait for a field that
  // it cannot reach, while the request waits for this handler to end.
  const { x, y } = (await goal.boundingBox())!
  await page.route(/calculate_goal/, async (route) => {
    await page.mouse.click(x + 1, y + 1)
    await page.keyboard.type('9')
    await route.continue()
  })
  await tap('Work out my day')
  // 10000 in place of the 8000 typed in shows that the answer has arrived, so a 9 that got into
  // the goal weight would be seen by now.
  await expect.poll(() => steps.inputValue()).toBe('10000')
  expect(await goal.inputValue()).toBe('68')
})
