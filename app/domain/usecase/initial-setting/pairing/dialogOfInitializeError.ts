import { ErrorDialogPattern, type DialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { WebManagerError } from '@/domain/entity/error/WebManagerError'

const webPatterns: ReadonlyMap<unknown, DialogPattern> = new Map(
  (
    [
      ['EDLG_WEB_AUTH', [WebErrorCode.COMMON_AUTH_PLATFORM_INTERNAL_SERVER_ERROR]],
      [
        'EDLG_WEB_RESPONSE',
        [
          WebErrorCode.COMMON_INTERNAL_SERVER_ERROR,
          WebErrorCode.COMMON_WELLNESS_INTERNAL_SERVER_ERROR,
          WebErrorCode.COMMON_SECURE_STORAGE_INTERNAL_SERVER_ERROR,
          WebErrorCode.COMMON_PROXY_ERROR,
          WebErrorCode.COMMON_SERVICE_UNAVAILABLE,
          WebErrorCode.COMMON_WELLNESS_SERVICE_UNAVAILABLE,
          WebErrorCode.COMMON_AUTH_PLATFORM_SERVICE_UNAVAILABLE,
          WebErrorCode.COMMON_SECURE_STORAGE_SERVICE_UNAVAILABLE,
        ],
      ],
      [
        'EDLG_WEB_OFFLINE',
        [WebErrorCode.GATEWAY_TIMEOUT, WebErrorCode.COMMON_GATEWAY_TIMEOUT, WebErrorCode.TIME_OUT_ERROR],
      ],
      [
        'EDLG_WEB_MAINTENANCE',
        [
          WebErrorCode.COMMON_SYSTEM_MAINTENANCE,
          WebErrorCode.COMMON_WELLNESS_SYSTEM_MAINTENANCE,
          WebErrorCode.COMMON_AUTH_PLATFORM_SYSTEM_MAINTENANCE,
          WebErrorCode.COMMON_SECURE_STORAGE_SYSTEM_MAINTENANCE,
        ],
      ],
      ['EDLG_WEB_SESSION', [WebErrorCode.COMMON_PF_ACCESS_TOKEN_VERIFICATION_FAILED]],
      ['EDLG_WEB_USER_NOT_EXIST', [WebErrorCode.GET_ACTIVITY_GOALS_SERVICE_USER_NOT_FOUND]],
    ] as const
  ).flatMap(([pattern, codes]) => codes.map((code) => [code, ErrorDialogPattern[pattern]] as const)),
)

/** What to say when the web doesn't tell who the user of a watch is. */
export const dialogOfInitializeError = (error: Pick<WebManagerError, 'errorCode'> | null): DialogPattern =>
  webPatterns.get(error?.errorCode) ?? ErrorDialogPattern.EDLG_WEB_OTHER_ERROR
