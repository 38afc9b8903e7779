/*
 * Composes the web manager service from the access base and five families of requests, which
 * `requestsOf` builds around a manager and its web component. The families are spread into one
 * object, so a name found in two of them would belong to the later one.
 */
import { joined } from '@/base/joined'
import { accountRequests } from './accountRequests'
import { newsRequests } from './newsRequests'
import { watchRequests } from './watchRequests'
import { WebManagerAccess } from './WebManagerAccess'
import { wellnessRequests } from './wellnessRequests'
import { workoutRequests } from './workoutRequests'

declare module '@/base/registry' {
  interface Services {
    webManagerService: WebManagerServiceImplement
  }
}

/** Each family has a file of its own. */
const requestsOf = (manager: WebManagerAccess) => ({
  ...accountRequests(manager, manager.webComponentService),
  ...newsRequests(manager, manager.webComponentService),
  ...wellnessRequests(manager, manager.webComponentService),
  ...workoutRequests(manager, manager.webComponentService),
  ...watchRequests(manager, manager.webComponentService),
})

/** The only way to the web. */
export class WebManagerServiceImplement extends joined(WebManagerAccess, requestsOf) {
  /**
   * Must keep the order of the constructor's parameters in `WebManagerAccess`: the web component,
   * then the datastore.
   */
  static readonly inject = ['webComponentService', 'datastoreComponentService'] as const
}
