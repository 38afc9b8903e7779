import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import type { OutgoingHttpHeaders } from 'node:http'
import { LocaleUtility, type LanguageCode } from '@/base/LocaleUtility'
import { escapeMarkup } from '@/base/markup'
import { Reply, type CloudRequest } from '@sandbox/cloud/resource'

/** Markup in which every filled-in value has become harmless. */
export class Markup {
  constructor(readonly text: string) {}
}
type Value = Markup | string | false | readonly Markup[]

const written = (value: Value): string => {
  if (value === false) return ''
  if (value instanceof Markup) return value.text
  return typeof value === 'string' ? escapeMarkup(value) : value.map(written).join('')
}

export const html = (parts: TemplateStringsArray, ...values: Value[]): Markup =>
  new Markup(parts.reduce((text, part, index) => text + written(values[index - 1]) + part))

/** The pages look like the app that leads to them. */
const look = ['../../../app/ui/shared/theme.css', './page.css']
  .map((file) => readFileSync(new URL(file, import.meta.url), 'utf8'))
  .join('')
const ownLook = `'sha256-${createHash('sha256').update(look).digest('base64')}'`

/** Nobody keeps these pages or learns their addresses, and no script runs in them. */
const headers = {
  'Content-Type': 'text/html; charset=utf-8',
  'Cache-Control': 'no-store',
  'Referrer-Policy': 'no-referrer',
  'X-Content-Type-Options': 'nosniff',
}

interface PageSettings {
  readonly language: LanguageCode
  readonly title: string
  readonly content: Markup
  readonly status?: number
  /** Whether the phone may show it in a frame of its own; never where somebody enters a password. */
  readonly isOpen?: boolean
  readonly more?: OutgoingHttpHeaders
}

export function page({ language, title, content, status, isOpen = false, more }: PageSettings): Reply {
  const text = html`<!doctype html>
    <html lang="${language}">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width" />
        <title>${title} · Orvanta</title>
        <link rel="icon" href="data:," />
        <style>${new Markup(look)}</style>
      </head>
      <body>
        <header>Orvanta</header>
        <main>
          <h1>${title}</h1>
          ${content}
        </main>
      </body>
    </html>`
  const frames = isOpen ? `'self'` : `'none'`
  const policy = `default-src 'none'; img-src data:; style-src ${ownLook}; frame-ancestors ${frames}; base-uri 'none'`
  return new Reply(text.text, { ...headers, 'Content-Security-Policy': policy, ...more }, status)
}

export const redirect = (address: string, more: OutgoingHttpHeaders = {}): Reply =>
  new Reply('', { ...headers, Location: address, ...more }, 303)

/** The app says which language it speaks; else the browser does. */
export const languageOf = ({ query, headers: asked }: CloudRequest): LanguageCode =>
  LocaleUtility.getCompatibleLanguage(query.get('ui_locales') ?? asked['accept-language']?.split(/[,;]/)[0])
