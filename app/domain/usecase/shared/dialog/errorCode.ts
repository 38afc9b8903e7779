/** A code as callers hold it: the number, or its decimal text. */
export type ErrorCode = number | string | null | undefined

/** What a shown error reports of itself. What isn't known is absent. */
export interface ShownError {
  errorCode?: string
  displayId?: number
  subErrorCode?: string
}

const isGiven = (code: ErrorCode): code is number | string => code !== null && code !== undefined && code !== ''
const sixDigits = (code: number | string): string => Number(code).toString(16).padStart(6, '0').slice(-6)

/** Some failures of the web come with what the server said; elsewhere that counts for nothing. */
export function readErrorCode(errorCode: ErrorCode, displayId?: number | null, subErrorCode?: ErrorCode): ShownError {
  const error: ShownError = {}
  if (isGiven(errorCode)) error.errorCode = sixDigits(errorCode)
  if (isGiven(displayId)) error.displayId = displayId
  if (error.errorCode?.startsWith('615'))
    error.subErrorCode = isGiven(subErrorCode) ? sixDigits(subErrorCode) : '000000'
  return error
}

/** "61-0040-5001-000000": source, screen, failure and what the server said. */
export function errorCodeText({ errorCode, displayId, subErrorCode }: ShownError): string | null {
  if (!errorCode) return null
  const screen = String(displayId ?? 'XXXX')
    .padStart(4, '0')
    .slice(-4)
  return [errorCode.slice(0, 2), screen, errorCode.slice(2), subErrorCode].filter(Boolean).join('-')
}
