/*
 * Reads and writes the height inside the record of basic wellness information, on the web and in
 * the database. The plain methods touch one side each, and the two syncs combine them, with the
 * web first. `heightOf` takes the number out of a record and `basicInfo` wraps it into one. Both
 * syncs pass through the same `LastWord`.
 */
import { LastWord } from '@/base/LastWord'
import { WellnessBasicInformationData } from '@/domain/entity/wellness/WellnessBasicInformationData'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { askForSetting, writeSetting } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    settingBodyHeightUseCaseService: SettingBodyHeightUseCaseService
  }
}

/** The user's height in centimetres, on the web and in the database. Null where there is none. */
export class SettingBodyHeightUseCaseService {
  static readonly inject = ['webManagerService', 'datastoreComponentService'] as const
  private readonly word = new LastWord()

  constructor(
    private readonly web: Pick<WebManagerServiceImplement, 'getWellnessBasicInfo' | 'setWellnessBasicInfo'>,
    private readonly datastore: Pick<
      DatastoreComponentServiceImplement,
      'getWellnessBasicInfo' | 'setWellnessBasicInfo'
    >,
  ) {}

  async getBodyHeightFromWeb(userId: string): Promise<number | null> {
    return heightOf(await askForSetting(this.web.getWellnessBasicInfo, userId))
  }

  /**
   * Answers with the height from the web's reply, which callers should prefer to the one they
   * sent.
   */
  async setBodyHeightToWeb(userId: string, height: number | null): Promise<number | null> {
    return heightOf(await askForSetting(this.web.setWellnessBasicInfo, userId, basicInfo(height)))
  }

  async getBodyHeightFromDB(userId: string): Promise<number | null> {
    return heightOf(await askForSetting(this.datastore.getWellnessBasicInfo, userId))
  }

  /**
   * Writes a whole record, not just the height: a stored activity level of 3 becomes 1.
   */
  setBodyHeightToDB(userId: string, height: number | null): Promise<void> {
    return writeSetting(this.datastore.setWellnessBasicInfo, userId, basicInfo(height))
  }

  async hasBodyHeightInDB(userId: string): Promise<boolean> {
    // Compares with null, so that a height of 0 would still count as there.
    return (await this.getBodyHeightFromDB(userId)) !== null
  }

  async syncBodyHeightFromWebToDB(userId: string): Promise<number | null> {
    const height = await this.word.read(() => this.getBodyHeightFromWeb(userId))
    // A web without a height must not erase the phone's: with 160 stored, the sync gives null and
    // 160 stays.
    if (height !== null) await this.setBodyHeightToDB(userId, height)
    return height
  }

  /** Stores what the web made of it. */
  syncBodyHeightToWebToDB(userId: string, height: number | null): Promise<number | null> {
    return this.word.change(async () => {
      const stored = await this.setBodyHeightToWeb(userId, height)
      // Comes second, so a failed request leaves the database untouched.
      await this.setBodyHeightToDB(userId, stored)
      return stored
    })
  }
}

/**
 * No record and a record without a height both end as null.
 */
const heightOf = (info: WellnessBasicInformationData | null | undefined): number | null => info?.height ?? null

/** The lowest of the levels of activity; the app asks for none. */
const PHYSICAL_ACTIVITY_LEVEL_CONST = 1
/**
 * Null is a legal height here and makes a record without one.
 */
const basicInfo = (height: number | null): WellnessBasicInformationData =>
  Object.assign(new WellnessBasicInformationData(), {
    height,
    physicalActivityLevel: PHYSICAL_ACTIVITY_LEVEL_CONST,
    etag: null,
  })
