/*
 * Checks the choice and order of the trend cards against a datastore, with lists written as short
 * texts such as "3(0)12". Lists are stored past the service and read through it, or the other way
 * round, so that reading and writing are tested apart.
 */
import { expect, test } from 'vitest'
import { ask } from '@/gateway/ask'
import { withDatastore } from '@sandbox/phone/database/withDatastore'
import { BodyConditionEditUseCaseServiceImplement, type TrendCard } from './BodyConditionEditUseCaseServiceImplement'

const { datastore, main, its } = withDatastore()
const cards = new BodyConditionEditUseCaseServiceImplement(datastore, { getUserId: () => 'runner' })

/** Each digit is a card, at its place; those in brackets are hidden. */
const read = (text: string): TrendCard[] =>
  [...text.matchAll(/\((\d)\)|\d/g)].map(([shown, hidden], order) => ({
    cardId: Number(hidden ?? shown),
    status: hidden ? 0 : 1,
    order,
  }))
/**
 * Goes by the position in the list, not by `order`, so it shows how the service has sorted.
 */
const write = (all: readonly TrendCard[]): string =>
  all.map(({ cardId, status }) => (status ? cardId : `(${cardId})`)).join('')
const shown = async (): Promise<string> => write(await its.page.run(() => cards.getTrendCardDisplayConfigList()))
const store = (all: readonly object[]) => main(datastore.setTrendCardDisplayConfigList, 'runner', all)

const usual = '014567823'

// The last five are replaced as a whole: no cards, five, ten, nine that are all hidden, and nine
// with card 0 twice.
test.each([
  ['87(6)543210', '87(6)543210'],
  // Of the time before activity had cards.
  ['3(0)12', '3(0)1245678'],
  ['(0)(1)(2)(3)', '(0)(1)(2)(3)45678'],
  ['', usual],
  ['01234', usual],
  ['0123456789', usual],
  ['(0)(1)(2)(3)(4)(5)(6)(7)(8)', usual],
  ['001234567', usual],
])('of the stored cards "%s" the trends show "%s"', async (stored, expected) => {
  await store(read(stored))
  expect(await shown()).toBe(expected)
})

test('cards stand by their places, whatever the order in which they are stored; of two at one place the lower number is first', async () => {
  const all = read('876543210')
  await store([...all.slice(4), ...all.slice(0, 4)])
  expect(await shown()).toBe('876543210')
  await store(all.map((card) => ({ ...card, order: 1 })))
  expect(await shown()).toBe('012345678')
  // One card without a place is enough to lose the order of all the others.
  await store([{ ...all[0], order: undefined }, ...all.slice(1)])
  expect(await shown()).toBe(usual)
})

// Read directly from the datastore, since the service would answer an empty list with the usual
// order too and so hide what was stored.
test('what nobody could use isn’t stored', async () => {
  await its.page.run(() => cards.setTrendCardDisplayConfigList([]))
  expect(write((await its.page.run(() => ask(datastore.getTrendCardDisplayConfigList, 'runner'))) as TrendCard[])).toBe(
    usual,
  )
})
