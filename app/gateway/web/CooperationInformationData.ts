import type { CooperationServiceId } from './CooperationServiceId'
import type { CooperationSetting } from './CooperationSetting'

export class CooperationInformationData {
  serviceId?: CooperationServiceId
  /** Where the user allows the link. */
  authorizationURL?: string
  /** Null as long as the service isn't linked. */
  cooperationSetting?: CooperationSetting | null
}
