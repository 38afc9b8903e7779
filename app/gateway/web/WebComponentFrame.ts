import { request, type HttpAnswer } from '@/base/http'
import { JSONConverter } from '@/base/JSONConverter'
import type { HttpClient } from './client/RestClient'
import { WebComponentServiceError } from './WebComponentServiceError'

export type Success<Result = null> = (result: Result) => void
export type Failure = (error: WebComponentServiceError) => void
export type Progress = (sent: number, total: number) => void

type Client<Api> = new (http: HttpClient, basePath?: string) => Api

export const bearer = (accessToken: string): string => `Bearer ${accessToken}`

/** For a call that no server serves: it ends as a failure without a request. */
export const unserved = (): Promise<HttpAnswer> =>
  Promise.reject({ status: 0, statusText: '', data: null, headers: () => null } satisfies HttpAnswer)

/** For answers in which there is nothing to read. */
export const nothing = (): null => null

/** What all operations share: clients of the four servers, and the way from an answer to exactly one callback. */
export class WebComponentFrame {
  protected commonClientId = ''
  protected commonClientSecret = ''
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
    this.commonClientId = commonClientId
    this.commonClientSecret = commonClientSecret
    this.orvantaServerPath = orvantaServerPath
    this.wellnessServerPath = wellnessServerPath
  }

  /** A request may bring a time-out of its own. */
  protected readonly http: HttpClient = (asked) => {
    console.log(`httpServiceEx - url = ${asked.url}`)
    return request({ timeout: this.timeout, ...asked })
  }

  /** The account platform. */
  protected common<Api>(Api: Client<Api>): Api {
    return new Api(this.http, this.commonServerPath)
  }

  /** The web service of this app. */
  protected orvanta<Api>(Api: Client<Api>): Api {
    return new Api(this.http, this.orvantaServerPath)
  }

  protected wellness<Api>(Api: Client<Api>): Api {
    return new Api(this.http, this.wellnessServerPath)
  }

  /** Ends in one of the callbacks, whatever the answer is like and whatever the callbacks do. */
  protected call<Body, Result>(
    asked: Promise<HttpAnswer>,
    convert: (body: Body) => Result,
    successCallback: Success<Result>,
    errorCallback: Failure,
  ): void {
    const read = (answer: HttpAnswer): Result => {
      this.httpPromiseValueLog(answer)
      // Networks that want a log-in of their own answer everything with a page, and call it a success.
      if (typeof answer.data === 'string' && answer.data) throw new TypeError('The answer is no JSON')
      return convert(answer.data as Body)
    }
    this.end(asked, read, successCallback, this.createErrorCallback(errorCallback))
  }

  /** Of answers that hold secrets, which `call` would log. */
  protected end<Result>(
    asked: Promise<HttpAnswer>,
    read: (answer: HttpAnswer) => Result,
    successCallback: Success<Result>,
    fail: (failure: HttpAnswer) => void,
  ): void {
    const succeed = (answer: HttpAnswer) => {
      let result: Result
      try {
        result = read(answer)
      } catch (error) {
        console.error('WebComponentServiceImplement: an answer could not be read', error)
        return fail({ ...answer, data: null })
      }
      successCallback(result)
    }
    asked.then(succeed, fail).catch((error: unknown) => {
      console.error('WebComponentServiceImplement: a callback failed', error)
    })
  }

  createErrorCallback(errorCallback: Failure): (failure: HttpAnswer) => void {
    return ({ status, data }) => {
      const { code = null, detail = null } = readFailure(data)
      console.log(`WebComponentServiceImplement#createErrorCallback: ${status} ${code}`)
      errorCallback(errorOf({ httpStatusCode: status, reason: code, detail, isTimeoutErrorOccured: status === -1 }))
    }
  }

  /** For tokens: the account platform names what went wrong in one of two members. */
  createCommonErrorCallback(errorCallback: Failure): (failure: HttpAnswer) => void {
    return ({ status, data }) => {
      console.log(`WebComponent Error, status = ${status}, data = ${JSON.stringify(data)}`)
      const { code, error = null } = readFailure(data)
      errorCallback(errorOf({ httpStatusCode: status, reason: code ?? error, isTimeoutErrorOccured: status === -1 }))
    }
  }

  httpPromiseValueLog({ data, status, statusText }: HttpAnswer): void {
    console.log(JSON.stringify({ data, status, statusText }))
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
