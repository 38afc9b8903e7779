/*
 * Takes a new person from the first screen to the dashboard in steps that tests can also use
 * singly. `signUp` joins `getAccount` and `pairLater`, and `getAccount` in turn runs `register`
 * and `tellMeasures`. Each step expects the screen on which the one before it ends, so their order
 * is fixed. Mail address and password are entered in a tab of the phone's browser, outside the
 * app.
 */
import type { Page } from 'playwright-core'
import type { Person } from './Person'

export const password = 'first-steps'
let count = 0
/**
 * The counter keeps two addresses apart that are made within the same millisecond: they end in 0
 * and 1, say.
 */
export const newAddress = (): string => `new-${Date.now()}-${count++}@orvanta.example`

/** The page in the phone's browser that the button opens. */
export async function goOut(person: Person, key: string): Promise<Page> {
  // Listens before it taps, so a tab that opens at once is not missed.
  const [tab] = await Promise.all([person.page.waitForEvent('popup'), person.tap(key)])
  return tab
}

export async function enter(tab: Page, mailAddress: string, secret: string): Promise<void> {
  await tab.locator('[name=mail]').fill(mailAddress)
  await tab.locator('[name=password]').fill(secret)
  await tab.getByRole('button').click()
}

/** From the registration to the question for sex, height and weight. */
export async function register(person: Person, mailAddress = newAddress()): Promise<void> {
  await person.see('STR_INITIAL_SETTINGS-410')
  await person.app.getByRole('checkbox').check()
  await person.app.getByRole('button', { name: person.text('STR_INITIAL_SETTINGS-410') }).click()
  await person.app.getByRole('listbox').first().waitFor()
  for (const wheel of await person.app.getByRole('listbox').all()) {
    await wheel.press('End')
    // Waits until the last option is the selected one before going on, so that no wheel is left
    // between two values.
    await wheel.locator('[aria-selected=true]:last-child').waitFor()
  }
  await person.see('STR_INITIAL_SETTINGS-1301')
  await person.tap('BTN_OK')
  await enter(await goOut(person, 'STR_INITIAL_SETTINGS-490'), mailAddress, password)
  await person.see('STR_INITIAL_SETTINGS-510')
}

export async function fillInMeasures(person: Person): Promise<void> {
  await person.app.getByRole('combobox').selectOption({ index: 1 })
  const fields = await person.app.getByRole('textbox').all()
  // Two fields take centimetres and kilograms, three take feet, inches and pounds. Both say nearly
  // the same: 5 feet 6 inches are 167.6 cm, and 135.5 pounds are 61.5 kg.
  const measures = fields.length === 2 ? ['168', '61.5'] : ['5', '6', '135.5']
  for (const [index, field] of fields.entries()) await field.fill(measures[index])
}

/**
 * Fills in the measures, then waits for the next text before it taps, so the tap can't come too
 * early.
 */
export async function tellMeasures(person: Person): Promise<void> {
  await fillInMeasures(person)
  await person.see('STR_INITIAL_SETTINGS-2007')
  await person.tap('STR_INITIAL_SETTINGS-590')
}

/** Without a watch, over what is new, to the dashboard. */
export async function pairLater(person: Person): Promise<void> {
  await person.see('STR_PAIRING-405')
  await person.tap('STR_PAIRING-405')
  await person.see('STR_INITIAL_SETTINGS-621')
  await person.tap('STR_INITIAL_SETTINGS-621')
  await person.see('STR_INITIAL_SETTINGS-1101')
  await person.tap('STR_INITIAL_SETTINGS-1101')
  await person.see('STR_DASHBOARD-001')
}

/** From the first screen to the question for a watch. */
export async function getAccount(person: Person, mailAddress?: string): Promise<void> {
  await person.tap('STR_INITIAL_SETTINGS-121', 'BTN_AGREE')
  await register(person, mailAddress)
  await tellMeasures(person)
  await person.see('MSG_DONE_SERVICE_REGIST')
  await person.tap('BTN_OK')
}

/** From the first screen to the dashboard. */
export async function signUp(person: Person): Promise<void> {
  await getAccount(person)
  await pairLater(person)
}
