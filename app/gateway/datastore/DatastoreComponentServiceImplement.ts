import { DatastoreFrame, nothing, type Success } from './DatastoreFrame'

declare module '@/base/registry' {
  interface Services {
    datastoreComponentService: DatastoreComponentServiceImplement
  }
}

/** The phone's local database. */
export class DatastoreComponentServiceImplement extends DatastoreFrame {
  setTermsAgreed(agreed: boolean, success?: Success): void {
    this.call('setTermsAgreed', [agreed], nothing, success)
  }

  isTermsAgreed(success: Success<boolean | null>): void {
    this.call('isTermsAgreed', [], (agreed: boolean | null) => agreed, success)
  }
}
