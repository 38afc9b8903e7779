/*
 * Turns web operations that answer by callback, and operations of the database, into promises,
 * with each rejection built by `SettingSharedServiceError`. The web variant puts its two callbacks
 * behind the given arguments, so an operation must take success and failure last; the database
 * variants go through `ask` and differ in the error they build.
 */
import { SettingSharedServiceError } from '@/domain/entity/error/SettingSharedServiceError'
import type { WebOperation } from '@/domain/manager/web/askWeb'
import { ask, type Operation } from '@/gateway/datastore/operation'

/** Operations of the web and of the database as promises that reject with what the user is told. */

export const askWebForSetting = <Given extends unknown[], Result>(
  operation: WebOperation<Given, Result>,
  ...given: Given
): Promise<Result> =>
  new Promise((resolve, reject) =>
    operation(...given, resolve, (...errors) => reject(SettingSharedServiceError.classifyWebManagerError(...errors))),
  )

export const readStored = <Given extends unknown[], Result>(
  operation: Operation<Given, Result>,
  ...given: Given
): Promise<Result> =>
  ask(operation, ...given).catch((error) => {
    throw SettingSharedServiceError.dbReadError(error)
  })

export const writeStored = async <Given extends unknown[]>(
  operation: Operation<Given>,
  ...given: Given
): Promise<void> => {
  // Awaited instead of returned, so the caller learns that the write has ended but gets no result.
  await ask(operation, ...given).catch((error) => {
    throw SettingSharedServiceError.dbWriteError(error)
  })
}
