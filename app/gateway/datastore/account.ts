/*
 * Keeps the state of the app and of its users in the phone's database: consent, login, profile,
 * tokens, times of synchronisation and its results. Some operations take no user, because they are
 * needed before anybody is signed in or concern the phone as a whole; the others are stored for a
 * user's id. A caller typically reads the login info first and uses its `userId` for the rest. The
 * exports are loose functions without shared state, and a service can gather them by name.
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
import { asSuccess, operation, silent } from './operation'
import { getDateOfUser, getOfUser, setDateOfUser, setOfUser, setPlainOfUser } from './userOperations'

/** Who is signed in, and how far the synchronisation of their data has come. */

export const setTermsAgreed = operation('setTermsAgreed', (agreed: boolean) => [agreed], nothing, silent)
/**
 * The type in `asIs<boolean>` is gone at run time and checks nothing. Here it promises true or
 * false, while `isInitializeCompleted` below may also answer null.
 */
export const isTermsAgreed = operation('isTermsAgreed', () => [], asIs<boolean>, silent)
export const setInitializeCompleted = operation('setInitializeCompleted', (done: boolean) => [done], nothing, silent)
export const isInitializeCompleted = operation('isInitializeCompleted', () => [], asIs<boolean | null>, silent)

/**
 * The record holds the user itself, so no id goes beside it; a later write takes the place of who
 * was signed in.
 */
export const setLoginInfo = operation(
  'setLoginInfo',
  (loginInfo: LoginInformationData) => [JSONConverter.toJSON(loginInfo)],
  nothing,
)
/** Somebody is signed in when it has a `userId`. */
export const getLoginInfo = operation('getLoginInfo', () => [], LoginInformationData.fromJSON, silent)
export const clearLoginInfo = operation('clearLoginInfo', () => [], nothing, silent)
/**
 * Has a set and a get of its own, apart from the login info, so the id of the last user can still
 * be asked for after `clearLoginInfo`.
 */
export const setLastLoginUserId = operation('setLastLoginUserId', (userId: string) => [userId], nothing, silent)
export const getLastLoginUserId = operation('getLastLoginUserId', () => [], asIs<string | null>, silent)

/**
 * The time goes over as a `DateTime` and not as JSON made here; the read turns the answer back
 * with `parseDate`.
 */
export const setFirmUpdateStartDatetime = operation(
  'setFirmUpdateStartDatetime',
  (start: DateTime) => [start],
  nothing,
  silent,
)
export const getFirmUpdateStartDatetime = operation('getFirmUpdateStartDatetime', () => [], parseDate, silent)
/**
 * Clearing is a separate operation because the write takes a `DateTime` and its type has no room
 * for null.
 */
export const clearFirmUpdateStartDatetime = operation('clearFirmUpdateStartDatetime', () => [], nothing, silent)

/** What went wrong with the watch by itself. */
export const setBLEInternalErrorInfo = operation(
  'setBLEInternalErrorInfo',
  (error: BLEInternalErrorInfo) => [error],
  nothing,
  asSuccess,
)
/**
 * One error is written at a time, but a list is read. The cast changes just the type the compiler
 * sees: callers get `BLEInternalErrorInfo[]` or null and have to handle the null.
 */
export const getBLEInternalErrorInfo = operation(
  'getBLEInternalErrorInfo',
  () => [],
  listOf(BLEInternalErrorInfo.fromJSON) as (json: string) => BLEInternalErrorInfo[] | null,
  asSuccess,
)
/**
 * Takes no argument, so the errors go together and not one by one.
 */
export const clearBLEInternalErrorInfo = operation('clearBLEInternalErrorInfo', () => [], nothing, asSuccess)

/** Stored for the user whose id it holds; the tokens too. */
export const setUserInfo = operation(
  'setUserInfo',
  (userInfo: UserInformationData) => [JSONConverter.toJSON(userInfo)],
  nothing,
)
/**
 * The read needs the id as an argument, while the write finds it inside the record: after writing
 * a record with `userId` 'a', this has to be asked for 'a'.
 */
export const getUserInfo = getOfUser('getUserInfo', plain(UserInformationData))
export const setAccessTokenInfo = operation(
  'setAccessTokenInfo',
  (accessTokenInfo: AccessTokenInformationData) => [JSONConverter.toJSON(accessTokenInfo)],
  nothing,
)
export const getAccessTokenInfo = getOfUser('getAccessTokenInfo', AccessTokenInformationData.fromJSON)
/**
 * Here the id is given beside the record in the write as well, unlike user info and tokens, which
 * carry it inside.
 */
export const setAccountInfo = setOfUser<AccountInformationData>('setAccountInfo')
export const getAccountInfo = getOfUser('getAccountInfo', AccountInformationData.fromJSON)
export const setWellnessBasicInfo = setOfUser<WellnessBasicInformationData>('setWellnessBasicInfo')
export const getWellnessBasicInfo = getOfUser('getWellnessBasicInfo', plain(WellnessBasicInformationData))

/**
 * Each of the three sources has its own date, so a synchronisation of meals does not move the one
 * for body data.
 */
export const setAGPSLastSyncDatetime = setDateOfUser('setAGPSLastSyncDatetime')
export const getAGPSLastSyncDatetime = getDateOfUser('getAGPSLastSyncDatetime')
export const setHealthBodyLastSyncDatetime = setDateOfUser('setHealthBodyLastSyncDatetime')
export const getHealthBodyLastSyncDatetime = getDateOfUser('getHealthBodyLastSyncDatetime')
export const setHealthMealLastSyncDatetime = setDateOfUser('setHealthMealLastSyncDatetime')
export const getHealthMealLastSyncDatetime = getDateOfUser('getHealthMealLastSyncDatetime')

/** Adds one to the user's history. */
export const setSyncResultInfo = setOfUser<SyncResultInformationData>('setSyncResultInfo')
/** The newest first. */
export const getSyncResultInfoList = operation(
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
export const setHealthCooperationStatus = setPlainOfUser<boolean>('setHealthCooperationStatus')
/**
 * A bare boolean and not a record, so it is written with `setPlainOfUser` and read with `asIs`,
 * without a class to build.
 */
export const getHealthCooperationStatus = getOfUser('getHealthCooperationStatus', asIs<boolean>)
/** Whether the watch's firmware is updated without asking. */
export const setBackgroundFirmUpdateEnabled = setPlainOfUser<boolean>('setBackgroundFirmUpdateEnabled')
export const getBackgroundFirmUpdateEnabled = getOfUser('getBackgroundFirmUpdateEnabled', asIs<boolean>)
