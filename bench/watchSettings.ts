/*
 * Measures the settings of a watch whose lists were filled beforehand: how soon they open, and how
 * soon three taps inside them show their result. Seven rounds each leave the settings, open them
 * afresh and go through the taps in order. Each tap starts from the screen that the previous one
 * left, so the steps can't be reordered freely.
 */
import { chromium } from 'playwright-core'
import { serveBuiltApp } from '../e2e/serveBuiltApp'
import { goTo, withServices } from '../e2e/services'
import { findBrowser } from '../tools/findBrowser.mjs'
import { measureTaps, openDashboard, quickest } from './builtApp'
import { untilShown } from './shared/untilShown'

/** Laps, intervals, paces, speeds and races: twenty in each set of each sport. */
const fillLists = `
  const [session, settings] = [get('DeviceSettingsUseCaseService'), get('DataClassDtoService')]
  const sports = Array.from({ length: 13 }, (_, sport) => 100 + sport)
  for (const type of [...sports, 200, 201, 202]) await session.addSettingData(type)
  for (const { classId, index, addKey } of settings.formats.getAll()) {
    const list = { classId, index, arrayIndex: 0, key: addKey }
    if (addKey) while (settings.getAddedCount(list) < 20) settings.add(list)
  }
  await get('WristDeviceCommunicationService').setDataList(settings.getDataClassSerialData())
  get('CacheDataStroeService').allRemove()
  session.endDeviceSettings()`

export default async function measure(): Promise<[string, number, string, number][]> {
  const { address, stop } = await serveBuiltApp()
  const browser = await chromium.launch({ executablePath: findBrowser() })
  try {
    const page = await openDashboard(browser, address, async (phone) => {
      await goTo(phone, '/wrist-device-communication/1')
      await phone.frameLocator('#main').locator('.order-item').first().waitFor()
      await withServices(phone, fillLists)
    })
    const all = page.locator('.order-item')
    await goTo(page, '/wrist-device-communication/1')
    await all.first().waitFor()
    // From the second reading on the app knows what was changed on the watch.
    await withServices(page, `await get('DeviceSettingsUseCaseService').startDeviceSettings(1)`)

    const named = (name: string) => page.getByText(name, { exact: true })
    // Each step holds its limit and a tap, made of a label, what is tapped and a selector for what
    // must then stand. The selector for the changed value finds something only when a switch that
    // is on follows a sibling that is on too.
    const steps = [
      [500, ['a sport opens', all.getByText('Run', { exact: true }), '.dial']],
      // The second switch of the card.
      [100, ['a value is changed', named('Metronome'), '[aria-checked=true] ~ [aria-checked=true]']],
      [500, ['the targets open', named('Training target'), '[aria-label=Target]']],
    ] as const
    const opened: number[] = []
    // One list for each step, at the same index as in `steps`.
    const tapped = steps.map((): number[] => [])
    for (let round = 0; round < 7; round++) {
      await withServices(page, `get('viewHistoryUseCaseService').replaceRootRoute('/height-and-weight-input')`)
      // As long as an old entry stands, the wait for `.order-item` below would end at once.
      await all.first().waitFor({ state: 'detached' })
      // The click on the body changes no setting by intent; it starts the clock, because
      // `untilShown` counts from the first click it hears. If the app still holds the settings as
      // read, the error ends the benchmark, so that no round quietly skips the reading.
      const time = await untilShown(page, '.order-item', 'click', () =>
        withServices(
          page,
          `document.body.click()
          if (await get('DeviceSettingsUseCaseService').isReadDevice(1)) throw new Error('must be read again')
          get('viewHistoryUseCaseService').push('/device-settings/root.measure')`,
        ),
      )
      opened.push(time)
      for (const [index, [limit, tap]] of steps.entries()) {
        // The condition holds for count 0 alone, so each tap is made once in a round. The label is
        // empty because only the second value of the row, the time, is kept.
        const [[, tapTime]] = await measureTaps('', page, [tap], quickest, limit, (count) => count < 1)
        tapped[index].push(tapTime)
      }
    }
    // The limit of a step serves twice, in the measurement above and in its row here.
    return [
      ['A full T-400: its settings open once they are read', quickest(opened), 'ms', 500],
      ...steps.map(([limit, [what]], index): [string, number, string, number] => [
        `A full T-400: ${what}`,
        quickest(tapped[index]),
        'ms',
        limit,
      ]),
    ]
  } finally {
    await browser.close()
    await stop()
  }
}
