/*
 * Signs people in to their account page, shows it, logs them out and deletes the account. A GET
 * turns a key from the app into a session, or finds the session through the browser's cookie, or
 * else asks for address and password. A POST passes the form's proof first, then logs out or
 * checks the password, which both signing in and deleting need. The session is a 'stay' secret:
 * the cookie holds it, and the secret table knows its owner and its end.
 */
import { LocaleUtility } from '@/base/LocaleUtility'
import { html, page, redirect } from '@sandbox/cloud/pages/page'
import type { CloudRequest, Reply, Slice } from '@sandbox/cloud/resource'
import { formPage, knownAddress, mailField, passwordField, readForm, readVisitor, writeVisitor } from './forms'
import { deletePerson, getPerson, signIn, type Person } from './people'
import { findSecret, issueSecret, useSecret } from './secrets'
import { textsIn, type TextName } from './texts'

/** Where people look after their account. The app brings them in with a key that works once. */
export const dashboard: Slice = {
  schema: '',
  resources: { 'GET /account/dashboard/': open, 'POST /account/dashboard/': act },
}

function open(request: CloudRequest): Reply {
  // The key goes before the cookie, so a fresh key replaces whoever was signed in. A spent or
  // expired one gives null, and the cookie decides.
  const known = useSecret(request, 'enter once', request.query.get('login_onetime_key'))
  if (known) return welcome(request, known.owner)
  const person = findVisitor(request)
  return person ? showAccount(request, person) : askWho(request)
}

function act(request: CloudRequest): Reply {
  const [person, field] = [findVisitor(request), readForm(request)]
  // The log-in form sends no act. An act without a person means that the session has ended since
  // the page was shown.
  if (!field || (field('act') && !person)) return askWho(request, 'tryAgain')
  if (field('act') === 'log out') {
    useSecret(request, 'stay', readVisitor(request))
    return askWho(request)
  }
  // Somebody signed in is checked by the address of the session, since the form's hidden address
  // has no name and isn't sent. Wrong passwords count towards the lock here too.
  const known = signIn(request, person?.email_address ?? field('mail').trim(), field('password'))
  if (typeof known === 'string') return person ? showAccount(request, person, known) : askWho(request, known)
  return person && field('act') === 'delete' ? remove(request, person) : welcome(request, known.id)
}

/** The page opens anew, so that no key stays in its address and no password in its history. */
function welcome(request: CloudRequest, owner: string): Reply {
  const home = `${request.address}/account/dashboard/`
  // 1800 seconds make half an hour from now. Looking at the page doesn't prolong it; only another
  // welcome issues a new secret.
  return redirect(home, writeVisitor(request, issueSecret(request, 'stay', owner, 1800)))
}

function findVisitor(request: CloudRequest): Person | null {
  const held = findSecret(request, 'stay', readVisitor(request))
  return held && getPerson(request.database, held.owner)
}

const languageOf = ({ profile }: Person) =>
  LocaleUtility.getCompatibleLanguage((JSON.parse(profile) as { language?: string }).language)

const askWho = (request: CloudRequest, problem?: TextName): Reply =>
  formPage(request, {
    title: 'logIn',
    problem,
    content: (text, proof) => html`
      <form method="post">
        ${proof}
        <div class="card">${mailField(text, '')}${passwordField(text, 'password')}</div>
        <button>${text('logIn')}</button>
      </form>
      <nav><a href="${request.address}/account/resetPassword/">${text('forgotten')}</a></nav>
    `,
  })

const showAccount = (request: CloudRequest, person: Person, problem?: TextName): Reply =>
  formPage(request, {
    title: 'account',
    problem,
    language: languageOf(person),
    content: (text, proof) => html`
      <div class="card">
        <h2>${person.email_address}</h2>
        <p><a href="${request.address}/account/resetPassword/">${text('resetPassword')}</a></p>
      </div>
      <form method="post">
        ${proof}
        <button class="quiet" name="act" value="log out">${text('logOut')}</button>
      </form>
      <form method="post">
        ${proof}
        <h2>${text('deleteAccount')}</h2>
        <p>${text('deleteText')}</p>
        <div class="card">${knownAddress(person.email_address)}${passwordField(text, 'password')}</div>
        <button class="bad" name="act" value="delete">${text('deleteAccount')}</button>
      </form>
    `,
  })

function remove({ database }: CloudRequest, person: Person): Reply {
  deletePerson(database, person.id)
  // Works from the person read before the deletion, as the row is gone by now.
  const language = languageOf(person)
  return page({ language, title: textsIn(language)('accountDeleted'), content: html`` })
}
