import type { ProgressPromise } from '@/base/Deferred'
import { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import type { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { UpdateStatus } from '@/domain/entity/workout/workoutDefine'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import { markUploaded } from '@/domain/manager/device/markUploaded'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { RecordStep, type StepNotice } from './RecordStep'
import type { Database } from './StoppableStep'

interface Waiting {
  updateStatus?: UpdateStatus | null
}

/** The ways of a record to the web, and what happens to it on the phone and on the watch. */
export interface Ways<Type> {
  /** Null when there is nothing to send. */
  readonly send: ((record: Type) => Promise<unknown>) | null
  readonly update: (own: Database, record: Type) => Promise<unknown>
  /** Among the watch's records. */
  readonly place: (record: Type) => number
  readonly remove: (own: Database, record: Type) => Promise<unknown>
  readonly flag: (place: number, flag: UploadFlagDefine) => Promise<void>
}

/** The same for a record that is sent as the bytes in which the watch gave it. */
export interface RecordingWays<Type> extends Omit<Ways<Type>, 'send'> {
  readonly find: (id: number) => Promise<Type | null>
  readonly getData: (id: number) => Promise<ArrayBuffer | null>
  readonly getWatch: (id: number) => Promise<DeviceInformationData | null>
  readonly send: (record: Type, watch: DeviceInformationData, data: ArrayBuffer) => Promise<unknown>
}

export const notUploaded = [UpdateStatus.NOT_UPLOAD] as const

/**
 * Takes what the watch has recorded from the phone's database to the web. What the web can't take goes from the phone, and
 * the next run reads it afresh: bytes are damaged on their way too. If that is no better, the watch needn't offer it again.
 */
export abstract class UploadStep extends RecordStep {
  static readonly inject = ['deviceManager', 'datastoreComponentService', 'webManagerService'] as const
  /** With these the web says that it can do nothing with the data. */
  protected abstract readonly refusals: readonly WebErrorCode[]
  /** With this, that it has the record already. */
  protected readonly duplicate?: WebErrorCode
  /** The places of what it couldn't take once. */
  private readonly refused = new Set<number>()
  /** Of the watch that can be asked, if there is one. What waits may come from a former one. */
  protected pairedSerialNumber?: string | null

  constructor(
    deviceManager: DeviceManagerImplement,
    datastore: DatastoreComponentServiceImplement,
    protected readonly web: WebManagerServiceImplement,
  ) {
    super(deviceManager, datastore)
  }

  protected uploadEach<Item>(
    find: () => Promise<readonly Item[]>,
    upload: (item: Item) => Promise<void>,
  ): ProgressPromise<void, StepNotice> {
    return this.begin(async (notify) => {
      const waiting = await find()
      if (!waiting.length || this.isCancel) return
      const paired = await this.watch.getPairingInformation()
      // Nothing that waits here comes from a watch that is connected for each task anew.
      const staysConnected = this.deviceManager.isSupportedPermanentConnection()
      this.pairedSerialNumber = staysConnected ? paired?.hardwareInfo?.serialNumber : null
      await this.handleEach(waiting, upload, notify)
    })
  }

  protected async uploadRecording<Type extends Waiting>(id: number, ways: RecordingWays<Type>): Promise<void> {
    const record = await ways.find(id)
    // The user has deleted it in the meantime, or the web's copy has taken its place.
    if (!record) return
    const data = await ways.getData(id)
    const watch = await ways.getWatch(id)
    const { pairedSerialNumber } = this
    const isOfPaired = pairedSerialNumber && watch?.hardwareInfo?.serialNumber === pairedSerialNumber
    await this.upload(record, {
      ...ways,
      send: data && (() => ways.send(record, watch!, data)),
      // Another watch has another record in that place.
      flag: async (...given) => (isOfPaired ? ways.flag(...given) : undefined),
    })
  }

  /**
   * Wherever this breaks, the record is still there. It is sent again; or only its mark on the watch is missing, and the
   * next run finds out there that the web has it. The watch is never asked in a unit: nobody else could save anything.
   */
  protected async upload<Type extends Waiting>(
    record: Type,
    { send, place, update, remove, flag }: Ways<Type>,
  ): Promise<void> {
    const verdict = send ? await this.judge(send(record)) : 'refused'
    const isTaken = verdict === 'taken'
    const synced = { updateStatus: UpdateStatus.SYNCED }
    if (isTaken) await this.unit((own) => update(own, Object.assign(record, synced)))
    const isFinal = verdict !== 'refused' || this.refused.delete(place(record))
    if (isFinal) await markUploaded(flag(place(record), UploadFlagDefine.UPLOADED))
    else this.refused.add(place(record))
    if (!isTaken) await this.unit((own) => remove(own, record))
  }

  private async judge(sending: Promise<unknown>): Promise<'taken' | 'known' | 'refused'> {
    try {
      await sending
      return 'taken'
    } catch (error) {
      const code = error instanceof SyncUsecaseError ? error.webError?.errorCode : undefined
      if (code === undefined) throw error
      if (code === this.duplicate) return 'known'
      if (this.refusals.includes(code)) return 'refused'
      throw error
    }
  }
}
