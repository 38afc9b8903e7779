import { WebComponentErrorMessage } from './WebComponentErrorMessage'
import { WebComponentName } from './WebComponentName'
import { WebComponentServiceError } from './WebComponentServiceError'
import { WebComponentServicePacemiraError } from './WebComponentServicePacemiraError'
import { WebErrorCode } from './WebErrorCode'

type Operation = keyof typeof WebComponentName

/** Operations whose codes don't begin with their name. */
const beginnings: Readonly<Partial<Record<Operation, string>>> = {
  POST_CALC_WORKOUT: 'POST_CALC_WORKOUT_DIFFERENCE',
  GET_EXTERNAL_COOPERATION: 'GET_EXTERNAL_COOPERATIONS',
  GET_WORKOUT_COOPERTATION: 'GET_WORKOUT_COOPERATION',
  POST_WORKOUT_COOPERTATION: 'POST_WORKOUT_COOPERATION',
  PUT_WORKOUT_COOPERTATION: 'PUT_WORKOUT_COOPERATION',
  // Its own codes are those of the sibling service.
  GET_AGPS: 'COMMON',
}

/** Codes that aren't called after their reason. */
const irregular: Readonly<Record<string, WebErrorCode>> = {
  COMMON_PF_PRECONDITION_FAILED: WebErrorCode.COMMON_PF_PRECONDITIOIN_FAILED,
  GET_ACCOUNT_SERVICE_USER_NOT_FOUND: WebErrorCode.GET_ACCOUNT_SERVICE_NOT_FOUND,
  POST_MULTISPORTS_WORKOUT_WORKOUT_COUNT_LIMIT_EXCEEDED: WebErrorCode.POST_MULTISPORTS_WORKOUT_COUNT_LIMIT_EXCEEDED,
  POST_WITHDRAW_WELLNESS_SERVICE_UNAVAILABLE: WebErrorCode.POST_WITHDRAW_WELLNESS_SESRVICE_UNAVAILABLE,
  POST_WORKOUT_COOPERATION_COOPERATION_LIMIT_EXCEEDED: WebErrorCode.POST_WORKOUT_COOPERATION_LIMIT_EXCEEDED,
  PUT_WORKOUT_COOPERATION_COOPERATION_INFO_NOT_FOUND: WebErrorCode.PUT_WORKOUT_COOPERATION_INFO_NOT_FOUND,
}

/** Those of the account platform; the other servers may pass its failures on. */
const accountOperations: ReadonlySet<Operation> = new Set([
  'COMMON_PF',
  'POST_AUTH_TOKEN_CODE',
  'POST_AUTH_TOKEN_PASS',
  'POST_AUTH_TOKEN_REFRESH',
  'GET_REGISTRATION_STATE',
  'PUT_REGISTRATION_STATE',
  'GET_USERS',
  'PUT_USERS',
  'POST_LOGIN_ONE_TIME_KEYS',
])

const pacemiraCodes: Readonly<Partial<Record<Operation, Readonly<Record<number, WebErrorCode>>>>> = {
  POST_AUTH: {
    1003: WebErrorCode.POST_AUTH_WEB_AUTH_FAILED,
    1012: WebErrorCode.POST_AUTH_ACCOUNT_NOT_FINISHED,
    2000: WebErrorCode.POST_AUTH_PARTH_XML_ERROR,
    9002: WebErrorCode.POST_AUTH_RECEIVE_XML_FAILED,
    9900: WebErrorCode.POST_AUTH_UNKNOWN_ERROR,
  },
  POST_ACTIVITY: {
    2000: WebErrorCode.POST_ACTIVITY_PARSE_XML_ERROR,
    2003: WebErrorCode.POST_ACTIVITY_PARSE_ACTIVITY_DATA_ERROR,
    2904: WebErrorCode.POST_ACTIVITY_REGISTER_FAILED,
    9001: WebErrorCode.POST_ACTIVITY_SESSION_ERROR,
    9002: WebErrorCode.POST_ACTIVITY_RECEIVE_XML_FAILED,
    9003: WebErrorCode.POST_ACTIVITY_DATA_LIMMIT_OVER,
    9900: WebErrorCode.POST_ACTIVITY_UNKNOWN_ERROR,
  },
  POST_WORKOUT: {
    2000: WebErrorCode.POST_WORKOUT_PARSE_XML_ERROR,
    2001: WebErrorCode.POST_WORKOUT_PARSE_WORKOUT_DATA_ERROR,
    2002: WebErrorCode.POST_WORKOUT_INVALID_WORKOUT_TIME,
    2901: WebErrorCode.POST_WORKOUT_REGISTER_FAILED,
    9001: WebErrorCode.POST_WORKOUT_SESSION_ERROR,
    9002: WebErrorCode.POST_WORKOUT_RECEIVE_XML_FAILED,
    9003: WebErrorCode.POST_WORKOUT_DATA_LIMIT_OVER,
    9900: WebErrorCode.POST_WORKOUT_UNKNOWN_ERROR,
  },
}

