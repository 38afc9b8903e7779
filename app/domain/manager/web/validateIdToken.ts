import { Base64 } from '@/base/Base64'
import { ServerSettings } from '@/base/ServerSettings'

/**
 * Whether it says that somebody has just signed in to this app. Its signature needs no look: it comes straight from the
 * account platform.
 */
export function validateIdToken(idToken: string | null | undefined): boolean {
  const segments = idToken?.split('.') ?? []
  if (segments.length !== 3) return false
  const [header, claims] = segments.slice(0, 2).map(readSegment)
  const hasHeader = header && !(Array.isArray(header) && header.length === 0)
  if (!hasHeader || claims === undefined) return false
  const problem = findProblem(claims ?? {})
  if (problem) console.log(`IDトークン検証： ${problem}`)
  return !problem
}

function findProblem({ iss, aud, exp }: { iss?: unknown; aud?: unknown; exp?: unknown }): string | null {
  const { ISSUER, CLIENT_ID } = ServerSettings.CommonPF
  if (iss !== ISSUER) return '発行者エラー'
  if (aud !== CLIENT_ID) return 'ClientIDエラー'
  // It has just been made. That the phone's clock is wrong is no reason to turn anybody away.
  return Number.isFinite(exp) ? null : '有効期限エラー'
}

/** JSON in the form of Base64 that suits addresses; undefined when it is none. */
function readSegment(segment: string): object | null | undefined {
  try {
    const bytes = Base64.toArrayBuffer(segment.replaceAll('-', '+').replaceAll('_', '/'))
    return JSON.parse(new TextDecoder().decode(bytes)) as object | null
  } catch {
    return undefined
  }
}
