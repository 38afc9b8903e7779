/** What a sibling service for runners answers in place of a result. Nothing of it is asked any more. */
export class WebComponentServicePacemiraError {
  httpStatusCode?: number
  /** The service's own number, such as 9003 when no more can be stored. */
  pacemiraErrorCode?: number
  pacemiraErrorMessage?: string
  isTimeoutErrorOccured?: boolean
}
