/** A code as callers hold it: the number, or its decimal text. */
export type ErrorCode = number | string | null | undefined

const isGiven = (code: ErrorCode): code is number | string => code !== null && code !== undefined && code !== ''
const sixDigits = (code: number | string): string => Number(code).toString(16).padStart(6, '0').slice(-6)

/** "61-0040-5001-000000": source, screen, failure and, for some failures of the web, what the server said. */
export function errorCodeText(
  errorCode: ErrorCode,
  displayId?: number | string,
  subErrorCode?: ErrorCode,
): string | null {
  if (!isGiven(errorCode)) return null
  const code = sixDigits(errorCode)
  const screen = String(displayId ?? 'XXXX')
    .padStart(4, '0')
    .slice(-4)
  const parts = [code.slice(0, 2), screen, code.slice(2)]
  if (code.startsWith('615')) parts.push(isGiven(subErrorCode) ? sixDigits(subErrorCode) : '000000')
  return parts.join('-')
}
