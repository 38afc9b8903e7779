/*
 * Takes the app through its dealings with the health store: a refusal, a permission, steps
 * written, and a store that is not on the phone. The app's service is called from within the app,
 * while the questions and the store's controls stand on the page around it.
 */
import { expect, test } from 'vitest'
import { inApp, useBrowser } from './browser'

const open = useBrowser()

test('a person lets the app use the health store, and sees there what it writes', async () => {
  const page = await open()
  await page.frameLocator('#main').getByRole('button', { name: 'Sign up' }).waitFor()
  const question = page.getByRole('alertdialog')
  const tell = (call: string) =>
    inApp(
      page,
      `import('/app/gateway/health/HealthComponentServiceImplement.ts').then(({ HealthComponentServiceImplement }) =>
        new HealthComponentServiceImplement().${call}.then(() => 'done', ({ errorCode }) => errorCode))`,
    )
  // Not awaited yet: the question has to be answered before the call can end.
  const refused = tell('beginCooperation(true)')
  await question.getByRole('button', { name: 'Don’t allow' }).click()
  expect(await refused).toBe(0x910001)
  const allowed = tell('beginCooperation(true)')
  // Without exact, 'Allow' would match 'Don’t allow' too.
  await question.getByRole('button', { name: 'Allow', exact: true }).click()
  expect(await allowed).toBe('done')
  await expect.poll(() => question.isVisible()).toBe(false)

  await tell(`setSteps('2024-05-01', 540, [400, 0, 80], 3600)`)
  // 400 + 0 + 80 make the 480 shown.
  await page.getByText('2024-05-01: 480 steps').waitFor()
  await page.getByLabel('Measured').selectOption('Weight, 61.5 kg')
  await page.getByLabel('On this phone').uncheck()
  await expect.poll(() => tell('endCooperation()')).toBe(0x910006)
  await page.getByLabel('On this phone').check()
  await expect.poll(() => tell('endCooperation()')).toBe('done')
})
