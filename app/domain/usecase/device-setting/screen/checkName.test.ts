/*
 * Checks with checkName that each of the three ready-made lap names of a language is accepted when
 * the other two are already in use.
 */
import { expect, test } from 'vitest'
import { languages, readTexts } from '../../../../../e2e/screens/readTexts'
import { checkName } from './checkName'

test.each(languages)('the first names of laps can be kept as they are in "%s"', (language) => {
  const texts = readTexts(language)
  const names = [1, 2, 3].map((number) => texts[`STR_DEVSET_MEASUREMENT_SETTINGS_AUTO_LAP_SET${number}`])
  expect(names.map((name, place) => checkName(name, names.toSpliced(place, 1)))).toEqual([null, null, null])
})
