import { createHmac } from 'node:crypto'
import { ServerSettings } from '@/base/ServerSettings'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { CloudRequest, Slice } from '@sandbox/cloud/resource'
import { signIn } from './people'
import { findSecret, fingerprint, issueSecret, useSecret } from './secrets'

const { CLIENT_ID, CLIENT_SECRET, ISSUER } = ServerSettings.CommonPF
const year = 365 * 24 * 3600

/** What a sign-in page was asked for, and its code is good for. */
export interface CodeDetails {
  readonly redirectUri: string
  /** Proves that the one who brings the code has also asked for it. */
  readonly challenge: string | null
}

type Grant = (request: CloudRequest, form: URLSearchParams) => object

/** Where a failed try must leave its trace, the refusal is returned: a code that was tried is used up. */
const grants: Readonly<Record<string, Grant>> = {
  authorization_code(request, form) {
    const held = useSecret<CodeDetails>(request, 'code', form.get('code'))
    const isMeant =
      held?.details.redirectUri === form.get('redirect_uri') &&
      held.details.challenge === (held.details.challenge && fingerprint(form.get('code_verifier') ?? ''))
    if (!held || !isMeant) return new Refusal(400, 'invalid_grant')
    return { ...issueTokens(request, held.owner), id_token: writeIdToken(request, held.owner) }
  },
  password(request, form) {
    if (request.query.get('subject') !== 'user') return new Refusal(400, 'invalid_request')
    const person = signIn(request, form.get('username') ?? '', form.get('password') ?? '')
    return typeof person === 'string' ? new Refusal(400, person) : issueTokens(request, person.id)
  },
  // The app keeps the token that it has sent, and several of its calls may send it at once: it is never replaced.
  refresh_token(request, form) {
    const held = findSecret(request, 'renew', form.get('refresh_token'))
    return held ? issueAccess(request, held.owner) : new Refusal(400, 'invalid_grant')
  },
}

export const tokens: Slice = {
  schema: '',
  resources: {
    'POST /oauth2/auth/token/': (request) => {
      const client = Buffer.from(`${CLIENT_ID}:${CLIENT_SECRET}`).toString('base64')
      if (request.headers.authorization !== `Basic ${client}`) return new Refusal(401, 'invalid_client')
      const form = new URLSearchParams(request.body.toString())
      const type = form.get('grant_type') ?? ''
      return Object.hasOwn(grants, type) ? grants[type](request, form) : new Refusal(400, 'unsupported_grant_type')
    },
  },
}

function issueAccess(request: CloudRequest, owner: string) {
  const { tokenLifetime } = request.cloud
  const access_token = issueSecret(request, 'access', owner, tokenLifetime)
  return { subject_id: owner, access_token, token_type: 'Bearer', expires_in: tokenLifetime }
}

const issueTokens = (request: CloudRequest, owner: string) => ({
  ...issueAccess(request, owner),
  refresh_token: issueSecret(request, 'renew', owner, year),
})

/** A signed statement of who has signed in, for whom and until when it may be believed. */
function writeIdToken({ now }: CloudRequest, subject: string): string {
  const second = Math.floor(now.toSeconds())
  const claims = { iss: ISSUER, aud: CLIENT_ID, sub: subject, iat: second, exp: second + 600 }
  const text = [{ alg: 'HS256', typ: 'JWT' }, claims]
    .map((part) => Buffer.from(JSON.stringify(part)).toString('base64url'))
    .join('.')
  return `${text}.${createHmac('sha256', CLIENT_SECRET).update(text).digest('base64url')}`
}
