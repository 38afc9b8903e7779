import type { Plugin } from 'vite'
import type { ServerSettingsValues } from '../app/base/ServerSettings'

/**
 * What may run and load in the app's two pages, since whatever runs there can call the phone's native services. Scripts
 * and styles are files of the app, always; for anything else from outside the server settings name who gives it.
 */
function writePolicy(settings: ServerSettingsValues): string {
  const { CommonPF, Orvanta, Wellness, Portal, Download, Analytics, Map: maps } = settings
  const servers = [CommonPF, Orvanta, Wellness, Download].map(({ SERVER_PATH }) => SERVER_PATH)
  const asked = [...servers, Portal.PUBLIC, maps?.SESSION_PATH, maps?.PICTURE_PATH, maps?.ADDRESS_PATH]
  const pictures = [maps?.PICTURE_PATH, maps?.GROUND?.TILES, Analytics?.SERVER_PATH]
  const sources = {
    default: [`'none'`],
    script: [`'self'`, ...(Analytics ? [`'${Analytics.LIBRARY_DIGEST}'`] : [])],
    style: [`'self'`],
    font: [`'self'`],
    img: [`'self'`, 'data:', 'blob:', ...originsOf(pictures)],
    // The shell catches what the background page sends to a file.
    connect: [`'self'`, 'file:', ...originsOf([...asked, Analytics?.SERVER_PATH, Analytics?.LIBRARY])],
    frame: [`'self'`],
  }
  const lines = Object.entries(sources).map(([kind, from]) => `${kind}-src ${from.join(' ')}`)
  return [...lines, `base-uri 'none'`, `form-action 'none'`].join('; ')
}

const originsOf = (addresses: readonly (string | undefined)[]) =>
  new Set(addresses.flatMap((address) => (address ? new URL(address).origin : [])))

/** The development server puts styles into the page, and waits in a worker while it starts anew. */
const cspNonce = 'development'
const forDevelopment = (policy: string): string =>
  `${policy.replace('style-src', `style-src 'nonce-${cspNonce}'`)}; worker-src blob:`

/** The showcase too, where maps and graphs are looked at before they have a screen. */
const pages = /^\/(index|background|sandbox\/showcase\/index)\.html$/

export function contentPolicy(settings: ServerSettingsValues): Plugin {
  let policy = writePolicy(settings)
  return {
    name: 'orvanta-content-policy',
    config(_, { command }) {
      if (command === 'build') return {}
      policy = forDevelopment(policy)
      return { html: { cspNonce } }
    },
    transformIndexHtml: {
      order: 'pre',
      handler: (_, { path }) =>
        pages.test(path)
          ? [{ tag: 'meta', attrs: { 'http-equiv': 'Content-Security-Policy', content: policy }, injectTo: 'head' }]
          : [],
    },
  }
}
