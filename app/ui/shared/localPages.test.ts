/*
 * Compares texts and dependencies with the files on disk; the paths are relative, so the tests
 * must run from the project's root.
 */
import { existsSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { languages, readTexts } from '../../../e2e/screens/readTexts'
import { dependencies } from '../../../package.json'

test.each(languages)('every local page that a text of "%s" leads to is there', (language) => {
  const paths = Object.values(readTexts(language)).filter((text) => text.startsWith('resource/'))
  // Guards against an empty list, with which the check below would pass without looking at a file.
  expect(paths.length).toBeGreaterThan(20)
  // Where the platform decides on the ending, there is one for each.
  const files = paths.flatMap((path) => (path.endsWith('.html') ? path : [`${path}-ios.html`, `${path}-android.html`]))
  expect(files.filter((file) => !existsSync(file))).toEqual([])
})

test('whoever shares their work with us is named with their licence', () => {
  const page = readFileSync('resource/static-contents/open-source-license.html', 'utf8')
  expect(Object.keys(dependencies).filter((name) => !page.includes(name))).toEqual([])
})
