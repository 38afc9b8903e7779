import { SettingSharedServiceError } from '@/domain/entity/error/SettingSharedServiceError'
import type { MultiSportsAllInformationData } from '@/domain/entity/workout/MultiSportsAllInformationData'
import type { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { askForSetting, writeSetting } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    editMultiSportsUseCaseService: EditMultiSportsUseCaseServiceImplement
  }
}

/**
 * What a multisport session is as a whole; its legs are edited as workouts. The phone always gets what the web has, not
 * what was edited. Takes the ids of the phone's database.
 */
export class EditMultiSportsUseCaseServiceImplement {
  static readonly inject = ['webManagerService', 'datastoreComponentService'] as const

  constructor(
    private readonly web: WebManagerServiceImplement,
    private readonly datastore: DatastoreComponentServiceImplement,
  ) {}

  async get(userId: string, multiSportsId: number): Promise<MultiSportsAllInformationData> {
    return this.refresh(userId, multiSportsId, await this.getWebId(multiSportsId))
  }

  /** Members that are null or absent stay as the web has them. */
  async update(userId: string, multiSportsId: number, edited: MultiSportsInformationData): Promise<void> {
    const id = await this.getWebId(multiSportsId)
    await askForSetting(this.web.updateMultiSportsWorkout, userId, Object.assign(edited, { id }))
    await this.refresh(userId, multiSportsId, id)
  }

  private async getWebId(multiSportsId: number): Promise<string> {
    const stored = await askForSetting(this.datastore.getMultiSportsInfoWithMultiSportsId, multiSportsId)
    if (stored?.id) return stored.id
    // Asked for without an id, the web would give somebody's latest session.
    throw SettingSharedServiceError.changedElsewhere()
  }

  private async refresh(userId: string, multiSportsId: number, id: string): Promise<MultiSportsAllInformationData> {
    const [session] = await askForSetting(this.web.getMultiSportsWorkouts, userId, {
      ids: [id],
      containsWorkoutDetail: false,
      containsGPS: false,
      containsDeviceSettings: false,
      gpsInfoLevel: 100,
    })
    if (!session) throw SettingSharedServiceError.changedElsewhere()
    session.multiSportsId = multiSportsId
    await writeSetting(this.datastore.updateMultiSportsInfo, session)
    return session
  }
}
