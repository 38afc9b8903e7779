import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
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
import { createDeviceComponentService } from './watchModels'

type DatastoreError = DatastoreComponentServiceError | null
type DeviceError = DeviceComponentServiceError | null
/** Null stands for what didn't fail. Both fail when the rest of a broken transfer can't be kept either. */
export type Failure = (datastoreError: DatastoreError, deviceError: DeviceError) => void
export type Callbacks<Result = void> = [success?: ((result: Result) => void) | null, failure?: Failure | null]

/** Retries where a second attempt wouldn't help. */
export const once = 0

/** What the app reads of every stored watch. */
const productFlags = {
  isProductName: true,
  isModelType: true,
  isDestination: true,
  isLanguage: true,
  isDataPackage: true,
}
const hardwareFlags = { isLotNumber: true, isSerialNumber: true }

/** Whose watch it is and which, and how it is asked. */
export class DeviceManagerFrame {
  protected readonly RETRY_COUNT = 2
  protected userID: string | null = null
  pairingId: Id = null
  serialNumber: string | null = null
  firmwareVersion: string | null = null
  /** A watch that was connected and isn't the user's yet. */
  protected deviceInformationData: DeviceInformationData | null = null
  /** How often `cancel` was called. */
  cancels = 0
  /** That of the paired model. */
  deviceComponentService = new AbsDeviceComponentServiceImplement()

  constructor(readonly datastoreComponentService: DatastoreComponentServiceImplement) {}

  /** Tries again at once, unless it was cancelled or there is nobody to answer. */
  private retry(attempt: (failed: LinkFailure) => void, giveUp: LinkFailure, retries = this.RETRY_COUNT): void {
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
  askLink<Result>(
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
  askOfUser<Given extends unknown[], Result>(
    operation: Operation<[userId: string, ...given: Given], Result>,
    ...given: Given
  ): Promise<Result> {
    return this.askDatabase(operation, this.userID!, ...given)
  }

  /** Ends the call with what the steps come to. */
  finish<Result>(steps: Promise<Result>, [success, failure]: Callbacks<Result>): void {
    void steps.then(
      (result) => success?.(result),
      (error: unknown) => {
        const { datastoreError, deviceError } = error instanceof SyncUsecaseError ? error : unexpected(error)
        failure?.(datastoreError, deviceError)
      },
    )
  }

  protected async findUser(): Promise<void> {
    const login = await this.askDatabase(this.datastoreComponentService.getLoginInfo)
    this.userID = login?.userId ?? null
  }

  protected async findPairing(): Promise<DeviceInformationData | null> {
    const pairing = await this.askOfUser(this.datastoreComponentService.getPairingDeviceInfo)
    if (pairing?.productInfo) Object.assign(pairing.productInfo, productFlags)
    if (pairing?.firmwareInfo) pairing.firmwareInfo.isVersion = true
    if (pairing?.hardwareInfo) Object.assign(pairing.hardwareInfo, hardwareFlags)
    return pairing
  }

  async findHeldPairing(): Promise<DeviceInformationData | null> {
    return (await this.findPairing()) ?? this.deviceInformationData
  }

  protected useModelOf(watch: DeviceInformationData): void {
    this.deviceComponentService = createDeviceComponentService(watch.hardwareInfo)
    this.firmwareVersion = watch.firmwareInfo?.version ?? null
  }

  protected forgetWatch(): void {
    this.deviceComponentService = new AbsDeviceComponentServiceImplement()
    this.pairingId = null
    this.serialNumber = null
    this.firmwareVersion = null
    this.deviceInformationData = null
  }
}

export const deviceFailure = (errorCode: DeviceComponentErrorCode): SyncUsecaseError =>
  SyncUsecaseError.of([new DeviceComponentServiceError(errorCode)])

function unexpected(error: unknown): SyncUsecaseError {
  console.error('The device manager failed', error)
  return deviceFailure(DeviceComponentErrorCode.UNKNOWN_ERROR)
}
