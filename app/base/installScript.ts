import { Base64 } from './Base64'
import { request } from './http'

/** Nobody on the way can change what comes from there. Browsers judge it by the same rule. */
const isSafe = (address: string): boolean =>
  address.startsWith('https:') || /^http:\/\/(localhost|127\.0\.0\.1)[:/]/.test(address)

/**
 * Runs a script from outside in the page, but only the very one that the digest names: here it can call every native
 * service. It runs once; the id of its element tells.
 */
export async function installScript(id: string, address: string, digest: string, timeout: number): Promise<void> {
  if (!isSafe(address)) throw new Error('Scripts only come over a safe connection')
  const { data } = await request<ArrayBuffer>({ url: address, responseType: 'arraybuffer', timeout })
  const bytes = new Uint8Array(data)
  const found = Base64.fromArrayBuffer(await crypto.subtle.digest('SHA-384', bytes))
  if (digest !== `sha384-${found}`) throw new Error('The script is not the expected one')
  if (document.getElementById(id)) return
  const element = document.createElement('script')
  element.id = id
  element.text = new TextDecoder().decode(bytes)
  document.head.append(element)
}
