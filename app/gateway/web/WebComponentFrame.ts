import { request, type HttpAnswer } from '@/base/http'
import { JSONConverter } from '@/base/JSONConverter'
import { WebComponentServiceError } from '@/domain/entity/error/WebComponentServiceError'
import type { HttpClient } from './client/RestClient'

export type Success<Result = null> = (result: Result) => void
export type Failure = (error: WebComponentServiceError) => void
export type Progress = (sent: number, total: number) => void

/** Takes who asks, what the request needs, and who hears how it ended. */
export type Operation<Given extends unknown[], Result> = (
  accessToken: string,
  userId: string,
  ...rest: [...given: Given, successCallback: Success<Result>, errorCallback: Failure]
) => void

/** What every request for a user begins with. */
export type User = readonly [authorization: string, userId: string]

type Client<Api> = new (http: HttpClient, basePath?: string) => Api
type Failed = Pick<HttpAnswer, 'status' | 'data'>

export const bearer = (accessToken: string): string => `Bearer ${accessToken}`

/** For answers in which there is nothing to read. */
export const nothing = (): null => null

/** What all operations share: clients of the four servers, and the way from an answer to exactly one callback. */
export class WebComponentFrame {
  /** Those of the app at the account platform. */
  credentials: readonly [clientId: string, clientSecret: string] = ['', '']
  /** Gives up whatever is asked from now on. */
  stop?: AbortSignal
  private timeout = 0
  private commonServerPath = ''
  private orvantaServerPath = ''
  private wellnessServerPath = ''

  /** Comes before any operation. Last stand the addresses of a sibling service, which nothing here asks. */
  settingWebAccess(
    timeout: number,
    commonServerPath: string,
    commonClientId: string,
    commonClientSecret: string,
    orvantaServerPath: string,
    wellnessServerPath: string,
    ..._pacemiraServerPaths: string[]
  ): void {
    this.timeout = timeout
    this.commonServerPath = commonServerPath
    this.credentials = [commonClientId, commonClientSecret]
    this.orvantaServerPath = orvantaServerPath
    this.wellnessServerPath = wellnessServerPath
  }

  /** A request may bring a time-out of its own. */
  readonly http: HttpClient = (asked) => {
    console.log(`httpServiceEx - url = ${asked.url}`)
    return request({ timeout: this.timeout, signal: this.stop, ...asked })
  }

  /** The account platform. */
  common<Api>(Api: Client<Api>): Api {
    return new Api(this.http, this.commonServerPath)
  }

  /** The web service of this app. */
  orvanta<Api>(Api: Client<Api>): Api {
    return new Api(this.http, this.orvantaServerPath)
  }

  wellness<Api>(Api: Client<Api>): Api {
    return new Api(this.http, this.wellnessServerPath)
  }

  /** What it asks for a user, and how the answer is read. */
  operation<Given extends unknown[], Body, Result>(
    ask: (user: User, ...given: Given) => Promise<HttpAnswer>,
    read: (body: Body, ...given: Given) => Result,
  ): Operation<Given, Result> {
    return (accessToken, userId, ...rest) => {
      const given = rest.slice(0, -2) as Given
      const [successCallback, errorCallback] = rest.slice(-2) as [Success<Result>, Failure]
      this.call(
        () => ask([bearer(accessToken), userId], ...given),
        (body: Body) => read(body, ...given),
        successCallback,
        this.createErrorCallback(errorCallback),
      )
    }
  }

  /**
   * Ends in one of the callbacks, whatever comes back and whatever the callbacks do. A request that can't be made is a
   * failure like any other.
   */
  call<Body, Result>(
    ask: () => Promise<HttpAnswer>,
    read: (body: Body) => Result,
    successCallback: Success<Result>,
    fail: (failure: Failed) => void,
  ): void {
    let status = 0
    const work = async () => {
      const answer = await ask()
      status = answer.status
      this.httpPromiseValueLog(answer)
      // Networks that want a log-in of their own answer everything with a page, and call it a success.
      if (typeof answer.data === 'string' && answer.data) throw new TypeError('The answer is no JSON')
      // Nothing is no record either: whoever reads members of it must fail.
      return read((answer.data || null) as Body)
    }
    const failed = (failure: Failed | Error) => {
      if (!(failure instanceof Error)) return fail(failure)
      console.error('WebComponentServiceImplement: nothing could be asked or read', failure)
      fail({ status, data: null })
    }
    work()
      .then(successCallback, failed)
      .catch((error: unknown) => console.error('WebComponentServiceImplement: a callback failed', error))
  }

  createErrorCallback(errorCallback: Failure): (failure: Failed) => void {
    return ({ status, data }) => {
      const { code = null, detail = null } = readFailure(data)
      console.log(`WebComponentServiceImplement#createErrorCallback: ${status} ${code}`)
      errorCallback(errorOf({ httpStatusCode: status, reason: code, detail, isTimeoutErrorOccured: status === -1 }))
    }
  }

  /** For tokens: the account platform names what went wrong in one of two members. */
  createCommonErrorCallback(errorCallback: Failure): (failure: Failed) => void {
    return ({ status, data }) => {
      const { code, error = null } = readFailure(data)
      const reason = code ?? error
      console.log(`WebComponent Error, status = ${status}, reason = ${reason}`)
      errorCallback(errorOf({ httpStatusCode: status, reason, isTimeoutErrorOccured: status === -1 }))
    }
  }

  /** Others read a phone's log too: who the user is, what they eat and where they run is none of their business. */
  httpPromiseValueLog({ size, status, statusText }: HttpAnswer): void {
    console.log(JSON.stringify({ size, status, statusText }))
  }
}

const errorOf = (members: WebComponentServiceError) => Object.assign(new WebComponentServiceError(), members)

interface ServerFailure {
  readonly code?: string | null
  readonly error?: string | null
  readonly detail?: unknown
}

/** What a server says of a failure. A page or no answer says nothing. */
function readFailure(data: unknown): ServerFailure {
  if (JSONConverter.getTypeName(data) !== 'ArrayBuffer') return typeof data === 'object' && data ? data : {}
  // Whoever asks for bytes gets them from a failure too.
  try {
    const { code } = JSON.parse(new TextDecoder().decode(data as ArrayBuffer)) as ServerFailure
    return { code }
  } catch {
    return {}
  }
}
