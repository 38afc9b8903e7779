import { ServerSettings } from './ServerSettings'

/**
 * Shows a page outside the app. The target tells the shell in which browser: "_blank" is its own, here without an
 * address bar, "_system" the phone's. Null for an address that leads to no page.
 */
export function openBrowser(
  address: string,
  target: '_blank' | '_system' | '_external_browser',
  options = target === '_blank' ? 'location=no' : '',
): Window | null {
  if (isPage(address)) return window.open(address, target, options)
  console.error('An address that leads to no page was not opened')
  return null
}

/**
 * Many addresses come from servers, and one such as "javascript:…" would run beside the native bridge. The app's own
 * pages are named by their path alone.
 */
function isPage(address: string): boolean {
  try {
    const { protocol } = new URL(address, 'https://app')
    return protocol === 'https:' || (protocol === 'http:' && ServerSettings.Portal.DOMAIN.startsWith('http:'))
  } catch {
    return false
  }
}
