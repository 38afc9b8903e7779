import type { HttpAnswer, HttpRequest, ParameterValue } from '@/base/http'

export type HttpClient = (asked: HttpRequest) => Promise<HttpAnswer>
/** Settings of the caller's own, such as the time-out. They take the place of the request's. */
export type ExtraSettings = Partial<HttpRequest>
type Given<Type> = Type | null | undefined

/** What operations take, by the name under which it reaches the server. Any other name is a text of the query. */
interface ArgumentTypes {
  Authorization: string
  'If-Match': Given<string>
  body: unknown
  user_id: string | number
  id: Given<string | number>
  service_id: Given<string | number>
  ids: Given<readonly string[]>
  race_type: Given<number | readonly number[]>
  order_type: Given<string | number>
  limit: Given<number>
  offset: Given<number>
  gps_detail: Given<number>
  graph_detail: Given<number>
  distance_from: Given<number>
  distance_to: Given<number>
  time_from: Given<number>
  time_to: Given<number>
  importance: Given<number>
  type: Given<number>
  status: Given<number>
  workout_detail: Given<boolean>
  laps: Given<boolean>
  graph: Given<boolean>
  gps: Given<boolean>
  settings: Given<boolean>
  need_result_distance: Given<boolean>
  need_result_details: Given<boolean>
  target_only: Given<boolean>
}
type Names = readonly string[]
type Arguments<Takes extends Names> = {
  -readonly [Index in keyof Takes]: Takes[Index] extends keyof ArgumentTypes
    ? ArgumentTypes[Takes[Index]]
    : Given<string>
}

type Method = NonNullable<HttpRequest['method']>
interface Operation<Takes extends Names = Names> {
  readonly method: Method
  readonly path: string
  /** In the order of the arguments. */
  readonly takes: Takes
  readonly responseType?: HttpRequest['responseType']
  readonly isSilent?: boolean
}
type Call<Takes extends Names> = (
  ...given: [...Arguments<Takes>, extraHttpRequestParams?: ExtraSettings]
) => Promise<HttpAnswer>
type Calls<Operations> = {
  [Name in keyof Operations]: Operations[Name] extends Operation<infer Takes> ? Call<Takes> : never
}

/**
 * The way to one group of a server's resources. It checks, converts and catches nothing: whoever calls gets the HTTP
 * client's own promise.
 */
export class RestClient {
  readonly defaultHeaders: Readonly<Record<string, string>> = {}

  constructor(
    private readonly http: HttpClient,
    readonly basePath = '',
  ) {}

  /** Members of `objB` take the place of those of `objA`. */
  extendObj<A extends object, B extends object>(objA: A, objB?: B | null): A & B {
    return Object.assign(objA, objB)
  }

  protected send(request: HttpRequest, extra?: ExtraSettings): Promise<HttpAnswer> {
    const url = this.basePath + request.url
    const headers = this.extendObj({ ...this.defaultHeaders }, request.headers)
    return this.http(this.extendObj({ ...request, url, headers }, extra))
  }
}

/** "PUT /meals/{id}/" and what it takes: values of the path, of the query, the body, the entity tag. */
export function operation<const Takes extends Names>(asked: `${Method} /${string}`, ...takes: Takes): Operation<Takes> {
  const [method, path] = asked.split(' ') as [Method, string]
  return { method, path, takes }
}

/** On something that belongs to a user; first it takes the authorization and the user's id. */
export const ofUser = <const Takes extends Names>(asked: `${Method} /${string}`, ...takes: Takes) =>
  operation(asked.replace(' ', ' /users/{user_id}') as `${Method} /${string}`, 'Authorization', 'user_id', ...takes)

/** Cuts and sorts a list. */
export const page = ['from', 'to', 'limit', 'offset', 'order'] as const

/** A client class with a method for each operation. */
export function client<Operations extends Readonly<Record<string, Operation>>>(operations: Operations) {
  class Client extends RestClient {}
  for (const [name, asked] of Object.entries(operations)) {
    const call = function (this: Client, ...given: unknown[]): Promise<HttpAnswer> {
      if (!asked.isSilent) console.log(`[WebComponent] ${name}`)
      return this.send(describe(asked, given), given[asked.takes.length] as ExtraSettings)
    }
    Object.defineProperty(Client.prototype, name, { value: call })
  }
  return Client as unknown as new (http: HttpClient, basePath?: string) => RestClient & Calls<Operations>
}

/** What is null or absent sends no header; the HTTP client leaves it out of the query likewise. */
function describe({ method, path, takes, responseType }: Operation, given: readonly unknown[]): HttpRequest {
  const headers: Record<string, string> = {}
  const params: Record<string, ParameterValue> = {}
  let url = path
  let data: unknown
  takes.forEach((name, index) => {
    const value = given[index] as ParameterValue
    const place = `{${name}}`
    if (name === 'body') data = value
    else if (url.includes(place)) url = url.replace(place, () => String(value))
    else if (name !== 'Authorization' && name !== 'If-Match') params[name] = value
    else if (value !== null && value !== undefined) headers[name] = String(value)
  })
  return { method, url, params, headers, data, responseType }
}
