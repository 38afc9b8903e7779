/*
 * Gives a new password to somebody who has forgotten the old one. Without a valid key the page
 * asks for an address and shows a letter whose link carries a key; with one it asks for the new
 * password. The key stays in the query from the link to the saved form, and the rest of the query
 * goes along too, so that the log-in afterwards still knows what the app wanted.
 */
import { html } from '@sandbox/cloud/pages/page'
import type { CloudRequest, Reply, Slice } from '@sandbox/cloud/resource'
import { formPage, isGoodPassword, knownAddress, linkTo, mailField, passwordField, readForm } from './forms'
import { changePassword, findPerson, getPerson } from './people'
import { findSecret, issueSecret } from './secrets'
import type { TextName } from './texts'

/** For who has forgotten the password: a letter with a link, and behind the link a new password. */
export const resetPassword: Slice = {
  schema: '',
  resources: { 'GET /account/resetPassword/': open, 'POST /account/resetPassword/': change },
}

/**
 * Looks the key up without using it up, because it is needed to show the form, again to save it,
 * and once more after a bad password. It goes when changePassword deletes all secrets of its
 * owner.
 */
const findOwner = (request: CloudRequest) => findSecret(request, 'new password', request.query.get('key'))?.owner

function open(request: CloudRequest): Reply {
  const owner = findOwner(request)
  return owner ? askForPassword(request, owner) : askForAddress(request)
}

function change(request: CloudRequest): Reply {
  const [owner, field] = [findOwner(request), readForm(request)]
  if (!field) return askForAddress(request, 'tryAgain')
  // Without an owner, a mail field means the address form. If it is missing, this was the password
  // form and its key has run out meanwhile.
  if (!owner) return field('mail') ? showLetter(request, field('mail').trim()) : askForAddress(request, 'tryAgain')
  const { email_address } = getPerson(request.database, owner)
  if (!isGoodPassword(field('password'), email_address)) return askForPassword(request, owner, 'badPassword')
  changePassword(request.database, owner, field('password'))
  return formPage(request, {
    title: 'passwordChanged',
    content: (text) => html`<a class="button" href="${linkBack(request)}">${text('logIn')}</a>`,
  })
}

/** To the log-in that the app has asked for, or else to the account itself. */
function linkBack(request: CloudRequest): string {
  // Only the app's log-in brings a client_id. Somebody who came from the dashboard has none and
  // returns there.
  const path = request.query.has('client_id') ? '/account/login/' : '/account/dashboard/'
  return linkTo(request, path, { key: null })
}

const askForAddress = (request: CloudRequest, problem?: TextName): Reply =>
  formPage(request, {
    title: 'resetPassword',
    problem,
    content: (text, proof) => html`
      <form method="post">
        ${proof}
        <div class="card">${mailField(text, '')}</div>
        <button>${text('sendLetter')}</button>
      </form>
      <nav><a href="${linkBack(request)}">${text('logIn')}</a></nav>
    `,
  })

const askForPassword = (request: CloudRequest, owner: string, problem?: TextName): Reply =>
  formPage(request, {
    title: 'resetPassword',
    problem,
    content: (text, proof) => html`
      <form method="post">
        ${proof}
        <div class="card">
          ${knownAddress(getPerson(request.database, owner).email_address)}${passwordField(text, 'newPassword')}
        </div>
        <p>${text('passwordRule')}</p>
        <button>${text('save')}</button>
      </form>
    `,
  })

/** These servers have no mail, so the letter lies open on the page. */
function showLetter(request: CloudRequest, mailAddress: string): Reply {
  const person = findPerson(request.database, mailAddress)
  // 600 seconds are the 10 minutes that the letter promises. An unknown address gets no key, and
  // so the letter has no link.
  const key = person && issueSecret(request, 'new password', person.id, 600)
  return formPage(request, {
    title: 'letter',
    content: (text) => html`
      <p>${text('noMail')}</p>
      <div class="card">
        <small>${mailAddress}</small>
        <p>${text(person ? 'letterText' : 'strangerText')}</p>
      </div>
      ${!!key && html`<a class="button" href="${linkTo(request, '/account/resetPassword/', { key })}">${text('resetPassword')}</a>`}
    `,
  })
}
