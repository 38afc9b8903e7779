import { DateTime, isoDay } from '@/base/dates'
import { WebComponentName as Name } from '@/domain/entity/error/WebComponentName'
import { ask } from '@/gateway/ask'
import { asUnit, transactionsOf } from '@/gateway/datastore/asUnit'
import { operation, request } from './operation'
import { WebManagerAccount } from './WebManagerAccount'

type NewsSearch = [
  languageId: string | null,
  countryCode: string | null,
  now: string | null,
  importance: number | null,
  type: number | null,
  limit: number | null,
  offset: number | null,
]

/** What the servers have to say, to everybody or to the user. */
export class WebManagerNews extends WebManagerAccount {
  /** For everybody, signed in or not. The newest come first; `now` is the caller's clock. */
  readonly getNews = operation((...asked: NewsSearch) => {
    const web = this.webComponentService
    return request(Name.GET_NEWS, web.getNews.bind(web), ...asked)
  })
  readonly getNotifications = this.plain(Name.GET_NOTIFICATIONS, this.webComponentService.getNotifications)
  readonly getAdvertisements = this.plain(Name.GET_ADVERTISEMENTS, this.webComponentService.getAdvertisements)

  /** Answers whether there is news that the user hasn't seen. Without an answer of the web there is none since. */
  readonly verifyPortalNotificationModified = operation(
    async (userId: string, language: string | null, country: string | null) => {
      const datastore = this.datastoreComponent
      const known = await ask(datastore.getLastPortalCheckDatetime, userId)
      const newest = await this.findNewestDate(language, country)
      if (!known || !newest || newest <= known) return !(await ask(datastore.getPortalNotificationChecked, userId))
      const note = async () => {
        await ask(datastore.setLastPortalCheckDatetime, userId, newest)
        await ask(datastore.setPortalNotificationChecked, userId, false)
        return true
      }
      return asUnit(transactionsOf(datastore), note, 'last')
    },
  )

  readonly applyPortalNotificationChecked = operation((userId: string) =>
    ask(this.datastoreComponent.setPortalNotificationChecked, userId, true),
  )

  private async findNewestDate(language: string | null, country: string | null): Promise<DateTime | null> {
    const today = isoDay(DateTime.now())
    const web = this.webComponentService
    const asked: NewsSearch = [language, country, today, null, null, 1, 0]
    const news = await request(Name.GET_NEWS, web.getNews.bind(web), ...asked).catch(() => [])
    // One without an offset is in the phone's own time.
    const date = DateTime.fromISO(news[0]?.publication_date ?? '')
    return date.isValid ? date : null
  }
}
