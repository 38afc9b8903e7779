/*
 * Checks file names, the firmware from which change marks work, and which names the watch can
 * write, against the real model table and the locale files.
 */
import { expect, test } from 'vitest'
import {
  getJSONFileName,
  isCacheSupported,
  isSettingTitleCompatibleCharacter,
  SettingsFileType,
} from './DeviceSettingsUtility'

const { structure, dclsid, uictrl, uitrans } = SettingsFileType

// At 1.01 the T-20 has its own class file but the screens of 01.00, because the search passes over
// entries that have no screens. Empty firmware counts as 0, which is below the first entry, so no
// name comes back.
test.each([
  [dclsid, 'T-20', '1.01', 'DCLSID_T-20_01.01.json'],
  [uictrl, 'T-20', '1.01', 'UICTRL_T-20_01.00.json'],
  // Versions are decimals.
  [uitrans, 'T-27', '1.10', 'UITRANS_T-20_01.02.json'],
  [dclsid, 'N-450', '0.50', 'DCLSID_T-450_01.00.json'],
  [dclsid, 'T-400', '0.93', ''],
  [uictrl, 'RK-750', '1.05', 'UICTRL_RK-750_01.05.json'],
  [dclsid, 'RK-600', '1.39', ''],
  [dclsid, 'RK-600', '', ''],
  [dclsid, 'Unknown', '9', ''],
  [structure, 'Unknown', '', 'DataStructure.json'],
])('file %i for a %s with firmware %s is "%s"', (type, model, firmware, name) => {
  expect(getJSONFileName(type, model, firmware)).toBe(name)
})

// Text that is no number becomes NaN, and no comparison with NaN holds, so "new" gives false.
test.each([
  ['T-447', '1.10', true],
  ['T-450', '1.09', false],
  ['T-60', '1.08', true],
  ['T-27', '1.9', true],
  ['RK-750', '9', false],
  ['T-450', 'new', false],
  ['', '', false],
])('whether a %s with firmware %s tells what was changed: %s', (model, firmware, isSupported) => {
  expect(isCacheSupported(model, firmware)).toBe(isSupported)
})

test('names are what the watch can write', () => {
  expect(['Lap 1', 'a_B.c-9', 12, ' '].every(isSettingTitleCompatibleCharacter)).toBe(true)
  // Without the m flag, $ matches only at the very end, so even a closing line break is refused.
  expect(['', 'é', 'a,b', 'a\n', 'ラップ'].some(isSettingTitleCompatibleCharacter)).toBe(false)
})

test('the names that laps have from the start can be written on the watch, whatever the language', () => {
  const tables = import.meta.glob<Record<string, string>>('/resource/i18n/*/locale.json', {
    import: 'default',
    eager: true,
  })
  const names = Object.values(tables).flatMap((texts) =>
    [1, 2, 3].map((set) => texts[`STR_DEVSET_MEASUREMENT_SETTINGS_AUTO_LAP_SET${set}`]),
  )
  // Three names from each of four languages. The count keeps the next check from passing on an
  // empty list.
  expect(names).toHaveLength(12)
  expect(names.filter((name) => !isSettingTitleCompatibleCharacter(name))).toEqual([])
})
