/*
 * Pins down how notices travel beside the outcome of a promise. They are delivered in microtasks,
 * so a listener attached in the same run still hears what was sent before it.
 */
import { expect, test } from 'vitest'
import { Deferred, reporting } from './Deferred'

test('notices come in order, before the outcome, through a chain and from the promise that decides it', async () => {
  const [download, upload] = [new Deferred<string, number>(), new Deferred<string, number>()]
  const heard: unknown[] = []
  const whole = download.promise
    .then(
      () => upload.promise,
      null,
      (percent) => percent / 2,
    )
    .then(
      (outcome) => heard.push(outcome),
      null,
      (percent) => heard.push(percent),
    )
  download.notify(50)
  download.notify(100)
  download.resolve('read')
  // Dropped, since the outcome is already decided.
  download.notify(101)
  await download.promise
  // By now the first callback has returned this promise, so its notices enter behind the halving
  // and 70 stays 70.
  upload.notify(70)
  upload.resolve('sent')
  await whole
  expect(heard).toEqual([25, 50, 70, 'sent'])
})

test('a listener that throws harms neither the sender nor the outcome', async () => {
  const deferred = new Deferred<string>()
  const outcome = deferred.promise.then(null, null, () => {
    throw new Error('a careless listener')
  })
  deferred.notify('half')
  deferred.reject('lost')
  await expect(outcome).rejects.toBe('lost')
})

test('work that awaits other work passes on what it hears, from its first notice to its last', async () => {
  const part = (notices: number[]) =>
    reporting<void, number>(async (notify) => {
      // `forEach` also hands over the index, which `reporting` doesn't pass on.
      notices.forEach(notify)
      // Sends 100 from a later microtask, when the caller is already listening.
      await Promise.resolve()
      notify(100)
    })
  const heard: unknown[] = []
  const whole = reporting<string, number>(async (notify) => {
    notify(0)
    await part([10, 20]).then(null, null, notify)
    await part([30]).then(null, null, notify)
    return 'done'
  })
  await whole.then(
    (outcome) => heard.push(outcome),
    null,
    (percent) => heard.push(percent),
  )
  expect(heard).toEqual([0, 10, 20, 100, 30, 100, 'done'])
  // A failure of the work becomes the failure of the promise.
  await expect(reporting(() => Promise.reject(new Error('no web')))).rejects.toThrow('no web')
})
