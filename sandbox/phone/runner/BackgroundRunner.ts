import type { NativeCall, NativeService } from '../NativeService'

/** Hears what the background page reports through its result channel. */
export class BackgroundRunner implements NativeService {
  /** Whether the page has come up since it was loaded last. */
  isReady = false

  call({ action, succeed }: NativeCall): void {
    if (action === 'ready') this.isReady = true
    succeed()
  }

  pageGone(page: string): void {
    if (page === 'background') this.isReady = false
  }
}
