import { afterAll, beforeAll, expect, test } from 'vitest'
import { request } from '@/base/http'
import { Refusal } from './Refusal'
import { serveCloud } from './serveCloud'

let served: Awaited<ReturnType<typeof serveCloud>>
beforeAll(async () => void (served = await serveCloud()))
afterAll(() => served.stop())

const news = () => request({ url: `${served.address}/1/halcyx/news/` })

test('troubles on order strike once', async () => {
  const { cloud } = served
  cloud.faults.answer('GET /1/halcyx/news/', new Refusal(503, 'system_maintenance'))
  await expect(news()).rejects.toMatchObject({ status: 503, data: { code: 'system_maintenance' } })
  const held = cloud.faults.hold('/news/')
  const answer = news()
  await held.isReady
  held.release()
  expect((await answer).status).toBe(200)
  cloud.isReachable = false
  await expect(news()).rejects.toMatchObject({ status: -1 })
  cloud.isReachable = true
})
