import { listen } from './events'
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
  /** Gives it up, as if no answer had come in time. */
  readonly signal?: AbortSignal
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

const accepted = { Accept: 'application/json, text/plain, */*' }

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
export async function request<Data = unknown>(asked: HttpRequest): Promise<HttpAnswer<Data>> {
  const change = (transforms: readonly Transform[], data: unknown, status?: number) =>
    transforms.reduce((value, transform) => transform(value, status), data)
  const { method = 'GET', url, params = {}, data, timeout = 0, responseType = 'text', onUploadProgress, signal } = asked
  const body = change(asked.transformRequest ?? [writeJson], data)
  const query = queryText(params)
  // Unlike `fetch` it tells how far an upload has come.
  const call = new XMLHttpRequest()
  call.open(method, query ? `${url}${url.includes('?') ? '&' : '?'}${query}` : url)
  const headers = { ...accepted, ...(data !== undefined && { 'Content-Type': 'application/json' }), ...asked.headers }
  for (const [name, value] of Object.entries(headers)) call.setRequestHeader(name, value)
  Object.assign(call, { timeout, responseType })
  if (onUploadProgress) call.upload.onprogress = door(({ loaded, total }) => onUploadProgress(loaded, total))
  const stopListening = signal && listen(signal, 'abort', () => call.abort())
  await new Promise<unknown>((end) => {
    if (signal?.aborted) return end(null)
    call.onloadend = door(end)
    call.send(body as XMLHttpRequestBodyInit)
  })
  stopListening?.()

  const { status, statusText } = call
  const came = call.response as string | ArrayBuffer | null
  const answer: HttpAnswer<Data> = {
    data: (status ? change(asked.transformResponse ?? [readJson], came, status) : null) as Data,
    status: status || -1,
    statusText,
    size: typeof came === 'string' ? came.length : (came?.byteLength ?? 0),
    headers: (name) => call.getResponseHeader(name),
  }
  return status >= 200 && status < 300 ? answer : Promise.reject(answer)
}
