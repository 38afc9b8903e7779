import { type DateTime, isoDay } from '@/base/dates'
import type { ProgressPromise } from '@/base/Deferred'
import type { HealthPlatformUseCaseImplement } from '@/domain/data/health/HealthPlatformUseCaseImplement'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import type { DeviceMeasurementData } from '@/domain/entity/device/DeviceMeasurementData'
import type { DeviceMeasurementSummaryData } from '@/domain/entity/device/DeviceMeasurementSummaryData'
import { bytesOf, pulseOf } from '@/domain/entity/wellness/pulseOf'
import { PulseUpdateStatus } from '@/domain/entity/wellness/PulseUpdateStatus'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { DownloadStep } from './DownloadStep'
import { OpenUnit } from './OpenUnit'
import type { Notify } from './RecordStep'
import type { SyncActivityInformationSubUseCaseServiceImplement } from './SyncActivityInformationSubUseCaseServiceImplement'
import type { StepNotice } from './TransferStep'

declare module '@/base/registry' {
  interface Services {
    syncActivitySubUseCaseService: SyncActivitySubUseCaseServiceImplement
  }
}

/** What one run has come to. */
interface SyncActivityContext {
  readonly userId: string
  readonly watch: DeviceInformationData
  readonly notify: Notify
  /** What ended on one day is written together, and the records of its days with it. */
  readonly unit: OpenUnit
  /** The days on which something began that was written since the last day was closed. */
  readonly written: Set<string>
  readonly rebuilt: string[]
  /** When the measurement before ended, whether it was new or not. */
  lastEnd?: DateTime
}

/** Takes from the watch what it has measured all day long, and makes the records of the days anew. */
export class SyncActivitySubUseCaseServiceImplement extends DownloadStep {
  static readonly inject = [
    'deviceManager',
    'datastoreComponentService',
    'healthPlatformUseCase',
    'syncActivityInformationSubUseCaseService',
  ] as const

  constructor(
    deviceManager: DeviceManagerImplement,
    datastore: DatastoreComponentServiceImplement,
    health: HealthPlatformUseCaseImplement,
    private readonly days: SyncActivityInformationSubUseCaseServiceImplement,
  ) {
    super(deviceManager, datastore, health)
  }

  getActivityData(userId: string): ProgressPromise<void, StepNotice> {
    return this.begin(async (notify) => {
      const indexes = await this.stoppable(this.watch.getMeasurementDataIndexTable())
      if (!indexes.length) return
      const watch = await this.getPairingInformation()
      const unit = new OpenUnit(this.database)
      const context: SyncActivityContext = { userId, watch, notify, unit, written: new Set(), rebuilt: [] }
      const isComplete = await this.retrieveActivityRecords(indexes, context)
      if (isComplete) await this.exportInternalWellnessActivityList(userId, context.rebuilt)
    })
  }

  /** The day at hand is taken back when this is stopped or fails, and read again the next time. */
  private async retrieveActivityRecords(indexes: readonly number[], context: SyncActivityContext): Promise<boolean> {
    try {
      const take = (index: number, at: number) =>
        this.retrieveAnActivityRecord(index, at === indexes.length - 1, context)
      return await this.handleEach(indexes, take, context.notify)
    } finally {
      await context.unit.cancel()
    }
  }

  private async retrieveAnActivityRecord(index: number, isLast: boolean, context: SyncActivityContext): Promise<void> {
    const summary = await this.stoppable(this.watch.getMeasurementSummaryData(index))
    const [start, end] = [summary.getMeasurementStartDateTime(), summary.getMeasurementEndDateTime()]
    const known = await this.database.getPulseInfoWithPrimaryColumns(context.userId, start, end)
    // The web's copy gives way to the watch's.
    if (known?.updateStatus !== PulseUpdateStatus.NOT_UPLOAD) {
      const log = await this.stoppable(this.watch.getMeasurementLogData(index))
      const { lastEnd, unit } = context
      if (lastEnd && isoDay(lastEnd) !== isoDay(end)) await this.storeDailyActivitySummary(start, context)
      await unit.begin()
      await this.storePulseInformationData(summary, log, known?.pulseId, context)
    }
    if (isLast) await this.storeDailyActivitySummary(start, context)
    context.lastEnd = end
  }

  private async storePulseInformationData(
    summary: DeviceMeasurementSummaryData,
    log: DeviceMeasurementData,
    knownId: number | null | undefined,
    { userId, watch, written }: SyncActivityContext,
  ): Promise<void> {
    const { database } = this
    const pulse = pulseOf(summary, log)
    if (knownId) await database.updatePulseInfo(Object.assign(pulse, { pulseId: knownId }))
    const pulseId = knownId ?? (await database.registerPulseInfo(userId, pulse))
    await database.setPulseDeviceInfo(pulseId, watch)
    await database.setPulseBinaryData(pulseId, bytesOf(summary, log))
    written.add(isoDay(pulse.startDatetime!))
  }

  /** Closes the days that were written, and the one on which the measurement at hand began. */
  private async storeDailyActivitySummary(
    start: DateTime,
    { userId, notify, unit, written, rebuilt }: SyncActivityContext,
  ): Promise<void> {
    const date = isoDay(start)
    for (const day of new Set([...written, date])) {
      rebuilt.push(await this.days.putActivityInformationData(userId, day))
    }
    await unit.submit()
    written.clear()
    notify({ key: 'activityDate', data: date })
  }

  private async exportInternalWellnessActivityList(userId: string, dates: readonly string[]): Promise<void> {
    for (const date of dates) {
      const activity = await this.database.getWellnessActivityInfo(userId, date)
      if (activity) await this.export('activity', this.health.exportInternalWellnessActivity(activity))
    }
  }
}
