/*
 * Checks which ID tokens are accepted, using tokens built here from a header, claims and a fixed
 * third part. One token is good, and the others each spoil one thing about it, so a wrong result
 * points to a single rule.
 */
import { expect, test } from 'vitest'
import { ServerSettings } from '@/base/ServerSettings'
import { validateIdToken } from './validateIdToken'

const segment = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url')
const { ISSUER, CLIENT_ID } = ServerSettings.CommonPF
const soon = Date.now() / 1000 + 600
// A name whose bytes need both signs that this form of Base64 has in place of others.
const claims = { iss: ISSUER, aud: CLIENT_ID, exp: soon, name: '~~~???>>>ÿÿÿ' }
/**
 * Only an undefined header becomes `{}`; null is written out as JSON null, which the case without
 * a header needs.
 */
const token = (payload: unknown, header: unknown = {}) => `${segment(header)}.${segment(payload)}.signature`

// `JSON.stringify` drops undefined members, so the case without an end has no `exp` at all.
test.each<[string, idToken: string | null, isValid: boolean]>([
  ['good', token(claims), true],
  ['missing', null, false],
  ['cut off', token(claims).slice(0, -'.signature'.length), false],
  ['too long', `${token(claims)}.more`, false],
  ['without a header', token(claims, null), false],
  ['with an empty header', token(claims, []), false],
  ['no JSON', `${segment({})}.abcd.signature`, false],
  ['about nothing', token(null), false],
  ['of another issuer', token({ ...claims, iss: `${ISSUER}/` }), false],
  ['for several apps', token({ ...claims, aud: [CLIENT_ID] }), false],
  ['without an end', token({ ...claims, exp: undefined }), false],
  ['with an end in words', token({ ...claims, exp: String(soon) }), false],
])('a token that is %s', (_, idToken, isValid) => {
  expect(validateIdToken(idToken)).toBe(isValid)
})
