/*
 * Checks that units and single writes of one page take turns, so that neither lands in a
 * transaction that isn't its own. Units run through `asUnit` on a database from `unitOf`; single
 * writes go to `datastore` itself. Both are started within the same `run`, so that they compete,
 * and afterwards the stored countries tell what was kept and what was taken back.
 */
import { expect, test } from 'vitest'
import { AccountInformationData } from '@/domain/entity/account/AccountInformationData'
import { DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { ask, promised } from '@/gateway/ask'
import { decideOnPage, once } from '@sandbox/fates'
import { withDatastore } from '@sandbox/phone/database/withDatastore'
import { asUnit } from './asUnit'
import { unitOf } from './turns'

const { its, datastore, main } = withDatastore()
const account = (country: string) => Object.assign(new AccountInformationData(), { country })
const countryOf = async (userId: string) => (await main(datastore.getAccountInfo, userId))?.country
/**
 * Makes a new unit with each call; two callers that shared one would count as the same and not
 * wait for each other.
 */
const newUnit = () => promised(unitOf(datastore))

test.each([
  { name: 'one by one', answersTogether: false },
  { name: 'together', answersTogether: true },
])(
  'what somebody writes while a unit is open waits for its end, as it was then, and outlives it: answers come $name',
  async ({ answersTogether }) => {
    Object.assign(its.phone, { answersTogether })
    const theirs = account('JP')
    let isSaved = false
    /** Looks something up first, in step with the unit. */
    const save = async () => {
      for (let look = 0; look < 2; look++) await ask(datastore.getAccountInfo, 'reader')
      const saving = ask(datastore.setAccountInfo, 'reader', theirs)
      // Changes the record right after the call, while the write may still wait. What is stored in
      // the end must be JP, not US.
      Object.assign(theirs, { country: 'US' })
      await saving
      isSaved = true
    }
    const unit = () =>
      asUnit(newUnit(), async (own) => {
        for (const country of ['FR', 'CA', 'DE']) await own.setAccountInfo('unit', account(country))
        // The unit sees its own last write, DE, before it has ended, while the other write hasn't
        // been answered yet.
        expect([(await own.getAccountInfo('unit'))?.country, isSaved]).toEqual(['DE', false])
        // Ends the unit without success, so its three writes are taken back; the other write must
        // survive that.
        throw new Error('The web has no more of it')
      })
    const [failed] = await Promise.allSettled(its.page.run(() => [unit(), save()]))
    expect(failed).toMatchObject({ reason: new Error('The web has no more of it') })
    expect([await countryOf('unit'), await countryOf('reader')]).toEqual([undefined, 'JP'])
  },
)

test('units take turns with each other, and what waits in a page ends with it', async () => {
  const order: string[] = []
  const write = (name: string) =>
    asUnit(newUnit(), async (own) => {
      order.push(name)
      await own.setAccountInfo(name, account('JP'))
      // Noted before and after the write: units that overlapped would give one, other, one, other.
      order.push(name)
    })
  await Promise.all(its.page.run(() => ['one', 'other'].map(write)))
  expect(order).toEqual(['one', 'one', 'other', 'other'])

  // Begins and is never ended, so the write after it waits for good. That one isn't awaited, since
  // the test would hang.
  await its.page.run(() => newUnit().beginTransaction())
  its.page.run(() => datastore.setAccountInfo('late', account('JP')))
  // A new page takes the place of the old one, and what waited there is gone: `late` is never
  // stored, while `next` is written at once.
  its.page = its.phone.openPage('main')
  await main(datastore.initialize)
  await main(datastore.setAccountInfo, 'next', account('JP'))
  expect([await countryOf('late'), await countryOf('next')]).toEqual([undefined, 'JP'])
})

test.each([
  { action: 'beginTransaction', fate: 'refused' },
  { action: 'beginTransaction', fate: 'lost' },
  { action: 'endTransaction', fate: 'refused' },
  { action: 'endTransaction', fate: 'lost' },
] as const)('a unit that fails in $action ($fate) leaves the next one whole', async ({ action, fate }) => {
  // Only the first call of the action meets this fate, so the second unit begins and ends
  // undisturbed.
  decideOnPage(its.page, once(action, fate))
  const write = (name: string) =>
    asUnit(newUnit(), async (own) => {
      await own.setAccountInfo(name, account('JP'))
      await own.getAccountInfo(name)
      // Fails on purpose: its account may be absent afterwards only if it was written within a
      // transaction that was taken back.
      if (name === 'next') throw new Error('Not kept')
    })
  const [failed, next] = await Promise.allSettled(its.page.run(() => ['failed', 'next'].map(write)))
  expect(failed).toMatchObject({ reason: { datastoreError: { errorCode: DatastoreError.DB_FATAL_ERROR } } })
  expect(next).toMatchObject({ reason: new Error('Not kept') })
  expect(await countryOf('next')).toBeUndefined()
  // A single write still gets through and stays, so the turn was given back after both units.
  await main(datastore.setAccountInfo, 'later', account('FR'))
  expect(await countryOf('later')).toBe('FR')
})
