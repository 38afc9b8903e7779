import { AppUser } from '@/domain/entity/account/AppUser'
import { UserInformationData } from '@/domain/entity/account/UserInformationData'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { askForSetting, writeSetting } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { CommonPlatformAdapter } from './CommonPlatformAdapter'

declare module '@/base/registry' {
  interface Services {
    commonPlatformUseCaseService: CommonPlatformUseCaseService
  }
}

/** The user's profile on the account platform, and the copy of it in the database, which keeps the platform's codes. */
export class CommonPlatformUseCaseService {
  static readonly inject = ['webManagerService', 'datastoreComponentService'] as const

  constructor(
    private readonly web: Pick<WebManagerServiceImplement, 'getUserInfo' | 'setUserInfo'>,
    private readonly datastore: Pick<DatastoreComponentServiceImplement, 'getUserInfo' | 'setUserInfo'>,
  ) {}

  /** Where the platform doesn't know a country or language yet, the caller may have a better guess than the app. */
  async getUserFromWeb(userId: string, guess?: Pick<AppUser, 'country' | 'language'>): Promise<AppUser> {
    const user = await askForSetting(this.web.getUserInfo, userId)
    const [country, language] = [user.country || guess?.country, user.language || guess?.language]
    return createAppUserFromCommonPFUser(Object.assign(user, { country, language }))
  }

  /** Gives the profile as the platform has it now. */
  async setUserToWeb(userId: string, appUser: AppUser): Promise<AppUser> {
    const current = await askForSetting(this.web.getUserInfo, userId)
    const candidate = excludeUpdateProhibitedMemberOfUser(createCommonPFUserFromAppUser(appUser), current)
    return createAppUserFromCommonPFUser(await askForSetting(this.web.setUserInfo, candidate))
  }

  async getUserFromDB(userId: string): Promise<AppUser | null> {
    const stored = await askForSetting(this.datastore.getUserInfo, userId)
    return stored && createAppUserFromCommonPFUser(stored)
  }

  setUserToDB(userId: string, appUser: AppUser): Promise<void> {
    return writeSetting(this.datastore.setUserInfo, Object.assign(createCommonPFUserFromAppUser(appUser), { userId }))
  }
}

function createAppUserFromCommonPFUser(user: UserInformationData): AppUser {
  const { isSubEmailAddressVerified: _, ...shared } = user
  return Object.assign(new AppUser(), shared, {
    country: CommonPlatformAdapter.appCountry(user.country),
    language: CommonPlatformAdapter.appLocale(user.language),
  })
}

/** What the app doesn't know stays absent: the platform would keep a default for good. */
function createCommonPFUserFromAppUser({ country, language, ...shared }: AppUser): UserInformationData {
  return Object.assign(new UserInformationData(), shared, {
    country: country && CommonPlatformAdapter.commonPFCountry(country),
    language: language && CommonPlatformAdapter.commonPFLocale(language),
  })
}

/** Other services of the house rely on these too, so the app only fills them in where the platform has none. */
function excludeUpdateProhibitedMemberOfUser(
  candidate: UserInformationData,
  current: UserInformationData,
): UserInformationData {
  for (const name of ['country', 'language', 'timeZone'] as const) if (current[name]) candidate[name] = null
  return candidate
}
