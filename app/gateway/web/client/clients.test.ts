/*
 * Checks which request the generated clients hand over for a given call. All clients get the same
 * `http` function, which records the request in the shared `sent` array, so nothing goes over a
 * network. `write` turns a recorded request into one line of text that the table of cases compares
 * with the expected one. Two further tests look at the raw request, for settings of the caller and
 * for the bytes of a multipart body. `sent` has to be emptied before the calls of a test, or
 * requests of earlier tests would be compared too.
 */
import { expect, test } from 'vitest'
import type { HttpAnswer, HttpRequest } from '@/base/http'
import { AuthTokenApi } from './commonPFApi'
import {
  AccountApi,
  BikeworkoutApi,
  CustomsettingsApi,
  DevicedataworkoutsApi,
  MultisportsApi,
  NewsApi,
  OpenwaterswimworkoutApi,
  PulsesOriginalApi,
  RecordsApi,
} from './orvantaApi'

const sent: HttpRequest[] = []
/**
 * Records before it returns its promise, so a test can look at `sent` straight after the call as
 * long as the client gets here without waiting.
 */
const http = (asked: HttpRequest): Promise<HttpAnswer> => {
  sent.push(asked)
  return Promise.resolve({ data: null, status: 200, statusText: 'OK', size: 0, headers: () => null })
}

/** "PUT /path {query, headers and body}", without what is null. */
const write = ({ method, url, params, headers, data }: HttpRequest): string =>
  `${method} ${url} ${JSON.stringify({ ...params, ...headers, data }, (_, value: unknown) => value ?? undefined)}`

/**
 * In the order of the list methods, from `ids` to `settings`. The one value that isn't null is the
 * eighth, `workout_detail`, which shows that false is sent and not dropped like null.
 */
const parts = [null, null, null, null, null, null, null, false, null, null, null, null] as const
const filters = [null, null, null, null, null, null] as const

// Arguments go by position, and JSON keeps the order in which keys were added, so a row fails on a
// swapped argument as well as on a changed order of the query.
test.each<[reason: string, call: () => unknown, request: string]>([
  [
    'an empty tag is a tag',
    () => new BikeworkoutApi(http, '/1').putBikeWorkouts('me', 7, 'w', { rank: 0 }, ''),
    'PUT /1/users/7/bike/workouts/w/ {"Authorization":"me","If-Match":"","data":{"rank":0}}',
  ],
  [
    'a single medal has no slash behind it',
    () => new RecordsApi(http).deleteRecords('me', 'u', 'r', null),
    'DELETE /users/u/records/r {"Authorization":"me"}',
  ],
  [
    'lists take the detail of the track first',
    () => new BikeworkoutApi(http).getBikeWorkouts('me', 'u', ...parts, 1, 2, ...filters),
    'GET /users/u/bike/workouts/ {"workout_detail":false,"gps_detail":1,"graph_detail":2,"Authorization":"me"}',
  ],
  [
    'but that of the graph first in open water',
    () => new OpenwaterswimworkoutApi(http).getOpenWaterSwimWorkouts('me', 'u', ...parts, 1, 2, ...filters),
    'GET /users/u/open_water_swim/workouts/ {"workout_detail":false,"graph_detail":1,"gps_detail":2,"Authorization":"me"}',
  ],
  [
    'and for the legs of a session',
    () => new MultisportsApi(http).getMultisportsRunWorkouts('me', 'u', ...parts, 1, 2, ...filters),
    'GET /users/u/multisports_run/workouts/ {"workout_detail":false,"graph_detail":1,"gps_detail":2,"Authorization":"me"}',
  ],
  [
    'a session has neither laps nor a graph',
    () => {
      // Takes the first eight of the twelve, up to `workout_detail`, because the list of sessions
      // goes on with `gps`, `settings` and `gps_detail` instead of `laps` and `graph`.
      const [ids, from, to, limit, offset, orderType, order, detail] = parts
      const usual = [ids, from, to, limit, offset, orderType, order, detail] as const
      return new MultisportsApi(http).getMultisportsWorkouts('me', 'u', ...usual, true, false, 1, ...filters)
    },
    'GET /users/u/multisports/workouts/ {"workout_detail":false,"gps":true,"settings":false,"gps_detail":1,"Authorization":"me"}',
  ],
  [
    'accounts take the tag before the body',
    () => new AccountApi(http).usersUserIdAccountPut('me', 'u', 'tag', {}),
    'PUT /users/u/account/ {"Authorization":"me","If-Match":"tag","data":{}}',
  ],
  [
    'a setting comes between its keys',
    () => new CustomsettingsApi(http).putCustomSettings('me', 'u', 'a', { value: 'v' }, 'b', 'c', ''),
    'PUT /users/u/custom_settings/ {"key1":"a","key2":"b","key3":"c","client":"","Authorization":"me","data":{"value":"v"}}',
  ],
  [
    'watch data take the user first',
    () => new DevicedataworkoutsApi(http).usersUserIdDevicedataWorkoutsPost('u', 'me', {}),
    'POST /users/u/devicedata/workouts/ {"Authorization":"me","data":{}}',
  ],
  [
    'news are for everybody',
    () => new NewsApi(http).getNews('en', 'JP', null, 0, null, 1, 0),
    'GET /news/ {"language_id":"en","country_code":"JP","importance":0,"limit":1,"offset":0}',
  ],
  [
    'a code from outside brings no fields of its own, and the address stays as it is',
    () => new AuthTokenApi(http).getAuthTokenWithCode('id', 'key', 'a+b/c=&grant_type=x', 'orvanta://login'),
    'POST /oauth2/auth/token/ {"Authorization":"Basic aWQ6a2V5","Content-Type":"application/x-www-form-urlencoded",' +
      '"data":"grant_type=authorization_code&code=a+b/c=%26grant_type=x&redirect_uri=orvanta://login"}',
  ],
  [
    'a password may hold anything',
    () => new AuthTokenApi(http).getAuthTokenWithPassword('id', 'key', 'a+b@c.example', "p&q=%é !'"),
    'POST /oauth2/auth/token/ {"subject":"user","Authorization":"Basic aWQ6a2V5","Content-Type":' +
      '"application/x-www-form-urlencoded",' +
      `"data":"grant_type=password&username=a%2Bb%40c.example&password=p%26q%3D%25%C3%A9%20!'"}`,
  ],
])('%s', (_, call, request) => {
  // Empties the array in place, since `http` holds on to this same array.
  sent.length = 0
  void call()
  expect(sent.map(write)).toEqual([request])
})

