/*
 * Tests how two pages share one database, going through the app's own gateway and a real `Phone`.
 * A unit is begun, marked as successful and ended; only a marked one is kept, and a writer from
 * the other page waits until it is over. One test drives `WriterTurns` alone, without a phone or a
 * database.
 */
import { join } from 'node:path'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { Phone } from '@sandbox/phone/Phone'
import { temporaryFolder } from '@sandbox/temporaryFolder'
import { WriterTurns } from './WriterTurns'

type Answer<Value> = (value: Value | null) => void

/** The app's own way to the database, as one of the two pages. */
function openPage(name: string) {
  const page = phone.openPage(name)
  const datastore = new DatastoreComponentServiceImplement()
  // The gateway has to be called inside `page.run`, so that it finds the shell of this page and
  // not of the other one.
  const ask = <Value = null>(act: (success: Answer<Value>, failure: Answer<unknown>) => void) =>
    new Promise<Value | null>((resolve, reject) => page.run(() => act(resolve, reject)))
  return {
    page,
    open: () => ask((...callbacks) => datastore.initialize(...callbacks)),
    begin: () => ask((...callbacks) => datastore.beginTransaction(...callbacks)),
    mark: () => ask((...callbacks) => datastore.setTransactionSuccessful(...callbacks)),
    end: () => ask((...callbacks) => datastore.endTransaction(...callbacks)),
    // Only the success callback is handed on here, so a failure reported by callback would not
    // reject this promise.
    write: (agreed: boolean) => ask((success) => datastore.setTermsAgreed(agreed, success)),
    read: () => ask<boolean>((success) => datastore.isTermsAgreed(success)),
  }
}

let folder: string
let phone: Phone
beforeEach(() => {
  folder = temporaryFolder()
  phone = new Phone({ database: join(folder, 'phone.sqlite') })
})
afterEach(() => phone.turnOff())

test('while one page has a unit open the other one reads at once, and writes after it', async () => {
  const [main, background] = [openPage('main'), openPage('background')]
  await Promise.all([main.open(), background.open()])
  await main.begin()
  await main.write(true)
  expect([await main.read(), await background.read()]).toEqual([true, false])
  let isWritten = false
  // Awaiting this here would block for good, since the write gets its turn only when `main` ends
  // its unit below.
  const write = background.write(false).then(() => (isWritten = true))
  await main.mark()
  // Marking alone neither ends the unit nor lets the waiting write through.
  expect([await main.read(), isWritten]).toEqual([true, false])
  await main.end()
  await write
  expect(await main.read()).toBe(false)
})

test('a unit is taken back when nobody marked it and when its page dies; then the next one has its turn', async () => {
  const [main, background] = [openPage('main'), openPage('background')]
  await Promise.all([main.open(), background.open()])
  await main.begin()
  await main.write(true)
  // There was no mark before this end, so the write of `true` is undone.
  await main.end()
  expect(await main.read()).toBe(false)
  await main.begin()
  await main.write(true)
  // Queued behind the open unit of `main`; closing that page is what gives it its turn.
  const next = background.begin()
  main.page.close()
  await next
  expect(await background.read()).toBe(false)
})

test('a page that was loaded anew can no longer touch the unit of its successor', async () => {
  const old = openPage('main')
  await old.open()
  const main = openPage('main')
  await main.open()
  await main.begin()
  await main.write(true)
  // The closed page drops the call, so this promise never settles and must not be awaited. If the
  // call got through under the shared name "main", it would end the new unit before its mark, and
  // `true` would be lost.
  void old.end()
  await main.mark()
  await main.end()
  expect(await main.read()).toBe(true)
})

test('thousands of writes may wait behind a long unit', () => {
  const turns = new WriterTurns()
  const written: number[] = []
  turns.forUnit('background', vi.fn(), vi.fn())
  for (let count = 0; count < 20_000; count++) turns.forStatement('main', () => written.push(count), vi.fn())
  expect(written).toEqual([])
  // The whole queue has to run within this one call, in the order of arrival, as the next line
  // checks without waiting. Were each statement to start the next from inside itself, 20,000 of
  // them could exhaust the stack.
  turns.release('background')
  expect(written).toEqual(Array.from({ length: 20_000 }, (_, count) => count))
})

test('a full disk is reported as such, and leaves nothing half written', async () => {
  const main = openPage('main')
  await main.open()
  await main.write(false)
  // Set only now, so that opening the database and storing the first `false` still have room.
  phone.datastore.limitSize(1)
  await main.begin()
  await main.write(true)
  // `fillUp` goes past the gateway, so the failure arrives as the phone's raw JSON text;
  // `main.end()` below rejects with an object instead.
  await expect(fillUp(main.page)).rejects.toBe(JSON.stringify({ errorCode: DatastoreError.DB_DISC_FULL_ERROR }))
  // The mark still succeeds after the failed write. It is the end that fails, and the `true`
  // written earlier in the unit goes with it.
  await main.mark()
  await expect(main.end()).rejects.toMatchObject({ errorCode: DatastoreError.DB_FATAL_ERROR })
  expect(await main.read()).toBe(false)
})

/** Writes more than fits. */
const fillUp = (page: ReturnType<Phone['openPage']>) =>
  new Promise((resolve, reject) =>
    page.exec(resolve, reject, 'DatastoreComponent', 'setAccountInfo', ['runner', 'x'.repeat(100_000)]),
  )
