/*
 * Decides whether the health store is used and for which span, and leaves the reading and writing
 * to the service. Linking imports twelve months and switches the link on at the very end; after
 * that the two synchronising methods start from the last time, widen it, import, and note the new
 * time. Exports and later imports first look at the stored switch, and resolve without doing
 * anything while it is off. Progress comes up from the service through `reporting` and the third
 * argument of `then`.
 */
import { DateTime } from '@/base/dates'
import { reporting } from '@/base/Deferred'
import type { ActivityInformationData } from '@/domain/entity/wellness/ActivityInformationData'
import type { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import type { WellnessActivityInformationData } from '@/domain/entity/wellness/WellnessActivityInformationData'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { eachAllowed } from './HealthPlatformAccess'
import type { HealthPlatformServiceImplement } from './HealthPlatformServiceImplement'
import type { Import } from './importing'
import { linkedSince } from './TakenOver'

declare module '@/base/registry' {
  interface Services {
    healthPlatformUseCase: HealthPlatformUseCaseImplement
  }
}

/** Days, today included: other apps add meals late. */
const MINIMUM_MEAL_SYNC_PERIOD = 31

/** Shares of the progress, in percent. */
const HEALTH_PROGRESS_START = 0
const HEALTH_PROGRESS_RATE_WEIGHTS = 33
const HEALTH_PROGRESS_RATE_FATS = 33
const HEALTH_PROGRESS_RATE_CALORIECONSUME = 34
/**
 * The shares add up to full marks of 33, 66 and 100.
 */
const WEIGHTS_DONE = HEALTH_PROGRESS_RATE_WEIGHTS
const FATS_DONE = WEIGHTS_DONE + HEALTH_PROGRESS_RATE_FATS
const ALL_DONE = FATS_DONE + HEALTH_PROGRESS_RATE_CALORIECONSUME

/**
 * What the app exchanges with the phone's health store, as long as the user wants that. Failures are
 * `HealthPlatformServiceError`s.
 */
export class HealthPlatformUseCaseImplement {
  static readonly inject = ['healthPlatformService'] as const

  constructor(private readonly service: HealthPlatformServiceImplement) {}

  getSupportedStatus(): Promise<boolean> {
    return this.service.getSupportedStatus()
  }
  isCooperationEnabled(): Promise<boolean> {
    return this.service.isCooperationEnabled()
  }
  /** At the start of each page. */
  initCooperation(): Promise<void> {
    return this.service.initCooperation()
  }

  /** Its first notice, 0, says that the user has agreed; none of the others is 0. */
  beginCooperation(forced: boolean): Import {
    return reporting(async (notify) => {
      const { service } = this
      // Taken before the user is asked, so that what is added during the question or the import
      // lies after the time noted at the end.
      const now = DateTime.local()
      const begin = linkedSince(now)
      await service.beginCooperation(forced)
      notify(HEALTH_PROGRESS_START)

      // Kept unrounded, so 27 % gives 8.91, and raised to 1 at the least, because a 0 would pass
      // for the user's agreement.
      const hearWeights = (percent: number) => notify(Math.max((HEALTH_PROGRESS_RATE_WEIGHTS * percent) / 100, 1))
      // Adds a rounded share to what is done before: 80 % of the fats gives 33 + 26 = 59.
      const hear = (before: number, rate: number) => (percent: number) =>
        notify(before + Math.round((rate * percent) / 100))
      const hearFats = hear(WEIGHTS_DONE, HEALTH_PROGRESS_RATE_FATS)
      const hearMeals = hear(FATS_DONE, HEALTH_PROGRESS_RATE_CALORIECONSUME)
      // Calls the service directly: the switch is still off, so the guarded imports of this class
      // would do nothing.
      await eachAllowed([
        () => service.importExternalBodyWeights(begin, now).then(() => notify(WEIGHTS_DONE), null, hearWeights),
        () => service.importExternalBodyFats(begin, now).then(() => notify(FATS_DONE), null, hearFats),
        () => service.importExternalCalorieConsume(begin, now).then(() => notify(ALL_DONE), null, hearMeals),
      ])

      // Reached only if `eachAllowed` resolves. After a failure no time is noted and the link
      // stays off.
      await service.setLastSyncBodyConditionDatetime(now)
      await service.setLastSyncCalorieConsumeDatetime(now)
      await service.setCooperationEnabled(true)
    })
  }

  async endCooperation(): Promise<void> {
    await this.service.endCooperation()
    await this.service.setLastSyncBodyConditionDatetime(null)
    await this.service.setCooperationEnabled(false)
  }

  importExternalBodyConditionsWithLastSyncDatetime(): Promise<void> {
    const now = DateTime.local()
    return this.ifEnabled(async () => {
      // A last time 90 days ago asks for 91 days and none for twelve months. One that lies two
      // days ahead is cut to now, or the span would end before it starts.
      const last = await this.service.getLastSyncBodyConditionDatetime()
      // Some stores get their data a day late. And the phone's clock may have been ahead the last time.
      const from = DateTime.min(last?.minus({ days: 1 }) ?? linkedSince(now), now)
      await eachAllowed([() => this.importExternalBodyWeights(from, now), () => this.importExternalBodyFats(from, now)])
      // The start of this run, not its end, so the next one also covers what arrived in between.
      await this.service.setLastSyncBodyConditionDatetime(now)
    })
  }

  importExternalCalorieConsumeWithLastSyncDatetime(): Import {
    const now = DateTime.local()
    return reporting((notify) =>
      this.ifEnabled(async () => {
        const last = await this.service.getLastSyncCalorieConsumeDatetime()
        // The earlier of the two counts: yesterday becomes 30 days ago, while 90 days ago stays.
        const from = DateTime.min(last ?? linkedSince(now), now.minus({ days: MINIMUM_MEAL_SYNC_PERIOD - 1 }))
        // Only progress needs a handler; a failure passes through, and the old time then stays for
        // the next try.
        await this.importExternalCalorieConsume(from, now).then(null, null, notify)
        await this.service.setLastSyncCalorieConsumeDatetime(now)
      }),
    )
  }

  exportInternalWorkout(workout: WorkoutInformationData): Promise<void> {
    return this.ifEnabled(() => this.service.exportInternalWorkout(workout))
  }
  exportInternalSleepInfoList(sleeps: readonly SleepInformationData[], emptied?: string): Promise<void> {
    return this.ifEnabled(() => this.service.exportInternalSleepInfoList(sleeps, emptied))
  }
  exportInternalSimpleActivity(activity: ActivityInformationData): Promise<void> {
    return this.ifEnabled(() => this.service.exportInternalSimpleActivity(activity))
  }
  exportInternalWellnessActivity(activity: WellnessActivityInformationData): Promise<void> {
    return this.ifEnabled(() => this.service.exportInternalWellnessActivity(activity))
  }

  importExternalBodyWeights(from: DateTime, to: DateTime): Import {
    return this.importIfEnabled(() => this.service.importExternalBodyWeights(from, to))
  }
  importExternalBodyFats(from: DateTime, to: DateTime): Import {
    return this.importIfEnabled(() => this.service.importExternalBodyFats(from, to))
  }
  importExternalCalorieConsume(from: DateTime, to: DateTime): Import {
    return this.importIfEnabled(() => this.service.importExternalCalorieConsume(from, to))
  }

  setLastSyncBodyConditionDatetime(datetime: DateTime | null): Promise<null> {
    return this.service.setLastSyncBodyConditionDatetime(datetime)
  }
  getLastSyncBodyConditionDatetime(): Promise<DateTime | null> {
    return this.service.getLastSyncBodyConditionDatetime()
  }
  setLastSyncCalorieConsumeDatetime(datetime: DateTime): Promise<null> {
    return this.service.setLastSyncCalorieConsumeDatetime(datetime)
  }
  getLastSyncCalorieConsumeDatetime(): Promise<DateTime | null> {
    return this.service.getLastSyncCalorieConsumeDatetime()
  }

  /** Nobody waits for it. */
  retryExportHoldingHealthData(): void {
    // The `catch` keeps a failure from surfacing as an unhandled rejection.
    this.ifEnabled(async () => this.service.retryExportHoldingHealthData()).catch(() => {})
  }

  private async ifEnabled(act: () => Promise<void>): Promise<void> {
    if (await this.isCooperationEnabled()) await act()
  }

  /**
   * The import starts only once the switch has been read, too late to be returned itself.
   * `reporting` gives the caller one at once and hands the progress on to it.
   */
  private importIfEnabled(start: () => Import): Import {
    return reporting((notify) => this.ifEnabled(() => start().then(null, null, notify)))
  }
}
