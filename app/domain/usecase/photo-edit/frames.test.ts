/*
 * Checks the templates on disk as well as the code that fills them in. The first test builds all
 * frames for each language and looks for their pictures among the files; the others give small
 * templates to createFrame, for the choice of a path and for missing parts.
 */
import { existsSync } from 'node:fs'
import { expect, test } from 'vitest'
import { languages } from '../../../../e2e/screens/readTexts'
import { createFrame, createFrames, type FrameForJson } from './frames'

const value = { value: '1', unit: '' }
const values = { distance: value, time: value, other: null }

test.each(languages)(
  'six frames for two values and six for three are there with all their pictures, in "%s"',
  async (language) => {
    // Without a third value createFrames reads the set for two values, with one the set for three.
    for (const other of [null, { ...value, icon: 'heart' as const }]) {
      const frames = await createFrames({ ...values, other }, language)
      // A broken template is dropped and the rest numbered anew, so it shows as a shorter list,
      // not as a gap.
      expect(frames.map(({ index }) => index)).toEqual([0, 1, 2, 3, 4, 5])
      const shown = frames.flatMap(({ components }) => components)
      expect(shown.filter(({ text }) => text?.kind === 'other')).toHaveLength(other ? 6 : 0)
      const pictures = [
        ...frames.flatMap(({ thumbnail, thumbnailSelected }) => [thumbnail, thumbnailSelected]),
        ...shown.map(({ image, text }) => image?.src ?? text?.icon),
      ]
      // Compares the paths themselves, so that a failure names the missing files. A component with
      // neither image nor icon fails too.
      expect(pictures.filter((path) => !path || !existsSync(path))).toEqual([])
    }
  },
)

const template: FrameForJson = { index: 4, bgColor: 'white', thumbnail: {}, components: [] }

test('a picture follows the language, and a strange component is left out of the drawing', () => {
  const src = { frCa: 'fr.svg', en: 'en.svg', other: 'other.svg' }
  const image = { type: 'image', isShow: true, image: { size: { w: 1, h: 1 }, src } }
  const pathIn = (language: 'fr-CA' | 'ja') =>
    createFrame({ ...template, components: [image, { ...image, type: 'film' }] }, values, language).components.map(
      (component) => component.image?.src,
    )
  // The film stays in the list, as a component without an image.
  expect(pathIn('fr-CA')).toEqual(['fr.svg', undefined])
  expect(pathIn('ja')).toEqual(['other.svg', undefined])
})

test.each(['index', 'bgColor', 'thumbnail', 'components'] as const)('without "%s" a template is none', (name) => {
  // The first two are refused by createFrame's own check, the others fail as soon as they are
  // read.
  expect(() => createFrame({ ...template, [name]: undefined }, values, 'en')).toThrow()
})
