import { openModal, type Modal, type ModalOptions } from '@/base/modals'
import { translate } from '@/base/translation'

export type Action = () => void

export interface DialogButton {
  readonly title: string
  readonly kind: 'confirm' | 'refuse' | 'danger'
  /** On a row of its own. */
  readonly isApart?: boolean
  readonly isDisabled?: boolean
  readonly act: Action
}

/** Wraps an action so that it ends the dialog. However often it is called before the next drawing, it runs once. */
export interface Ends {
  /** The dialog goes first, and the action can open the next one. */
  readonly end: (action?: Action | null) => Action
  /** The dialog still stands while the action runs. */
  readonly endAfter: (action?: Action | null) => Action
}

export function openDialog<Values>(page: string, build: (ends: Ends) => Values, options?: ModalOptions): Modal<Values> {
  const ends: Ends = {
    end: (action) => () => {
      if (modal.close()) action?.()
    },
    endAfter: (action) => () => {
      if (!modal.isOpen) return
      try {
        action?.()
      } finally {
        modal.close()
      }
    },
  }
  const modal = openModal(`shared/dialog/${page}`, build(ends), options)
  return modal
}

/** The title is a key, or translated already. */
export const dialogButton = (title: string, act: Action, kind: DialogButton['kind'] = 'confirm'): DialogButton => ({
  title: translate(title),
  kind,
  act,
})
