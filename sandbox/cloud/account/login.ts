/*
 * Lets the app's users log in or sign up and sends them back to the app with a short-lived code.
 * The app's wishes travel in the query, and the forms post to the same address, so each request
 * brings them along and is checked anew before anything else happens. From there a one-time key, a
 * right password or a new account leads to a code, while problems lead back to the form.
 */
import { ServerSettings } from '@/base/ServerSettings'
import { html, languageOf, page, redirect } from '@sandbox/cloud/pages/page'
import type { CloudRequest, Reply, Slice } from '@sandbox/cloud/resource'
import { formPage, isGoodPassword, linkTo, mailField, passwordField, readForm } from './forms'
import { addPerson, findPerson, signIn } from './people'
import { issueSecret, useSecret } from './secrets'
import { textsIn, type TextName } from './texts'
import type { CodeDetails } from './tokens'

const { CLIENT_ID, REDIRECT_URI } = ServerSettings.CommonPF

/** Where the app sends somebody who wants in, and whence they return to it with a code. */
export const login: Slice = {
  schema: '',
  resources: { 'GET /account/login/': open, 'POST /account/login/': enter },
}

/** Codes go to the app and nowhere else, whatever a link says. */
function isFromApp({ query }: CloudRequest): boolean {
  // A challenge is optional, but one that comes without the method S256 is refused, even if the
  // method is just left out.
  const isProvable = !query.has('code_challenge') || query.get('code_challenge_method') === 'S256'
  return (
    query.get('client_id') === CLIENT_ID &&
    query.get('redirect_uri') === REDIRECT_URI &&
    query.get('response_type') === 'code' &&
    isProvable
  )
}

function returnToApp({ query }: CloudRequest, result: Readonly<Record<string, string>>): string {
  // The state goes back as it came, so that the app can match the answer to its question; without
  // one it is sent empty. The answer is joined with & where the app's address already has a query,
  // else with ?.
  const answer = new URLSearchParams({ ...result, state: query.get('state') ?? '' })
  return `${REDIRECT_URI}${REDIRECT_URI.includes('?') ? '&' : '?'}${answer}`
}

function returnWithCode(request: CloudRequest, owner: string): Reply {
  // The code lasts 60 seconds and keeps the challenge it was asked with, or null if there was
  // none.
  const details: CodeDetails = { redirectUri: REDIRECT_URI, challenge: request.query.get('code_challenge') }
  return redirect(returnToApp(request, { code: issueSecret(request, 'code', owner, 60, details) }))
}

const isNewcomer = ({ query }: CloudRequest): boolean => query.get('prompt') === 'register'

function open(request: CloudRequest): Reply {
  if (!isFromApp(request)) return refuse(request)
  // Comes after the check of the link, so that a refused link doesn't use up the key, and before
  // the prompt, so that a good key brings a code even with prompt=none.
  const known = useSecret(request, 'enter once', request.query.get('login_onetime_key'))
  if (known) return returnWithCode(request, known.owner)
  // With prompt=none no form may appear, so the app gets an error in place of a code.
  if (request.query.get('prompt') === 'none') return redirect(returnToApp(request, { error: 'login_required' }))
  return show(request)
}

function enter(request: CloudRequest): Reply {
  if (!isFromApp(request)) return refuse(request)
  const field = readForm(request)
  if (!field) return show(request, 'tryAgain')
  const [mailAddress, password] = [field('mail').trim(), field('password')]
  // Must come before addPerson: the address is unique in the table, ignoring case, and a second
  // insert would throw.
  const problem = isNewcomer(request) && findProblem(request, mailAddress, password)
  if (problem) return show(request, problem, mailAddress)
  if (isNewcomer(request)) return returnWithCode(request, addPerson(request.database, mailAddress, password))
  const person = signIn(request, mailAddress, password)
  // The strings that signIn returns are names of texts as well, so they can be shown as they are.
  return typeof person === 'string' ? show(request, person, mailAddress) : returnWithCode(request, person.id)
}

function findProblem({ database }: CloudRequest, mailAddress: string, password: string): TextName | null {
  if (!/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(mailAddress)) return 'badAddress'
  if (findPerson(database, mailAddress)) return 'takenAddress'
  return isGoodPassword(password, mailAddress) ? null : 'badPassword'
}

function show(request: CloudRequest, problem: TextName | null = null, mailAddress = ''): Reply {
  const isNew = isNewcomer(request)
  // Changes only the prompt; client, state and challenge stay in the query for the way back.
  const other = linkTo(request, '/account/login/', { prompt: isNew ? 'login' : 'register' })
  return formPage(request, {
    title: isNew ? 'signUp' : 'logIn',
    problem,
    content: (text, proof) => html`
      <form method="post">
        ${proof}
        <div class="card">
          ${mailField(text, mailAddress)}${passwordField(text, isNew ? 'newPassword' : 'password')}
        </div>
        ${isNew && html`<p>${text('passwordRule')}</p>`}
        <button>${text(isNew ? 'signUp' : 'logIn')}</button>
      </form>
      <nav>
        ${!isNew && html`<a href="${linkTo(request, '/account/resetPassword/')}">${text('forgotten')}</a>`}
        <a href="${other}">${text(isNew ? 'hasAccount' : 'hasNoAccount')}</a>
        <a href="${returnToApp(request, { error: 'access_denied' })}">${text('backToApp')}</a>
      </nav>
    `,
  })
}

function refuse(request: CloudRequest): Reply {
  const language = languageOf(request)
  const text = textsIn(language)
  return page({ language, title: text('strangeLink'), content: html`<p>${text('startAgain')}</p>`, status: 400 })
}
