import { DateTime, isoDay } from '@/base/dates'
import { WebComponentName as Name } from '@/domain/entity/error/WebComponentName'
import { ask, request } from '@/gateway/ask'
import { asUnit, transactionsOf } from '@/gateway/datastore/asUnit'
import { unitOf } from '@/gateway/datastore/turns'
import type { WebComponentServiceImplement } from '@/gateway/web/WebComponentServiceImplement'
import { operation } from './operation'
import type { WebManagerAccess } from './WebManagerAccess'

type NewsSearch = [
  languageId: string | null,
  countryCode: string | null,
  now: string | null,
  importance: number | null,
  type: number | null,
  limit: number | null,
  offset: number | null,
]

async function findNewestDate(
  web: WebComponentServiceImplement,
  language: string | null,
  country: string | null,
): Promise<DateTime | null> {
  const today = isoDay(DateTime.now())
  const asked: NewsSearch = [language, country, today, null, null, 1, 0]
  const news = await request(Name.GET_NEWS, web.getNews, ...asked).catch(() => [])
  // One without an offset is in the phone's own time.
  const date = DateTime.fromISO(news[0]?.publication_date ?? '')
  return date.isValid ? date : null
}

/** What the servers have to say, to everybody or to the user. */
export const newsRequests = (manager: WebManagerAccess, web: WebComponentServiceImplement) => ({
  /** For everybody, signed in or not. The newest come first; `now` is the caller's clock. */
  getNews: operation((...asked: NewsSearch) => {
    return request(Name.GET_NEWS, web.getNews, ...asked)
  }),
  getNotifications: manager.plain(Name.GET_NOTIFICATIONS, web.getNotifications),
  getAdvertisements: manager.plain(Name.GET_ADVERTISEMENTS, web.getAdvertisements),

  /** Answers whether there is news that the user hasn't seen. Without an answer of the web there is none since. */
  verifyPortalNotificationModified: operation(
    async (userId: string, language: string | null, country: string | null) => {
      const datastore = manager.datastoreComponent
      const known = await ask(datastore.getLastPortalCheckDatetime, userId)
      const newest = await findNewestDate(web, language, country)
      if (!known || !newest || newest <= known) return !(await ask(datastore.getPortalNotificationChecked, userId))
      const own = unitOf(datastore)
      const note = async () => {
        await ask(own.setLastPortalCheckDatetime, userId, newest)
        await ask(own.setPortalNotificationChecked, userId, false)
        return true
      }
      return asUnit(transactionsOf(own), note, 'last')
    },
  ),

  applyPortalNotificationChecked: operation((userId: string) =>
    ask(manager.datastoreComponent.setPortalNotificationChecked, userId, true),
  ),
})
