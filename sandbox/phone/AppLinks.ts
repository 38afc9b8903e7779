import type { NativeCall, NativeService } from './NativeService'

/** Who waits for which of the app's own addresses. */
const hosts: Readonly<Record<string, string>> = { AUTH_SET_CALLBACK: 'login', LINKEDAPP_SET_CALLBACK: 'link' }

/** Brings somebody who opens an address of the app back into it, to the page that waits for their return. */
export class AppLinks implements NativeService {
  private readonly waiting = new Map<string, NativeCall>()
  /** Somebody who came back from the log-in before the app asked: a closed app is opened by that very address. */
  private early: string | null = null

  call(call: NativeCall): void {
    const heard = { async: false, status: 'OK' }
    if (call.action === 'AUTH_CLEAR_CALLBACK') {
      this.waiting.delete('login')
      this.early = null
      call.succeed(heard)
    } else if (Object.hasOwn(hosts, call.action)) {
      this.waiting.set(hosts[call.action], call)
      call.report(heard)
      if (this.early && hosts[call.action] === 'login') this.open(this.early)
    } else call.fail(`There is no action "${call.action}"`)
  }

  /** Such as "orvanta://login?code=…&state=…". Without a code somebody has turned back. */
  open(address: string): void {
    const { host, searchParams } = new URL(address)
    const call = this.waiting.get(host)
    this.early = call || host !== 'login' ? null : address
    this.waiting.delete(host)
    const { code, state, error, sid } = Object.fromEntries(searchParams)
    if (code) call?.succeed({ async: true, status: 'OK', code, state, sid: Number(sid ?? 0) })
    else call?.fail({ errorId: error })
  }

  pageGone(page: string): void {
    for (const [host, call] of this.waiting) if (call.page === page) this.waiting.delete(host)
  }
}
