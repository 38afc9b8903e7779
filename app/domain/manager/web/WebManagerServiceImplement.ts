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

type Given = ConstructorParameters<typeof WebManagerAccess>

/** Each family has a file of its own. */
const requestsOf = (...both: [manager: WebManagerAccess, web: Given[0]]) => ({
  ...accountRequests(...both),
  ...newsRequests(...both),
  ...wellnessRequests(...both),
  ...workoutRequests(...both),
  ...watchRequests(...both),
})

const WithRequests = class extends WebManagerAccess {
  constructor(...given: Given) {
    super(...given)
    Object.assign(this, requestsOf(this, given[0]))
  }
} as new (...given: Given) => WebManagerAccess & Readonly<ReturnType<typeof requestsOf>>

/** The only way to the web. */
export class WebManagerServiceImplement extends WithRequests {
  static readonly inject = ['webComponentService', 'datastoreComponentService'] as const
}
