/*
 * Checks how a failed request turns into an error code, an extended code and a debug text.
 * `failure` builds the errors; the first table sends them through the constructor with an
 * operation, and the single test covers timeouts, a missing error and the Pacemira kind. The last
 * table also passes an error through JSON and back. The tests change nothing they share, so their
 * order doesn't matter.
 */
import { expect, test } from 'vitest'
import { WebComponentName } from './WebComponentName'
import { WebComponentServiceError } from './WebComponentServiceError'
import { WebComponentServicePacemiraError } from './WebComponentServicePacemiraError'
import { WebErrorCode } from './WebErrorCode'
import { WebManagerError } from './WebManagerError'

/**
 * The fields go onto a real instance because `judge` chooses by `instanceof`: a plain object would
 * be looked up among the Pacemira codes and its reason ignored.
 */
const failure = (httpStatusCode: number | undefined, reason: string | null, more: object = {}) =>
  Object.assign(new WebComponentServiceError(), { httpStatusCode, reason, ...more })
/**
 * Without a reason `findCode` gives up, and -1 is neither 504 nor in `unavailable`, so the flag is
 * what decides.
 */
const timeout = failure(-1, null, { isTimeoutErrorOccured: true })

// A code needs the right status as well as the reason. `constructor` is there because a plain
// lookup would find it on the prototype of the messages; `Object.hasOwn` prevents that. "Gateway
// Timeout" becomes `COMMON_GATEWAY_TIMEOUT` for GET_BODY_FATS, but GET_USERS tries only its own
// name and `COMMON_PF`, so it falls through to the plain 504.
test.each<
  [keyof typeof WebComponentName, status: number | undefined, reason: string | null, keyof typeof WebErrorCode]
>([
  ['PUT_SLEEPS', 404, 'sleep_not_found', 'PUT_SLEEPS_SLEEP_NOT_FOUND'],
  ['POST_SLEEPS', 404, 'sleep_not_found', 'OTHER_ERROR'],
  ['PUT_SLEEPS', 400, 'sleep_not_found', 'OTHER_ERROR'],
  ['PUT_SLEEPS', 404, 'SLEEP_NOT_FOUND', 'OTHER_ERROR'],
  ['PUT_SLEEPS', 404, 'constructor', 'OTHER_ERROR'],
  // Servers differ in how they call somebody whom they don't know.
  ['GET_BODY_FATS', 404, 'service_user_not_found', 'OTHER_ERROR'],
  ['GET_RUN_GOALS', 404, 'service_user_not_found', 'GET_RUN_GOALS_SERVICE_USER_NOT_FOUND'],
  // What an operation knows itself goes before what all have in common.
  ['POST_PULSES', 400, 'parse_error', 'POST_PULSES_PARSE_ERROR'],
  ['GET_PULSES', 400, 'parse_error', 'COMMON_PARSE_ERROR'],
  ['POST_WITHDRAW', 503, 'wellness_service_unavailable', 'POST_WITHDRAW_WELLNESS_SESRVICE_UNAVAILABLE'],
  ['DELETE_BIKE_WORKOUT', 412, 'precondition_failed', 'DELETE_BIKE_WORKOUT_PRECONDITION_FAILED'],
  ['GET_BIKE_WORKOUT', 412, 'precondition_failed', 'COMMON_PF_PRECONDITIOIN_FAILED'],
  ['GET_WORKOUT_COUNT', 500, 'internal_server_error', 'COMMON_INTERNAL_SERVER_ERROR'],
  ['POST_AUTH_TOKEN_REFRESH', 500, 'internal_server_error', 'COMMON_PF_INTERNAL_SERVER_ERROR'],
  ['GET_RUN_WORKOUT', 401, 'access_token_verification_failed', 'COMMON_PF_ACCESS_TOKEN_VERIFICATION_FAILED'],
  ['GET_NEWS', 503, 'system_maintenance', 'COMMON_SYSTEM_MAINTENANCE'],
  ['GET_AGPS', 404, 'not_found', 'COMMON_PF_NOT_FOUND'],
  // Codes with names of their own.
  ['POST_MULTISPORTS_WORKOUT', 400, 'workout_count_limit_exceeded', 'POST_MULTISPORTS_WORKOUT_COUNT_LIMIT_EXCEEDED'],
  ['GET_ACCOUNT', 404, 'service_user_not_found', 'GET_ACCOUNT_SERVICE_NOT_FOUND'],
  ['POST_CALC_WORKOUT', 400, 'validation_error', 'POST_CALC_WORKOUT_DIFFERENCE_VALIDATION_ERROR'],
  ['POST_WORKOUT_COOPERTATION', 404, 'cooperation_limit_exceeded', 'POST_WORKOUT_COOPERATION_LIMIT_EXCEEDED'],
  ['PUT_WORKOUT_COOPERTATION', 404, 'cooperation_info_not_found', 'PUT_WORKOUT_COOPERATION_INFO_NOT_FOUND'],
  // The app itself refused.
  ['POST_WORKOUT_COOPERTATION', undefined, 'validation_error', 'POST_WORKOUT_COOPERATION_VALIDATION_ERROR'],
  ['DELETE_WORKOUTS', undefined, 'validation_error', 'OTHER_ERROR'],
  ['GET_BODY_FATS', 504, 'Gateway Timeout', 'COMMON_GATEWAY_TIMEOUT'],
  ['GET_BODY_FATS', 504, null, 'GATEWAY_TIMEOUT'],
  ['GET_USERS', 504, 'Gateway Timeout', 'GATEWAY_TIMEOUT'],
  ['GET_USERS', 418, null, 'OTHER_ERROR'],
])('%s with %s %s', (operation, status, reason, code) => {
  // Looking the number up in the enum again gives its name, so a failed row shows two readable
  // names instead of two numbers.
  expect(WebErrorCode[new WebManagerError(WebComponentName[operation], failure(status, reason)).errorCode]).toBe(code)
})

