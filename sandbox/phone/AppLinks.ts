import type { NativeCall, NativeService } from './NativeService'

/** Who waits for which of the app's own addresses. */
const hosts: Readonly<Record<string, string>> = { AUTH_SET_CALLBACK: 'login', LINKEDAPP_SET_CALLBACK: 'link' }

/** Brings somebody who opens an address of the app back into it, to the page that waits for their return. */
export class AppLinks implements NativeService {
  private readonly waiting = new Map<string, NativeCall>()
  /** Who came back last before the app asked, by where from: a closed app is opened by that very address. */
  private readonly early = new Map<string, string>()

  call(call: NativeCall): void {
    const heard = { async: false, status: 'OK' }
    if (call.action === 'AUTH_CLEAR_CALLBACK') {
      this.waiting.delete('login')
      this.early.delete('login')
      call.succeed(heard)
    } else if (Object.hasOwn(hosts, call.action)) {
      const host = hosts[call.action]
      this.waiting.set(host, call)
      call.report(heard)
      const address = this.early.get(host)
      if (address) this.open(address)
    } else call.fail(`There is no action "${call.action}"`)
  }

  /** Such as "orvanta://login?code=…&state=…". Without a code somebody has turned back. */
  open(address: string): void {
    const { host, searchParams } = new URL(address)
    const call = this.waiting.get(host)
    this.early.delete(host)
    if (!call) this.early.set(host, address)
    this.waiting.delete(host)
    const { code, state, error, sid } = Object.fromEntries(searchParams)
    if (code) call?.succeed({ async: true, status: 'OK', code, state, sid: Number(sid ?? 0) })
    else call?.fail({ errorId: error })
  }

  pageGone(page: string): void {
    for (const [host, call] of this.waiting) if (call.page === page) this.waiting.delete(host)
  }
}
