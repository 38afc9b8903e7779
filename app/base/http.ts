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
const writeJson: Transform = (data) =>
  data && Object.prototype.toString.call(data) === '[object Object]' ? JSON.stringify(data) : data

/** What a request without transforms of its own uses; may be replaced for the whole page. */
export const httpDefaults = {
  transformRequest: [writeJson] as readonly Transform[],
  transformResponse: [readJson] as readonly Transform[],
}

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
    data: (response
      ? change(asked.transformResponse ?? httpDefaults.transformResponse, response.data, response.status)
      : null) as Data,
    status: response?.status ?? -1,
    statusText: response?.statusText ?? '',
    headers: (name) =>
      response ? ((AxiosHeaders.from(response.headers as AxiosHeaders).get(name) as string) ?? null) : null,
  })
  return axios
    .request<unknown>({
      method: asked.method ?? 'GET',
      url: asked.url,
      params: asked.params,
      paramsSerializer: { serialize: queryText },
      headers: { ...asked.headers },
      data: change(asked.transformRequest ?? httpDefaults.transformRequest, asked.data),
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
