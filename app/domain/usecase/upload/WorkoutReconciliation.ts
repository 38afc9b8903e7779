import { findUploadedLegs } from '@/domain/data/watch/findUploadedLegs'
import { recordingOfWorkout, type Recording, type Verdicts } from '@/domain/data/watch/Verdicts'
import { AppConf } from '@/domain/entity/constant/AppConf'
import { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceGPSMeasurementSplitLapData } from '@/domain/entity/device/DeviceGPSMeasurementSplitLapData'
import { UpdateStatus } from '@/domain/entity/workout/workoutDefine'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { type Promised, promised } from '@/gateway/ask'
import { asUnit } from '@/gateway/datastore/asUnit'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { unitOf } from '@/gateway/datastore/turns'

type Workout = DeviceGPSMeasurementSplitLapData

/**
 * The background page may have taken a workout to the phone already, and was stopped before it had sent it on. Once the web
 * has decided on that workout, watch and phone have to know.
 */
export class WorkoutReconciliation {
  /** The places on the watch of what is settled. */
  protected uploadCompleteIndexList: number[] = []
  protected readonly watch: Promised<DeviceManagerImplement>
  protected readonly database: Promised<DatastoreComponentServiceImplement>

  constructor(
    protected readonly deviceManager: DeviceManagerImplement,
    protected readonly datastore: DatastoreComponentServiceImplement,
    protected readonly webManager: WebManagerServiceImplement,
    private readonly settings: { getUserId(): string },
    protected readonly verdicts: Verdicts,
  ) {
    this.watch = promised(deviceManager)
    this.database = promised(datastore)
  }

  protected get userId(): string {
    return this.settings.getUserId()
  }

  /** The phone's copy becomes that of the web. */
  protected async checkAndUpdateDBWorkout(workout: Workout, { id, etag }: { id: string; etag: string }): Promise<void> {
    const { database } = this
    const { single, session } = await this.findCopy(workout)
    const uploaded = { id, etag, updateStatus: UpdateStatus.SYNCED }
    if (single) await database.updateWorkoutInfo(Object.assign(single, uploaded))
    if (single || !session) return
    Object.assign(session, uploaded)
    const legs = await findUploadedLegs(promised(this.webManager), database, this.userId, session)
    await asUnit(promised(unitOf(this.datastore)), async (own) => {
      await own.updateMultiSportsInfo(session)
      for (const leg of legs) await own.updateWorkoutInfo(leg)
    })
  }

  /** The web will never take it, so nobody needs to try again. */
  protected async discardWorkout(workout: Workout): Promise<void> {
    const { database } = this
    const { single, session } = await this.findCopy(workout)
    if (single?.updateStatus === UpdateStatus.NOT_UPLOAD) await database.deleteWorkoutInfo(single.workoutId!)
    else if (session?.updateStatus === UpdateStatus.NOT_UPLOAD)
      await database.deleteMultiSportsInfo(session.multiSportsId!)
    await this.uploadNotify(workout)
  }

  /** The watch doesn't offer it any more. */
  protected async uploadNotify(workout: Workout): Promise<void> {
    const { index } = workout
    this.uploadCompleteIndexList.push(index)
    if (!AppConf.UPLOAD_WORKOUT_FLG) return
    const recording = this.recordingOf(workout)
    this.verdicts.settle(recording)
    const marking = this.watch.updateDeviceGPSMeasurementDataUploadFlag(index, UploadFlagDefine.UPLOADED)
    await this.verdicts.close(recording, marking)
  }

  protected recordingOf(workout: Workout): Recording {
    return recordingOfWorkout(this.userId, this.deviceManager.serialNumber, workout)
  }

  private async findCopy(workout: Workout) {
    const { database } = this
    // The web's copy doesn't know its place and size on the watch.
    const key = [this.userId, workout.getStartDateTime(), workout.getEndDateTime(), -1, -1] as const
    return {
      single: await database.getWorkoutInfoWithPrimaryColumns(...key),
      session: await database.getMultiSportsInfoWithPrimaryColumns(...key),
    }
  }
}
