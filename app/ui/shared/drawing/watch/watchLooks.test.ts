/*
 * Checks that the catalogue's named models all have a look, and that only one pair shares its
 * look.
 */
import { expect, test } from 'vitest'
import { catalogue } from '@sandbox/watch/catalogue'
import { models, watchLook } from './watchLooks'

test('every model has looks of its own', () => {
  const names = catalogue.map(({ name }) => name).filter((name) => name !== 'Unknown model')
  expect(models).toEqual(expect.arrayContaining(names))
  // One model is sold under two names.
  expect(watchLook('T-407')).toBe(watchLook('T-400'))
  // Compared by content: the shared pair leaves one distinct look fewer than there are models.
  expect(new Set(models.map((model) => JSON.stringify(watchLook(model)))).size).toBe(models.length - 1)
})
