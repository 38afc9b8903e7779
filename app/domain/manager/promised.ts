import { BackgroundSyncComponentServiceError } from '@/domain/entity/error/BackgroundSyncComponentServiceError'
import { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { DeviceComponentServiceError } from '@/domain/entity/error/DeviceComponentServiceError'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'

type Operation = (...all: never[]) => void
type WithPromise<Act> = Act extends Operation
  ? Required<Parameters<Act>> extends [...infer Given, infer Success, infer _Failure]
    ? NonNullable<Success> extends (result: infer Result) => void
      ? (...given: Given) => Promise<Result>
      : never
    : never
  : never

/** The operations of a service, each without its two callbacks and with a promise instead. */
export type Promised<Service> = { readonly [Name in keyof Service]: WithPromise<Service[Name]> }

/** For the database, the device manager and the web manager. What fails rejects with a `SyncUsecaseError`. */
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
): Promise<Result> => new Promise((resolve, reject) => start(resolve, (...errors) => reject(failureOf(errors))))

/** Each layer has its slot, whichever order they are told in. */
function failureOf(errors: unknown[]): SyncUsecaseError {
  const find = <Type>(Class: abstract new (...given: never[]) => Type) =>
    (errors.find((error) => error instanceof Class) as Type | undefined) ?? null
  return new SyncUsecaseError(
    find(DatastoreComponentServiceError),
    find(DeviceComponentServiceError),
    find(WebManagerError),
    find(BackgroundSyncComponentServiceError),
  )
}
