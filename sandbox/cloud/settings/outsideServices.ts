/*
 * Links a user's account with outside fitness services and plays the consent page of those
 * services itself. The app reads the list, opens a service's `authorization_url` in a browser, and
 * gets a code back through the return address if the user agrees. It then sends this code in a
 * PUT, which redeems it and stores the link. Later PUTs without a code change the flags alone. The
 * tag of a link changes with each write and guards both changing and removing it.
 */
import { ServerSettings } from '@/base/ServerSettings'
import { issueSecret, useSecret } from '@sandbox/cloud/account/secrets'
import { checkTag, isFlag, isText, newTag, readFields, serverTime, type Rules } from '@sandbox/cloud/asked'
import { html, languageOf, page, redirect } from '@sandbox/cloud/pages/page'
import { write } from '@sandbox/cloud/pages/written'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { CloudRequest, Reply, Slice } from '@sandbox/cloud/resource'

/** Fitness services of other houses that take copies of workouts, by the numbers that the app knows them by. */
export const services: Readonly<Record<string, string>> = {
  0: 'MapMyFitness',
  1: 'Runkeeper',
  2: 'Strava',
  5: 'TrainingPeaks',
}

/** The shell listens for this return beside that from the log-in. */
const returnAddress = ServerSettings.CommonPF.REDIRECT_URI.replace('login', 'link')

/** What the app sends to link a service, or to change how it is linked. */
interface Change {
  /**
   * Needed for the first link and for linking anew; it is redeemed in `changeLink` and not stored.
   */
  readonly authorization_code: string
  readonly upload_sync_flag: boolean
  readonly share_sync_flag: boolean
  readonly map_sync_flag: boolean
}
const rules: Rules<Change> = {
  authorization_code: isText,
  upload_sync_flag: isFlag,
  share_sync_flag: isFlag,
  map_sync_flag: isFlag,
}

interface Link {
  readonly service: number
  /**
   * The time of the first link; linking again keeps it, removing the link loses it.
   */
  readonly since: string
  /**
   * The flags as JSON text, such as {"upload_sync_flag":true}.
   */
  readonly flags: string
  readonly etag: string
}

/**
 * The two /outside/ routes have no {user} in their path, because the browser that opens them isn't
 * logged in as the app is. Agreeing issues a code with the service as its owner, which
 * `changeLink` compares later.
 */
export const outsideServices: Slice = {
  schema: `
    CREATE TABLE link (
      user TEXT NOT NULL, service INTEGER NOT NULL, since TEXT NOT NULL, flags TEXT NOT NULL, etag TEXT NOT NULL,
      PRIMARY KEY (user, service)
    ) WITHOUT ROWID;
  `,
  resources: {
    'GET /1/halcyx/users/{user}/external_cooperations/': findLinks,
    'PUT /1/halcyx/users/{user}/external_cooperations/{service}/': changeLink,
    'DELETE /1/halcyx/users/{user}/external_cooperations/{service}/': removeLink,
    'GET /outside/{service}/': askForConsent,
    'POST /outside/{service}/': (request) =>
      redirect(addressOfReturn(request, { code: issueSecret(request, 'link', request.path.service, 60) })),
  },
}

/**
 * The service comes as text from the path or from the keys of `services`; the INTEGER column makes
 * SQLite compare "2" as the number 2.
 */
const findLink = ({ database, path }: CloudRequest, service: string): Link | undefined =>
  database.prepare<unknown[], Link>('SELECT * FROM link WHERE user = ? AND service = ?').get(path.user, service)

function findLinks(request: CloudRequest) {
  // Goes through the known services rather than the stored links, so that the app also gets the
  // address for linking those that have none yet; their setting is null.
  const items = Object.keys(services).map((service) => {
    const link = findLink(request, service)
    return {
      service_id: Number(service),
      authorization_url: `${request.address}/outside/${service}/?client=orvanta`,
      cooperation_setting: link
        ? { ...describe(link), sync_status: 0, last_sync_datetime: link.since, error_items: [] }
        : null,
    }
  })
  return { items }
}

const describe = (link: Link) => ({ etag: link.etag, ...(JSON.parse(link.flags) as object) })

/** A code of the other house links it anew; without one only the flags of a link change. */
function changeLink(request: CloudRequest) {
  const { database, path, now } = request
  const { authorization_code, ...flags } = readFields(request, rules)
  const link = findLink(request, path.service)
  // Comes before the code is redeemed, so a change based on an old version is refused without
  // using up the code.
  if (link) checkTag(request, link.etag)
  if (authorization_code) {
    const held = useSecret(request, 'link', authorization_code)
    // An unknown code gives no owner and fails here too. A code from the page of service 2 can't
    // link service 5.
    if (held?.owner !== path.service) throw new Refusal(401, 'authentication_error')
  } else if (!link) throw new Refusal(404, 'cooperation_setting_not_found')
  // Later flags win and the others stay: a stored upload flag and a sent map flag give both. This
  // counts on `readFields` leaving out what wasn't sent.
  const next = { ...(link && (JSON.parse(link.flags) as object)), ...flags }
  database
    .prepare('INSERT OR REPLACE INTO link VALUES (?, ?, ?, ?, ?)')
    .run(path.user, path.service, link?.since ?? serverTime(now), JSON.stringify(next), newTag())
  return describe(findLink(request, path.service)!)
}

/**
 * Removing a link that doesn't exist passes quietly; the tag matters only if there is one.
 */
function removeLink(request: CloudRequest) {
  const { database, path } = request
  const link = findLink(request, path.service)
  if (link) checkTag(request, link.etag)
  database.prepare('DELETE FROM link WHERE user = ? AND service = ?').run(path.user, path.service)
}

/**
 * "{service}" is plain text here and is filled in by `askForConsent`. As `replace` with a string
 * changes the first match alone, a text may contain it once.
 */
const consent = {
  title: [
    'Connect Orvanta with {service}?',
    'Relier Orvanta et {service}?',
    'Orvantaと{service}を連携しますか？',
    '要連結 Orvanta 與 {service} 嗎？',
  ],
  text: [
    'New workouts will be copied to your account there. This page stands in for the real one of {service}.',
    'Vos nouveaux entraînements y seront copiés. Cette page remplace la vraie page de {service}.',
    '新しいワークアウトが連携先のアカウントにコピーされます。これは{service}の実際のページの代わりです。',
    '新的訓練會複製到您在該服務的帳號。此頁面代替 {service} 的真實頁面。',
  ],
  agree: ['Connect', 'Relier', '連携する', '連結'],
  refuse: ['Not now', 'Pas maintenant', '今はしない', '暫時不要'],
} as const

function askForConsent(request: CloudRequest): Reply {
  // Asks for own keys, since a path such as "constructor" would otherwise find something
  // inherited.
  if (!Object.hasOwn(services, request.path.service)) throw new Refusal(404, 'not_found')
  const language = languageOf(request)
  const text = (name: keyof typeof consent) =>
    write(consent[name], language).replace('{service}', services[request.path.service])
  return page({
    language,
    title: text('title'),
    content: html`
      <p>${text('text')}</p>
      <form method="post"><button>${text('agree')}</button></form>
      <nav><a href="${addressOfReturn(request, { error: 'access_denied' })}">${text('refuse')}</a></nav>
    `,
  })
}

/** With the state as the app has sent it, by which it knows its own attempt again. */
const addressOfReturn = ({ query }: CloudRequest, result: Readonly<Record<string, string>>): string =>
  `${returnAddress}?${new URLSearchParams({ ...result, state: query.get('state') ?? '' })}`
