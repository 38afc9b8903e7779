/** How somebody with an account stands to this service. */
export class RegistrationInformationData {
  registrationFlag?: boolean
  /** The account is gone as well. */
  isUserDeleted?: boolean
}
