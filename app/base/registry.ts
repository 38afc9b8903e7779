/** Every service by its registered name. The file of a service adds its own line here. */
// oxlint-disable-next-line typescript/no-empty-interface, typescript/no-empty-object-type
export interface Services {}

type ServiceName = keyof Services
type Names = readonly string[]

/** What the constructor receives for its injected names. An unknown name gives a type that fits no parameter. */
type Received<Injected extends Names> = {
  [Index in keyof Injected]: Injected[Index] extends ServiceName
    ? Services[Injected[Index]]
    : { readonly 'no service is called': Injected[Index] }
}
type InjectedOf<Class> = Class extends { readonly inject: infer Injected extends Names } ? Injected : readonly []

/** The class itself where its injected names give its constructor's parameters in order, else what it should be. */
type Fitting<Class, Made, Own extends unknown[] = []> = new (...given: [...Received<InjectedOf<Class>>, ...Own]) => Made

type AnyClass = new (...given: never[]) => unknown
/** A controller may name the module of what only its feature's screens need; it is loaded with the first of them. */
type OfFeature = { readonly feature?: Module }
type WithoutFirst<All extends unknown[], First extends Names> = First extends readonly [
  string,
  ...infer Others extends Names,
]
  ? All extends [unknown?, ...infer Rest]
    ? WithoutFirst<Rest, Others>
    : []
  : All
/** What a controller takes after its services: its scope, its route's parameters, its element's bindings. */
type OwnParameters<Class extends AnyClass> = WithoutFirst<ConstructorParameters<Class>, InjectedOf<Class>>

export interface Module {
  readonly name: string
  readonly needs: readonly Module[]
  readonly services: Readonly<Record<string, AnyClass>>
}

export function defineModule<const Offered extends Readonly<Record<string, AnyClass>>>(
  name: string,
  parts: {
    needs?: readonly Module[]
    services?: Offered & {
      [Name in keyof Offered]: Name extends ServiceName
        ? Fitting<Offered[Name], Services[Name]>
        : { readonly 'not yet in interface Services': Name }
    }
  },
): Module {
  return { name, needs: parts.needs ?? [], services: parts.services ?? {} }
}

/** A service of which each controller is given a part of its own, that ends with what the controller is for. */
interface Visited {
  visit?(): unknown
}

/** Makes each service once, on its first need, and every controller anew. One registry for each page. */
export class Registry {
  private readonly loaded = new Set<Module>()
  private readonly classes = new Map<string, AnyClass>()
  private readonly made = new Map<string, unknown>()
  private readonly underWay: string[] = []

  constructor(...modules: Module[]) {
    modules.forEach((module) => this.load(module))
  }

  load(module: Module): void {
    if (this.loaded.has(module)) return
    this.loaded.add(module)
    module.needs.forEach((needed) => this.load(needed))
    for (const [name, Class] of Object.entries(module.services)) {
      const known = this.classes.get(name)
      if (known && known !== Class) {
        throw new Error(`${module.name} registers "${name}" as ${Class.name}, but it is ${known.name} already`)
      }
      this.classes.set(name, Class)
    }
  }

  get<Name extends ServiceName>(name: Name): Services[Name] {
    if (!this.made.has(name)) this.made.set(name, this.makeService(name))
    return this.made.get(name) as Services[Name]
  }

  /** Puts a ready-made service in place; for tests. */
  put<Name extends ServiceName>(name: Name, service: Services[Name]): this {
    this.made.set(name, service)
    return this
  }

  /** A new instance with its services, then what the caller gives: for the controllers of screens and elements. */
  make<Class extends AnyClass>(
    Class: Class & Fitting<Class, InstanceType<Class>, OwnParameters<Class>>,
    ...own: OwnParameters<Class>
  ): InstanceType<Class> {
    const { feature } = Class as OfFeature
    if (feature) this.load(feature)
    const visit = (name: ServiceName): unknown => {
      const service: Services[ServiceName] & Visited = this.get(name)
      return service.visit?.() ?? service
    }
    return this.construct(Class.name, Class, own, visit) as InstanceType<Class>
  }

  private makeService(name: string): unknown {
    const path = [...this.underWay, name].join(' -> ')
    const Class = this.classes.get(name)
    if (!Class) throw new Error(`No module registers "${name}": ${path}`)
    if (this.underWay.includes(name)) throw new Error(`Services need each other in a circle: ${path}`)
    return this.construct(name, Class, [])
  }

  private construct(
    name: string,
    Class: AnyClass,
    own: unknown[],
    find = (needed: ServiceName): unknown => this.get(needed),
  ): unknown {
    this.underWay.push(name)
    try {
      const injected = (Class as { inject?: readonly ServiceName[] }).inject ?? []
      return new Class(...([...injected.map(find), ...own] as never[]))
    } finally {
      this.underWay.pop()
    }
  }
}
