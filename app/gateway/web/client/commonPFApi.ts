/*
 * Builds client classes from tables in which an entry joins a verb and a path to the names of its
 * arguments, in the order callers pass them.
 */
import { client, operation } from './RestClient'

/** The clients of the account platform. */
export { AuthTokenApi } from './AuthTokenApi'

/**
 * Callers can spread a pair of authorization and user id into these methods, with further
 * arguments behind it.
 */
const ofPerson = ['Authorization', 'user_id'] as const

export class UserInfoApi extends client({
  getUserInfo: operation('GET /1/users/{user_id}/', ...ofPerson),
  setUserInfo: operation('PUT /1/users/{user_id}/', ...ofPerson, 'body'),
}) {}

const registrationState = '/1/users/{user_id}/service/registration_state/'

export class RegistrationStateApi extends client({
  getRegistrationState: { ...operation(`GET ${registrationState}`, ...ofPerson), isSilent: true },
  setRegistrationState: { ...operation(`PUT ${registrationState}`, ...ofPerson, 'body'), isSilent: true },
}) {}

const onetimeKeys = '/1/auth/subjects/user/{user_id}/login_onetime_keys/'

export class LoginOnetimeKeysApi extends client({
  getLoginOnetimeKey: { ...operation(`POST ${onetimeKeys}`, ...ofPerson), isSilent: true },
}) {}
