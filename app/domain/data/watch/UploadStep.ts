import type { DateTime } from '@/base/dates'
import type { ProgressPromise } from '@/base/Deferred'
import { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { hasCode } from '@/domain/entity/error/failureOf'
import { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'
import { UpdateStatus } from '@/domain/entity/workout/workoutDefine'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { isWatchHeld } from './isWatchHeld'
import { RecordStep, type StepNotice } from './RecordStep'
import type { Database } from './StoppableStep'
import { clockOf, type Recording, type Verdicts } from './Verdicts'

interface Waiting {
  updateStatus?: UpdateStatus | null
}

/** The ways of a record to the web, and what happens to it on the phone and on the watch. */
export interface Ways<Type> {
  /** As the phone has it now, if it still does. */
  readonly find: () => Promise<Type | null>
  /** Null when there is nothing to send: the phone has lost it. */
  readonly send: ((record: Type) => Promise<unknown>) | null
  readonly update: (own: Database, record: Type) => Promise<unknown>
  readonly remove: (own: Database, record: Type) => Promise<unknown>
  /** How the watch knows it. */
  readonly identify: (record: Type) => Omit<Recording, 'watch'>
  /** When that began which the watch has in a place. */
  readonly look: (place: number) => Promise<DateTime>
  readonly flag: (place: number, flag: UploadFlagDefine) => Promise<void>
}

/** The same for a record that is sent as the bytes in which the watch gave it. */
export interface RecordingWays<Type> extends Omit<Ways<Type>, 'find' | 'send'> {
  readonly find: (id: number) => Promise<Type | null>
  readonly getData: (id: number) => Promise<ArrayBuffer | null>
  readonly getWatch: (id: number) => Promise<DeviceInformationData | null>
  readonly send: (record: Type, watch: DeviceInformationData, data: ArrayBuffer) => Promise<unknown>
}

export const notUploaded = [UpdateStatus.NOT_UPLOAD] as const

/** Takes what the watch has recorded from the phone's database to the web. What the web can't read it leaves behind. */
export abstract class UploadStep extends RecordStep {
  static readonly inject = ['deviceManager', 'datastoreComponentService', 'webManagerService', 'verdicts'] as const
  /** Of the watch that can be asked, if there is one. What waits may come from a former one. */
  private serialNumber?: string | null
  /** Why the first one was given up in this run. */
  private givenUp?: WebManagerError

  constructor(
    deviceManager: DeviceManagerImplement,
    datastore: DatastoreComponentServiceImplement,
    protected readonly web: WebManagerServiceImplement,
    private readonly verdicts: Verdicts,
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
      const paired = (await isWatchHeld(this.deviceManager)) && (await this.watch.getPairingInformation())
      this.serialNumber = paired ? paired.hardwareInfo?.serialNumber : null
      this.givenUp = undefined
      await this.handleEach(waiting, upload, notify)
      if (this.givenUp) throw SyncUsecaseError.of([this.givenUp])
    })
  }

  protected async uploadRecording<Type extends Waiting>(id: number, ways: RecordingWays<Type>): Promise<void> {
    const data = await ways.getData(id)
    const watch = await ways.getWatch(id)
    const send = data && ((record: Type) => ways.send(record, watch!, data))
    await this.upload({ ...ways, find: () => ways.find(id), send }, watch?.hardwareInfo?.serialNumber ?? null)
  }

  /**
   * Wherever this breaks, the record is still there. It is sent again; or only its mark on the watch is missing, and the
   * next run makes up for that. The watch is never asked in a unit: nobody else could save anything.
   */
  protected async upload<Type extends Waiting>(ways: Ways<Type>, watch?: string | null): Promise<void> {
    const { verdicts } = this
    // The user may have deleted or corrected it in the meantime, and the other page may have sent it.
    const findWaiting = async () => {
      const found = await ways.find()
      return found?.updateStatus === UpdateStatus.NOT_UPLOAD ? found : null
    }
    const record = await findWaiting()
    if (!record) return
    const { send } = ways
    const recording = { ...ways.identify(record), watch }
    const remove = async (own: Database) => {
      const copy = await findWaiting()
      if (copy) await ways.remove(own, copy)
    }
    const isHeld = () => this.isOnWatch(recording, ways.look)
    const clear = async () => {
      const isReadable = await isHeld()
      if (isReadable) await this.unit(remove)
      return isReadable
    }
    if (!send || verdicts.is(recording, 'refused')) return verdicts.readAnew(recording, clear)
    const answer = await verdicts.judge(recording, () => send(record), clear)
    if (answer === 'refused') return
    if (answer instanceof WebManagerError) this.givenUp ??= answer
    verdicts.settle(recording)
    const synced = { updateStatus: UpdateStatus.SYNCED }
    await this.unit(answer === 'taken' ? (own) => ways.update(own, Object.assign(record, synced)) : remove)
    if (!this.isOfWatch(recording)) return
    const { place } = recording
    await verdicts.close(recording, (await isHeld()) ? ways.flag(place, UploadFlagDefine.UPLOADED) : undefined)
  }

  private isOfWatch({ watch }: Recording): boolean {
    return Boolean(this.serialNumber) && (watch === undefined || watch === this.serialNumber)
  }

  /** After a reset the watch has another record in that place, or none. */
  private async isOnWatch(recording: Recording, look: Ways<unknown>['look']): Promise<boolean> {
    if (!this.isOfWatch(recording)) return false
    try {
      return clockOf(await look(recording.place)) === clockOf(recording.start)
    } catch (error) {
      if (hasCode(error, DeviceComponentErrorCode.COMMAND_INVALID_INDEX)) return false
      throw error
    }
  }
}
