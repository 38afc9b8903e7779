import type { Plugin } from 'vite'
import type { ServerSettingsValues } from '../app/base/ServerSettings'

/**
 * What may run and load in the app's two pages, since whatever runs there can call the phone's native services. Scripts
 * and styles are files of the app, always; for anything else from outside the server settings name who gives it.
 */
function writePolicy({ CommonPF, Orvanta, Wellness, Portal, Download, Analytics }: ServerSettingsValues): string {
  const servers = [CommonPF, Orvanta, Wellness, Download].map(({ SERVER_PATH }) => SERVER_PATH)
  const reports = Analytics ? [Analytics.SERVER_PATH] : []
  const library = Analytics ? [Analytics.LIBRARY] : []
  const sources = {
    default: [`'none'`],
    script: [`'self'`, ...(Analytics ? [`'${Analytics.LIBRARY_DIGEST}'`] : [])],
    style: [`'self'`],
    font: [`'self'`],
    img: [`'self'`, 'data:', 'blob:', ...originsOf(reports)],
    // The shell catches what the background page sends to a file.
    connect: [`'self'`, 'file:', ...originsOf([...servers, Portal.PUBLIC, ...reports, ...library])],
    frame: [`'self'`],
  }
  const lines = Object.entries(sources).map(([kind, from]) => `${kind}-src ${from.join(' ')}`)
  return [...lines, `base-uri 'none'`, `form-action 'none'`].join('; ')
}

const originsOf = (addresses: readonly string[]) => new Set(addresses.map((address) => new URL(address).origin))

/** The development server puts styles into the page, and waits in a worker while it starts anew. */
const cspNonce = 'development'
const forDevelopment = (policy: string): string =>
  `${policy.replace('style-src', `style-src 'nonce-${cspNonce}'`)}; worker-src blob:`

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
        ['/index.html', '/background.html'].includes(path)
          ? [{ tag: 'meta', attrs: { 'http-equiv': 'Content-Security-Policy', content: policy }, injectTo: 'head' }]
          : [],
    },
  }
}
