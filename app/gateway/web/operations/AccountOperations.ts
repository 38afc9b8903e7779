/*
 * Turns calls for tokens, user data and registration state into requests to the clients, and their
 * answers into domain objects for the success callback. Tables pair members of those objects with
 * the names on the server; `readMembers` and `writeMembers` go through them. The three ways to get
 * a token meet in `takeToken`, while most other operations are made by `this.operation` from a
 * request and a reader. Errors go to the caller's error callback through a wrapper.
 */
import { DateTime } from '@/base/dates'
import type { HttpAnswer } from '@/base/http'
import { AccessTokenInformationData } from '@/domain/entity/account/AccessTokenInformationData'
import { UserInformationData } from '@/domain/entity/account/UserInformationData'
import { AuthTokenApi, LoginOnetimeKeysApi, RegistrationStateApi, UserInfoApi } from '@/gateway/web/client/commonPFApi'
import { WithdrawApi } from '@/gateway/web/client/orvantaApi'
import { readMembers, writeMembers, type Entry } from '@/gateway/web/members'
import { RegistrationInformationData } from '@/gateway/web/RegistrationInformationData'
import { bearer, type Failure, type Success, type User } from '@/gateway/web/WebComponentFrame'
import { MedalAndPlanOperations } from './MedalAndPlanOperations'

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
 * Used for reading only. `setUserInfo` writes with `profileNames`, so the id, the mail addresses
 * and the flags here are never part of its body.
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
 * `idToken` and `issueDate` aren't listed, because `takeToken` sets them itself.
 */
const tokenNames = {
  userId: 'subject_id',
  accessToken: 'access_token',
  tokenType: 'token_type',
  expiresIn: 'expires_in',
  refreshToken: 'refresh_token',
}

type TokenSuccess = Success<AccessTokenInformationData>

/** Signing in, and what the account platform knows of a person. */
export class AccountOperations extends MedalAndPlanOperations {
  getAuthTokenWithCode(code: string, redirectUri: string, successCallback: TokenSuccess, errorCallback: Failure): void {
    const ask = () => this.common(AuthTokenApi).getAuthTokenWithCode(...this.credentials, code, redirectUri)
    // This is the one way of signing in that reads an `id_token`; the other two set `idToken` to
    // null.
    this.takeToken(ask, ({ id_token }) => ({ idToken: id_token as string }), successCallback, errorCallback)
  }

  getAuthTokenWithPassword(
    loginId: string,
    password: string,
    successCallback: TokenSuccess,
    errorCallback: Failure,
  ): void {
    const ask = () => this.common(AuthTokenApi).getAuthTokenWithPassword(...this.credentials, loginId, password)
    this.takeToken(ask, () => ({ idToken: null }), successCallback, errorCallback)
  }

  /** The refresh token stays the one that was sent. */
  getAuthTokenWithRefreshToken(refreshToken: string, successCallback: TokenSuccess, errorCallback: Failure): void {
    const ask = () => this.common(AuthTokenApi).getAuthTokenWithRefreshToken(...this.credentials, refreshToken)
    this.takeToken(ask, () => ({ refreshToken, idToken: null }), successCallback, errorCallback)
  }

  /**
   * `ask` is a function so that nothing is sent until `call` runs it. `readOwn` supplies the
   * members that depend on the way of signing in.
   */
  private takeToken(
    ask: () => Promise<HttpAnswer>,
    readOwn: (answer: Entry) => Partial<AccessTokenInformationData>,
    successCallback: TokenSuccess,
    errorCallback: Failure,
  ): void {
    const read = (answer: Entry) => {
      const token = readMembers(new AccessTokenInformationData(), answer, tokenNames)
      // Later sources win, so what `readOwn` gives overrides the answer: on a refresh, the token
      // that was sent replaces any `refresh_token` read a line above. The issue date is the
      // device's clock when the answer is read.
      return Object.assign(token, { issueDate: DateTime.now() }, readOwn(answer))
    }
    this.call(ask, read, successCallback, this.createCommonErrorCallback(errorCallback))
  }

  /** For one visit to the web pages of the account platform. */
  readonly getLoginOnetimeKey = this.operation(
    (user: User) => this.common(LoginOnetimeKeysApi).getLoginOnetimeKey(...user),
    ({ login_onetime_key }: Entry) => login_onetime_key as string,
  )

  /**
   * The null at the end sets members that the answer lacks to null. `setUserInfo` leaves it out,
   * so there they keep the value that was sent.
   */
  readonly getUserInfo = this.operation(
    (user: User) => this.common(UserInfoApi).getUserInfo(...user),
    (answer: Entry) => readMembers(new UserInformationData(), answer, userNames, null),
  )

  /** The record names the user. What the answer leaves out stays as it was sent. */
  setUserInfo(
    accessToken: string,
    userinfo: UserInformationData,
    successCallback: Success<UserInformationData>,
    errorCallback: Failure,
  ): void {
    // The `!` checks nothing at run time; the record must have its `userId` before this is called,
    // as it goes into the path.
    const user = [bearer(accessToken), userinfo.userId!] as const
    this.call(
      () => this.common(UserInfoApi).setUserInfo(...user, writeMembers(userinfo, profileNames)),
      (answer: Entry) => readMembers(Object.assign(new UserInformationData(), userinfo), answer, userNames),
      successCallback,
      this.createErrorCallback(errorCallback),
    )
  }

  /**
   * Without a name for the deletion, `isUserDeleted` is false whatever the answer holds.
   */
  readonly getRegistrationState = this.operation(
    (user: User) => this.common(RegistrationStateApi).getRegistrationState(...user),
    readRegistration(),
  )

  /**
   * The name here is `user_delete`, but `user_deleted` in `accountWithdraw`. Mixing them up raises
   * no error: the member would be missing and a deleted account would read as not deleted.
   */
  readonly setRegistrationState = this.operation(
    (user: User, registrationFlag: boolean) =>
      this.common(RegistrationStateApi).setRegistrationState(...user, { registration_state: registrationFlag }),
    readRegistration('user_delete'),
  )

  /** Leaves this service; the account may stay for others. */
  readonly accountWithdraw = this.operation(
    (user: User) => this.orvanta(WithdrawApi).postWithdraw(...user),
    readRegistration('user_deleted'),
  )
}

/** Each server has a name of its own for an account that went as a whole; some don't say it. */
function readRegistration(deletedName?: string) {
  // With `user_delete` as the name, `{ registration_state: false, user_delete: true }` gives a
  // deleted user; a null or absent member counts as false.
  return (answer: Entry): RegistrationInformationData =>
    Object.assign(new RegistrationInformationData(), {
      registrationFlag: answer.registration_state as boolean,
      isUserDeleted: deletedName ? ((answer[deletedName] as boolean | null | undefined) ?? false) : false,
    })
}
