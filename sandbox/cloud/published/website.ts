/*
 * Answers the links that the app opens in a browser: news, campaigns, legal texts, the list of
 * linked services and shared workouts. Addresses under /public go through a chain in which a
 * campaign comes first, then a file on disk, and a general page that names the link comes last.
 * The first two give null when they have nothing, which hands the request on. The wording follows
 * the language of the request, except in the files, which are sent as they are.
 */
import { existsSync, readFileSync } from 'node:fs'
import { extname } from 'node:path'
import { parseDate } from '@/base/dates'
import { html, languageOf, page } from '@sandbox/cloud/pages/page'
import { write } from '@sandbox/cloud/pages/written'
import { Reply, type CloudRequest, type Slice } from '@sandbox/cloud/resource'
import { services } from '@sandbox/cloud/settings/outsideServices'
import { findNews } from './notices'
import { showSharedWorkout } from './sharedWorkout'

/** The pages to which the app leads in the phone's browser. */
export const website: Slice = {
  schema: '',
  resources: {
    'GET /app/info{part*}': showNews,
    'GET /public/{page*}': (request) => showCampaign(request) ?? showText(request) ?? showPlace(request),
    'GET /account/services/': showServices,
    'GET /portal{page*}': showPlace,
    'GET /store/{page*}': showPlace,
    'GET /1/orvanta/fb_shared_workouts/{id}': showSharedWorkout,
    'GET /1/orvanta/{page*}': showPlace,
  },
}

/**
 * Each entry holds English, French, Japanese and Chinese in this order, and a new one has to keep
 * to it.
 */
const texts = {
  news: ['News', 'Nouvelles', 'お知らせ', '最新消息'],
  services: [
    'Services that work with Orvanta',
    'Services compatibles avec Orvanta',
    'Orvantaと連携できるサービス',
    '可與 Orvanta 連結的服務',
  ],
  place: ['A page of the website', 'Une page du site web', 'ウェブサイトのページ', '網站頁面'],
  placeText: [
    'In a released app, this link leads to the page for',
    'Dans l’application publiée, ce lien mène à la page',
    '公開版のアプリでは、このリンクは次のページを開きます：',
    '在正式版 App 中，此連結會開啟：',
  ],
} as const

/**
 * `Last-Modified` comes from the first item, so this relies on `findNews` putting the newest
 * first. Without news the header is left out, as there is no date to take.
 */
function showNews(request: CloudRequest): Reply {
  const language = languageOf(request)
  const news = findNews(request, language)
  const dateOf = (text: string) => parseDate(text)!.setLocale(language).toLocaleString({ dateStyle: 'long' })
  return page({
    language,
    title: write(texts.news, language),
    content: html`${news.map(
      (one) => html`
        <div class="card">
          <time>${dateOf(one.publication_date)}</time>
          <h2>${one.title}</h2>
          <p>${one.content}</p>
        </div>
      `,
    )}`,
    isOpen: true,
    more: news.length ? { 'Last-Modified': parseDate(news[0].publication_date)!.toHTTP()! } : {},
  })
}

/**
 * A campaign is found when the rest of the path equals the banner's `url_sp` exactly; its page has
 * the banner's text as title and no content.
 */
function showCampaign(request: CloudRequest): Reply | null {
  const language = languageOf(request)
  const banner = request.cloud.published.banners.find((one) => one.url_sp === request.path.page)
  return banner ? page({ language, title: write(banner.content, language), content: html``, isOpen: true }) : null
}

const kinds: Readonly<Record<string, string>> = { '.html': 'text/html', '.css': 'text/css', '.js': 'text/javascript' }

/** The legal texts that come with the app are published here too, with their looks and scripts. */
function showText({ path: { page } }: CloudRequest): Reply | null {
  // Resolved from the place of this module, so the directory in which the process was started
  // doesn't matter.
  const file = new URL(`../../../resource/static-contents/${page}`, import.meta.url)
  // The pattern allows one file name directly inside the named folders:
  // "about-this-app/privacy_en-US.html" passes, while a name with ".." or a further slash doesn't.
  // It is tested before the disk is asked, and a failure gives null, so that `showPlace` answers.
  if (!/^(about-this-app|resources\/(css|js))\/[\w-]+\.\w+$/.test(page) || !existsSync(file)) return null
  return new Reply(readFileSync(file, 'utf8'), { 'Content-Type': `${kinds[extname(page)]}; charset=utf-8` })
}

/**
 * Takes the names from the table that linking uses too, so a service added there appears here as
 * well.
 */
function showServices(request: CloudRequest): Reply {
  const language = languageOf(request)
  const names = Object.values(services).map((name) => html`<h2>${name}</h2>`)
  return page({ language, title: write(texts.services, language), content: html`<div class="card">${names}</div>` })
}

/** Help, terms and stores are written elsewhere; here one sees at least that a link leads to the right place. */
function showPlace(request: CloudRequest): Reply {
  // What `page` holds depends on the route: "/portal{page*}" keeps the leading slash, as in
  // "/help", while "/store/{page*}" gives "ios" without one.
  const language = languageOf(request)
  return page({
    language,
    title: write(texts.place, language),
    content: html`<p>${write(texts.placeText, language)} <b>${request.path.page}</b></p>`,
    isOpen: true,
  })
}
