import type { Services } from '@/base/registry'
import { DashboardDAOException } from '@/domain/entity/error/DashboardDAOException'
import { HealthPlatformServiceError } from '@/domain/entity/error/HealthPlatformServiceError'
import type { WebManagerError } from '@/domain/entity/error/WebManagerError'
import { ask, rethrowAs, type Operation, type WebOperation } from '@/gateway/ask'
import { asUnit } from '@/gateway/datastore/asUnit'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { unitOf } from '@/gateway/datastore/turns'
import type { SearchCondition } from '@/gateway/web/SearchCondition'
import { allPages, type Page, type Wanted } from './allPages'

type OfDatabase = typeof DashboardDAOException.classifyDatastoreReadError

/**
 * What the services have in common that bring together what the web and the phone's database know. Whatever fails becomes
 * a `DashboardDAOException`; the names of the steps that it passes go along with it, for developers.
 */
export abstract class DataService {
  /** Finds reasons for the failures that only this service's own web operations know; see `reasonsOf`. */
  static readonly classifyWebAPISpecificError?: (error: WebManagerError) => DashboardDAOException

  constructor(
    private readonly settings: Pick<Services['ApplicationSettingCallService'], 'getUserId'>,
    protected readonly datastore: DatastoreComponentServiceImplement,
  ) {}

  /** Who is signed in now. Somebody may sign out while data are on their way. */
  get userId(): string {
    const userId = this.settings.getUserId()
    if (!userId) throw new DashboardDAOException()
    return userId
  }

  protected read<Given extends unknown[], Result>(
    step: string,
    operation: Operation<Given, Result>,
    ...given: Given
  ): Promise<Result> {
    return this.step(step, DashboardDAOException.classifyDatastoreReadError, ask(operation, ...given))
  }

  protected write<Given extends unknown[], Result>(
    step: string,
    operation: Operation<Given, Result>,
    ...given: Given
  ): Promise<Result> {
    return this.step(step, DashboardDAOException.classifyDatastoreWriteError, ask(operation, ...given))
  }

  protected web<Given extends unknown[], Result>(
    step: string,
    operation: WebOperation<Given, Result>,
    ...given: Given
  ): Promise<Result> {
    return this.step(step, DashboardDAOException.classifyDatastoreReadError, ask(operation, ...given))
  }

  /** All of a list that the web hands out in pages. When one of them fails the caller gets none. */
  protected pages<Given extends unknown[], Item>(
    wanted: Wanted,
    operation: WebOperation<[...given: Given, condition: SearchCondition], Page<Item>>,
    ...given: Given
  ): Promise<Item[]> {
    const fetch = (condition: SearchCondition) => this.web('fetchDataFromWebManager', operation, ...given, condition)
    return this.passing('fetchDataProcess', allPages(wanted, fetch))
  }

  /** One after another. What is done leaves the caller's list; a failure leaves the rest alone. */
  protected async each<Item>(list: Item[] | null | undefined, step: (item: Item) => Promise<unknown>): Promise<void> {
    let done = 0
    try {
      for (const item of list ?? []) {
        await step(item)
        done++
      }
    } finally {
      list?.splice(0, done)
    }
  }

  /** The user's records, one after another; see `each`. */
  protected storeEach<Item>(
    list: Item[] | null | undefined,
    operation: Operation<[userId: string, item: Item], unknown>,
  ): Promise<void> {
    const store = (item: Item) => this.write('storeDataToDataStore', operation, this.userId, item)
    return this.passing('storeDataListToDataStore', this.each(list, store))
  }

  /** For what is exchanged with the phone's health store. When only the store itself fails there is no result. */
  linked<Result>(step: string, exchange: Promise<Result>): Promise<Result | undefined> {
    return exchange.catch((error) => {
      if (!(error instanceof HealthPlatformServiceError)) throw error
      const failure = error.datastoreError ?? error.webError
      return failure && this.step(step, DashboardDAOException.classifyDatastoreReadError, Promise.reject(failure))
    })
  }

  /** What was asked for one user must not go on for another who has signed in meanwhile. */
  private async ofUser<Result>(work: Promise<Result>): Promise<Result> {
    const { userId } = this
    return work.finally(() => {
      if (this.userId !== userId) throw new DashboardDAOException()
    })
  }

  private step<Result>(name: string, ofDatabase: OfDatabase, call: Promise<Result>): Promise<Result> {
    const { classifyWebAPISpecificError } = this.constructor as typeof DataService
    const ofWeb = (error: WebManagerError) =>
      DashboardDAOException.classifyWebManagerError(error, classifyWebAPISpecificError)
    return this.ofUser(this.passing(name, call.catch(rethrowAs(ofDatabase, ofWeb))))
  }

  /** Adds the name of an operation to the trail of what fails in it. */
  passing<Result>(name: string, work: Promise<Result>): Promise<Result> {
    return work.catch((error) => {
      if (error instanceof DashboardDAOException) error.developerInformation += ` <- ${name}`
      throw error
    })
  }

  /**
   * What the steps write through this service as it is given to them holds together. `reported` is for who must hear when
   * it couldn't be taken back.
   */
  unit<Result>(steps: (own: this) => Promise<Result>, reported?: 'first' | 'last'): Promise<Result> {
    return asUnit(this.within(unitOf(this.datastore)), steps, reported)
  }

  /**
   * The same service, which writes there. What it has made of operations beforehand, in fields, would write past that: in a
   * unit it would wait for ever for the end of it.
   */
  within(datastore: DatastoreComponentServiceImplement): this {
    const own = Object.create(this, { datastore: { value: datastore } }) as this
    for (const [name, member] of Object.entries(this)) {
      if (typeof member === 'function') Object.defineProperty(own, name, { get: () => refuse(name) })
    }
    return own
  }

  beginTransaction(): Promise<null> {
    return this.read('beginTransaction', this.datastore.beginTransaction)
  }
  setTransactionSuccessful(): Promise<null> {
    return this.read('setTransactionSuccessful', this.datastore.setTransactionSuccessful)
  }
  endTransaction(): Promise<null> {
    return this.read('endTransaction', this.datastore.endTransaction)
  }
}

function refuse(name: string): never {
  throw new Error(`"${name}" writes past the unit: make it a method or a getter`)
}
