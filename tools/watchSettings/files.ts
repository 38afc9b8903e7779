import { watchModels } from '@/domain/entity/device/models'
import { measurementScreensOf, watchFacesOf } from './choicesOfScreens'
import { layouts } from './layouts'
import { readsOf } from './reads'
import { write } from './rows'
import { screensOf } from './screens'
import { watchOf } from './watches'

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
  for (const model of watchModels) {
    const { settings, pairing } = model
    // A watch that can't be paired has no settings to change.
    if (!settings || !pairing) continue
    const watch = watchOf(model)
    const { cells, navigation } = write(screensOf(watch))
    const screens = { UIControlList: cells, ...measurementScreensOf(watch), ...watchFacesOf(watch) }
    for (const { version, hasNoScreens } of settings.files) {
      const name = `${settings.name}_${version}.json`
      files[`DCLSID_${name}`] = lines([{ device: settings.name, version, buttonList: readsOf(watch) }])
      if (hasNoScreens) continue
      files[`UICTRL_${name}`] = members(screens)
      files[`UITRANS_${name}`] = lines(navigation)
    }
  }
  return files
}
