/*
 * Defines the database operations for sign-in, the user's account records and the state of
 * synchronisation. Each field is built from an action name, a function that lays out the arguments
 * in order, and a reader for the answer; those kept for one user mostly come from the shared
 * helpers for that. Callers give the arguments first and the success and failure callbacks after
 * them, or let `ask` add the callbacks and wait for a promise. Since `ask` calls an operation
 * detached from its object, none may depend on `this`.
 */
import { parseDate, type DateTime } from '@/base/dates'
import { JSONConverter } from '@/base/JSONConverter'
import { AccessTokenInformationData } from '@/domain/entity/account/AccessTokenInformationData'
import { AccountInformationData } from '@/domain/entity/account/AccountInformationData'
import { LoginInformationData } from '@/domain/entity/account/LoginInformationData'
import { UserInformationData } from '@/domain/entity/account/UserInformationData'
import { BLEInternalErrorInfo } from '@/domain/entity/backgroundSync/BLEInternalErrorInfo'
import type { SyncResultCode } from '@/domain/entity/backgroundSync/SyncResultCode'
import { SyncResultInformationData } from '@/domain/entity/backgroundSync/SyncResultInformationData'
import { listOf, plain } from '@/domain/entity/readRecord'
import { WellnessBasicInformationData } from '@/domain/entity/wellness/WellnessBasicInformationData'
import { asIs, nothing } from './answers'
import { DatastoreFrame } from './DatastoreFrame'
import { asSuccess, operation, silent } from './operation'
import { getDateOfUser, getOfUser, setDateOfUser, setOfUser, setPlainOfUser } from './userOperations'

/** Who is signed in, and how far the synchronisation of their data has come. */
export class AccountDatastore extends DatastoreFrame {
  /**
   * The action name is a string of its own, so renaming the field doesn't change what is asked of
   * the phone, and changing the string does.
   */
  readonly setTermsAgreed = operation('setTermsAgreed', (agreed: boolean) => [agreed], nothing, silent)
  readonly isTermsAgreed = operation('isTermsAgreed', () => [], asIs<boolean>, silent)
  readonly setInitializeCompleted = operation('setInitializeCompleted', (done: boolean) => [done], nothing, silent)
  /**
   * Its type allows null beside true and false, unlike `isTermsAgreed`, so a caller has to tell
   * three cases apart or treat null as not completed.
   */
  readonly isInitializeCompleted = operation('isInitializeCompleted', () => [], asIs<boolean | null>, silent)

  /**
   * The record is turned into JSON before it is sent, and `LoginInformationData.fromJSON` reads it
   * back. A change to the fields of that class has to suit both directions.
   */
  readonly setLoginInfo = operation(
    'setLoginInfo',
    (loginInfo: LoginInformationData) => [JSONConverter.toJSON(loginInfo)],
    nothing,
  )
  /** Somebody is signed in when it has a `userId`. */
  readonly getLoginInfo = operation('getLoginInfo', () => [], LoginInformationData.fromJSON, silent)
  readonly clearLoginInfo = operation('clearLoginInfo', () => [], nothing, silent)
  /**
   * Has a setter and a getter with actions of their own, apart from the login info, and no
   * operation here to clear it.
   */
  readonly setLastLoginUserId = operation('setLastLoginUserId', (userId: string) => [userId], nothing, silent)
  readonly getLastLoginUserId = operation('getLastLoginUserId', () => [], asIs<string | null>, silent)

  /**
   * Takes no user id, unlike the dates of the last synchronisations below, so the start isn't told
   * apart by user.
   */
  readonly setFirmUpdateStartDatetime = operation(
    'setFirmUpdateStartDatetime',
    (start: DateTime) => [start],
    nothing,
    silent,
  )
  /**
   * `parseDate` turns the answer into a `DateTime` again, so that callers get the same type that
   * the setter takes.
   */
  readonly getFirmUpdateStartDatetime = operation('getFirmUpdateStartDatetime', () => [], parseDate, silent)
  readonly clearFirmUpdateStartDatetime = operation('clearFirmUpdateStartDatetime', () => [], nothing, silent)

