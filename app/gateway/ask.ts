import { BackgroundSyncComponentServiceError } from '@/domain/entity/error/BackgroundSyncComponentServiceError'
import { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { DeviceComponentServiceError } from '@/domain/entity/error/DeviceComponentServiceError'
import { SettingSharedServiceError } from '@/domain/entity/error/SettingSharedServiceError'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'
import type { Operation as WebOperation } from '@/domain/manager/web/operation'
import type { Operation } from './datastore/operation'

export type { Operation, WebOperation }

/**
 * All ways to ask the database, the web, the watch or the background page for a promise. They differ in what they reject
 * with; a fault of the program always rejects as it is. Whoever catches any of it asks `failureOf` what it was.
 */

/** One question: `await ask(datastore.getUserInfo, userId)`. Rejects with the error of the layer that failed. */
export function ask<Given extends unknown[], Result>(
  operation: Operation<Given, Result>,
  ...given: Given
): Promise<Result>
export function ask<Given extends unknown[], Result>(
  operation: WebOperation<Given, Result>,
  ...given: Given
): Promise<Result>
export function ask(operation: (...all: any[]) => void, ...given: unknown[]): Promise<unknown> {
  return new Promise((resolve, reject) =>
    operation(...given, resolve, (...errors: unknown[]) => reject(errors.find(Boolean) ?? null)),
  )
}

/** The same for screens of settings and edits. Rejects with a `SettingSharedServiceError`, which has its sentence. */
export const askForSetting: typeof ask = (...question: Parameters<typeof ask>) =>
  ask(...question).catch(rethrow('dbReadError')) as Promise<never>

/** For what the database shall keep or forget; the sentence says so. */
export const writeSetting = async <Given extends unknown[]>(
  operation: Operation<Given>,
  ...given: Given
): Promise<void> => {
  await ask(operation, ...given).catch(rethrow('dbWriteError'))
}

type Callbacks = (...all: never[]) => void
type WithPromise<Act> = Act extends Callbacks
  ? Required<Parameters<Act>> extends [...infer Given, infer Success, infer _Failure]
    ? NonNullable<Success> extends (result: infer Result) => void
      ? (...given: Given) => Promise<Result>
      : never
    : never
  : never

/** The operations of a service, each without its two callbacks and with a promise instead. */
export type Promised<Service> = { readonly [Name in keyof Service]: WithPromise<Service[Name]> }

/** A whole service: `await promised(deviceManager).disconnect()`. Rejects with a `SyncUsecaseError`: all that failed. */
export const promised = <Service extends object>(service: Service): Promised<Service> =>
  new Proxy(service, {
    get:
      (_, name) =>
      (...given: unknown[]) => {
        const operation = service[name as keyof Service] as (...all: unknown[]) => void
        return asPromise((...callbacks) => operation.call(service, ...given, ...callbacks))
      },
  }) as Promised<Service>

/** The same for an operation that has its callbacks in places of their own. */
export const asPromise = <Result>(
  start: (success: (result: Result) => void, failure: (...errors: unknown[]) => void) => void,
): Promise<Result> => new Promise((resolve, reject) => start(resolve, (...errors) => reject(allOf(errors))))

/** Each layer has its slot, whichever order they are told in. */
function allOf(errors: unknown[]): SyncUsecaseError {
  const find = <Type>(Class: abstract new (...given: never[]) => Type) =>
    (errors.find((error) => error instanceof Class) as Type | undefined) ?? null
  return new SyncUsecaseError(
    find(DatastoreComponentServiceError),
    find(DeviceComponentServiceError),
    find(WebManagerError),
    find(BackgroundSyncComponentServiceError),
  )
}

const rethrow = (access: 'dbReadError' | 'dbWriteError') => (reason: unknown) => {
  if (reason instanceof DatastoreComponentServiceError) throw SettingSharedServiceError[access](reason)
  if (reason instanceof WebManagerError) throw SettingSharedServiceError.classifyWebManagerError(null, reason)
  throw reason
}
