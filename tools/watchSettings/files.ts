import { measurementScreensOf, watchFacesOf } from './choicesOfScreens'
import { layouts } from './layouts'
import { readsOf } from './reads'
import { write } from './rows'
import { screensOf } from './screens'
import { watches } from './watches'

const versions: Readonly<Record<string, readonly string[]>> = {
  'T-20': ['01.00', '01.01', '01.02'],
  'RK-400': ['01.40'],
  'RK-500': ['01.40'],
  'RK-600': ['01.40'],
  'RK-750': ['01.00', '01.05'],
}

/** One record on each line, so that a change can be read. */
const lines = (value: unknown): string =>
  Array.isArray(value) ? `[\n${value.map((one) => JSON.stringify(one)).join(',\n')}\n]` : JSON.stringify(value)
const members = (record: object): string =>
  `{\n${Object.entries(record)
    .map(([name, value]) => `${JSON.stringify(name)}:${lines(value)}`)
    .join(',\n')}\n}`

/** What the app reads from `resource/device-setting/`, from the name of a file to its text. */
export function definitionFiles(): Record<string, string> {
  const files: Record<string, string> = { 'DataStructure.json': lines(layouts) }
  for (const [device, watch] of Object.entries(watches)) {
    const { cells, navigation } = write(screensOf(watch))
    const screens = { UIControlList: cells, ...measurementScreensOf(watch), ...watchFacesOf(watch) }
    for (const version of versions[device] ?? ['01.00']) {
      const name = `${device}_${version}.json`
      files[`DCLSID_${name}`] = lines([{ device, version, buttonList: readsOf(watch) }])
      // This version of the T-20 keeps the screens of the one before.
      if (version === '01.01') continue
      files[`UICTRL_${name}`] = members(screens)
      files[`UITRANS_${name}`] = lines(navigation)
    }
  }
  return files
}
