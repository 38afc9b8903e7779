import { DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { ErrorDialogPattern as Pattern, type DialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { HealthError } from '@/domain/entity/error/HealthComponentServiceError'
import { WebErrorCode as Code } from '@/domain/entity/error/WebErrorCode'
import { isWebMaintenance } from '@/domain/entity/error/webMaintenance'

type Patterns = ReadonlyMap<number | undefined, DialogPattern>

const patterns = (...groups: readonly (readonly [DialogPattern, ...number[]])[]): Patterns =>
  new Map(groups.flatMap(([pattern, ...codes]) => codes.map((code) => [code, pattern] as const)))

const common = patterns(
  [
    Pattern.EDLG_WEB_RESPONSE,
    Code.COMMON_INTERNAL_SERVER_ERROR,
    Code.COMMON_PROXY_ERROR,
    Code.GATEWAY_TIMEOUT,
    Code.COMMON_GATEWAY_TIMEOUT,
  ],
  [Pattern.EDLG_WEB_SESSION, Code.COMMON_PF_ACCESS_TOKEN_VERIFICATION_FAILED],
  [Pattern.EDLG_WEB_OFFLINE, Code.TIME_OUT_ERROR],
  [Pattern.EDLG_DB_READ, DatastoreError.DB_FATAL_ERROR],
  [Pattern.EDLG_DB_READ_DISC_FULL, DatastoreError.DB_DISC_FULL_ERROR],
)

const ofServices = patterns(
  [
    Pattern.EDLG_WEB_USER_NOT_EXIST,
    Code.GET_EXTERNAL_COOPERATIONS_SERVICE_USER_NOT_FOUND,
    Code.DELETE_EXTERNAL_COOPERATIONS_SERVICE_USER_NOT_FOUND,
    Code.PUT_EXTERNAL_COOPERATIONS_SERVICE_USER_NOT_FOUND,
  ],
  [
    Pattern.EDLG_WEB_RESPONSE,
    Code.DELETE_EXTERNAL_COOPERATIONS_PRECONDITION_FAILED,
    Code.PUT_EXTERNAL_COOPERATIONS_PRECONDITION_FAILED,
    Code.COMMON_STRAVA_INTERNAL_SERVER_ERROR,
    Code.COMMON_RUN_KEEPER_INTERNAL_SERVER_ERROR,
    Code.COMMON_MAP_MY_FITNESS_INTERNAL_SERVER_ERROR,
  ],
  [Pattern.EDLG_WEB_AUTH, Code.PUT_EXTERNAL_COOPERATIONS_AUTHENTICATION_ERROR],
)

const ofHealthStore = patterns(
  [
    ['EMSG_WEB_OTHER_ERROR', 'GMSG_RETRY_LATER'],
    HealthError.DATA_ACCESS_ERROR,
    HealthError.GOOGLE_PLAY_SERVICES_ERROR,
    HealthError.NETWORK_ERROR,
    HealthError.TIMEOUT_ERROR,
    HealthError.UNKNOWN_ERROR,
  ],
  [
    Pattern.EDLG_WEB_USER_NOT_EXIST,
    Code.GET_BODY_WEIGHTS_USER_NOT_FOUND,
    Code.POST_BODY_WEIGHTS_USER_NOT_FOUND,
    Code.PUT_BODY_WEIGHTS_USER_NOT_FOUND,
    Code.GET_BODY_FATS_USER_NOT_FOUND,
    Code.POST_BODY_FATS_USER_NOT_FOUND,
    Code.PUT_BODY_FATS_USER_NOT_FOUND,
    Code.GET_MEALS_USER_NOT_FOUND,
    Code.POST_MEALS_USER_NOT_FOUND,
    Code.PUT_MEALS_USER_NOT_FOUND,
  ],
)

/** What the user is told by the code of a failure, whichever layer it came from. */
const dialogIn =
  (own: Patterns) =>
  (code: number | undefined): DialogPattern =>
    own.get(code) ??
    common.get(code) ??
    (isWebMaintenance(code) ? Pattern.EDLG_WEB_MAINTENANCE : Pattern.EDLG_WEB_OTHER_ERROR)

export const dialogOfServices = dialogIn(ofServices)
export const dialogOfHealthStore = dialogIn(ofHealthStore)
