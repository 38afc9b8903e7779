/*
 * Runs the edit screen of the cards against the sandbox app and then reads back what was stored. A
 * test opens the controller, waits for its rows, moves or ticks them and presses done. The stored
 * order is written as one string of card numbers, so position and tick are compared at once. Two
 * countries are played, since one of them has a card fewer on the screen than in the store.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { pageLocation } from '@/base/location'
import { CountryCode } from '@/domain/entity/constant/settings'
import { withApp } from '@sandbox/withApp'
import { BodyConditionEditController } from './body-condition-edit/BodyConditionEditController'

const { its, of } = withApp()
const run = <Result>(act: () => Result): Result => its.page.run(act)
/**
 * A ticked card gives its number, an unticked one its number in brackets: "3(0)1" is 3, then 0
 * unticked, then 1.
 */
const stored = async (): Promise<string> => {
  const cards = await run(() => of.registry.get('bodyConditionEditUseCaseService').getTrendCardDisplayConfigList())
  return cards.map(({ cardId, status }) => (status ? cardId : `(${cardId})`)).join('')
}
const live = (country: CountryCode) =>
  vi.spyOn(of.registry.get('ApplicationSettingCallService'), 'getCountry').mockReturnValue(country)
const open = () => run(() => of.registry.make(BodyConditionEditController))

beforeEach(() => {
  vi.stubGlobal('document', new EventTarget())
  vi.spyOn(pageLocation, 'replace').mockReturnValue()
  const history = of.registry.get('viewHistoryUseCaseService')
  history.push('/body-condition')
  history.push('/body-condition-edit')
})

test('the cards are kept as they were ticked and moved; nothing can be kept before they are there', async () => {
  live(CountryCode.JP)
  const screen = open()
  expect(screen.isChecked).toBe(false)
  await vi.waitUntil(() => screen.displayInformation)
  run(() => screen.move(8, 0))
  // The index counts places after the move: the cards now begin 3, 0, 1, so place 1 is card 0.
  run(() => screen.onClickItem(1))
  await run(screen.onDonePressed)
  expect(await stored()).toBe('3(0)1456782')
  expect(of.registry.get('viewHistoryUseCaseService').currentRouteName()).toBe('/body-condition')
})

test('where nothing is said of the mind its card keeps its place unseen', async () => {
  live(CountryCode.CA)
  const screen = open()
  const rows = await vi.waitUntil(() => screen.displayInformation)
  expect(rows.map(({ cardId }) => cardId).join('')).toBe('01456723')
  run(() => screen.move(0, 7))
  await run(screen.onDonePressed)
  // Card 8 isn't among the eight rows, yet it is stored at index 6 between 2 and 3, while card 0
  // goes to the end.
  expect(await stored()).toBe('145672830')
})
