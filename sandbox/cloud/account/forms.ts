import { randomBytes } from 'node:crypto'
import type { LanguageCode } from '@/base/LocaleUtility'
import { html, languageOf, page, type Markup } from '@sandbox/cloud/pages/page'
import type { CloudRequest, Reply } from '@sandbox/cloud/resource'
import { fingerprint } from './secrets'
import { textsIn, type TextName } from './texts'

export interface Form {
  readonly title: TextName
  readonly problem?: TextName | null
  readonly language?: LanguageCode
  /** Given the proof that each form on the page must carry. */
  readonly content: (text: (name: TextName) => string, proof: Markup) => Markup
}

/** The browser's own secret: the one of its session once somebody has signed in. */
export const readVisitor = ({ headers }: CloudRequest): string | null =>
  /(?:^|; )account=([\w-]+)/.exec(headers.cookie ?? '')?.[1] ?? null

export function writeVisitor({ address }: CloudRequest, secret: string): { 'Set-Cookie': string } {
  const path = `${new URL(address).pathname.replace(/\/$/, '')}/account/`
  return { 'Set-Cookie': `account=${secret}; Path=${path}; HttpOnly; SameSite=Lax` }
}

const proofOf = (visitor: string): string => fingerprint(`form of ${visitor}`)

/** A page whose forms no other site can send in the visitor's name. */
export function formPage(
  request: CloudRequest,
  { title, problem, content, language = languageOf(request) }: Form,
): Reply {
  const visitor = readVisitor(request) ?? randomBytes(32).toString('base64url')
  const text = textsIn(language)
  const proof = html`<input type="hidden" name="proof" value="${proofOf(visitor)}" />`
  return page({
    language,
    title: text(title),
    content: html`${!!problem && html`<p class="problem" role="alert">${text(problem)}</p>`}${content(text, proof)}`,
    more: writeVisitor(request, visitor),
  })
}

/** What a form has brought; null when it wasn't the visitor's own. */
export function readForm(request: CloudRequest): ((name: string) => string) | null {
  const form = new URLSearchParams(request.body.toString())
  const visitor = readVisitor(request)
  return visitor && form.get('proof') === proofOf(visitor) ? (name) => form.get(name) ?? '' : null
}

/** The same query for another page, so that the way back to the app isn't lost on the way; null leaves a member out. */
export function linkTo(
  { address, query }: CloudRequest,
  path: string,
  changes: Readonly<Record<string, string | null>> = {},
): string {
  const changed = new URLSearchParams(query)
  for (const [name, value] of Object.entries(changes)) {
    if (value === null) changed.delete(name)
    else changed.set(name, value)
  }
  return `${address}${path}?${changed}`
}

export const mailField = (text: (name: TextName) => string, value: string): Markup =>
  html`<label
    >${text('mailAddress')}
    <input name="mail" type="email" autocomplete="username" required value="${value}" />
  </label>`

export const passwordField = (text: (name: TextName) => string, kind: 'password' | 'newPassword'): Markup =>
  html`<label
    >${text(kind)}
    <input
      name="password"
      type="password"
      autocomplete="${kind === 'password' ? 'current-password' : 'new-password'}"
      required
    />
  </label>`

/** Tells the browser whose password is meant where nobody types an address. */
export const knownAddress = (value: string): Markup =>
  html`<input type="email" autocomplete="username" value="${value}" hidden />`

/** The rule of the app, which asks for the password again before somebody leaves the service. */
export const isGoodPassword = (password: string, mailAddress: string): boolean =>
  /^[\w!#$%&*+=?@-]{8,60}$/.test(password) && password !== mailAddress
