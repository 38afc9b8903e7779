import type { Operation } from './operation'

export type { Operation as WebOperation } from './operation'

/** An operation of the web manager as a promise. It rejects with the error of the layer that failed. */
export const askWeb = <Given extends unknown[], Result>(
  operation: Operation<Given, Result>,
  ...given: Given
): Promise<Result> =>
  new Promise((resolve, reject) =>
    operation(...given, resolve, (datastoreError, webManagerError) => reject(datastoreError ?? webManagerError)),
  )
