/*
 * Tests the first forms against the sandbox app: the birth date dialog, the age rule by country,
 * and the guard against double taps on two screens. Controllers are made through the registry with
 * the real flow behind them, and single methods are replaced where a test needs to count or hold
 * back a call. Dialogs are answered by `press` for messages and by `choose` for the wheels of the
 * birth date.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { DateTime } from '@/base/dates'
import { openModals } from '@/base/modals'
import { routeConfig } from '@/config/routeConfig'
import { CountryCode, SexId, UnitSystem } from '@/domain/entity/constant/settings'
import { ServiceSetting } from '@/domain/usecase/settings/ServiceSetting'
import type { BirthDate, InputDialog } from '@/domain/usecase/shared/dialog/inputDialogs'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withApp } from '@sandbox/withApp'
import { HeightAndWeightInputController } from './height-and-weight-input/HeightAndWeightInputController'
import { ServiceInitialSettingController } from './ServiceInitialSettingController'
import { ServiceRegistrationController } from './ServiceRegistrationController'

routeConfig(() => true)
const { its, datastore, main, web, of, shown, press } = withApp()
/**
 * Lets an action run inside the sandbox's page, as taps and constructors would.
 */
const run = <Result>(act: () => Result): Result => its.page.run(act)

beforeEach(() => {
  // These tests have no DOM of their own; an EventTarget is enough for code that adds listeners to
  // `document`.
  vi.stubGlobal('document', new EventTarget())
})

/**
 * Signing up comes first, because the controller takes its setting from the flow on construction.
 * Consent is given here, or `agree` would return without a check.
 */
function openRegistration(): ServiceRegistrationController {
  run(() => of.registry.get('wizardLoginUseCaseService').signUp())
  const screen = run(() => of.registry.make(ServiceRegistrationController))
  screen.serviceSetting.agreed = true
  return screen
}

/** What the wheels show when they come, and then what is chosen on them. */
async function choose(year: number | null, month: number | null, date: number | null): Promise<BirthDate | null> {
  // The dialog opens asynchronously, so the search is repeated until its page is found.
  const wheels = await vi.waitFor(
    () => openModals.find(({ page }) => page.endsWith('birth-date-dialog')) ?? expect.fail('No wheels'),
  )
  const { data, buttons } = wheels.values as InputDialog<BirthDate | null, BirthDate>
  // The first button gets a function that reads the wheels, here one that returns the wanted
  // choice. Months count from 0, as in 0 for January.
  run(buttons(() => ({ year, month, date }))[0].act)
  // This is what the dialog was opened with, before the choice was made, so a test can see what
  // was kept from the round before.
  return data
}

test('a date on which nobody was born is refused, and asked for again as it was chosen', async () => {
  const screen = openRegistration()
  const tomorrow = DateTime.local().plus({ days: 1 })
  const isEntered = run(screen.enterBirthDate)
  // The month is missing, so this is no date. The dialog itself opened empty.
  expect(await choose(1990, null, 3)).toBeNull()
  expect(await press('OK')).toEqual([expect.stringContaining('exist')])
  // Month 1 is February, which has no 30th. The wheels come back with the incomplete choice of the
  // first round.
  expect(await choose(1990, 1, 30)).toEqual({ year: 1990, month: null, date: 3 })
  await press('OK')
  // Luxon counts months from 1 and the wheels from 0, hence the subtraction. A date in the future
  // is refused with the message that names 1900.
  await choose(tomorrow.year, tomorrow.month - 1, tomorrow.day)
  expect(await press('OK')).toEqual([expect.stringContaining('1900')])
  // The earliest date that the message allows is accepted, which shows that the limit itself is
  // included.
  await choose(1900, 0, 1)
  await isEntered
  expect(screen.serviceSetting.dateOfBirth?.toISODate()).toBe('1900-01-01')
  // The flow must be told that the dialog is gone, or its back key condition would stay false.
  expect(of.registry.get('wizardLoginUseCaseService').dialogDisplaying).toBe(false)
})

