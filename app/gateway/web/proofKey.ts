import { Base64 } from '@/base/Base64'
import { randomText } from '@/base/randomText'
import { ServerSettings } from '@/base/ServerSettings'

/**
 * Any app on a phone may claim this app's address and catch the code that a sign-in sends back. Whoever redeems it must
 * therefore know what only this app knows, and the page that gives the code out is told its fingerprint (RFC 7636).
 */
export const proofKey = { verifier: null as string | null }

/** The address of the sign-in page, with the fingerprint where the platform takes one. */
export async function withChallenge(page: string): Promise<string> {
  if (!ServerSettings.CommonPF.WANTS_PROOF_KEY) return page
  const verifier = (proofKey.verifier = randomText(64))
  const fingerprint = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(verifier))
  const challenge = Base64.uint8ToBase64(new Uint8Array(fingerprint))
    .replaceAll('+', '-')
    .replaceAll('/', '_')
    .replaceAll('=', '')
  return `${page}&code_challenge=${challenge}&code_challenge_method=S256`
}

/** The members that a code is redeemed with; it works once. */
export function takeVerifier(): { code_verifier?: string } {
  const { verifier } = proofKey
  proofKey.verifier = null
  return verifier ? { code_verifier: verifier } : {}
}
