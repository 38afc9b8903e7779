/*
 * Checks that cards move up on the shared dismissal event, stop at zero and no longer move once
 * ended.
 */
import { expect, test } from 'vitest'
import { rootScope } from '@/base/Scope'
import { CardModalController } from './CardModalController'

test('cards lie in a fan and close up when one goes', () => {
  const cards = [0, 1, 2].map((cardIndex) => new CardModalController({ cardIndex, img: '', clickAction: () => {} }))
  const offsets = () => cards.map((card) => card.getSlideLength())
  expect(offsets()).toEqual(['0px', '15px', '30px'])
  rootScope.emit('card-modal-dismissed')
  expect(offsets()).toEqual(['0px', '0px', '15px'])
  // Takes the listeners off rootScope, so the next event finds none of these cards.
  cards.forEach((card) => card.ended())
  rootScope.emit('card-modal-dismissed')
  expect(offsets()).toEqual(['0px', '0px', '15px'])
})
