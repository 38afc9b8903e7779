import type { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'
import {
  DeviceComponentErrorCode,
  DeviceComponentServiceError,
  WatchSilence,
} from '@/domain/entity/error/DeviceComponentServiceError'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import { asPromise, type Operation } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { AbsDeviceComponentServiceImplement, type Id } from '@/gateway/device/AbsDeviceComponentServiceImplement'
import type { Callbacks as LinkCallbacks, Failure as LinkFailure } from '@/gateway/device/calls'
import { DeviceComponentServiceImplement } from '@/gateway/device/DeviceComponentServiceImplement'

type DatastoreError = DatastoreComponentServiceError | null
type DeviceError = DeviceComponentServiceError | null
/** Null stands for what didn't fail. Both fail when the rest of a broken transfer can't be kept either. */
export type Failure = (datastoreError: DatastoreError, deviceError: DeviceError) => void
export type Callbacks<Result = void> = [success?: ((result: Result) => void) | null, failure?: Failure | null]

/** Retries where a second attempt wouldn't help. */
export const once = 0

/** Whose watch it is and which, and how it is asked. */
export class DeviceManagerFrame {
  protected readonly RETRY_COUNT = 2
  protected userID: string | null = null
  pairingId: Id = null
  serialNumber: string | null = null
  firmwareVersion: string | null = null
  /** How often `cancel` was called. */
  protected cancels = 0
  /** That of the paired model. */
  protected deviceComponentService = new AbsDeviceComponentServiceImplement()

  constructor(protected readonly datastoreComponentService: DatastoreComponentServiceImplement) {}

  /** Tries again at once, unless it was cancelled or there is nobody to answer. */
  protected retry(attempt: (failed: LinkFailure) => void, giveUp: LinkFailure, retries = this.RETRY_COUNT): void {
    let left = retries
    const failed: LinkFailure = (error) => {
      const isEnd = error.errorCode === DeviceComponentErrorCode.CANCEL || error instanceof WatchSilence
      if (left === 0 || isEnd) return giveUp(error)
      left--
      attempt(failed)
    }
    attempt(failed)
  }

  /** For what the phone answers, or any watch. */
  protected askLink<Result>(
    question: (link: AbsDeviceComponentServiceImplement, ...callbacks: LinkCallbacks<Result | null>) => void,
    [success, failure]: Callbacks<Result>,
    retries?: number,
  ): void {
    const attempt = (failed: LinkFailure) => {
      const heard = (result: Result | null) => {
        if (result !== null) success?.(result)
        // Nobody asks for what needn't be there.
        else failed(new DeviceComponentServiceError(DeviceComponentErrorCode.COMMAND_PARSERESPONSE_ERROR))
      }
      question(this.deviceComponentService, heard, failed)
    }
    this.retry(attempt, (error) => failure?.(null, error), retries)
  }

  /** For what only a watch can answer whose model is known. */
  askWatch<Result>(
    question: (watch: DeviceComponentServiceImplement, ...callbacks: LinkCallbacks<Result | null>) => void,
    callbacks: Callbacks<Result>,
    retries?: number,
  ): void {
    const watch = this.deviceComponentService
    if (watch instanceof DeviceComponentServiceImplement) {
      this.askLink((_, ...heard) => question(watch, ...heard), callbacks, retries)
    } else callbacks[1]?.(null, new DeviceComponentServiceError(DeviceComponentErrorCode.COMMAND_INVALID_OPERATION))
  }

  /** For steps that follow each other. */
  protected askDatabase<Given extends unknown[], Result>(
    operation: Operation<Given, Result>,
    ...given: Given
  ): Promise<Result> {
    return asPromise((...heard) => operation(...given, ...heard))
  }

  /** Takes what the database keeps for the user who is signed in; for nobody it finds nothing. */
  protected askOfUser<Given extends unknown[], Result>(
    operation: Operation<[userId: string, ...given: Given], Result>,
    ...given: Given
  ): Promise<Result> {
    return this.askDatabase(operation, this.userID!, ...given)
  }

  /** Ends the call with what the steps come to. */
  protected finish<Result>(steps: Promise<Result>, [success, failure]: Callbacks<Result>): void {
    void steps.then(
      (result) => success?.(result),
      (error: unknown) => {
        const { datastoreError, deviceError } = error instanceof SyncUsecaseError ? error : unexpected(error)
        failure?.(datastoreError, deviceError)
      },
    )
  }
}

export const deviceFailure = (errorCode: DeviceComponentErrorCode): SyncUsecaseError =>
  SyncUsecaseError.of([new DeviceComponentServiceError(errorCode)])

function unexpected(error: unknown): SyncUsecaseError {
  console.error('The device manager failed', error)
  return deviceFailure(DeviceComponentErrorCode.UNKNOWN_ERROR)
}
