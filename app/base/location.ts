import { listen } from './events'
import { rootScope } from './Scope'

export type Parameters = Readonly<Record<string, string | undefined>>

export interface Route {
  /** Named segments as ":name", or ":name?" where they may be absent. */
  readonly path: string
  readonly page: string | ((parameters: Parameters) => string)
  /** A change of the query alone keeps the shown screen. */
  readonly keepsOnQuery?: boolean
}

export interface Screen {
  readonly page: string
  /** Without the query. */
  readonly path: string
  /** Named segments over query parameters, all as text. */
  readonly parameters: Parameters
  /** Another key asks for a new screen. */
  readonly key: string
}

/**
 * Which screen the main page shows. The address is only ever replaced, so the web view's own history never grows:
 * where "back" leads is decided elsewhere. Raises "locationChangeStart" with the new screen while the old one still
 * stands.
 */
export class PageLocation {
  screen?: Screen
  /** How the next screen comes in; the classes of that name stand beside the view container. */
  transitionAnimation = 'noAnimation'
  private text = ''
  private reloads = 0
  private routes: { route: Route; pattern: RegExp; names: string[] }[] = []
  private fallback = ''

  configure(routes: readonly Route[], fallback: string): void {
    this.fallback = fallback
    this.routes = routes.map((route) => ({ route, ...compile(route.path) }))
  }

  /**
   * Begins with the first screen, which prepares all others, also when the web view has loaded the page anew with an old
   * address. Follows the address when somebody edits it.
   */
  follow(page: Window): void {
    listen(page, 'hashchange', () => this.replace(page.location.hash.slice(1)))
    this.replace(this.fallback)
  }

  /** The text that is shown already starts nothing; a path without a screen leads to the fallback. */
  replace(text: string): void {
    const address = text.startsWith('/') ? text : `/${text}`
    if (address === this.text) return
    const screen = this.find(address)
    if (!screen) {
      if (address === this.fallback) throw new Error(`No route shows ${address}`)
      return this.replace(this.fallback)
    }
    rootScope.broadcast('locationChangeStart', screen)
    this.text = address
    this.screen = screen
    // Nobody reads it that soon, and the browser takes its time over it.
    setTimeout(() => globalThis.history?.replaceState(null, '', `#${this.text}`), 300)
  }

  /** Makes the shown screen anew. */
  reload(): void {
    this.reloads++
    this.screen = this.find(this.text)
  }

  private find(address: string): Screen | undefined {
    const at = address.indexOf('?')
    const path = at < 0 ? address : address.slice(0, at)
    for (const { route, pattern, names } of this.routes) {
      const segments = pattern.exec(path)
      if (!segments) continue
      const parameters: Record<string, string> = Object.fromEntries(new URLSearchParams(address.slice(path.length)))
      names.forEach((name, index) => {
        const segment = segments[index + 1]
        if (segment !== undefined) parameters[name] = decode(segment)
      })
      return {
        page: typeof route.page === 'string' ? route.page : route.page(parameters),
        path,
        parameters,
        key: `${route.keepsOnQuery ? path : address} ${this.reloads}`,
      }
    }
    return undefined
  }
}

function compile(path: string): { pattern: RegExp; names: string[] } {
  const names: string[] = []
  const pattern = path.replace(/\/:(\w+)(\??)/g, (_, name: string, optional: string) => {
    names.push(name)
    return optional ? '(?:/([^/]+))?' : '/([^/]+)'
  })
  return { pattern: new RegExp(`^${pattern}$`), names }
}

function decode(segment: string): string {
  try {
    return decodeURIComponent(segment)
  } catch {
    return segment
  }
}

export const pageLocation = new PageLocation()
