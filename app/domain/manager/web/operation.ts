import { DatastoreComponentServiceError, DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'

export type Success<Result = null> = (result: Result) => void
/** Null stands for what didn't fail. */
export type Failure = (
  datastoreError: DatastoreComponentServiceError | null,
  webManagerError: WebManagerError | null,
) => void

/** Takes what it needs, then who hears the result and who hears of a failure. */
export type Operation<Given extends unknown[], Result = null> = (
  ...all: [...given: Given, successCallback: Success<Result>, errorCallback: Failure]
) => void

/** An operation is steps that may fail as one of the two kinds of errors. */
export const operation =
  <Given extends unknown[], Result>(steps: (...given: Given) => Promise<Result>): Operation<Given, Result> =>
  (...all) =>
    finish(steps(...(all.slice(0, -2) as Given)), ...(all.slice(-2) as [Success<Result>, Failure]))

/** Ends a call with one of its callbacks, whatever they do. */
export function finish<Result>(steps: Promise<Result>, successCallback: Success<Result>, errorCallback: Failure): void {
  steps
    .then(successCallback, (error: unknown) => {
      if (error instanceof DatastoreComponentServiceError) return errorCallback(error, null)
      errorCallback(null, error instanceof WebManagerError ? error : unexpected(error))
    })
    .catch((error: unknown) => console.error('The web manager: a callback failed', error))
}

function unexpected(error: unknown): WebManagerError {
  console.error('The web manager failed', error)
  return new WebManagerError()
}

/** For what the phone's database must have. */
export function required<Value>(value: Value | null): Value {
  if (value !== null) return value
  throw Object.assign(new DatastoreComponentServiceError(), { errorCode: DatastoreError.DB_FATAL_ERROR })
}
