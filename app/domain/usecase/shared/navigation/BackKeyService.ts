import { rootScope } from '@/base/Scope'
import { onShellEvent } from '@/base/shell'
import { nextTick } from '@/base/timers'

declare module '@/base/registry' {
  interface Services {
    backKeyService: BackKeyService
  }
}

/** What the phone's back key does on the shown screen. Without an action the shell itself decides. */
export class BackKeyService {
  private removeAction?: () => void

  constructor() {
    rootScope.on('locationChangeStart', () => this.updateBackKeyDownAction(null))
  }

  /** Takes the place of the former action. While `backKeyEnabled` says no, the key does nothing. */
  updateBackKeyDownAction(
    action: ((event: Event) => void) | null | undefined,
    backKeyEnabled: () => boolean = () => true,
  ): void {
    this.removeAction?.()
    this.removeAction = undefined
    if (!action) return
    // A busy phone hands over two presses at once: they are one, and none is for a screen that the first has left.
    let callOff = (): void => {}
    const stop = onShellEvent('backbutton', (event) => {
      if (!backKeyEnabled()) return
      callOff()
      callOff = nextTick(() => action(event))
    })
    this.removeAction = () => {
      stop()
      callOff()
    }
  }
}