  /** What went wrong with the watch by itself. */
  readonly setBLEInternalErrorInfo = operation(
    'setBLEInternalErrorInfo',
    (error: BLEInternalErrorInfo) => [error],
    nothing,
    asSuccess,
  )
  /**
   * The setter takes a single error, but this reads a list. The cast adds null to the type of the
   * answer, so callers have to expect null as well as an array.
   */
  readonly getBLEInternalErrorInfo = operation(
    'getBLEInternalErrorInfo',
    () => [],
    listOf(BLEInternalErrorInfo.fromJSON) as (json: string) => BLEInternalErrorInfo[] | null,
    asSuccess,
  )
  /**
   * Takes no argument, so a caller can't pick out a single error to forget.
   */
  readonly clearBLEInternalErrorInfo = operation('clearBLEInternalErrorInfo', () => [], nothing, asSuccess)

  /** Stored for the user whose id it holds; the tokens too. */
  readonly setUserInfo = operation(
    'setUserInfo',
    (userInfo: UserInformationData) => [JSONConverter.toJSON(userInfo)],
    nothing,
  )
  /**
   * Here the caller names the user, while the setter takes the id from the record itself. A record
   * whose `userId` differs from the id asked for isn't the one that comes back.
   */
  readonly getUserInfo = getOfUser('getUserInfo', plain(UserInformationData))
  readonly setAccessTokenInfo = operation(
    'setAccessTokenInfo',
    (accessTokenInfo: AccessTokenInformationData) => [JSONConverter.toJSON(accessTokenInfo)],
    nothing,
  )
  /**
   * Read by the class's own `fromJSON`, where the user info above goes through `plain`; the reader
   * is chosen for each record and has to fit its class.
   */
  readonly getAccessTokenInfo = getOfUser('getAccessTokenInfo', AccessTokenInformationData.fromJSON)
  readonly setAccountInfo = setOfUser<AccountInformationData>('setAccountInfo')
  readonly getAccountInfo = getOfUser('getAccountInfo', AccountInformationData.fromJSON)
  readonly setWellnessBasicInfo = setOfUser<WellnessBasicInformationData>('setWellnessBasicInfo')
  readonly getWellnessBasicInfo = getOfUser('getWellnessBasicInfo', plain(WellnessBasicInformationData))

  /**
   * Each kind of data has a pair of its own, for AGPS, body and meals. One can therefore move
   * forward while another failed and keeps its older date.
   */
  readonly setAGPSLastSyncDatetime = setDateOfUser('setAGPSLastSyncDatetime')
  readonly getAGPSLastSyncDatetime = getDateOfUser('getAGPSLastSyncDatetime')
  readonly setHealthBodyLastSyncDatetime = setDateOfUser('setHealthBodyLastSyncDatetime')
  readonly getHealthBodyLastSyncDatetime = getDateOfUser('getHealthBodyLastSyncDatetime')
  readonly setHealthMealLastSyncDatetime = setDateOfUser('setHealthMealLastSyncDatetime')
  readonly getHealthMealLastSyncDatetime = getDateOfUser('getHealthMealLastSyncDatetime')

  /** Adds one to the user's history. */
  readonly setSyncResultInfo = setOfUser<SyncResultInformationData>('setSyncResultInfo')
  /** The newest first. */
  readonly getSyncResultInfoList = operation(
    'getSyncResultInfoList',
    (userId: string, codes: readonly SyncResultCode[] | null, limit: number, offset: number | null) => [
      userId,
      codes,
      limit,
      offset,
    ],
    listOf(SyncResultInformationData.fromJSON),
  )

  /** Whether the user's data goes to the phone's health store and back. */
  readonly setHealthCooperationStatus = setPlainOfUser<boolean>('setHealthCooperationStatus')
  /**
   * The type argument of `asIs` is only a promise to the compiler and converts nothing at run
   * time, so the phone itself has to answer with a boolean.
   */
  readonly getHealthCooperationStatus = getOfUser('getHealthCooperationStatus', asIs<boolean>)
  /** Whether the watch's firmware is updated without asking. */
  readonly setBackgroundFirmUpdateEnabled = setPlainOfUser<boolean>('setBackgroundFirmUpdateEnabled')
  readonly getBackgroundFirmUpdateEnabled = getOfUser('getBackgroundFirmUpdateEnabled', asIs<boolean>)
}
