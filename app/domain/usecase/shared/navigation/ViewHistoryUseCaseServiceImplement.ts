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

/** What all that move the user share. */
class Road {
  stack: readonly Route[] = []
  /** Its screen doesn't stand yet. */
  coming?: Route
  /** How often a screen was left. */
  moves = 0

  constructor() {
    rootScope.on('routeChangeSuccess', () => (this.coming = undefined))
  }
}

/**
 * Every screen change goes through here: the stack alone knows where "back" leads. Each controller is given a visit of its
 * own. Once the user has left, whoever has moved them, it does nothing more: a late answer or a second tap moves nobody.
 */
export class ViewHistoryUseCaseServiceImplement {
  constructor(
    private readonly location = pageLocation,
    private readonly road = new Road(),
    /** How often a screen had been left when this visit began. */
    private readonly since?: number,
  ) {}

  /** For the screen that is shown now. */
  visit(): ViewHistoryUseCaseServiceImplement {
    return new ViewHistoryUseCaseServiceImplement(this.location, this.road, this.road.moves)
  }

  /** The user hasn't left since this visit began. */
  isHere(): boolean {
    return this.since === undefined || this.since === this.road.moves
  }

  /** Whoever taps twice gets one screen. */
  push(name: string, transition?: Transition, query?: Query): void {
    const route = new Route(name, query)
    const { coming } = this.road
    if (coming && coming === this.top && coming.address === route.address) return
    this.go([...this.road.stack, route], transition ?? 'pushAnimation')
  }

  /** The first screen stays. */
  pop(transition?: Transition, query?: Query): void {
    this.backTo(this.road.stack.length - 2, transition, query)
  }

  /** Back to the nearest screen of that name, whatever segments follow it. */
  popToRoute(name: string, transition?: Transition, query?: Query): void {
    if (this.currentRouteName() === name) return
    const below = this.road.stack.slice(0, -1)
    const index = below.findLastIndex((route) => route.name === name || route.name.includes(`${name}/`))
    this.backTo(index, transition, query)
  }

  popToRootRoute(transition?: Transition): void {
    if (this.road.stack.length) this.popToRoute(this.road.stack[0].name, transition)
  }

  replace(name: string, transition?: Transition): void {
    this.go([...this.road.stack.slice(0, -1), new Route(name)], transition ?? 'noAnimation')
  }

  replaceRootRoute(name: string, transition?: Transition): void {
    this.go([new Route(name)], transition ?? 'noAnimation')
  }

  /** Makes the shown screen anew. */
  reload(): void {
    if (!this.isHere()) return
    this.road.moves++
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
    return this.road.stack.at(-1)
  }

  private backTo(index: number, transition: Transition, query: Query): void {
    if (index < 0 || !this.isHere()) return
    const { stack } = this.road
    if (query) stack[index].query = query
    this.go(stack.slice(0, index + 1), transition ?? 'popAnimation')
  }

  /** After several moves in one turn only the last screen appears. */
  private go(stack: readonly Route[], transition: string): void {
    if (!this.isHere()) return
    const { road, location } = this
    // Where the user is already nobody has left.
    if (stack.at(-1)!.address !== this.top?.address) road.moves++
    road.stack = stack
    road.coming = this.top
    location.transitionAnimation = transition
    nextTick(() => location.replace(this.top!.address))
  }
}
