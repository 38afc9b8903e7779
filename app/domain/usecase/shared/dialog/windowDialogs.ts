import type { Modal } from '@/base/modals'
import { rootScope } from '@/base/Scope'
import { translate, translateMarkup } from '@/base/translation'
import { openDialog, type Action } from './openDialog'

/** A window around something that isn't ours to know: a page of a feature, or a local document. */
export interface ContentWindow {
  readonly title: string
  readonly content: { readonly page: string; readonly data: unknown } | { readonly address: string }
  readonly close: Action
  readonly confirm?: Action
}

/** One card of a stack; the top one has index 0. */
export interface Card {
  readonly cardIndex: number
  readonly img: string
  /** Markup. */
  readonly content?: string
  readonly clickAction: Action
}

export function windowDialogs() {
  let openDocument: Modal<ContentWindow> | undefined
  return {
    /** `page` is the file name of a page below `app/ui/`; it gets the data, and is still there while `okAction` runs. */
    modalWindowOpen: (
      page: string,
      title: string | null,
      data: unknown,
      closeAction?: Action | null,
      okAction?: Action | null,
    ) => {
      openWindow(title, { page, data }, closeAction, okAction)
    },

    modalIframeWindowOpen: (sourcePath: string, title: string | null, closeAction?: Action | null) => {
      if (openDocument?.isOpen) return
      openDocument = openWindow(title, { address: sourcePath }, closeAction)
    },

    modalIframeWindowClose: () => openDocument?.close(),

    openCards,

    openActivityAhievementsCards: (
      imgPaths: readonly string[],
      goalHtmls: readonly string[],
      closeAction: (cardIndex: number) => void,
    ) => {
      const message = translateMarkup('STR_ACTIVITY-GOAL-000')
      const contents = goalHtmls.map(
        (goal) => `<div class="achievement-message"><p>${message}</p><p class="goal">${goal}</p></div>`,
      )
      return openCards(imgPaths, closeAction, contents)
    },
  }
}

/** A stack of cards, the first on top. Each tap takes one away and tells which. Returns what takes the others away. */
function openCards(
  imgPaths: readonly string[],
  closeAction: (cardIndex: number) => void,
  contents: readonly string[],
): () => void {
  const cards: Modal<Card>[] = []
  for (let cardIndex = imgPaths.length - 1; cardIndex >= 0; cardIndex--) {
    const dismissed = (): void => {
      rootScope.emit('card-modal-dismissed')
      closeAction(cardIndex)
    }
    const card = openDialog<Card>(
      'card-modal',
      ({ end }) => ({
        cardIndex,
        img: imgPaths[cardIndex],
        content: contents[cardIndex],
        clickAction: end(dismissed),
      }),
      { windowClass: 'card-modal-window', isClear: cardIndex < imgPaths.length - 1 },
    )
    cards.push(card)
  }
  return () => cards.forEach((card) => card.close())
}

function openWindow(
  title: string | null,
  content: ContentWindow['content'],
  closeAction?: Action | null,
  okAction?: Action | null,
): Modal<ContentWindow> {
  return openDialog(
    'modal-window',
    ({ end, endAfter }) => ({
      title: translate(title),
      content,
      close: end(closeAction),
      confirm: okAction ? endAfter(okAction) : undefined,
    }),
    { windowClass: 'content-window' },
  )
}
