import { afterEach, expect, test, vi } from 'vitest'
import { door } from '@/base/redraw'
import { AccountInformationData } from '@/domain/entity/account/AccountInformationData'
import { ask } from '@/gateway/ask'
import { withDatastore } from '@sandbox/phone/database/withDatastore'
import { asUnit, transactionsOf } from './asUnit'

const { its, datastore, main } = withDatastore()
const account = (country: string) => Object.assign(new AccountInformationData(), { country })
const countryOf = async (userId: string) => (await main(datastore.getAccountInfo, userId))?.country
afterEach(() => void vi.restoreAllMocks())

test('what somebody writes while a unit is open waits for its end, as it was then, and outlives it', async () => {
  const theirs = account('JP')
  const done: string[] = []
  // A tap, whatever else the page is busy with.
  const save = door(() => {
    datastore.setAccountInfo('reader', theirs, () => done.push('saved'))
    Object.assign(theirs, { country: 'US' })
  })
  const unit = its.page.run(() =>
    asUnit(transactionsOf(datastore), async () => {
      await ask(datastore.setAccountInfo, 'unit', account('FR'))
      setImmediate(() => its.page.run(save))
      // Whoever else works for the unit, its steps go on with the answer.
      await ask(datastore.getAccountInfo, 'unit')
      await ask(datastore.setAccountInfo, 'unit', account('CA'))
      expect([await ask(datastore.getAccountInfo, 'unit'), done]).toMatchObject([{ country: 'CA' }, []])
      throw new Error('The web has no more of it')
    }),
  )
  await expect(unit).rejects.toThrow('The web has no more')
  await vi.waitFor(() => expect(done).toEqual(['saved']))
  expect([await countryOf('unit'), await countryOf('reader')]).toEqual([undefined, 'JP'])
})

test('units take turns with each other, and what waits in a page ends with it', async () => {
  const order: string[] = []
  const write = (name: string) =>
    asUnit(transactionsOf(datastore), async () => {
      order.push(name)
      await ask(datastore.setAccountInfo, name, account('JP'))
      order.push(name)
    })
  await Promise.all(its.page.run(() => ['one', 'other'].map(write)))
  expect(order).toEqual(['one', 'one', 'other', 'other'])

  const save = door(() => datastore.setAccountInfo('late', account('JP')))
  await main(datastore.beginTransaction)
  its.page.run(save)
  its.page = its.phone.openPage('main')
  await main(datastore.initialize)
  await main(datastore.setAccountInfo, 'next', account('JP'))
  expect([await countryOf('late'), await countryOf('next')]).toEqual([undefined, 'JP'])
})
