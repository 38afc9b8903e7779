import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { request, type HttpAnswer } from '@/base/http'
import { Cloud } from './Cloud'

const cloud = new Cloud({ database: ':memory:' })
const server = createServer((asked, response) => {
  if (asked.url === '/silent') return
  if (asked.url!.startsWith('/echo')) return void asked.pipe(response.writeHead(200, { 'X-Asked': asked.url }))
  cloud.handle(asked, response)
})
let address = ''

beforeAll(async () => {
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
})
afterAll(() => {
  server.closeAllConnections()
  server.close()
  cloud.close()
})

test('the news reach the app', async () => {
  const { data, status } = await request<{ items: { title: string }[] }>({
    url: `${address}/1/halcyx/news/`,
    params: { limit: 1 },
  })
  expect([status, data.items.length, typeof data.items[0].title]).toEqual([200, 1, 'string'])
})

test('a failure is an answer with its status and what the server said; without an answer the status is -1', async () => {
  await expect(request({ url: `${address}/nowhere` })).rejects.toMatchObject({
    status: 404,
    data: { code: 'not_found' },
  })
  await expect(request({ url: `${address}/silent`, timeout: 30 })).rejects.toMatchObject({ status: -1, data: null })
  cloud.isReachable = false
  await expect(request({ url: `${address}/1/halcyx/news/` })).rejects.toMatchObject({ status: -1 })
  cloud.isReachable = true
})

test('lists repeat their name, absent parameters stay out, a record goes as JSON', async () => {
  const answer: HttpAnswer = await request({
    method: 'POST',
    url: `${address}/echo`,
    params: { ids: ['a b', 'c&d'], from: '2017-05-01T09:30:00+09:00', none: null, zero: 0 },
    data: { name: 'Río' },
  })
  expect(answer.headers('x-asked')).toBe('/echo?ids=a+b&ids=c%26d&from=2017-05-01T09%3A30%3A00%2B09%3A00&zero=0')
  expect(answer.data).toEqual({ name: 'Río' })
})
