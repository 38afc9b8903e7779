import { formatDate, isoDay, localDate, parseDate, type DateTime } from '@/base/dates'
import type { ActivityTrackItemDataServiceImplement } from '@/domain/data/days/ActivityTrackItemDataServiceImplement'
import { hasCode } from '@/domain/entity/error/failureOf'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import { SleepUpdateStatus } from '@/domain/entity/wellness/SleepUpdateStatus'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { SleepData, SleepTimeData } from './SleepData'
import { hasTimesOf, isFromEvening, lengthOf } from './sleepTimes'

declare module '@/base/registry' {
  interface Services {
    sleepInputUseCaseService: SleepInputUseCaseServiceImplement
  }
}

const clockOf = (date: DateTime | null | undefined): string | null => (date ? formatDate(date, 'HH:mm') : null)

/** The sleep of a day, changed by hand. */
export class SleepInputUseCaseServiceImplement {
  static readonly inject = [
    'ApplicationSettingCallService',
    'datastoreComponentService',
    'webManagerService',
    'activityTrackItemDataService',
  ] as const

  constructor(
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId'>,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly web: WebManagerServiceImplement,
    private readonly sleeps: ActivityTrackItemDataServiceImplement,
  ) {}

  async getSleepData(day: DateTime): Promise<SleepData> {
    const date = isoDay(day)
    const [summary] = await ask(this.datastore.getSleepDailyInfoList, this.settings.getUserId(), date, date)
    const sleeps = (summary?.sleepItems ?? []).toSorted((one, other) => +one.endDatetime! - +other.endDatetime!)
    return { date, sleepTimeDataList: sleeps.map(entryOf) }
  }

  /**
   * The sleep of a day, in place of the `known` one that was read before. Whichever period has the times of a known one
   * is that one: it stays as the watch has measured it, and as another phone has changed it since. So nothing new ever
   * needs the place of something that is still there, and what is gone can be removed last. `known` follows what is written,
   * so that a second try goes on where this one breaks and takes nothing away that has come since.
   */
  async setSleepData({ date, sleepTimeDataList }: SleepData, known: SleepTimeData[]): Promise<void> {
    const userId = this.settings.getUserId()
    const others = [...known]
    const take = (isWanted: (one: SleepTimeData) => boolean): SleepTimeData | undefined => {
      const at = others.findIndex(isWanted)
      return at < 0 ? undefined : others.splice(at, 1)[0]
    }
    for (const entry of sleepTimeDataList.filter((one) => !take(hasTimesOf(one)))) {
      const former = take(({ sleepId }) => sleepId === entry.sleepId)
      Object.assign(entry, await this.uploadSleepData(userId, enteredSleep(entry, date), former))
      if (former) Object.assign(former, entry)
      else known.push({ ...entry })
    }
    for (const former of others) {
      await this.deleteWebSleepData(userId, former.resourceId)
      await this.outdoWatch(date, former.sleepId)
      await ask(this.datastore.deleteSleepInfo, former.sleepId!)
      known.splice(known.indexOf(former), 1)
    }
  }

  /** It takes the place of a former one, or is new. Answers under which ids it is known now. */
  private async uploadSleepData(
    userId: string,
    sleep: SleepInformationData,
    former?: SleepTimeData,
  ): Promise<Pick<SleepTimeData, 'sleepId' | 'resourceId'>> {
    const { sleepId = null, resourceId: id = null } = former ?? {}
    const stored = await ask(this.web.setSleep, userId, Object.assign(sleep, { sleepId, id }))
    await this.outdoWatch(isoDay(sleep.endDatetime!), sleepId)
    if (!former) return { sleepId: await ask(this.datastore.registerSleepInfo, userId, stored), resourceId: stored.id! }
    await ask(this.datastore.updateSleepInfo, stored)
    return { sleepId, resourceId: stored.id! }
  }

  /**
   * What the watch has counted of the day says nothing any more, and it mustn't bring back a night that still waited here.
   * Not before something has changed: saving may fail, and the user give it up.
   */
  private async outdoWatch(date: string, sleepId: number | null): Promise<void> {
    const stored = await this.sleeps.getSleepList(localDate(date)!)
    this.sleeps.settle(stored.filter((sleep) => sleep.sleepId === sleepId))
    await this.sleeps.unit((own) => own.forgetCountedSleep(date))
  }

  /** Another phone may have been faster. */
  private async deleteWebSleepData(userId: string, id: string | null): Promise<void> {
    if (!id) return
    await ask(this.web.deleteSleep, userId, id).catch((error: unknown) => {
      if (!hasCode(error, WebErrorCode.DELETE_SLEEPS_SLEEP_NOT_FOUND)) throw error
    })
  }
}

const entryOf = (sleep: SleepInformationData): SleepTimeData => ({
  sleepId: sleep.sleepId ?? null,
  resourceId: sleep.id ?? null,
  asleepTime: clockOf(sleep.startDatetime),
  wakeupTime: clockOf(sleep.endDatetime),
})

/** The clock times as they were entered, at offset zero. Nobody knows how deep it was. */
function enteredSleep(entry: SleepTimeData, date: string): SleepInformationData {
  const [start, end] = [entry.asleepTime, entry.wakeupTime].map((time) => parseDate(`${date}T${time}:00`)!)
  return Object.assign(new SleepInformationData(), {
    startDatetime: isFromEvening(entry) ? start.minus({ days: 1 }) : start,
    endDatetime: end,
    durationL1: lengthOf(entry) * 60,
    durationL2: 0,
    durationL3: 0,
    durationL4: 0,
    awakeDuration: 0,
    minPulse: 50,
    sleepIndex: 0,
    updateStatus: SleepUpdateStatus.SYNCED,
  })
}
