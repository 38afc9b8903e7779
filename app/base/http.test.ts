/*
 * Sends real requests to a small server on this machine, which returns the body it gets and names
 * the path and content type in its headers. One path answers 404 and another never answers, so
 * both kinds of failure can be tried.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { request } from './http'

const server = createServer((asked, response) => {
  const told = { 'X-Asked': asked.url, 'X-Type': asked.headers['content-type'] ?? 'none' }
  if (asked.url !== '/silent') asked.pipe(response.writeHead(asked.url === '/no' ? 404 : 200, told))
})
/**
 * Filled in by beforeAll, as port 0 lets the system choose a free one, so it can be read only
 * inside the tests.
 */
let address = ''

beforeAll(async () => {
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
})
afterAll(() => {
  // An open connection would keep the server alive after close().
  server.closeAllConnections()
  server.close()
})

test('lists repeat their name, absent parameters stay out, a record goes as JSON without null members', async () => {
  const answer = await request({
    method: 'POST',
    url: `${address}/echo`,
    params: { ids: ['a b', 'c&d'], from: '2017-05-01T09:30:00+09:00', none: null, zero: 0 },
    data: { name: 'Río', none: null, parts: [1, null, { none: null }] },
  })
  // Null stays out but 0 is sent, and the offset's plus becomes %2B because a bare plus reads as a
  // space.
  expect(answer.headers('x-asked')).toBe('/echo?ids=a+b&ids=c%26d&from=2017-05-01T09%3A30%3A00%2B09%3A00&zero=0')
  expect(answer.data).toEqual({ name: 'Río', parts: [1, null, {}] })
  expect(answer.headers('x-type')).toBe('application/json')
  expect((await request({ url: `${address}/echo` })).headers('x-type')).toBe('none')
})

test('a failure is an answer with its status and what the server said; without an answer the status is -1', async () => {
  // The server returns the sent record with its 404, which is where the code in data comes from.
  const refused = request({ method: 'POST', url: `${address}/no`, data: { code: 'not_found' } })
  await expect(refused).rejects.toMatchObject({ status: 404, data: { code: 'not_found' } })
  await expect(request({ url: `${address}/silent`, timeout: 30 })).rejects.toMatchObject({ status: -1, data: null })
  await expect(request({ url: 'http://127.0.0.1:1/' })).rejects.toMatchObject({ status: -1, data: null })
})
