import { expect, test } from 'vitest'
import { rootScope } from '@/base/Scope'
import { CARD_MODAL_DISMISSED } from '@/domain/usecase/shared/dialog/WindowDialogs'
import { CardModalController } from './CardModalController'

test('cards lie in a fan and close up when one goes', () => {
  const cards = [0, 1, 2].map((cardIndex) => new CardModalController({ cardIndex, img: '', clickAction: () => {} }))
  const offsets = () => cards.map((card) => card.getSlideLength())
  expect(offsets()).toEqual(['0px', '15px', '30px'])
  rootScope.emit(CARD_MODAL_DISMISSED)
  expect(offsets()).toEqual(['0px', '0px', '15px'])
  cards.forEach((card) => card.ended())
  rootScope.emit(CARD_MODAL_DISMISSED)
  expect(offsets()).toEqual(['0px', '0px', '15px'])
})
