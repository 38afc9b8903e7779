import { asIs, nothing } from './answers'
import { MedalAndPlanDatastore } from './MedalAndPlanDatastore'
import { operation, silent } from './operation'

declare module '@/base/registry' {
  interface Services {
    datastoreComponentService: DatastoreComponentServiceImplement
  }
}

/** The phone's local database. */
export class DatastoreComponentServiceImplement extends MedalAndPlanDatastore {
  readonly setTermsAgreed = operation('setTermsAgreed', (agreed: boolean) => [agreed], nothing, silent)
  readonly isTermsAgreed = operation('isTermsAgreed', () => [], asIs<boolean | null>, silent)
}
