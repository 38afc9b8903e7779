import { localDate, type DateTime } from '@/base/dates'
import { DataService } from '@/domain/data/DataService'
import { DashboardDAOConstants } from './DashboardDAOConstants'

declare module '@/base/registry' {
  interface Services {
    workoutDataSyncRecordDAOService: WorkoutDataSyncRecordDAOServiceImplement
  }
}

/** Until when the web's workouts are known here, by the web's clock. */
export class WorkoutDataSyncRecordDAOServiceImplement extends DataService {
  static readonly inject = ['ApplicationSettingCallService', 'datastoreComponentService'] as const

  /** Before the first time it is the beginning of all data. */
  async getRecord(): Promise<DateTime> {
    const stored = this.read('getRecordFromDataStore', this.datastore.getWorkoutDifferenceAcquireInfo, this.userId)
    const record = await this.passing('WorkoutDataSyncRecordDAOService.getRecord', stored)
    return record ?? localDate(DashboardDAOConstants.WEB_ACCESS_DEFAULT.DATE)!
  }

  async setRecord(dateTime: DateTime | null): Promise<void> {
    await this.write('setRecordToDataStore', this.datastore.setWorkoutDifferenceAcquireInfo, this.userId, dateTime)
  }
}
