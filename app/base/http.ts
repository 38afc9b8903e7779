import axios, { AxiosHeaders, type AxiosError, type AxiosResponse } from 'axios'
import { door } from './redraw'

export type ParameterValue = string | number | boolean | null | undefined

export interface HttpRequest {
  readonly method?: 'GET' | 'POST' | 'PUT' | 'DELETE' | 'HEAD'
  readonly url: string
  /** Null and absent ones are left out; a list repeats its name. */
  readonly params?: Readonly<Record<string, ParameterValue | readonly ParameterValue[]>>
  readonly headers?: Readonly<Record<string, string>>
  readonly data?: unknown
  /** Milliseconds; none waits without limit. */
  readonly timeout?: number
  readonly responseType?: 'text' | 'arraybuffer'
  /** In place of writing and reading JSON. */
  readonly transformRequest?: readonly Transform[]
  readonly transformResponse?: readonly Transform[]
  readonly onUploadProgress?: (sent: number, total: number) => void
}
/** `status` is there for answers only. */
export type Transform = (data: unknown, status?: number) => unknown

export interface HttpAnswer<Data = unknown> {
  readonly data: Data
  /** -1 when no answer came: no network, or none in time. */
  readonly status: number
  readonly statusText: string
  /** Of what came, before it was read: characters, or bytes where bytes were asked for. */
  readonly size: number
  headers(name: string): string | null
}

const readJson: Transform = (data) => {
  if (typeof data !== 'string') return data
  try {
    return JSON.parse(data) as unknown
  } catch {
    return data
  }
}
/** Members that are null stay at home, at every depth: no server takes null for a value. */
const writeJson: Transform = (data) =>
  Array.isArray(data) || Object.prototype.toString.call(data) === '[object Object]'
    ? JSON.stringify(data, (_, value: unknown) => value ?? undefined)
    : data

const sizeOf = (data: unknown): number =>
  typeof data === 'string' ? data.length : ((data as ArrayBuffer | undefined)?.byteLength ?? 0)

function queryText(params: NonNullable<HttpRequest['params']>): string {
  const query = new URLSearchParams()
  for (const [name, given] of Object.entries(params)) {
    for (const value of Array.isArray(given) ? (given as ParameterValue[]) : [given as ParameterValue]) {
      if (value !== null && value !== undefined) query.append(name, String(value))
    }
  }
  return query.toString()
}

/** The one way to the web. Fulfilled for a status from 200 to 299, else rejected, both times with an `HttpAnswer`. */
export function request<Data = unknown>(asked: HttpRequest): Promise<HttpAnswer<Data>> {
  const change = (transforms: readonly Transform[], data: unknown, status?: number) =>
    transforms.reduce((value, transform) => transform(value, status), data)
  const answer = (response: AxiosResponse | undefined): HttpAnswer<Data> => ({
    data: (response ? change(asked.transformResponse ?? [readJson], response.data, response.status) : null) as Data,
    status: response?.status ?? -1,
    statusText: response?.statusText ?? '',
    size: sizeOf(response?.data),
    headers: (name) =>
      response ? ((AxiosHeaders.from(response.headers as AxiosHeaders).get(name) as string) ?? null) : null,
  })
  return axios
    .request<unknown>({
      // Outside a browser, tests meet the same kinds of bytes as in one.
      adapter: ['xhr', 'fetch'],
      method: asked.method ?? 'GET',
      url: asked.url,
      params: asked.params,
      paramsSerializer: { serialize: queryText },
      headers: { ...(asked.data !== undefined && { 'Content-Type': 'application/json' }), ...asked.headers },
      data: change(asked.transformRequest ?? [writeJson], asked.data),
      timeout: asked.timeout,
      responseType: asked.responseType ?? 'text',
      transformRequest: (data: unknown) => data,
      transformResponse: (data: unknown) => data,
      onUploadProgress:
        asked.onUploadProgress && door(({ loaded, total }) => asked.onUploadProgress!(loaded, total ?? loaded)),
    })
    .then(
      door(answer),
      door((error: AxiosError) => Promise.reject(answer(error.response))),
    )
}
