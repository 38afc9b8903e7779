/*
 * Offers a user's account, app configuration and custom settings, and the notices, banners and
 * news that are published. Most members come from `web.operation`, which takes two functions: one
 * sends the request with the user's values first, the other turns the answer into a data object.
 * The name tables pair a member with its name on the server and drive both reading and writing.
 * `getNews` and `getPageModifiedDatetime` need no user, so they hand their request, reader and
 * callbacks to `web.call` themselves. No state is kept here apart from the `web` frame that is
 * passed in.
 */
import { DateTime } from '@/base/dates'
import { AccountInformationData } from '@/domain/entity/account/AccountInformationData'
import { ApplicationConfigData } from '@/domain/entity/account/ApplicationConfigData'
import { NotificationInformationData } from '@/domain/entity/account/NotificationInformationData'
import { AdvertisementInformationData } from '@/gateway/web/AdvertisementInformationData'
import {
  AccountApi,
  AdvertisementsApi,
  ApplicationconfigApi,
  CustomsettingsApi,
  NewsApi,
  NotificationsApi,
} from '@/gateway/web/client/orvantaApi'
import { CustomSettingInformationData } from '@/gateway/web/CustomSettingInformationData'
import { date, listOf, readMembers, writeMembers, type Entry, type EntryList } from '@/gateway/web/members'
import { NewsInformationData } from '@/gateway/web/NewsInformationData'
import { clockText } from '@/gateway/web/values'
import { nothing, type Failure, type Success, type User, type WebComponentFrame } from '@/gateway/web/WebComponentFrame'

/**
 * Used in both directions. The tag is missing on purpose of the table's second use: `readConfig`
 * adds it for reading, while `setApplicationConfig` writes with this table alone, so a tag in the
 * record never gets into the body.
 */
const configNames = {
  language: 'language',
  timeZone: 'time_zone',
  weekdayId: 'weekday_id',
  temperatureId: 'temperature_id',
  pressureId: 'pressure_id',
}
/**
 * `notificationId` and `language` are not listed, because `getNotifications` fills them in after
 * reading.
 */
const noticeNames = {
  value: 'value',
  url: 'url',
  importance: 'importance',
  forceUpdateFlag: 'force_update_flag',
  productName: 'product_name',
  upperFWVersion: 'upper_fw_version',
  lowerFWVersion: 'lower_fw_version',
  uploadOS: 'upload_os',
  upperUploaderVersion: 'upper_ul_version',
  lowerUploaderVersion: 'lower_ul_version',
}
const bannerNames = {
  id: 'id',
  content: 'content',
  webURL: 'url_web',
  spURL: 'url_sp',
  importance: 'importance',
  productName: 'product_name',
  forceFlag: 'force_flag',
}
/**
 * The names are the same on both sides, so the table only settles which members are taken.
 * `publication_date` has no date reader and is passed on as the text it came as.
 */
const newsNames = {
  id: 'id',
  content: 'content',
  title: 'title',
  url: 'url',
  importance: 'importance',
  type: 'type',
  publication_date: 'publication_date',
}
/**
 * The tag is read along with the value, because `deleteCustomSettings` wants it as its `ifMatch`.
 */
const settingNames = { key1: 'key1', key2: 'key2', key3: 'key3', client: 'client', value: 'value', etag: 'etag' }

/**
 * A plain string copies the member of that name; `date(...)` also turns its text into a
 * `DateTime`.
 */
const readAccount = (answer: Entry) =>
  readMembers(new AccountInformationData(), answer, {
    country: 'country_code',
    preInfoDatetime: date('pre_info_datetime'),
    lastLoginDatetime: date('last_login_datetime'),
    etag: 'etag',
  })
const readConfig = (answer: Entry) => readMembers(new ApplicationConfigData(), answer, { ...configNames, etag: 'etag' })
/**
 * With null as the last argument, a member that the answer lacks becomes null: a banner without
 * `url_web` gets `webURL: null`.
 */
const readBanner = (entry: Entry) => readMembers(new AdvertisementInformationData(), entry, bannerNames, null)
const readNews = (entry: Entry) => readMembers(new NewsInformationData(), entry, newsNames)
const readSetting = (entry: Entry) => readMembers(new CustomSettingInformationData(), entry, settingNames)

/**
 * The move to UTC has to come before the text is made, since the Z claims that the clock shows
 * UTC. 09:00 at +09:00 becomes 00:00 and then gets its Z. No date gives null rather than a text.
 */
const universalText = (date: DateTime | null | undefined) => (date ? `${clockText(date.toUTC())}Z` : null)

/** Whom a campaign is for. */
type Audience = [
  language: string | null,
  country: string | null,
  productName: string | null,
  fwVersion: string | null,
  os: string | null,
  osVersion: string | null,
  orvappName: string | null,
  orvappVersion: string | null,
  targetOnly: boolean | null,
]

