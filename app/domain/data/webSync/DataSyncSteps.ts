import { reporting, type ProgressPromise } from '@/base/Deferred'
import type { Services } from '@/base/registry'
import { Turns } from '@/base/Turns'
import { DataService } from '@/domain/data/DataService'
import { MealDataWebErrorHandler } from '@/domain/data/meals/MealDataWebErrorHandler'
import { DataSyncStatusInformation } from './DataSyncStatusInformation'

/** Its notices say that the status has changed. */
export type Step<Result = void> = ProgressPromise<Result, void>

/** The ways of one kind of records: what the phone has of them, and how the web's take their place. */
export interface Refresh<Item, Service extends DataService> {
  /** Which writes them. */
  readonly service: Service
  readonly look: () => Promise<readonly unknown[]>
  readonly fetch: () => Promise<Item[]>
  /** Takes away what isn't among these any more, or everything that they are to replace. */
  readonly clear: (own: Service, items: readonly Item[]) => Promise<unknown>
  readonly write: (own: Service, items: Item[]) => Promise<unknown>
}

/** What the steps of the synchronisation with the web have in common, and the services that they use. */
export class DataSyncSteps extends DataService {
  static readonly inject = [
    'ApplicationSettingCallService',
    'datastoreComponentService',
    'workoutDAOService',
    'workoutDataSyncRecordDAOService',
    'workoutDifferenceDAOService',
    'workoutPlanDAOService',
    'personalRecordsDAOService',
    'activityDataService',
    'activityGoalDataService',
    'workoutGoalDataService',
    'activityTrackItemDataService',
    'bodyConditionDataService',
    'mealDataService',
    'healthPlatformUseCase',
    'healthGuidanceDataService',
    'browserStorageService',
    'deviceManager',
    'waitingRecords',
  ] as const
  /** Of the web's own failures only those of meals aren't told apart by a service below. */
  static override readonly classifyWebAPISpecificError = MealDataWebErrorHandler.convertDashboardException

  /** Of the current run or the last one. */
  statusInformation = new DataSyncStatusInformation()
  /** For how many workouts another step counts. */
  stepSize = 1
  private readonly steps = new Turns()
  /** Tells whoever waits for the current step. */
  notify = () => {}

  constructor(
    settings: Services['ApplicationSettingCallService'],
    datastore: Services['datastoreComponentService'],
    readonly workouts: Services['workoutDAOService'],
    readonly workoutRecord: Services['workoutDataSyncRecordDAOService'],
    readonly workoutDifference: Services['workoutDifferenceDAOService'],
    readonly plans: Services['workoutPlanDAOService'],
    readonly medals: Services['personalRecordsDAOService'],
    readonly activity: Services['activityDataService'],
    readonly activityGoals: Services['activityGoalDataService'],
    readonly workoutGoals: Services['workoutGoalDataService'],
    readonly sleeps: Services['activityTrackItemDataService'],
    readonly body: Services['bodyConditionDataService'],
    readonly meals: Services['mealDataService'],
    readonly health: Services['healthPlatformUseCase'],
    protected readonly guidance: Services['healthGuidanceDataService'],
    readonly storage: Services['browserStorageService'],
    protected readonly deviceManager: Services['deviceManager'],
    protected readonly waitingRecords: Services['waitingRecords'],
  ) {
    super(settings, datastore)
  }

  /** Steps take turns: two at once would both store what the web tells of the time since the last one. */
  inTurn<Result = void>(name: string, work: () => Promise<Result>): Step<Result> {
    return reporting((notify) =>
      this.steps.take(() => {
        this.notify = notify
        return this.passing(name, work())
      }),
    )
  }

  /** Everything but workouts. */
  countStep(): void {
    this.count(this.stepSize)
  }

  count(done: number): void {
    this.statusInformation.progress.done += done
    this.notify()
  }

  /**
   * What the web has takes the place of what the phone has, as a whole or not at all. Of what somebody enters while it is on
   * its way it knows nothing; then the web is asked once more.
   */
  async refreshData<Item, Service extends DataService>(kind: Refresh<Item, Service>): Promise<void> {
    const { service, look, fetch, clear, write } = kind
    const held = await look()
    const before = JSON.stringify(held)
    const items = await this.passing('fetchData', fetch())
    // Who looks at them meanwhile would find them gone for a moment.
    if (areSame(held, items)) return
    const isDone = await service.unit(async (own) => {
      if (JSON.stringify(await look()) !== before) return false
      await this.passing('clearData', clear(own, items))
      await this.passing('writeData', write(own, items))
      return true
    })
    if (!isDone) await this.refreshData(kind)
  }
}

/** A record has another tag after each change. What has none is compared as a whole. */
function stateOf(record: unknown): string {
  const { id, etag } = record as { id?: string; etag?: string }
  return etag ? `${id} ${etag}` : JSON.stringify(record)
}

function areSame(held: readonly unknown[], fetched: readonly unknown[]): boolean {
  const states = new Set(held.map(stateOf))
  return held.length === fetched.length && fetched.every((record) => states.has(stateOf(record)))
}
