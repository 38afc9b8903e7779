/**
 * Shows a page outside the app. The target tells the shell in which browser: "_blank" is its own, here without an
 * address bar, "_system" the phone's.
 */
export function openBrowser(
  address: string,
  target: '_blank' | '_system' | '_external_browser',
  options = target === '_blank' ? 'location=no' : '',
): Window | null {
  return window.open(address, target, options)
}
