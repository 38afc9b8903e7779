import type { ProgressPromise } from '@/base/Deferred'
import type { StepNotice } from '@/domain/data/watch/RecordStep'
import type { FirmwareReport } from '@/domain/entity/backgroundSync/messages'
import type { firmwareStage, StepName, steps } from './stages'

export type RunStep = (userId: string, isForced: boolean) => Promise<unknown> | ProgressPromise<unknown, StepNotice>

type Row = (typeof steps)[number] | (typeof firmwareStage)['step']

/**
 * Moves one kind of data between watch, phone and web. Its promise resolves when it is done, when there is nothing to do
 * and when it was stopped; else it rejects with a `SyncUsecaseError` that names the layers that failed. For a step that
 * tells how far it is, `reporting` of `base/Deferred` makes the promise.
 */
export type TransferStep<Name extends StepName> = {
  readonly [Entry in Extract<Row, { service: Name }>['entry']]: RunStep
} & {
  /** The running step ends as soon as it can. */
  cancel?(): void
}

/** All steps by their names. That of the firmware also tells how far it is when it is asked. */
export type Steps = { readonly [Name in StepName]: TransferStep<Name> } & {
  readonly syncUpdateFirmwareSubUseCaseService: { getCurrentProgress(): { readonly data: FirmwareReport } }
}
