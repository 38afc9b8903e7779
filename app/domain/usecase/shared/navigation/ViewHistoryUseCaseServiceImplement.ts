import { pageLocation } from '@/base/location'
import { rootScope } from '@/base/Scope'
import { nextTick } from '@/base/timers'

declare module '@/base/registry' {
  interface Services {
    viewHistoryUseCaseService: ViewHistoryUseCaseServiceImplement
  }
}

/** One screen that "back" can return to. */
export class Route {
  /** Whatever the screen keeps for its return. */
  stateObject: unknown = null

  constructor(
    /** As the caller wrote it, perhaps with segments or a query of its own. */
    readonly name: string,
    public query: Query = null,
  ) {}

  get address(): string {
    return [this.name, ...(this.query ?? [])].join('?')
  }
}

/** Texts such as "selectedDate=2017-05-03". */
type Query = readonly string[] | null | undefined
/** The name of a transition that the view container knows, such as "popToBottomAnimation". */
type Transition = string | null | undefined

/** Every screen change goes through here: this stack alone knows where "back" leads. */
export class ViewHistoryUseCaseServiceImplement {
  private stack: Route[] = []
  /** Its screen doesn't stand yet. */
  private coming?: Route
  private moves = 0

  constructor(private readonly location = pageLocation) {
    rootScope.on('routeChangeSuccess', () => (this.coming = undefined))
  }

  /** Whoever taps twice gets one screen. */
  push(name: string, transition?: Transition, query?: Query): void {
    const route = new Route(name, query)
    if (this.coming && this.coming === this.top && this.coming.address === route.address) return
    this.stack.push(route)
    this.showTop(transition ?? 'pushAnimation')
  }

  /** The first screen stays. */
  pop(transition?: Transition, query?: Query): void {
    if (this.stack.length < 2) return
    this.stack.pop()
    if (query) this.top!.query = query
    this.showTop(transition ?? 'popAnimation')
  }

  /** Back to the nearest screen of that name, whatever segments follow it. */
  popToRoute(name: string, transition?: Transition, query?: Query): void {
    if (this.currentRouteName() === name) return
    const below = this.stack.slice(0, -1)
    const index = below.findLastIndex((route) => route.name === name || route.name.includes(`${name}/`))
    if (index < 0) return
    this.stack.length = index + 2
    this.pop(transition, query)
  }

  popToRootRoute(transition?: Transition): void {
    if (this.stack.length) this.popToRoute(this.stack[0].name, transition)
  }

  replace(name: string, transition?: Transition): void {
    this.stack.pop()
    this.push(name, transition ?? 'noAnimation')
  }

  replaceRootRoute(name: string, transition?: Transition): void {
    this.stack = []
    this.push(name, transition ?? 'noAnimation')
  }

  /** For a screen that waits for something: what is returned tells whether it hasn't been left since. */
  stay(): () => boolean {
    const { moves } = this
    return () => moves === this.moves
  }

  /** Makes the shown screen anew. */
  reload(): void {
    this.moves++
    this.location.transitionAnimation = 'noAnimation'
    this.location.reload()
  }

  currentRouteName(): string | undefined {
    return this.top?.name
  }

  currentRouteStateObject(): unknown {
    return this.top?.stateObject ?? null
  }

  setCurrentRouteStateObject(stateObject: unknown): void {
    if (this.top) this.top.stateObject = stateObject
  }

  /** A later return shows the screen without what it was once opened with. */
  clearCurrecntRouteQuery(): void {
    if (this.top) this.top.query = null
  }

  private get top(): Route | undefined {
    return this.stack.at(-1)
  }

  /** After several moves in one turn only the last screen appears. */
  private showTop(transition: string): void {
    this.moves++
    this.location.transitionAnimation = transition
    this.coming = this.top
    nextTick(() => this.location.replace(this.top!.address))
  }
}
