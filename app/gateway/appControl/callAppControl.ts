import { exec } from '@/base/shell'
import { AuthDeeplinkResultsType as Result } from './AuthDeeplinkResultsType'

export interface AppControlAnswer {
  /** Somebody has come back from outside; else the shell only says that it heard the call. */
  readonly async?: boolean
  readonly status?: string
  readonly code?: string
  readonly state?: string
  readonly sid?: number
}

/** May answer several times, the last time minutes later. Null when the call failed. */
export function callAppControl(action: string, args: unknown[], tell: (answer: AppControlAnswer | null) => void): void {
  exec(
    (answer) => tell(answer ?? {}),
    () => tell(null),
    'AppControlBridge',
    action,
    args,
  )
}

export function resultOf(answer: AppControlAnswer | null, isReturn = answer?.async === true): Result {
  if (!answer) return Result.SYSTEM_ERROR
  if (isReturn) return answer.status === 'OK' ? Result.RETURN_SUCCESS : Result.RETURN_ERROR
  return answer.status === 'OK' ? Result.KICK_SUCCESS : Result.KICK_ERROR
}
