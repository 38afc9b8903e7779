import { request, type HttpRequest } from '@/base/http'
import { serveCloud } from './serveCloud'

/** The servers and a user who asks them, for tests. */
export async function serveUser({ hasPast = false, database = ':memory:' } = {}) {
  const served = await serveCloud(database)
  const user = served.cloud.addPerson('runner@example.com', 'long-way-up', { hasPast })
  const headers = { Authorization: `Bearer ${served.cloud.issueToken(user)}` }

  /** Gives the JSON of "GET /1/halcyx/~/workout_count/"; "~" stands for the user. */
  async function ask<Answer>(asked: string, data?: unknown, more: Partial<HttpRequest> = {}): Promise<Answer> {
    const [method, path] = asked.split(' ') as [HttpRequest['method'], string]
    const url = served.address + path.replace('~', `users/${user}`)
    const answer = await request<Answer>({ method, url, data, ...more, headers: { ...headers, ...more.headers } })
    return answer.data
  }
  return { ...served, user, ask }
}

/** How a refused request ends. */
export const refused = (status: number, code: string) => ({ status, data: { code } })
