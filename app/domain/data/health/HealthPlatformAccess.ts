import type { DateTime } from '@/base/dates'
import type { MealDataServiceImplement } from '@/domain/data/meals/MealDataServiceImplement'
import { HealthPlatformServiceError } from '@/domain/entity/error/HealthPlatformServiceError'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { ask, type Operation } from '@/gateway/ask'
import { asUnit } from '@/gateway/datastore/asUnit'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { HealthComponentServiceImplement } from '@/gateway/health/HealthComponentServiceImplement'

/** Fails as an error of the link, whichever layer it was. */
export async function linked<Result>(work: () => Promise<Result>): Promise<Result> {
  try {
    return await work()
  } catch (error) {
    throw HealthPlatformServiceError.from(error)
  }
}

/** Whether the user wants their data in the phone's health store, and until when it was fetched from there. */
export class HealthPlatformAccess {
  constructor(
    protected readonly datastore: DatastoreComponentServiceImplement,
    protected readonly webManager: WebManagerServiceImplement,
    protected readonly meals: MealDataServiceImplement,
    protected readonly health: HealthComponentServiceImplement,
  ) {}

  getSupportedStatus(): Promise<boolean> {
    return linked(() => this.health.getSupportedStatus())
  }

  /** Takes up at the app's start what `beginCooperation` began. Fails as the store does. */
  async initCooperation(forced: boolean): Promise<void> {
    if (await this.isCooperationEnabled()) await this.health.beginCooperation(forced)
  }

  beginCooperation(forced: boolean): Promise<void> {
    return linked(async () => {
      await this.health.beginCooperation(forced)
      await this.health.deleteAllHoldingHealthData()
    })
  }

  endCooperation(): Promise<void> {
    return linked(() => this.health.endCooperation())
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

  beginTransaction(): Promise<null> {
    return linked(() => ask(this.datastore.beginTransaction))
  }
  setTransactionSuccessful(): Promise<null> {
    return linked(() => ask(this.datastore.setTransactionSuccessful))
  }
  endTransaction(): Promise<null> {
    return linked(() => ask(this.datastore.endTransaction))
  }

  /** What the steps write is there as a whole or not at all, and not when its user has signed out meanwhile. */
  protected keepFor(userId: string, steps: () => Promise<void>): Promise<void> {
    return asUnit(this, async () => {
      const login = await ask(this.datastore.getLoginInfo)
      if (login?.userId !== userId) throw new HealthPlatformServiceError()
      await steps()
    })
  }

  /** Who signed in last, which the page that nobody sees knows as well. Nobody has nothing stored. */
  protected async getLastLoginUserID(): Promise<string> {
    return (await ask(this.datastore.getLastLoginUserId)) ?? ''
  }

  private ofUser<Given extends unknown[], Result>(
    operation: Operation<[userId: string, ...given: Given], Result>,
    ...given: Given
  ): Promise<Result> {
    return linked(async () => ask(operation, await this.getLastLoginUserID(), ...given))
  }
}
