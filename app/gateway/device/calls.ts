/** One call of the phone's watch link for each operation, and exactly one end for each call. */

import { Patience } from '@/base/requestSizes'
import { exec } from '@/base/shell'
import {
  DeviceComponentErrorCode,
  DeviceComponentServiceError,
} from '@/domain/entity/error/DeviceComponentServiceError'
import { OpenCall } from './OpenCall'
import { readObject, type Reader } from './replies'

export type Failure = (error: DeviceComponentServiceError) => void
export type Callbacks<Result = void> = [success: (result: Result) => void, failure: Failure]
/** The phone may answer that there is no such record. */
export type RecordCallbacks<Type> = Callbacks<Type | null>

/** What a reply comes to: whom to tell, and whether it is the last one. */
export interface Heard {
  readonly tell: () => void
  readonly isLast: boolean
}

export const component = 'DeviceComponent'

export function parseJsonDataToDeviceComponentServiceError(data: unknown): DeviceComponentServiceError {
  const reply = readOr(null, () => readObject(data))
  if (!reply) return new DeviceComponentServiceError(DeviceComponentErrorCode.UNKNOWN_ERROR)
  const error = Object.assign(new DeviceComponentServiceError(0), reply)
  if (!Object.hasOwn(reply, 'errorCode')) return error
  error.errorCode = DeviceComponentServiceError.convertBlePluginErrorCodeToDeviceComponentErrorCode(reply.errorCode)
  return error
}

export function ask<Result>(
  action: string,
  args: unknown[],
  read: Reader<Result>,
  [success, failure]: Callbacks<Result>,
  patience?: number,
): void {
  const hear = (reply: unknown): Heard => {
    const result = read(reply)
    return { tell: () => success(result), isLast: true }
  }
  listen(action, args, hear, failure, patience)
}

/** What the model can't do is refused before the call returns, and without asking the watch. */
export function askIf<Result>(
  isAvailable: boolean,
  action: string,
  args: unknown[],
  read: Reader<Result>,
  callbacks: Callbacks<Result>,
): void {
  if (isAvailable) ask(action, args, read, callbacks)
  else refuse(callbacks[1])
}

export function refuse(failure: Failure): void {
  failure(new DeviceComponentServiceError(DeviceComponentErrorCode.COMMAND_INVALID_OPERATION))
}

/** For calls that are answered more than once. */
export function listen(
  action: string,
  args: unknown[],
  hear: Reader<Heard>,
  failure: Failure,
  patience: number = Patience.WATCH,
): void {
  const broken = new DeviceComponentServiceError(DeviceComponentErrorCode.COMMAND_PARSERESPONSE_ERROR)
  const unreadable = { tell: () => failure(broken), isLast: true }
  const call = new OpenCall(action, patience, failure)
  const answer = ({ tell, isLast }: Heard) => {
    if (isLast) call.end()
    else call.goOn()
    tell()
  }
  exec(
    (reply) => call.isOpen && answer(readOr(unreadable, () => hear(reply))),
    (reply) =>
      call.isOpen && answer({ tell: () => failure(parseJsonDataToDeviceComponentServiceError(reply)), isLast: true }),
    component,
    action,
    args,
  )
}

/** An error thrown while a reply is read would vanish in the phone's shell, and the call would never end. */
export function readOr<Result>(unreadable: Result, read: () => Result): Result {
  try {
    return read()
  } catch (error) {
    console.error('The watch link gave an answer that nobody can read', error)
    return unreadable
  }
}