/**
 * A code is called after its operation and its reason, so the names tell which reasons an operation knows. One that it
 * doesn't know may be common to all of its server, or to the account platform behind it.
 */
function findCode(
  operation: Operation,
  { httpStatusCode, reason }: WebComponentServiceError,
): WebErrorCode | undefined {
  if (!reason || !Object.hasOwn(WebComponentErrorMessage, reason)) return undefined
  const expected = WebComponentErrorMessage[reason as keyof typeof WebComponentErrorMessage]
  // What the app itself refuses to ask for has no status, and a code only here.
  const status = httpStatusCode ?? (operation === 'POST_WORKOUT_COOPERTATION' ? expected : null)
  if (status !== expected) return undefined
  const common = accountOperations.has(operation) ? ['COMMON_PF'] : ['COMMON', 'COMMON_PF']
  return [beginnings[operation] ?? operation, ...common]
    .map((beginning) => `${beginning}_${reason.toUpperCase().replace(' ', '_')}`)
    .map((name) => irregular[name] ?? WebErrorCode[name as keyof typeof WebErrorCode])
    .find(Boolean)
}

/** With these, and without a reason, answers what stands before servers: some are away, or a hotel wants a log-in first. */
const unavailable: ReadonlySet<unknown> = new Set([200, 502, 503])

function judge(operation: Operation | undefined, error: WebComponentServiceError | WebComponentServicePacemiraError) {
  const code =
    operation &&
    (error instanceof WebComponentServiceError
      ? findCode(operation, error)
      : pacemiraCodes[operation]?.[error.pacemiraErrorCode!])
  if (code) return code
  if (error.httpStatusCode === 504) return WebErrorCode.GATEWAY_TIMEOUT
  const isBare = error instanceof WebComponentServiceError && !error.reason
  if (isBare && unavailable.has(error.httpStatusCode)) return WebErrorCode.UNAVAILABLE_ERROR
  return error.isTimeoutErrorOccured ? WebErrorCode.TIME_OUT_ERROR : WebErrorCode.OTHER_ERROR
}

/** A failure of the web as screens know it. From the background page it comes as JSON, copied over an empty one. */
export class WebManagerError {
  errorDebugInfo: string
  errorCode: WebErrorCode
  _webComponentServiceError: WebComponentServiceError | null
  _webComponentServicePacemiraError: WebComponentServicePacemiraError | null

  /** Without an operation only a missing answer is told apart. */
  constructor(
    component: WebComponentName | null = null,
    error: WebComponentServiceError | WebComponentServicePacemiraError | null = null,
  ) {
    const operation = component === null ? undefined : (WebComponentName[component] as Operation)
    this.errorDebugInfo = `${operation ?? 'NO_OPERATION'},${JSON.stringify(error)}`
    this.errorCode = error ? judge(operation, error) : WebErrorCode.OTHER_ERROR
    this._webComponentServiceError = error instanceof WebComponentServiceError ? error : null
    this._webComponentServicePacemiraError = error instanceof WebComponentServicePacemiraError ? error : null
  }

  get webComponentServiceError(): WebComponentServiceError | null {
    return this._webComponentServiceError
  }
  set webComponentServiceError(error: WebComponentServiceError | null) {
    this._webComponentServiceError = error
  }

  get webComponentServicePacemiraError(): WebComponentServicePacemiraError | null {
    return this._webComponentServicePacemiraError
  }
  set webComponentServicePacemiraError(error: WebComponentServicePacemiraError | null) {
    this._webComponentServicePacemiraError = error
  }

  /** Six hexadecimal digits that say more to the people behind the service; dialogs show them. */
  get extendedErrorCode(): number | null {
    const { id, type } = (this._webComponentServiceError?.detail ?? {}) as { id?: string; type?: number }
    // Five pairs of digits, as in "10-0602-9901": the first is the same for all, and the others but one begin with 0.
    const digits = /^\d\d(\d\d)\d(\d)\d(\d)\d(\d)\/\d?(\d)$/.exec(`${String(id).replaceAll('-', '')}/${type}`)
    return digits && Number.parseInt(digits.slice(1).join(''), 16)
  }
}