/** What the service keeps for a user, and what it has to tell. */
export const settingsOperations = (web: WebComponentFrame) => ({
  getAccount: web.operation((user: User) => web.orvanta(AccountApi).usersUserIdAccountGet(...user), readAccount),

  /** This and the next one overwrite whatever is there. */
  setAccount: web.operation(
    (user: User, { country, preInfoDatetime, lastLoginDatetime }: AccountInformationData) =>
      web.orvanta(AccountApi).usersUserIdAccountPut(...user, null, {
        country_code: country,
        pre_info_datetime: universalText(preInfoDatetime),
        last_login_datetime: universalText(lastLoginDatetime),
      }),
    readAccount,
  ),

  getApplicationConfig: web.operation(
    (user: User) => web.orvanta(ApplicationconfigApi).usersUserIdApplicationConfigGet(...user),
    readConfig,
  ),

  setApplicationConfig: web.operation(
    (user: User, config: ApplicationConfigData) =>
      web
        .orvanta(ApplicationconfigApi)
        .usersUserIdApplicationConfigPut(...user, null, writeMembers(config, configNames)),
    readConfig,
  ),

  getNotifications: web.operation(
    (user: User, language: string | null, targetOnly: boolean | null) =>
      web.orvanta(NotificationsApi).getNotifications(...user, language, targetOnly),
    ({ items }: EntryList, language) =>
      items.map((entry) => {
        const notice = readMembers(new NotificationInformationData(), entry, noticeNames, null)
        // The language is the one that was asked for: a reader gets the arguments of the call
        // after the answer, without the user. Every notice gets the id 0, so the id can't tell two
        // of them apart.
        return Object.assign(notice, { notificationId: 0, language })
      }),
  ),

  getAdvertisements: web.operation(
    (user: User, ...audience: Audience) => web.orvanta(AdvertisementsApi).getAdvertisements(...user, ...audience),
    listOf(readBanner),
  ),

  /** For everybody, signed in or not. `now` is the caller's clock, or its day alone. */
  getNews: (
    languageId: string | null,
    countryCode: string | null,
    now: string | null,
    importance: number | null,
    type: number | null,
    limit: number | null,
    offset: number | null,
    successCallback: Success<NewsInformationData[]>,
    errorCallback: Failure,
  ): void => {
    // Nothing is sent yet. `web.call` gets the function and starts the request itself, so that
    // both outcomes end in the callbacks.
    const ask = () => web.orvanta(NewsApi).getNews(languageId, countryCode, now, importance, type, limit, offset)
    web.call(ask, listOf(readNews), successCallback, web.createErrorCallback(errorCallback))
  },

  /** Without any key it finds them all. */
  getCustomSettings: web.operation(
    (user: User, key1: string | null, key2: string | null, key3: string | null, client: string | null) =>
      web.orvanta(CustomsettingsApi).getCustomSettings(...user, key1, key2, key3, client),
    listOf(readSetting),
  ),

  setCustomSettings: web.operation(
    (user: User, key1: string, key2: string | null, key3: string | null, client: string | null, value: string) =>
      web.orvanta(CustomsettingsApi).putCustomSettings(...user, key1, { value }, key2, key3, client),
    readSetting,
  ),

  /** Only the one that has all three keys. */
  deleteCustomSettings: web.operation(
    (
      user: User,
      key1: string,
      ifMatch: string | null,
      key2: string | null,
      key3: string | null,
      client: string | null,
    ) => web.orvanta(CustomsettingsApi).deleteCustomSettings(...user, key1, ifMatch, key2, key3, client),
    nothing,
  ),

  /** When a page of any site last changed; null for one that hasn't since then, or doesn't tell. */
  getPageModifiedDatetime: (
    url: string,
    datetime: DateTime | null,
    successCallback: Success<DateTime | null>,
  ): void => {
    const ask = async () => {
      // Without a date this stays undefined, and the header is then left out altogether, which
      // makes the question unconditional.
      const since = datetime?.toHTTP()
      // HEAD fetches the headers without the page itself, which is enough to learn the date.
      const answer = await web.http({ method: 'HEAD', url, headers: since ? { 'If-Modified-Since': since } : {} })
      // Only a 200 with a `Last-Modified` header can yield a date. By default `fromHTTP` doesn't
      // throw on a text it can't parse but returns an invalid `DateTime`, so the one check of
      // `isValid` below covers another status, a missing header and a malformed date.
      const changed = DateTime.fromHTTP((answer.status === 200 && answer.headers('Last-Modified')) || '')
      // An answer to HEAD has no body, so the date takes the place of `data`, which is what the
      // reader below receives.
      return { ...answer, data: changed.isValid ? changed : null }
    }
    // A failure is reported through `successCallback` as null, so a caller can't tell an
    // unreachable page from an unchanged one.
    web.call(
      ask,
      (changed: DateTime | null) => changed,
      successCallback,
      () => successCallback(null),
    )
  },
})
