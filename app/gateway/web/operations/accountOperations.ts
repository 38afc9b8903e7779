/*
 * Gets access tokens in three ways, and reads and changes a person's profile and registration. The
 * token operations share takeToken, which sends the request, reads the common members and lets
 * each way add its own. Most others pair a request with a reader through web.operation, while
 * setUserInfo calls web.call itself because its user comes from the record. The name tables link
 * domain members with the names on the wire, and what users may change has a table apart from what
 * is merely read.
 */
import { DateTime } from '@/base/dates'
import type { HttpAnswer } from '@/base/http'
import { AccessTokenInformationData } from '@/domain/entity/account/AccessTokenInformationData'
import { UserInformationData } from '@/domain/entity/account/UserInformationData'
import { AuthTokenApi, LoginOnetimeKeysApi, RegistrationStateApi, UserInfoApi } from '@/gateway/web/client/commonPFApi'
import { WithdrawApi } from '@/gateway/web/client/orvantaApi'
import { readMembers, writeMembers, type Entry } from '@/gateway/web/members'
import { RegistrationInformationData } from '@/gateway/web/RegistrationInformationData'
import { bearer, type Failure, type Success, type User, type WebComponentFrame } from '@/gateway/web/WebComponentFrame'

/** What users may change. */
const profileNames = {
  language: 'language',
  country: 'country',
  timeZone: 'time_zone',
  sex: 'sex',
  dateOfBirth: 'date_of_birth',
  unitSystem: 'unit_system',
  dateTimeFormat: 'date_time_format',
  timeStyle: 'time_style',
  familyName: 'family_name',
  givenName: 'given_name',
}
/**
 * Used for reading, while profileNames alone decides what setUserInfo sends. A member added there
 * is both read and sent; one added here is only read, as with emailAddress.
 */
const userNames = {
  userId: 'id',
  ...profileNames,
  registrationCompleted: 'registration_completed',
  emailAddress: 'email_address',
  isEmailAddressVerified: 'email_address_verified',
  subEmailAddress: 'sub_email_address',
  isSubEmailAddressVerified: 'sub_email_address_verified',
  isLedraId: 'ledra_id',
}
/**
 * idToken is left out on purpose of this table, since its value depends on the way of signing in;
 * takeToken gets it from readOwn.
 */
const tokenNames = {
  userId: 'subject_id',
  accessToken: 'access_token',
  tokenType: 'token_type',
  expiresIn: 'expires_in',
  refreshToken: 'refresh_token',
}

type TokenSuccess = Success<AccessTokenInformationData>

/**
 * The common path of the three ways to get a token. ask is a function, so that web.call starts the
 * request; readOwn gives the members in which the ways differ.
 */
function takeToken(
  web: WebComponentFrame,
  ask: () => Promise<HttpAnswer>,
  readOwn: (answer: Entry) => Partial<AccessTokenInformationData>,
  successCallback: TokenSuccess,
  errorCallback: Failure,
): void {
  const read = (answer: Entry) => {
    const token = readMembers(new AccessTokenInformationData(), answer, tokenNames)
    // The order matters: readOwn comes last and wins over what the table has read. issueDate is
    // the local time of reading, not a time told by the server, and gives expiresIn a point to
    // count from.
    return Object.assign(token, { issueDate: DateTime.now() }, readOwn(answer))
  }
  // Token requests wrap the error callback with createCommonErrorCallback, unlike setUserInfo,
  // which uses createErrorCallback.
  web.call(ask, read, successCallback, web.createCommonErrorCallback(errorCallback))
}

/** Signing in, and what the account platform knows of a person. */
export const accountOperations = (web: WebComponentFrame) => ({
  getAuthTokenWithCode: (
    code: string,
    redirectUri: string,
    successCallback: TokenSuccess,
    errorCallback: Failure,
  ): void => {
    const ask = () => web.common(AuthTokenApi).getAuthTokenWithCode(...web.credentials, code, redirectUri)
    // This is the one way whose answer is read for an id token; the other two set it to null.
    takeToken(web, ask, ({ id_token }) => ({ idToken: id_token as string }), successCallback, errorCallback)
  },

  getAuthTokenWithPassword: (
    loginId: string,
    password: string,
    successCallback: TokenSuccess,
    errorCallback: Failure,
  ): void => {
    const ask = () => web.common(AuthTokenApi).getAuthTokenWithPassword(...web.credentials, loginId, password)
    takeToken(web, ask, () => ({ idToken: null }), successCallback, errorCallback)
  },

  /** The refresh token stays the one that was sent. */
  getAuthTokenWithRefreshToken: (refreshToken: string, successCallback: TokenSuccess, errorCallback: Failure): void => {
    const ask = () => web.common(AuthTokenApi).getAuthTokenWithRefreshToken(...web.credentials, refreshToken)
    // Puts the sent token over whatever was read as refresh_token. If 'r1' was sent, the result
    // holds 'r1' even when the answer names none, so the caller can store the result whole and
    // renew again with it.
    takeToken(web, ask, () => ({ refreshToken, idToken: null }), successCallback, errorCallback)
  },

  /** For one visit to the web pages of the account platform. */
  getLoginOnetimeKey: web.operation(
    (user: User) => web.common(LoginOnetimeKeysApi).getLoginOnetimeKey(...user),
    ({ login_onetime_key }: Entry) => login_onetime_key as string,
  ),

  getUserInfo: web.operation(
    (user: User) => web.common(UserInfoApi).getUserInfo(...user),
    (answer: Entry) => readMembers(new UserInformationData(), answer, userNames, null),
  ),

  /** The record names the user. What the answer leaves out stays as it was sent. */
  setUserInfo: (
    accessToken: string,
    userinfo: UserInformationData,
    successCallback: Success<UserInformationData>,
    errorCallback: Failure,
  ): void => {
    // The record must carry its userId, for instance by coming from getUserInfo. The ! only quiets
    // the type check and would let a null through.
    const user = [bearer(accessToken), userinfo.userId!] as const
    // Sends just the members in profileNames, then reads the answer with the wider userNames into
    // a copy of the record. Without the copy the caller's own record would change.
    web.call(
      () => web.common(UserInfoApi).setUserInfo(...user, writeMembers(userinfo, profileNames)),
      (answer: Entry) => readMembers(Object.assign(new UserInformationData(), userinfo), answer, userNames),
      successCallback,
      web.createErrorCallback(errorCallback),
    )
  },

  getRegistrationState: web.operation(
    (user: User) => web.common(RegistrationStateApi).getRegistrationState(...user),
    readRegistration(),
  ),

  setRegistrationState: web.operation(
    (user: User, registrationFlag: boolean) =>
      web.common(RegistrationStateApi).setRegistrationState(...user, { registration_state: registrationFlag }),
    readRegistration('user_delete'),
  ),

  /** Leaves this service; the account may stay for others. */
  accountWithdraw: web.operation(
    (user: User) => web.orvanta(WithdrawApi).postWithdraw(...user),
    readRegistration('user_deleted'),
  ),
})

/** Each server has a name of its own for an account that went as a whole; some don't say it. */
function readRegistration(deletedName?: string) {
  // Builds a reader for one server's name. With 'user_delete', an answer where it is true gives
  // true, and one where it is null or missing gives false. Without a name isUserDeleted is false
  // whatever the answer holds.
  return (answer: Entry): RegistrationInformationData =>
    Object.assign(new RegistrationInformationData(), {
      registrationFlag: answer.registration_state as boolean,
      isUserDeleted: deletedName ? ((answer[deletedName] as boolean | null | undefined) ?? false) : false,
    })
}
