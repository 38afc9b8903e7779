/*
 * Answers requests for news, notices and banners from the lists in `cloud.published`. Each answer
 * picks the entries meant for the caller, puts them in order where that matters, and copies them
 * with their texts in one language. The shared lists themselves stay as they are, because
 * `filter`, `toSorted` and `map` make new arrays.
 */
import { LocaleUtility, type LanguageCode } from '@/base/LocaleUtility'
import { readNumber, readPage, serverTime } from '@sandbox/cloud/asked'
import { write } from '@sandbox/cloud/pages/written'
import type { CloudRequest, Slice } from '@sandbox/cloud/resource'
import type { Banner, News, Notice } from './Published'

/** What the app shows of what the house has published. */
export const notices: Slice = {
  schema: '',
  resources: {
    'GET /1/halcyx/news/': (request) => ({ items: findNews(request, languageIn(request, 'language_id')) }),
    'GET /1/halcyx/users/{user}/notifications/': findNotices,
    'GET /1/halcyx/users/{user}/advertisements/': findBanners,
  },
}

/**
 * News names its language in `language_id`, the other two in `language`.
 */
const languageIn = ({ query }: CloudRequest, name = 'language'): LanguageCode =>
  LocaleUtility.getCompatibleLanguage(query.get(name))

/** The newest first; nothing that isn't out yet by the caller's clock, of which the day alone may be given. */
export function findNews(request: CloudRequest, language: LanguageCode) {
  const { query, now, cloud } = request
  // Dates are cut to the length of this text before comparing. With `now=2024-06-03` the news of
  // 09:00 that day is already out; with `2024-06-03 08:00:00` it isn't yet.
  const clock = query.get('now')?.replace(' ', 'T') ?? serverTime(now)
  // A missing number must not filter, but 0 must, hence `??` below and not `||`.
  const [importance, type] = [readNumber(request, 'importance'), readNumber(request, 'type')]
  const isMeant = (one: News) =>
    one.publication_date.slice(0, clock.length) <= clock &&
    (importance ?? one.importance) === one.importance &&
    (type ?? one.type) === one.type
  const [limit, offset] = readPage(request)
  const speak = (one: News) => ({ ...one, title: write(one.title, language), content: write(one.content, language) })
  // Paging has to follow sorting, or the pages would not join up. A negative limit means
  // everything from the offset on. Translating last spares the entries outside the page.
  return cloud.published.news
    .filter(isMeant)
    .toSorted((one, other) => other.publication_date.localeCompare(one.publication_date))
    .slice(offset, limit < 0 ? undefined : offset + limit)
    .map(speak)
}

function findNotices(request: CloudRequest) {
  const { address, cloud } = request
  const language = languageIn(request)
  // The stored path becomes a full address on the service that was asked.
  const speak = (one: Notice) => ({ ...one, value: write(one.value, language), url: address + one.url })
  return { items: cloud.published.notices.map(speak) }
}

function findBanners(request: CloudRequest) {
  const { query, cloud } = request
  const language = languageIn(request)
  // Both conditions must hold, and a banner that names neither would go to everybody.
  const isMeant = ({ product_name, orvapp_name }: Banner) =>
    (!product_name || product_name === query.get('product_name')) &&
    (!orvapp_name || orvapp_name === query.get('orvapp_name'))
  const speak = (one: Banner) => ({ ...one, content: write(one.content, language) })
  const items = cloud.published.banners
    .filter(isMeant)
    .toSorted(
      (one, other) => other.importance - one.importance || one.publication_date.localeCompare(other.publication_date),
    )
    .map(speak)
  return { items }
}
