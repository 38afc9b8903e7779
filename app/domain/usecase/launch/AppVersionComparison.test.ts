/*
 * Checks with tables of examples how version text is read and which kinds of update lie between
 * two versions.
 */
import { expect, test } from 'vitest'
import { AppVersion } from './AppVersion'
import { AppVersionComparison } from './AppVersionComparison'

test.each([
  ['4.2', '4.2.0'],
  ['4.2.0.15', '4.2.0'],
  ['v04.02.00', '4.2.0'],
  ['', '1.0.0'],
])('"%s" is version %s', (text, code) => {
  expect(new AppVersion(text).code).toBe(code)
})

// The rows name the previous version first, while the constructor takes the current one first.
test.each([
  ['0.0.1', '4.1.0', 'major minor revision new'],
  ['3.3.0', '3.4.0', 'minor revision new'],
  ['3.3.0', '3.3.1', 'revision'],
  ['3.3.1', '3.3.1', ''],
  // Its number promises something new, but there is nothing to show.
  ['3.0.0', '3.1.0', 'minor revision'],
  // A part counts by itself, whatever stands before it.
  ['4.1.9', '3.5.0', 'minor revision new'],
])('from %s to %s: %s', (previous, current, kinds) => {
  const update = new AppVersionComparison(current, previous)
  // The order of these keys is the order of the words expected in the table.
  const found = {
    major: update.isMajorUpdate,
    minor: update.isMinorUpdate,
    revision: update.isRevisionUpdate,
    new: update.isNewFeatureUpdate,
  }
  expect(
    Object.entries(found)
      .filter(([, is]) => is)
      .map(([kind]) => kind)
      .join(' '),
  ).toBe(kinds)
})