test('a child of the United States can’t register, one of another country can', async () => {
  const screen = openRegistration()
  const register = vi.fn()
  of.registry.get('wizardLoginUseCaseService').serviceRegistration = register
  run(screen.agree)
  expect(await press('OK')).toEqual([expect.stringContaining('Date of birth')])
  // One day short of the thirteenth birthday: with today as 10 May 2020 this gives 11 May 2007.
  screen.serviceSetting.dateOfBirth = DateTime.local().startOf('day').minus({ years: 13 }).plus({ days: 1 })
  run(screen.agree)
  expect(await press('OK')).toEqual([expect.stringContaining('13')])
  expect(register).not.toHaveBeenCalled()
  // Only the country changes, so the same birth date now passes.
  screen.chooseCountry(CountryCode.CA)
  run(screen.agree)
  expect(register).toHaveBeenCalledTimes(1)
})

test('two taps on the last form of a registration send it once', async () => {
  openRegistration()
  const flow = of.registry.get('wizardLoginUseCaseService')
  // The last form needs a signed-in user and a setting. Height and weight stay empty, as no row
  // reports a problem with them here.
  Object.assign(flow, { loginUserId: web.user, serviceSetting: ServiceSetting.createEmpty() })
  flow.serviceSetting!.sex = SexId.FEMALE
  // A promise that never settles keeps the flow in process, so the second tap meets the guard.
  const sent = vi.spyOn(flow, 'putSettingInfo').mockReturnValue(new Promise(() => {}))
  const screen = run(() => of.registry.make(ServiceInitialSettingController))
  run(screen.ok)
  run(screen.ok)
  expect(sent).toHaveBeenCalledTimes(1)
})

test('height and weight are written where they were changed, and again after a failure', async () => {
  await web.ask('PUT /1/halcyx/~/account/', { country_code: 'JP' })
  await web.ask('PUT /1/halcyx/~/application_config/', { language: 'en-US' })
  await main(datastore.setLastLoginUserId, web.user)
  vi.spyOn(of.registry.get('ApplicationSettingCallService'), 'getUnitSystem').mockReturnValue(UnitSystem.METRIC)
  const screen = run(() => of.registry.make(HeightAndWeightInputController))
  // The constructor starts reading by itself; before that has ended, `ok` would return at once.
  await vi.waitFor(() => expect(screen).toMatchObject({ heightInput: 168.5, weightInput: 57.3, inProcess: false }))
  // Takes everything out of the journal and counts the writes of weight or wellness data, so each
  // call counts only what came since the last one.
  const written = () =>
    web.cloud.journal.splice(0).filter((asked) => /^(POST|PUT).*(body_weights|wellness)/.test(asked)).length
  const confirm = async () => {
    // Drops what was recorded before the taps.
    written()
    // A busy phone may hand over two taps at once.
    run(screen.ok)
    run(screen.ok)
    await vi.waitFor(() => expect(screen.inProcess).toBe(false))
    return written()
  }
  // Both values still equal those that were read, so nothing is written.
  expect(await confirm()).toBe(0)
  screen.weightChanged(58)
  // The next write is refused, which must show a dialog and leave the changed weight in the
  // controller.
  web.cloud.faults.answer('POST /1/halcyx/', new Refusal(500, 'internal_server_error'))
  await confirm()
  expect(shown()).toMatchObject([{ code: expect.stringContaining('-0014-') }])
  await press('OK')
  // 58 still differs from the 57.3 that was read, so it is sent again, and two taps make one
  // write.
  expect(await confirm()).toBe(1)
  // The weight must have reached the phone's own database too, not just the web.
  const [weight] = await main(datastore.getBodyConditionWeightList, web.user, null, null)
  expect(weight).toMatchObject({ bodyWeight: 58 })
})
