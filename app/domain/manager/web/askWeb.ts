import type { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'
import type { WebManagerError } from '@/domain/entity/error/WebManagerError'

/** Takes what it is given, then who hears the result and who hears which layer failed: the other one is null. */
export type WebOperation<Given extends unknown[], Result> = (
  ...all: [
    ...given: Given,
    successCallback: (result: Result) => void,
    errorCallback: (
      datastoreError: DatastoreComponentServiceError | null,
      webManagerError: WebManagerError | null,
    ) => void,
  ]
) => void

/** An operation of the web manager as a promise. It rejects with the error of the layer that failed. */
export const askWeb = <Given extends unknown[], Result>(
  operation: WebOperation<Given, Result>,
  ...given: Given
): Promise<Result> =>
  new Promise((resolve, reject) =>
    operation(...given, resolve, (datastoreError, webManagerError) => reject(datastoreError ?? webManagerError)),
  )
