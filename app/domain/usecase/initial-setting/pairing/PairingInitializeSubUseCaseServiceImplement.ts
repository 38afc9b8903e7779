/*
 * Carries a user's profile, weight, goal and wellness data between the web account, the phone's
 * database and the connected watch, and sets the watch's clock and connection. The methods don't
 * call one another: the caller fetches one side with a `getWeb…` or `getDb…` method, then hands
 * the result to a method that compares or writes. Managers are reached through `promised`
 * wrappers, and the raw ones are kept for calls that take a callback or need the original object.
 * User id and date are looked up anew for each request.
 */
import { DateTime, formatDate } from '@/base/dates'
import { takeGoal, takeTarget } from '@/domain/data/watch/matchGoal'
import { matchProfile, tellUser, type WebProfileInformationData } from '@/domain/data/watch/matchProfile'
import { InitialSetting, SyncSmartPhoneType } from '@/domain/entity/device/DeviceDataDefine'
import { DeviceProfileInformationData } from '@/domain/entity/device/DeviceProfileInformationData'
import type { DeviceTargetData } from '@/domain/entity/device/DeviceTargetData'
import { DeviceTimeInformationData } from '@/domain/entity/device/DeviceTimeInformationData'
import { DeviceComponentErrorCode } from '@/domain/entity/error/DeviceComponentServiceError'
import { hasCode } from '@/domain/entity/error/failureOf'
import { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import { WellnessBasicInformationData } from '@/domain/entity/wellness/WellnessBasicInformationData'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { CacheDataStroeServiceImplement } from '@/domain/usecase/shared/connection/CacheDataStroeServiceImplement'
import { type Promised, promised, asPromise } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { SearchOrderDefine } from '@/gateway/web/SearchOrderDefine'

declare module '@/base/registry' {
  interface Services {
    pairingInitializeSubUseCaseService: PairingInitializeSubUseCaseServiceImplement
  }
}

/**
 * Callers destructure the first entry of the answer, so both parts matter: without the descending
 * order that entry would not be the newest.
 */
const latest = { limit: 1, order: SearchOrderDefine.DESC }
/**
 * A function and not a constant, so that an app left open past midnight asks for the new day.
 */
const today = (): string => formatDate(DateTime.now(), 'YYYY-MM-DD')

/** The steps in which a connected watch and its user get to know each other. Each fails with a `SyncUsecaseError`. */
export class PairingInitializeSubUseCaseServiceImplement {
  /**
   * The names stand in the order of the constructor's parameters; change both together.
   */
  static readonly inject = [
    'deviceManager',
    'webManagerService',
    'datastoreComponentService',
    'ApplicationSettingCallService',
    'CacheDataStroeService',
  ] as const

  private readonly watch: Promised<DeviceManagerImplement>
  private readonly web: Promised<WebManagerServiceImplement>
  private readonly database: Promised<DatastoreComponentServiceImplement>

  constructor(
    private readonly deviceManager: DeviceManagerImplement,
    webManager: WebManagerServiceImplement,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly settings: { getUserId(): string },
    private readonly settingsCache: CacheDataStroeServiceImplement,
  ) {
    this.watch = promised(deviceManager)
    this.web = promised(webManager)
    this.database = promised(datastore)
  }

  /**
   * `bodyConditionWeight` is undefined when the web answers with an empty list, so whoever takes
   * the result must cope without a weight.
   */
  async getWebProfile(): Promise<WebProfileInformationData> {
    const userInfo = await this.web.getUserInfo(this.userId)
    const [bodyConditionWeight] = await this.web.getBodyWeights(this.userId, latest)
    return { userInfo, bodyConditionWeight }
  }

  /**
   * Has the same shape as the result of `getWebProfile`, so either can be passed to `setProfile`.
   * The weight is asked for with today's date here, not as the newest entry.
   */
  async getDbProfile(): Promise<WebProfileInformationData> {
    const userInfo = await this.database.getUserInfo(this.userId)
    const bodyConditionWeight = await this.database.getBodyConditionWeight(this.userId, today())
    return { userInfo: userInfo!, bodyConditionWeight }
  }

  /** What the web says is kept on the phone. */
  async getWebWellnessBasicInfo(): Promise<WellnessBasicInformationData> {
    // The web comes first: when it fails, the copy in the database stays as it was. A failing
    // write to the database rejects too, even though the web has answered.
    const info = await this.web.getWellnessBasicInfo(this.userId)
    await this.database.setWellnessBasicInfo(this.userId, info)
    return info
  }

  async getDbWellnessBasicInfo(): Promise<WellnessBasicInformationData> {
    // An empty object stands in for a missing record, so callers needn't check for null.
    return (await this.database.getWellnessBasicInfo(this.userId)) ?? new WellnessBasicInformationData()
  }

  async getActivityGoals(): Promise<ActivityGoalInformationData | null> {
    // `to` keeps out goals dated after today, which would otherwise come first in descending
    // order. An empty list becomes null, as in `getDbActivityGoals`.
    const [goal] = await this.web.getActivityGoals(this.userId, { ...latest, to: today() })
    return goal ?? null
  }

  getDbActivityGoals(): Promise<ActivityGoalInformationData | null> {
    return this.database.getActivityGoalInfo(this.userId, today())
  }

  /** The goal of the watch becomes the user's; what the watch doesn't know of it stays. */
  async setWebTargetData(target: DeviceTargetData, goal: ActivityGoalInformationData | null): Promise<void> {
    // A goal that is passed in gets changed in place, so the caller's object also holds the
    // watch's values afterwards. Null starts from an empty goal.
    const changed = goal ?? new ActivityGoalInformationData()
    takeTarget(changed, target)
    // The database gets what the web answered, not what was sent, and only after the web has
    // accepted it. A failed request thus leaves no goal on the phone that the web doesn't know.
    const stored = await this.web.setActivityGoal(this.userId, changed)
    await this.database.setActivityGoalInfo(this.userId, stored)
  }

  /**
   * `takeGoal` writes into `target`, and that same object goes to the watch: the values it doesn't
   * touch are sent back as the caller read them.
   */
  setTarget(target: DeviceTargetData, goal: ActivityGoalInformationData): Promise<void> {
    takeGoal(target, goal)
    return this.watch.setTarget(target)
  }

  setProfile(
    profile: DeviceProfileInformationData,
    stored: WebProfileInformationData,
    wellness: WellnessBasicInformationData,
  ): Promise<void> {
    // `datastore` is the raw one here, unlike `watch` and `web`, which go in with their promise
    // wrappers.
    const { watch, web, datastore } = this
    return matchProfile({ watch, web, datastore }, profile, stored, wellness)
  }

  /** For watches that only listen. */
  setProfileForDevice(
    { userInfo, bodyConditionWeight }: WebProfileInformationData,
    wellness: WellnessBasicInformationData,
  ): Promise<void> {
    const profile = Object.assign(new DeviceProfileInformationData(), {
      weightUpdateAt: 0,
      heightUpdateAt: 0,
      heartRateMax: 0,
      heartRateRest: 0,
      heartRateSetting: 0,
    })
    // Runs after the zeros are in place, so whatever it sets replaces them.
    tellUser(profile, userInfo, wellness)
    // A missing weight and a weight of 0 are both skipped, and the profile keeps the value it had
    // before.
    if (bodyConditionWeight?.bodyWeight) profile.weight = bodyConditionWeight.bodyWeight
    return this.watch.setProfileInfo(profile)
  }

  /** From now on the watch follows the phone's clock. */
  async syncDateTime(): Promise<void> {
    // The settings are read before they are written, so that only `syncSmartPhone` changes and the
    // others go back as they were. A watch that doesn't know the command passes both steps by way
    // of `ifKnown`, and still gets the time from the last call, whose failures aren't caught.
    const settings = await ifKnown(this.watch.getTimeInformation(), new DeviceTimeInformationData())
    settings.syncSmartPhone = SyncSmartPhoneType.ON
    await ifKnown(this.watch.setTimeInformation(settings), undefined)
    await this.watch.syncTimeInformation(true)
  }

  /** From now on the phone seeks the watch whenever it has lost it. */
  startReconnectIfDisconnected(): Promise<void> {
    return asPromise((heard) => this.deviceManager.startReconnectIfDisconnected(heard))
  }

  /** When the permanent connection doesn't come about at once, the phone goes on trying by itself. */
  async reconnect(): Promise<void> {
    // A failing disconnect rejects and no permanent connection is started; only a failure of the
    // start itself is swallowed.
    await this.watch.disconnect()
    await this.watch.startPermanentConnection().catch(() => {})
  }

  /** The watch leaves its welcome screens. One that stood in them has been reset, and marks no setting as changed. */
  async setCompleteInitialize(): Promise<void> {
    // An unreadable state counts as not completed: null differs from `INIT`, so the cache is
    // emptied and the state written. The cache goes before the write, so no old copy survives even
    // when the write fails.
    const state = await this.watch.getDeviceFirmwareInformationData().catch(() => null)
    if (state?.initialSetting === InitialSetting.INIT) return
    this.settingsCache.allRemove()
    const completed = { version: '', isVersion: true, initialSetting: InitialSetting.INIT, isInitialSetting: true }
    return this.watch.setDeviceFirmwareInformationData(completed)
  }

  /**
   * Read on each access, so a change of user takes effect with the next request.
   */
  private get userId(): string {
    return this.settings.getUserId()
  }
}

/** The first T-20s have no settings of the clock. */
const ifKnown = <Result>(answer: Promise<Result>, otherwise: Result): Promise<Result> =>
  answer.catch((error: unknown) => {
    // Just this one code means that the command is unknown. Timeouts, lost connections and the
    // like are thrown on, or a broken link would pass for an old watch.
    if (!hasCode(error, DeviceComponentErrorCode.COMMAND_INVALID_DCLSID)) throw error
    return otherwise
  })
