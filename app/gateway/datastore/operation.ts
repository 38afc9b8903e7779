import { JSONConverter } from '@/base/JSONConverter'
import { exec } from '@/base/shell'
import { DatastoreComponentServiceError, DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { turnsOfPage } from './turns'

export type Success<Result = null> = ((result: Result) => void) | null
export type Failure = ((error: DatastoreComponentServiceError) => void) | null

/** Takes what it is given, then who hears the result and who hears of a failure. Nobody has to. */
export interface Operation<Given extends unknown[], Result = null> {
  (...all: [...given: Given, success?: Success<Result>, failure?: Failure]): void
}

/** Makes the result of the phone's answer. It may ask further questions, whose failures are the operation's own. */
export type Read<Answer, Result, Given extends unknown[] = []> = (
  answer: Answer,
  ...given: Given
) => Result | Promise<Result>

/** What becomes of a failure that the phone reports. */
type FailureForm = (answer: unknown, success?: Success<never>, failure?: Failure) => void

const reported: FailureForm = (answer, _, failure) => failure?.(readError(answer))
/** For what the phone never fails. */
export const silent: FailureForm = () => {}
/** Where null will do instead of a result. */
export const asSuccess: FailureForm = (_, success) => (success as Success | undefined)?.(null)

/** Readers never wait. */
const isWrite = (action: string): boolean => /^(set(?!Transaction)|update|register|delete|clear)/.test(action)

/**
 * An action of the phone's database: its name, what it is sent of what the caller gives, and how its answer is read.
 * Without a listener nothing is read.
 */
export function operation<Given extends unknown[], Answer, Result>(
  action: string,
  send: (...given: Given) => unknown[],
  read: Read<Answer, Result, Given>,
  failed = reported,
): Operation<Given, Result> {
  return function (this: unknown, ...all) {
    const [given, success, failure] = split<Given, Result>(all, send.length)
    const call = (args: unknown[]) =>
      exec(
        (answer) => success && finish(() => read(answer as Answer, ...given), success, failure),
        (answer) => failed(answer, success, failure),
        'DatastoreComponent',
        action,
        args,
      )
    if (isWrite(action)) turnsOfPage().write(this, send(...given), call)
    else call(send(...given))
  }
}

/** An operation that only asks others. */
export function composed<Given extends unknown[], Result>(
  answer: (...given: Given) => Result | Promise<Result>,
): Operation<Given, Result> {
  return (...all) => {
    const [given, success, failure] = split<Given, Result>(all, answer.length)
    finish(() => answer(...given), success, failure)
  }
}

/** The parameters of `send` tell how many are given, so none of them may have a default or take a rest. */
const split = <Given extends unknown[], Result>(all: unknown[], count: number) =>
  [all.slice(0, count) as Given, ...(all.slice(count) as [Success<Result>?, Failure?])] as const

/** Every call ends once: a listener that throws is not told that the operation failed. */
function finish<Result>(work: () => Result | Promise<Result>, success?: Success<Result>, failure?: Failure): void {
  const result = (async () => work())()
  void result.then(
    (value) => success?.(value),
    (error) => failure?.(error instanceof DatastoreComponentServiceError ? error : unreadable(error)),
  )
}

function readError(answer: unknown): DatastoreComponentServiceError {
  try {
    return JSONConverter.toObject(new DatastoreComponentServiceError(), answer as string) ?? unreadable()
  } catch (error) {
    return unreadable(error)
  }
}

function unreadable(error?: unknown): DatastoreComponentServiceError {
  // What JSON can't read it quotes, and that may be a token.
  if (!(error instanceof SyntaxError)) console.error('An answer of the database is not what it should be', error)
  return Object.assign(new DatastoreComponentServiceError(), { errorCode: DatastoreError.DB_FATAL_ERROR })
}
