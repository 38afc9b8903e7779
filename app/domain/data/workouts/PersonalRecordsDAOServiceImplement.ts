/*
 * Passes medals between the web and the phone's database. Methods that ask the web only return
 * what it answers, and storing that is a separate call. Each request goes through a helper of the
 * base class together with the name of its step, which a failure then carries. Replacing a medal
 * combines the reading, deleting and adding methods within one unit.
 */
import type { DateTime } from '@/base/dates'
import type { Services } from '@/base/registry'
import { reasonsOf } from '@/domain/data/reasonsOf'
import { PersonalRecordOrderType } from '@/domain/entity/constant/medalsAndPlans'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { PersonalRecordInformationData } from '@/domain/entity/workout/PersonalRecordInformationData'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { DashboardDAOConstants } from './DashboardDAOConstants'
import { WebDataAccess } from './WebDataAccess'

declare module '@/base/registry' {
  interface Services {
    personalRecordsDAOService: PersonalRecordsDAOServiceImplement
  }
}

/** The medals that the user has won. */
export class PersonalRecordsDAOServiceImplement extends WebDataAccess {
  static readonly inject = ['ApplicationSettingCallService', 'webManagerService', 'datastoreComponentService'] as const
  /**
   * The list in which a code stands decides its reason: the first takes requests that the web
   * found invalid, the second users that it doesn't know.
   */
  static override readonly classifyWebAPISpecificError = reasonsOf(
    [
      WebErrorCode.GET_PERSONAL_RECORD_VALIDATION_ERROR,
      WebErrorCode.POST_CALC_PERSONAL_RECORDS_ACHIEVEMENT_VALIDATION_ERROR,
      WebErrorCode.GET_PERSONAL_RECORD_RECORDS_UNKNOWN_ORDER_TYPE,
    ],
    [
      WebErrorCode.GET_PERSONAL_RECORD_SERVICE_USER_NOT_FOUND,
      WebErrorCode.POST_CALC_PERSONAL_RECORDS_ACHIEVEMENT_SERVICE_USER_NOT_FOUND,
    ],
  )

  /**
   * The settings are kept here as well as in the base class, because
   * calcPersonalRecordsAchievement needs the weekday from them.
   */
  constructor(
    private readonly preferences: Services['ApplicationSettingCallService'],
    webManager: WebManagerServiceImplement,
    datastore: DatastoreComponentServiceImplement,
  ) {
    super(preferences, webManager, datastore)
  }

  /** All that the web has. */
  fetchPersonalRecords(): Promise<PersonalRecordInformationData[]> {
    // The operation is handed over uncalled, with its arguments behind it; web() makes the call.
    return this.web('fetchPersonalRecordsFromWebManager', this.webManager.getPersonalRecords, this.userId, null)
  }

  /** What was won since the web was last asked. */
  calcPersonalRecordsAchievement(from: DateTime | null = null): Promise<PersonalRecordInformationData[]> {
    return this.web(
      'calcPersonalRecordsAchievementFromWebManager',
      this.webManager.calcPersonalRecordsAchievement,
      this.userId,
      this.preferences.getWeekdayId(),
      from,
    )
  }

  /** Tells the web whether the user has seen it. The phone's database is left to the caller. */
  updatePersonalRecord(record: PersonalRecordInformationData): Promise<PersonalRecordInformationData> {
    const { updatePersonalRecord } = this.webManager
    return this.web('updatePersonalRecordToWebManager', updatePersonalRecord, this.userId, record)
  }

  /** Those of the phone, the last won first. */
  getPersonalRecords(
    limit: number = DashboardDAOConstants.DATASTORE_DEFAULT.LIMIT_NONE,
    offset: number | null = null,
  ): Promise<PersonalRecordInformationData[]> {
    // The defaults, no limit and no offset, give the whole list. deleteAllPersonalRecords relies
    // on that.
    return this.read(
      'getPersonalRecordsFromDataStore',
      this.datastore.getPersonalRecordInfoList,
      this.userId,
      null,
      null,
      false,
      PersonalRecordOrderType.DESC_WON_MEDAL_DATETIME,
      limit,
      offset,
    )
  }

  /**
   * The writes start together and the first failure rejects the call. Outside a unit, others may
   * have been stored by then. An empty list writes nothing.
   */
  async addPersonalRecords(records: readonly PersonalRecordInformationData[]): Promise<void> {
    const { setPersonalRecordInfo } = this.datastore
    const set = (record: PersonalRecordInformationData) =>
      this.write('setPersonalRecordToDataStore', setPersonalRecordInfo, this.userId, record)
    await this.passing('addPersonalRecordsToDataStore', Promise.all(records.map(set)))
  }

  /** It takes the place of the former one of its kind. */
  async setPersonalRecord(record: PersonalRecordInformationData): Promise<void> {
    // Every step runs on own, so that deletion and addition belong to the same unit and the old
    // medal isn't lost when the new one can't be written.
    await this.unit(async (own) => {
      // Several may be won together.
      const records = await own.getPersonalRecords()
      // Names what stays, not what goes. With A of kind 1 and B of kind 2 stored and C of kind 1
      // new, C and B are spared and only A is deleted. If C is already there, it is spared and
      // then written again.
      await own.deleteAllPersonalRecords([record, ...records.filter(({ kind }) => kind !== record.kind)])
      await own.addPersonalRecords([record])
    })
  }

  /**
   * Compares by id on the web. Without an argument nothing is spared.
   */
  async deleteAllPersonalRecords(but: readonly PersonalRecordInformationData[] = []): Promise<void> {
    const { deletePersonalRecordInfo } = this.datastore
    const records = await this.getPersonalRecords()
    await this.deleteEach('deleteAllPersonalRecordFromDataStore', deletePersonalRecordInfo, records, but)
  }
}
