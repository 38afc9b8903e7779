import { rootScope } from '@/base/Scope'
import type { Card } from '@/domain/usecase/shared/dialog/windowDialogs'

/** Pixels by which a card looks out from behind the one above it. */
const STEP = 15

/** One card of a stack. The others close up when the top one goes. */
export class CardModalController {
  private sildeLength: number
  private readonly stopListening = rootScope.on('card-modal-dismissed', () => this.update())

  constructor({ cardIndex }: Card) {
    this.sildeLength = cardIndex * STEP
  }

  getSlideLength(): string {
    return `${this.sildeLength}px`
  }

  update(): void {
    this.sildeLength = Math.max(this.sildeLength - STEP, 0)
  }

  ended(): void {
    this.stopListening()
  }
}
