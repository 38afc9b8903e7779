import { type DateTime, isoDay } from '@/base/dates'
import type { ProgressPromise } from '@/base/Deferred'
import type { HealthPlatformUseCaseImplement } from '@/domain/data/health/HealthPlatformUseCaseImplement'
import type { Notify, StepNotice } from '@/domain/data/watch/RecordStep'
import type { Database } from '@/domain/data/watch/StoppableStep'
import type { Recording, Verdicts } from '@/domain/data/watch/Verdicts'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import type { DeviceMeasurementData } from '@/domain/entity/device/DeviceMeasurementData'
import type { DeviceMeasurementSummaryData } from '@/domain/entity/device/DeviceMeasurementSummaryData'
import { bytesOf, pulseOf } from '@/domain/entity/wellness/pulseOf'
import { PulseUpdateStatus } from '@/domain/entity/wellness/PulseUpdateStatus'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { DownloadStep } from './DownloadStep'
import type { SyncActivityInformationSubUseCaseServiceImplement } from './SyncActivityInformationSubUseCaseServiceImplement'

declare module '@/base/registry' {
  interface Services {
    syncActivitySubUseCaseService: SyncActivitySubUseCaseServiceImplement
  }
}

/** What the watch has given of one measurement, and the id of the phone's own record of it. */
interface Measurement {
  readonly summary: DeviceMeasurementSummaryData
  readonly log: DeviceMeasurementData
  readonly knownId?: number | null
}
/** What one run has come to. */
interface SyncActivityContext {
  readonly userId: string
  readonly watch: DeviceInformationData
  readonly notify: Notify
  /** What ended on one day is written together, and the records of its days with it. */
  readonly ofDay: Measurement[]
  readonly rebuilt: string[]
  /** The measurement before, whether it was new or not. */
  last?: { readonly start: DateTime; readonly end: DateTime }
}

/** Takes from the watch what it has measured all day long, and makes the records of the days anew. */
export class SyncActivitySubUseCaseServiceImplement extends DownloadStep {
  static readonly inject = [
    'deviceManager',
    'datastoreComponentService',
    'healthPlatformUseCase',
    'verdicts',
    'syncActivityInformationSubUseCaseService',
  ] as const

  constructor(
    deviceManager: DeviceManagerImplement,
    datastore: DatastoreComponentServiceImplement,
    health: HealthPlatformUseCaseImplement,
    verdicts: Verdicts,
    private readonly days: SyncActivityInformationSubUseCaseServiceImplement,
  ) {
    super(deviceManager, datastore, health, verdicts)
  }

  getActivityData(userId: string): ProgressPromise<void, StepNotice> {
    return this.begin(async (notify) => {
      const indexes = await this.stoppable(this.watch.getMeasurementDataIndexTable())
      if (!indexes.length) return
      const watch = await this.getPairingInformation()
      const context: SyncActivityContext = { userId, watch, notify, ofDay: [], rebuilt: [] }
      const take = (index: number, at: number) =>
        this.retrieveAnActivityRecord(index, at === indexes.length - 1, context)
      const isComplete = await this.handleEach(indexes, take, notify)
      if (isComplete) await this.exportInternalWellnessActivityList(userId, context.rebuilt)
    })
  }

  /** A day that is stopped or fails before its end is read again the next time. */
  private async retrieveAnActivityRecord(index: number, isLast: boolean, context: SyncActivityContext): Promise<void> {
    const summary = await this.stoppable(this.watch.getMeasurementSummaryData(index))
    // Without it nobody knows when the watch has measured. The next run may get it.
    if (summary.byteData?.byteLength) await this.takeMeasurement(index, summary, context)
    if (isLast && context.last) await this.storeDailyActivitySummary(context.last.start, context)
  }

  private async takeMeasurement(
    index: number,
    summary: DeviceMeasurementSummaryData,
    context: SyncActivityContext,
  ): Promise<void> {
    const [start, end] = [summary.getMeasurementStartDateTime(), summary.getMeasurementEndDateTime()]
    const known = await this.database.getPulseInfoWithPrimaryColumns(context.userId, start, end)
    const recording: Recording = {
      userId: context.userId,
      kind: 'pulse',
      watch: context.watch.hardwareInfo?.serialNumber,
      place: index,
      start,
    }
    const isSettled = await this.markSettled(recording, this.watch.updateMeasurementDataUploadFlag)
    // The web's copy gives way to the watch's.
    if (!isSettled && known?.updateStatus !== PulseUpdateStatus.NOT_UPLOAD) {
      const log = await this.stoppable(this.watch.getMeasurementLogData(index))
      const { last, ofDay } = context
      if (last && isoDay(last.end) !== isoDay(end)) await this.storeDailyActivitySummary(start, context)
      ofDay.push({ summary, log, knownId: known?.pulseId })
    }
    context.last = { start, end }
  }

  /** Writes what has come of the day, and makes anew the days on which something of it or the measurement at hand began. */
  private async storeDailyActivitySummary(
    start: DateTime,
    { userId, watch, notify, ofDay, rebuilt }: SyncActivityContext,
  ): Promise<void> {
    const measurements = ofDay.splice(0)
    const date = isoDay(start)
    const days = new Set([...measurements.map(({ summary }) => isoDay(summary.getMeasurementStartDateTime())), date])
    const store = async (own: Database) => {
      for (const measurement of measurements) await this.storePulseInformationData(own, userId, watch, measurement)
      for (const day of days) rebuilt.push(await this.days.putActivityInformationData(userId, day, own))
    }
    await (measurements.length ? this.unit(store) : store(this.database))
    notify({ key: 'activityDate', data: date })
  }

  private async storePulseInformationData(
    database: Database,
    userId: string,
    watch: DeviceInformationData,
    { summary, log, knownId }: Measurement,
  ): Promise<void> {
    const pulse = pulseOf(summary, log)
    if (knownId) await database.updatePulseInfo(Object.assign(pulse, { pulseId: knownId }))
    const pulseId = knownId ?? (await database.registerPulseInfo(userId, pulse))
    await database.setPulseDeviceInfo(pulseId, watch)
    await database.setPulseBinaryData(pulseId, bytesOf(summary, log))
  }

  private async exportInternalWellnessActivityList(userId: string, dates: readonly string[]): Promise<void> {
    for (const date of dates) {
      const activity = await this.database.getWellnessActivityInfo(userId, date)
      if (activity) await this.export('activity', this.health.exportInternalWellnessActivity(activity))
    }
  }
}
