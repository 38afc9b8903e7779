import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { pictureFiles } from './files'

// Otherwise `node tools/pictures.mjs` wasn't run after a change.
test.each(await pictureFiles())('%s is drawn as in the app', (file, text) => {
  expect(readFileSync(file, 'utf8')).toBe(text)
})
