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
    this.removeAction = onShellEvent('backbutton', (event) => {
      if (backKeyEnabled()) nextTick(() => action(event))
    })
  }
}
