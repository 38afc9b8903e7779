import { formatDate, isoDay, parseDate, type DateTime } from '@/base/dates'
import { hasCode } from '@/domain/entity/error/failureOf'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import { SleepUpdateStatus } from '@/domain/entity/wellness/SleepUpdateStatus'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { SleepData, SleepIds, SleepTimeData } from './SleepData'
import { isFromEvening, lengthOf } from './sleepTimes'

declare module '@/base/registry' {
  interface Services {
    sleepInputUseCaseService: SleepInputUseCaseServiceImplement
  }
}

/** One period on its way to the web and into the phone's database. */
interface Write {
  readonly entry: SleepTimeData
  readonly sleep: SleepInformationData
  isUpdate: boolean
  /** The times under which it is known until it is written. */
  held?: string
}

/** Neither web nor phone has two sleeps with the same ones. */
const timesOf = ({ startDatetime, endDatetime }: SleepInformationData): string =>
  [startDatetime, endDatetime].map((date) => date && formatDate(date, 'YYYY-MM-DDTHH:mm:ss')).join()

const clockOf = (date: DateTime | null | undefined): string | null => (date ? formatDate(date, 'HH:mm') : null)

/** The sleep of a day, changed by hand. */
export class SleepInputUseCaseServiceImplement {
  static readonly inject = ['ApplicationSettingCallService', 'datastoreComponentService', 'webManagerService'] as const
  /** What the watch has measured of a period. */
  private readonly measured = new WeakMap<SleepTimeData, SleepInformationData>()

  constructor(
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId'>,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly web: WebManagerServiceImplement,
  ) {}

  async getSleepData(day: DateTime): Promise<SleepData> {
    const date = isoDay(day)
    const [summary] = await ask(this.datastore.getSleepDailyInfoList, this.settings.getUserId(), date, date)
    const sleeps = (summary?.sleepItems ?? []).toSorted((one, other) => +one.endDatetime! - +other.endDatetime!)
    return { date, sleepTimeDataList: sleeps.map((sleep) => this.entryOf(sleep)) }
  }

  /**
   * What is gone is removed first, since something new may have the same times. The rest is written even where that
   * fails. Rejects with what has failed first.
   */
  async setSleepData({ date, sleepTimeDataList }: SleepData, idList: SleepIds): Promise<void> {
    const userId = this.settings.getUserId()
    const failures: unknown[] = []
    const note = (reason: unknown): void => void failures.push(reason)
    const writes = sleepTimeDataList.map((entry) => this.writeOf(entry, date, idList))
    const gone = idList.filter(({ sleepId }) => !sleepTimeDataList.some((entry) => entry.sleepId === sleepId))
    await Promise.all([
      this.deleteAllFromWeb(userId, gone).catch(note),
      ...gone.map(({ sleepId }) => ask(this.datastore.deleteSleepInfo, sleepId!).catch(note)),
    ])
    await this.writeAll(userId, writes).catch(note)
    if (failures.length) throw failures[0]
  }

  private entryOf(sleep: SleepInformationData): SleepTimeData {
    const entry = {
      sleepId: sleep.sleepId ?? null,
      resourceId: sleep.id ?? null,
      asleepTime: clockOf(sleep.startDatetime),
      wakeupTime: clockOf(sleep.endDatetime),
    }
    this.measured.set(entry, sleep)
    return entry
  }

  private writeOf(entry: SleepTimeData, date: string, idList: SleepIds): Write {
    const { sleepId, resourceId: id } = entry
    const measured = this.measured.get(entry)
    const isAsMeasured =
      measured &&
      clockOf(measured.startDatetime) === entry.asleepTime &&
      clockOf(measured.endDatetime) === entry.wakeupTime
    const values = isAsMeasured ? measured : enteredSleep(entry, date)
    return {
      entry,
      sleep: Object.assign(new SleepInformationData(), values, {
        sleepId,
        id,
        updateStatus: SleepUpdateStatus.SYNCED,
        etag: null,
      }),
      isUpdate: idList.some((known) => known.sleepId === sleepId),
      held: measured && timesOf(measured),
    }
  }

  /** One after the other, and each only when no other has its times any more. */
  private async writeAll(userId: string, writes: readonly Write[]): Promise<void> {
    let pending = writes
    while (pending.length) {
      const next = pending.find(
        (write) => !pending.some((other) => other !== write && other.held === timesOf(write.sleep)),
      )
      if (next) {
        await this.uploadSleepData(userId, next.sleep, next.isUpdate)
        pending = pending.filter((write) => write !== next)
      } else {
        await this.free(userId, pending[0])
      }
    }
  }

  /** They wait for each other's times: this one makes room, and comes back as a new one. */
  private async free(userId: string, write: Write): Promise<void> {
    const { entry, sleep } = write
    await this.deleteWebSleepData(userId, entry.resourceId)
    await ask(this.datastore.deleteSleepInfo, entry.sleepId!)
    // Whoever tries again after a failure enters it anew too.
    Object.assign(entry, { sleepId: null, resourceId: null })
    Object.assign(sleep, { sleepId: null, id: null })
    Object.assign(write, { isUpdate: false, held: undefined })
  }

  private async uploadSleepData(userId: string, sleepItem: SleepInformationData, updateFlag: boolean): Promise<void> {
    const stored = await ask(this.web.setSleep, userId, sleepItem)
    await (updateFlag
      ? ask(this.datastore.updateSleepInfo, stored)
      : ask(this.datastore.registerSleepInfo, userId, stored))
  }

  private async deleteAllFromWeb(userId: string, gone: SleepIds): Promise<void> {
    for (const { resourceId } of gone) await this.deleteWebSleepData(userId, resourceId)
  }

  /** Another phone may have been faster. */
  private async deleteWebSleepData(userId: string, id: string | null): Promise<void> {
    if (!id) return
    await ask(this.web.deleteSleep, userId, id).catch((error: unknown) => {
      if (!hasCode(error, WebErrorCode.DELETE_SLEEPS_SLEEP_NOT_FOUND)) throw error
    })
  }
}

/** The clock times as they were entered, at offset zero. Nobody knows how deep it was. */
function enteredSleep(entry: SleepTimeData, date: string): SleepInformationData {
  const [start, end] = [entry.asleepTime, entry.wakeupTime].map((time) => parseDate(`${date}T${time}:00`)!)
  return {
    startDatetime: isFromEvening(entry) ? start.minus({ days: 1 }) : start,
    endDatetime: end,
    durationL1: lengthOf(entry) * 60,
    durationL2: 0,
    durationL3: 0,
    durationL4: 0,
    awakeDuration: 0,
    minPulse: 50,
    sleepIndex: 0,
  }
}
