export interface ModalOptions {
  /** A class for the window, beside those of the host. */
  readonly windowClass?: string
  /** A tap beside it, Escape or the phone's back key turn it down. Other windows only go by what stands in them. */
  readonly isLight?: boolean
  /** Lies on the windows beneath without dimming them. */
  readonly isClear?: boolean
  readonly whenDismissed?: () => void
}

let count = 0

/** A window above the page. Any number can stand at once; each goes by itself. */
export class Modal<Values = unknown> {
  readonly id = ++count

  constructor(
    /** The page shown in the window, below `app/ui/`. */
    readonly page: string,
    readonly values: Values,
    readonly options: ModalOptions = {},
  ) {}

  get isOpen(): boolean {
    return openModals.includes(this)
  }

  /** False when it was closed already: a second tap may come before the next drawing. */
  close(): boolean {
    const wasOpen = this.isOpen
    openModals = openModals.filter((other) => other !== this)
    return wasOpen
  }

  /** Closes it as somebody who turns it down. */
  dismiss(): void {
    if (this.close()) this.options.whenDismissed?.()
  }
}

/** The last one stands on top. */
export let openModals: readonly Modal[] = []

export function openModal<Values>(page: string, values: Values, options?: ModalOptions): Modal<Values> {
  const modal = new Modal(page, values, options)
  openModals = [...openModals, modal]
  return modal
}
