import { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { SettingSharedServiceError } from '@/domain/entity/error/SettingSharedServiceError'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import type { WebComponentName } from '@/domain/entity/error/WebComponentName'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'
import type { Operation as WebOperation } from '@/domain/manager/web/operation'
import type { Operation } from './datastore/operation'
import type { Failure, Success } from './web/WebComponentFrame'

/**
 * All ways to ask the database, the web, the watch or the background page for a promise. They differ in what they reject
 * with; a fault of the program always rejects as it is. Whoever catches any of it asks `failureOf` what it was, or leaves
 * that to `tellOfFailure`.
 */

export type { Operation, WebOperation }
type Question<Given extends unknown[], Result> = Operation<Given, Result> | WebOperation<Given, Result>

/** One question: `await ask(datastore.getUserInfo, userId)`. Rejects with the error of the layer that failed. */
export const ask = <Given extends unknown[], Result>(
  question: Question<Given, Result>,
  ...given: Given
): Promise<Result> =>
  new Promise((resolve, reject) =>
    (question as WebOperation<Given, Result>)(...given, resolve, (...errors) => reject(errors.find(Boolean) ?? null)),
  )

const { dbReadError, dbWriteError, classifyWebManagerError } = SettingSharedServiceError
const ofWeb = (error: WebManagerError) => classifyWebManagerError(null, error)

/** The same for screens of settings and edits. Rejects with a `SettingSharedServiceError`, which has its sentence. */
export const askForSetting = <Given extends unknown[], Result>(
  question: Question<Given, Result>,
  ...given: Given
): Promise<Result> => ask(question, ...given).catch(rethrowAs(dbReadError, ofWeb))

/** For what the database shall keep or forget; the sentence says so. */
export const writeSetting = async <Given extends unknown[]>(
  question: Question<Given, null>,
  ...given: Given
): Promise<void> => {
  await ask(question, ...given).catch(rethrowAs(dbWriteError, ofWeb))
}

/** For a service with errors of its own: `ask(…).catch(rethrowAs(…))`. A fault of the program stays what it is. */
export const rethrowAs =
  (ofDatabase: (error: DatastoreComponentServiceError) => unknown, ofWeb: (error: WebManagerError) => unknown) =>
  (reason: unknown): never => {
    if (reason instanceof DatastoreComponentServiceError) throw ofDatabase(reason)
    throw reason instanceof WebManagerError ? ofWeb(reason) : reason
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
): Promise<Result> =>
  new Promise((resolve, reject) => start(resolve, (...errors) => reject(SyncUsecaseError.of(errors))))

/** The servers themselves, for the web manager alone. Rejects with a `WebManagerError` that knows what was asked for. */
export const request = <Given extends unknown[], Result>(
  component: WebComponentName | null,
  question: (...all: [...given: Given, success: Success<Result>, failure: Failure]) => void,
  ...given: Given
): Promise<Result> =>
  new Promise((resolve, reject) =>
    question(...given, resolve, (error) => reject(new WebManagerError(component, error))),
  )
