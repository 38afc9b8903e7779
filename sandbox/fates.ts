import { DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import type { Cloud } from '@sandbox/cloud/Cloud'
import { actions } from '@sandbox/phone/database/actions'
import type { PhonePage } from '@sandbox/phone/Phone'
import { linkCode } from '@sandbox/watch/LinkError'

/** What becomes of a call that the app makes to the phone or to the servers. */
export type Fate =
  /** Nothing is done. */
  | 'refused'
  /** Done, but the app hears of a failure. */
  | 'lost'
  /** Done, but the app never hears of it: this happens instead. */
  | { readonly instead: () => void }
  /** Answered as usual; this happens while it is under way. */
  | (() => void)

export interface OutsideCall {
  /** "DatastoreComponent.getUserInfo" or "GET /1/halcyx/…". */
  readonly name: string
  readonly args: readonly unknown[]
}
/** Nothing means that all goes well. */
export type Decide = (call: OutsideCall) => Fate | void

/** Only the first call whose name has that part meets this fate. */
export function once(part: string, fate: Fate): Decide {
  let isDone = false
  return ({ name }) => {
    if (isDone || !name.includes(part)) return
    isDone = true
    return fate
  }
}

const failures: Readonly<Record<string, object>> = {
  DatastoreComponent: { errorCode: DatastoreError.DB_FATAL_ERROR },
  DeviceComponent: { errorCode: linkCode.executionFailure },
  HealthComponent: { errorCode: 9_502_724 },
}

/** Lets somebody decide on every call of a page. */
export function decideOnPage(page: PhonePage, decide: Decide): void {
  const call = page.call.bind(page)
  page.call = (service, action, args, answer) => {
    const fate = decide({ name: `${service}.${action}`, args })
    const fail = () => {
      const isHarmless = service === 'DatastoreComponent' && actions[action]?.neverFails
      answer(isHarmless ? null : JSON.stringify(failures[service]), Boolean(isHarmless), false)
    }
    if (fate === 'refused') return void setImmediate(fail)
    call(service, action, args, (value, succeeded, more) => {
      if (typeof fate === 'object') {
        if (!more) fate.instead()
      } else if (more || fate !== 'lost') answer(value, succeeded, more)
      else fail()
    })
    if (typeof fate === 'function') fate()
  }
}

/** The same for every request to the servers. */
export function decideOnCloud(cloud: Cloud, decide: Decide): void {
  const { handle } = cloud
  const decided: Cloud['handle'] = (request, response) => {
    const fate = decide({ name: `${request.method} ${request.url}`, args: [] })
    if (fate === 'refused') return void request.socket.destroy()
    if (fate === 'lost') response.end = () => response.destroy()
    if (typeof fate === 'object') response.end = () => (fate.instead(), response)
    handle(request, response)
    if (typeof fate === 'function') fate()
  }
  Object.assign(cloud, { handle: decided })
}
