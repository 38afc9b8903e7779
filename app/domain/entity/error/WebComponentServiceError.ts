/** Why a server gave no result. */
export class WebComponentServiceError {
  /** -1 when no answer came. */
  httpStatusCode?: number
  /** The server's code, such as "validation_error". */
  reason?: string | null
  /** For some failures more that the server has to say, such as {id: "10-0602-9901", type: 0}. */
  detail?: unknown
  isTimeoutErrorOccured?: boolean
}