test('what has no answer or no name is told apart too', () => {
  expect(new WebManagerError(WebComponentName.GET_USERS, timeout).errorCode).toBe(WebErrorCode.TIME_OUT_ERROR)
  expect(new WebManagerError(null, timeout).errorCode).toBe(WebErrorCode.TIME_OUT_ERROR)
  expect(new WebManagerError(WebComponentName.GET_USERS)).toMatchObject({
    errorCode: WebErrorCode.OTHER_ERROR,
    errorDebugInfo: 'GET_USERS,null',
    extendedErrorCode: null,
  })
  // 9003 is found under POST_WORKOUT before the status is looked at, so the 200 doesn't make it
  // `UNAVAILABLE_ERROR`.
  const full = Object.assign(new WebComponentServicePacemiraError(), { httpStatusCode: 200, pacemiraErrorCode: 9003 })
  expect(new WebManagerError(WebComponentName.POST_WORKOUT, full)).toMatchObject({
    errorCode: WebErrorCode.POST_WORKOUT_DATA_LIMIT_OVER,
    webComponentServicePacemiraError: full,
    webComponentServiceError: null,
  })
})

// "10-0602-9901" with type 0 becomes "1006029901/0"; 06, 2, 9, 1 and 0 are kept and read as
// 0x062910. Of type 12 only the 2 is kept. Three digits of type, an eleventh digit in the id or a
// missing field break the pattern and give null.
test.each<[detail: unknown, code: number | null]>([
  [{ id: '10-0602-9901', type: 0 }, 0x062910],
  [{ id: '1006029901', type: 12 }, 0x062912],
  [{ id: '10-0602-9901', type: 123 }, null],
  [{ id: '10-0602-99011', type: 0 }, null],
  [{ id: '10-0602-9901' }, null],
  [{ type: 0 }, null],
  [null, null],
])('%j holds the extended code %s, on the other page too', (detail, code) => {
  const error = new WebManagerError(WebComponentName.GET_MEALS, failure(500, 'internal_server_error', { detail }))
  // The getters aren't in the JSON, but `_webComponentServiceError` is. It returns as a plain
  // object, which is enough for `extendedErrorCode`, as that reads only `detail`.
  const received = Object.assign(new WebManagerError(), JSON.parse(JSON.stringify(error)))
  expect([error.extendedErrorCode, received.extendedErrorCode]).toEqual([code, code])
  // The empty error began with `OTHER_ERROR`, so this shows that the copied code has replaced it.
  expect(received.errorCode).toBe(WebErrorCode.COMMON_INTERNAL_SERVER_ERROR)
})
