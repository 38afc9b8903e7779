import type { NativeCall, NativeService } from './NativeService'

/** Who waits for which of the app's own addresses. */
const hosts: Readonly<Record<string, string>> = { AUTH_SET_CALLBACK: 'login', LINKEDAPP_SET_CALLBACK: 'link' }

/** Brings somebody who opens an address of the app back into it, to the page that waits for their return. */
export class AppLinks implements NativeService {
  private readonly waiting = new Map<string, NativeCall>()

  call(call: NativeCall): void {
    const heard = { async: false, status: 'OK' }
    if (call.action === 'AUTH_CLEAR_CALLBACK') {
      this.waiting.delete('login')
      call.succeed(heard)
    } else if (Object.hasOwn(hosts, call.action)) {
      this.waiting.set(hosts[call.action], call)
      call.report(heard)
    } else call.fail(`There is no action "${call.action}"`)
  }

  /** Such as "orvanta://login?code=…&state=…". Without a code somebody has turned back. */
  open(address: string): void {
    const { host, searchParams } = new URL(address)
    const call = this.waiting.get(host)
    this.waiting.delete(host)
    const { code, state, error, sid } = Object.fromEntries(searchParams)
    if (code) call?.succeed({ async: true, status: 'OK', code, state, sid: Number(sid ?? 0) })
    else call?.fail({ errorId: error })
  }

  pageGone(page: string): void {
    for (const [host, call] of this.waiting) if (call.page === page) this.waiting.delete(host)
  }
}