// The headers of the caller replace the whole set and aren't merged: `Authorization` is gone and
// `Own` alone remains. The query still comes from the arguments.
test('settings of the caller take the place of the request’s', () => {
  sent.length = 0
  void new RecordsApi(http).getRecords('me', 'u', null, null, 2, { timeout: 5, headers: { Own: '1' } })
  expect(sent[0]).toMatchObject({ timeout: 5, params: { order_type: 2 } })
  expect(sent[0].headers).toEqual({ Own: '1' })
})

test('pulses go as they were recorded, between boundaries of their own', () => {
  sent.length = 0
  // 13, 10, 45, 45 is a line break with two hyphens, just how a boundary line begins, and 0 and
  // 255 would suffer if the data were treated as text.
  const recorded = Uint8Array.of(13, 10, 45, 45, 0, 255)
  const api = new PulsesOriginalApi(http)
  for (let time = 0; time < 2; time++) void api.postPulses('me', 'u', { product: { name: null } }, recorded.buffer)
  const [one, other] = sent.map(({ headers, data }) => {
    // latin1 makes one character of one byte, so 255 can be compared as `\xff`.
    const boundary = headers!['Content-Type'].split('boundary=')[1]
    return { boundary, text: Buffer.from(data as Uint8Array).toString('latin1') }
  })
  expect(one.boundary).not.toBe(other.boundary)
  const { boundary, text } = one
  // Cutting at the boundary must give four pieces: nothing before the first, the description, the
  // recording, and the two hyphens that close the body.
  expect(text.split(`--${boundary}`)).toEqual([
    '',
    '\r\nContent-Disposition: form-data; name="meta"\r\nContent-Type: application/json; charset=utf-8\r\n\r\n' +
      '{"product":{"name":null}}\r\n',
    '\r\nContent-Disposition: form-data; name="binary"\r\nContent-Type: application/octet-stream\r\n' +
      'Content-Transfer-Encoding: binary\r\n\r\n\r\n--\0\xff\r\n',
    '--\r\n',
  ])
})
