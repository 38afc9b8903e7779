/*
 * Runs asUnit over a fake database whose steps log their names and throw when told to, then
 * compares the log and the outcome.
 */
import { expect, test } from 'vitest'
import { asUnit } from './asUnit'

// A failing end appears twice: the catch block calls it again and, with the default 'first',
// swallows the second error, so the original one is heard.
test.each([
  { fails: [], calls: 'begin write mark end' },
  { fails: ['begin'], calls: 'begin end' },
  { fails: ['write'], calls: 'begin write end' },
  { fails: ['write', 'end'], calls: 'begin write end' },
  { fails: ['write', 'end'], reported: 'last' as const, calls: 'begin write end', hears: 'end' },
  { fails: ['end'], calls: 'begin write mark end end' },
])('every begin has its end: $calls when $fails fails', async ({ fails, reported, calls, hears = fails[0] }) => {
  const done: string[] = []
  const step = (name: string) => async () => {
    done.push(name)
    if (fails.includes(name)) throw new Error(name)
    return name
  }
  const database = {
    beginTransaction: step('begin'),
    setTransactionSuccessful: step('mark'),
    endTransaction: step('end'),
  }
  const unit = asUnit(database, step('write'), reported)
  await (hears ? expect(unit).rejects.toThrow(hears) : expect(unit).resolves.toBe('write'))
  expect(done.join(' ')).toBe(calls)
})
