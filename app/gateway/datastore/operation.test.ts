/*
 * Checks how `operation` and `composed` treat answers, failures and missing listeners, with a
 * stubbed `nativeShell` in place of the phone. Each test sets the one answer the phone will give,
 * calls an operation directly or through `ask`, and looks at what the listeners or the promise
 * received.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { ask } from '@/gateway/ask'
import { asSuccess, composed, operation, silent } from './operation'

/** A phone that answers every action in one way. */
function answerWith(kind: 'success' | 'failure', answer: unknown) {
  // Answers in a microtask, so a listener is never called before `exec` has returned.
  const exec = vi.fn((success: (value: unknown) => void, failure: (value: unknown) => void) =>
    queueMicrotask(() => (kind === 'success' ? success : failure)(answer)),
  )
  vi.stubGlobal('nativeShell', { platform: 'Android', exec })
  return exec
}
afterEach(() => void vi.unstubAllGlobals())

/**
 * `setImmediate` fires after the waiting microtasks have run, so the phone's answer and the
 * promises behind it are done by then.
 */
const settled = () => new Promise((resolve) => setImmediate(resolve))
const read = (json: string) => JSON.parse(json) as unknown

// The first row leaves the form undefined and so gets the default, which reports. Its `more` shows
// that members besides the error code get through.
test.each([
  ['reported', undefined, [], [{ errorCode: DatastoreError.DB_DISC_FULL_ERROR, more: 1 }]],
  ['silent', silent, [], []],
  ['a success with null', asSuccess, [null], []],
])('a failure of the phone can be %s', async (_, form, results, errors) => {
  answerWith('failure', `{"errorCode":${DatastoreError.DB_DISC_FULL_ERROR},"more":1}`)
  const heard = { results: [] as unknown[], errors: [] as unknown[] }
  const store = operation('setThing', (thing: string) => [thing], read, form)
  store(
    'it',
    (result) => heard.results.push(result),
    (error) => heard.errors.push(error),
  )
  // Again without listeners: no form may throw then, and `heard` must still hold just what the
  // first call brought.
  store('it')
  await settled()
  expect(heard).toEqual({ results, errors })
})

test('an answer that can’t be read is a failure, and so is an error that can’t', async () => {
  const unreadable = { errorCode: DatastoreError.DB_FATAL_ERROR }
  answerWith('success', 'no JSON')
  await expect(ask(operation('getThing', () => [], read))).rejects.toEqual(unreadable)
  // This time the error's own text can't be parsed, which takes the way through `readError` and
  // ends in the same error code.
  answerWith('failure', 'no JSON either')
  await expect(ask(operation('getThing', () => [], read))).rejects.toEqual(unreadable)
})

test('without a listener the phone is asked, but nothing is read and no question follows', async () => {
  const exec = answerWith('success', '1')
  const follow = vi.fn(read)
  operation('getThing', () => [], follow)()
  await settled()
  expect(exec).toHaveBeenCalledOnce()
  expect(follow).not.toHaveBeenCalled()
})

test('what an operation asks on its way fails it with the same error', async () => {
  // 7 has to arrive unchanged. An error that isn't a `DatastoreComponentServiceError` would be
  // replaced by `DB_FATAL_ERROR` on its way out of `composed`.
  answerWith('failure', '{"errorCode":7}')
  const one = operation('getThing', () => [], read)
  await expect(
    ask(
      composed(async (count: number) => [count, await ask(one)]),
      2,
    ),
  ).rejects.toEqual({ errorCode: 7 })
})
