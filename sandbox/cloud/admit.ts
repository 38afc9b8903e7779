import { findSecret } from '@sandbox/cloud/account/secrets'
import { Refusal } from './Refusal'
import type { CloudRequest } from './resource'

/** Whom the access token of a request stands for. */
export function readUser(request: CloudRequest): string {
  const token = /^Bearer (.+)$/.exec(request.headers.authorization ?? '')?.[1]
  const held = findSecret(request, 'access', token)
  if (!held) throw new Refusal(401, 'access_token_verification_failed')
  return held.owner
}

/** Whatever belongs to a user is open to that user alone. */
export function admit(request: CloudRequest, pathname: string): void {
  const { user } = request.path
  if (user === undefined) return
  if (readUser(request) !== user) throw new Refusal(403, 'forbidden')
  if (!request.database.prepare('SELECT 1 FROM person WHERE id = ?').get(user)) {
    throw new Refusal(404, unknownUser.find(([path]) => path.test(pathname))![1])
  }
}

/** The servers came from several houses, and each has its own word for somebody whom it doesn't know. */
const unknownUser: readonly [RegExp, string][] = [
  [/login_onetime_keys/, 'subject_not_found'],
  [/calc_sleeps_difference/, 'service_user_not_found'],
  [/wellness|body_|^\/1\/users/, 'user_not_found'],
  [/^/, 'service_user_not_found'],
]
