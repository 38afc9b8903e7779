/*
 * Fetches and stores body weights, on the web and in the database. Coming from the web, the newest
 * weight is copied to the phone; going out, a weight is sent first and the web's reply is what
 * gets stored. Nothing is remembered between calls.
 */
import type { BodyConditionWeightData } from '@/domain/entity/body/BodyConditionWeightData'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { askForSetting, writeSetting } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { SearchOrderDefine } from '@/gateway/web/SearchOrderDefine'

declare module '@/base/registry' {
  interface Services {
    settingBodyWeightUseCaseService: SettingBodyWeightUseCaseService
  }
}

/** The pattern in which the web keeps the day of a weight. */
export const WEBAPI_WEIGHT_DATE_FORMAT = 'YYYY-MM-DD'

/** The weight that signing in and the first settings need. */
export class SettingBodyWeightUseCaseService {
  static readonly inject = ['webManagerService', 'datastoreComponentService'] as const

  constructor(
    private readonly web: Pick<WebManagerServiceImplement, 'getBodyWeights' | 'setBodyWeight'>,
    private readonly datastore: Pick<
      DatastoreComponentServiceImplement,
      'getBodyConditionWeightList' | 'setBodyConditionWeight'
    >,
  ) {}

  /**
   * Any stored weight will do, however old it is.
   */
  async hasBodyWeightInDB(userId: string): Promise<boolean> {
    const weights = await askForSetting(this.datastore.getBodyConditionWeightList, userId, null, null)
    return weights.length > 0
  }

  async getLatestBodyWeightFromWeb(userId: string): Promise<BodyConditionWeightData | null> {
    // Descending order with a limit of one makes the first entry the newest.
    const newest = { limit: 1, order: SearchOrderDefine.DESC }
    const weights = await askForSetting(this.web.getBodyWeights, userId, newest)
    // An empty list has no first entry; callers get null instead of undefined.
    return weights[0] ?? null
  }

  async syncLatestBodyWeightFromWebToDB(userId: string): Promise<BodyConditionWeightData | null> {
    const weight = await this.getLatestBodyWeightFromWeb(userId)
    // With no weight on the web nothing is written, and what the phone has stays.
    if (weight) await writeSetting(this.datastore.setBodyConditionWeight, userId, weight)
    return weight
  }

  /** Stores what the web made of it, with its id. */
  async syncBodyWeightToWebToDB(userId: string, bodyWeight: BodyConditionWeightData): Promise<BodyConditionWeightData> {
    // Must finish before the database is written: the id comes with the reply, and if the request
    // fails, no weight without one is left behind on the phone.
    const weight = await this.setBodyWeightToWeb(userId, bodyWeight)
    await writeSetting(this.datastore.setBodyConditionWeight, userId, weight)
    return weight
  }

  /**
   * Touches the web alone; storing the result is up to the caller.
   */
  setBodyWeightToWeb(userId: string, bodyWeight: BodyConditionWeightData): Promise<BodyConditionWeightData> {
    return askForSetting(this.web.setBodyWeight, userId, bodyWeight)
  }
}
