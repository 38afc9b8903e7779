/*
 * Holds `ObjectUtil` to its handling of absent values and to the key conversion that runs through
 * nested objects and lists.
 */
import { expect, test } from 'vitest'
import { ObjectUtil } from './ObjectUtil'

test('only null and undefined are absent', () => {
  expect([null, undefined].every(ObjectUtil.isUndefined)).toBe(true)
  expect([0, false, '', NaN].every(ObjectUtil.isDefined)).toBe(true)
})

test('keys change their case at every depth', () => {
  const act = () => 'done'
  const inherited = Object.create({ baseId: 1 }) as object
  const camel = { userId: 1, onSave: act, list: [1, null, [2, 3], { innerKey: null }], inherited }
  // `onSave` is dropped as a function, the null in the list vanishes and [2, 3] is unwrapped,
  // while a null member stays.
  expect(ObjectUtil.convertKeyToSnake(camel)).toEqual({
    user_id: 1,
    list: [1, 2, 3, { inner_key: null }],
    inherited: { base_id: 1 },
  })
  expect(ObjectUtil.convertKeysToCamel({ user_id: 0, on_save: act })).toEqual({ userId: 0, onSave: act })
  expect(ObjectUtil.convertKeyToSnake('userId')).toBe('userId')
})

test('a key from outside changes nothing but its own object', () => {
  // Camel case turns this key into "__proto__"; defined as an own member it leaves the prototype
  // alone, so `isAdmin` isn't inherited.
  const read = ObjectUtil.convertKeysToCamel(JSON.parse('{"____proto____":{"is_admin":true}}')) as { isAdmin?: true }
  expect(read.isAdmin).toBeUndefined()
})
