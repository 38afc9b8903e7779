import { DashboardDAOException, WebAccessReason } from '@/domain/entity/error/DashboardDAOException'
import type { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { WebManagerError } from '@/domain/entity/error/WebManagerError'

/** Makes a service's `classifyWebAPISpecificError` of the codes that stand for wrong data and for an unknown user. */
export const reasonsOf =
  (invalidData: readonly WebErrorCode[], invalidUser: readonly WebErrorCode[]) =>
  (error: WebManagerError): DashboardDAOException => {
    const isOneOf = (codes: readonly unknown[]) => codes.includes(error.errorCode)
    const { INVALID_DATA, INVALID_USER, UNDEFINED } = WebAccessReason
    const reason = isOneOf(invalidData) ? INVALID_DATA : isOneOf(invalidUser) ? INVALID_USER : UNDEFINED
    return DashboardDAOException.ofWebReason(error, reason)
  }
