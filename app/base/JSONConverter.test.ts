/*
 * Covers the way of a record to JSON text and back. Dates and buffers change their form on the
 * way, and hooks or inner objects shape what is read. Each test fills a fresh `Workout`, so what
 * is on it afterwards came from the text.
 */
import { expect, test } from 'vitest'
import { parseDate } from './dates'
import { JSONConverter, type Json } from './JSONConverter'

/**
 * A fresh record must have no `name` of its own, or the check with `in` below fails.
 */
class Workout {
  name?: string | null
  start?: unknown
}

test('a record comes back as it went, with absent and null apart', () => {
  const workout = Object.assign(new Workout(), {
    start: parseDate('2017-05-01T09:30:00+09:00'),
    name: null,
    bytes: new Uint8Array([1, 2, 3]).buffer,
    unknown: { deep: [1, null] },
  })
  const json = JSONConverter.toJSON(workout)
  expect(json).toBe('{"start":"2017-05-01T09:30:00+09:00","name":null,"bytes":"AQID","unknown":{"deep":[1,null]}}')
  const read = JSONConverter.toObject(
    new Workout(),
    json,
    (name, value) => (name === 'start' ? parseDate(value as string) : value),
    ['bytes'],
  )
  expect(read).toEqual(workout)
  // Writing it again shows that the offset of the date has survived too.
  expect(JSONConverter.toJSON(read)).toBe(json)
  expect('name' in JSONConverter.toObject(new Workout(), '{}')!).toBe(false)
})

test('inner records come before hooks, inner members before outer ones', () => {
  const seen: string[] = []
  const inner = new Workout()
  const read = JSONConverter.toObject(
    new Workout(),
    '{"inner":{"name":"leg"},"list":[{"name":"lap"}],"gone":1}',
    (name, value) => {
      seen.push(name)
      return name === 'gone' ? undefined : value
    },
    [],
    { inner },
  )
  // "inner" is missing because a name among the inner objects is answered before the receiver is
  // asked. List items come under their index, here "0".
  expect(seen).toEqual(['name', 'name', '0', 'list', 'gone'])
  expect(read).toEqual({ inner: { name: 'leg' }, list: [{ name: 'lap' }] })
  // The object handed in is filled and put in place, not replaced by a copy.
  expect((read as unknown as { inner: Workout }).inner).toBe(inner)
})

test('names of inherited members are plain names', () => {
  const read = JSONConverter.toObject(
    new Workout(),
    '{"__proto__":{"name":"false"},"constructor":5}',
    undefined,
    [],
    {},
  )!
  expect(read).toBeInstanceOf(Workout)
  // With the prototype replaced, this would read "false".
  expect(read.name).toBeUndefined()
  expect(Object.hasOwn(read, 'constructor')).toBe(true)
})

test('lists leave out what converts to nothing', () => {
  const convert = (json: Json) => JSONConverter.toObject(new Workout(), json)
  expect(JSONConverter.toListObject('[{"name":"a"},null,{"name":"b"}]', convert)).toEqual([
    { name: 'a' },
    { name: 'b' },
  ])
  expect(JSONConverter.toListObject(null, convert)).toEqual([])
  // An object is no empty list: only null gives one.
  expect(() => JSONConverter.toListObject('{}', convert)).toThrow()
  expect(JSONConverter.toObject(new Workout(), 'null')).toBeNull()
})
