import type { DateTime } from '@/base/dates'
import type { MealDataServiceImplement } from '@/domain/data/meals/MealDataServiceImplement'
import { HealthError } from '@/domain/entity/error/HealthComponentServiceError'
import { HealthPlatformServiceError } from '@/domain/entity/error/HealthPlatformServiceError'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { ask, type Operation } from '@/gateway/ask'
import type { BrowserStorageServiceImplement } from '@/gateway/browserStorage/BrowserStorageServiceImplement'
import { asUnit, transactionsOf } from '@/gateway/datastore/asUnit'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { unitOf } from '@/gateway/datastore/turns'
import type { HealthComponentServiceImplement } from '@/gateway/health/HealthComponentServiceImplement'
import { TakenOver } from './TakenOver'

/** Fails as an error of the link, whichever layer it was. */
export async function linked<Result>(work: () => Promise<Result>): Promise<Result> {
  try {
    return await work()
  } catch (error) {
    throw HealthPlatformServiceError.from(error)
  }
}

const isRefused = (error: unknown): boolean =>
  error instanceof HealthPlatformServiceError && error.healthError?.errorCode === HealthError.DATA_ACCESS_ERROR

/** Each exchanges one kind of data. A kind that the user hasn't allowed is left out; it fails only where none is allowed. */
export async function eachAllowed(exchanges: readonly (() => Promise<unknown>)[]): Promise<void> {
  const refusals: unknown[] = []
  for (const exchange of exchanges) {
    await exchange().catch((error: unknown) => {
      if (!isRefused(error)) throw error
      refusals.push(error)
    })
  }
  if (refusals.length && refusals.length === exchanges.length) throw refusals[0]
}

/** Whether the user wants their data in the phone's health store, and until when it was fetched from there. */
export class HealthPlatformAccess {
  readonly taken = new TakenOver(this.storage)

  constructor(
    readonly datastore: DatastoreComponentServiceImplement,
    readonly webManager: WebManagerServiceImplement,
    readonly meals: MealDataServiceImplement,
    readonly health: HealthComponentServiceImplement,
    private readonly storage: BrowserStorageServiceImplement,
  ) {}

  getSupportedStatus(): Promise<boolean> {
    return linked(() => this.health.getSupportedStatus())
  }

  /** Takes up at the app's start what `beginCooperation` began, and asks nobody again. Fails as the store does. */
  async initCooperation(): Promise<void> {
    if (await this.isCooperationEnabled()) await this.health.beginCooperation(false)
  }

  beginCooperation(forced: boolean): Promise<void> {
    return linked(async () => {
      await this.health.beginCooperation(forced)
      await this.health.deleteAllHoldingHealthData()
    })
  }

  /** The store may refuse even that to an app that isn't allowed any more. */
  endCooperation(): Promise<void> {
    return this.health.endCooperation().catch((error) => console.warn('The health store didn’t end the link', error))
  }

  retryExportHoldingHealthData(): void {
    this.health.retrySetHoldingHealthData()
  }

  setCooperationEnabled(enabled: boolean): Promise<null> {
    return this.ofUser(this.datastore.setHealthCooperationStatus, enabled)
  }
  isCooperationEnabled(): Promise<boolean> {
    return this.ofUser(this.datastore.getHealthCooperationStatus)
  }

  /** Of weights and body fats. */
  setLastSyncBodyConditionDatetime(datetime: DateTime | null): Promise<null> {
    return this.ofUser(this.datastore.setHealthBodyLastSyncDatetime, datetime)
  }
  getLastSyncBodyConditionDatetime(): Promise<DateTime | null> {
    return this.ofUser(this.datastore.getHealthBodyLastSyncDatetime)
  }

  /** Of meals. */
  setLastSyncCalorieConsumeDatetime(datetime: DateTime): Promise<null> {
    return this.ofUser(this.datastore.setHealthMealLastSyncDatetime, datetime)
  }
  getLastSyncCalorieConsumeDatetime(): Promise<DateTime | null> {
    return this.ofUser(this.datastore.getHealthMealLastSyncDatetime)
  }

  /** What the steps write is there as a whole or not at all, and not when its user has signed out meanwhile. */
  keepFor(userId: string, steps: (own: DatastoreComponentServiceImplement) => Promise<void>): Promise<void> {
    const own = unitOf(this.datastore)
    return asUnit(transactionsOf(own), async () => {
      const login = await ask(this.datastore.getLoginInfo)
      if (login?.userId !== userId) throw new HealthPlatformServiceError()
      await steps(own)
    })
  }

  /** Who signed in last, which the page that nobody sees knows as well. Nobody has nothing stored. */
  async getLastLoginUserID(): Promise<string> {
    return (await ask(this.datastore.getLastLoginUserId)) ?? ''
  }

  private ofUser<Given extends unknown[], Result>(
    operation: Operation<[userId: string, ...given: Given], Result>,
    ...given: Given
  ): Promise<Result> {
    return linked(async () => ask(operation, await this.getLastLoginUserID(), ...given))
  }
}
