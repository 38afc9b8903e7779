import { Patience } from '@/base/requestSizes'
import { delay } from '@/base/timers'
import type { PersonalRecordsDAOServiceImplement } from '@/domain/data/workouts/PersonalRecordsDAOServiceImplement'
import { hasCode } from '@/domain/entity/error/failureOf'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { PersonalRecordInformationData } from '@/domain/entity/workout/PersonalRecordInformationData'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'

declare module '@/base/registry' {
  interface Services {
    dashboardPersonalRecordUseCaseService: DashboardPersonalRecordUseCaseServiceImplement
  }
}

type Medal = PersonalRecordInformationData

/** Medals that the user has won and not seen yet. */
export class DashboardPersonalRecordUseCaseServiceImplement {
  static readonly inject = ['ApplicationSettingCallService', 'personalRecordsDAOService', 'modalDialogService'] as const
  /** By user: nobody sees those of who was signed in before. */
  private readonly waiting = new Map<string, readonly Medal[]>()

  constructor(
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId'>,
    private readonly records: Pick<
      PersonalRecordsDAOServiceImplement,
      'calcPersonalRecordsAchievement' | 'fetchPersonalRecords' | 'updatePersonalRecord' | 'setPersonalRecord'
    >,
    private readonly dialogs: Pick<ModalDialogServiceImplement, 'modalWindowOpen'>,
  ) {}

  /** The web tells of each only once, so those that wait are kept, unless there is a newer one of the same kind. */
  async loadAchievementDataList(): Promise<void> {
    const user = this.settings.getUserId()
    this.add(user, await this.records.calcPersonalRecordsAchievement())
  }

  /**
   * Answers whether there were any, once the user has seen them. `whenKept` hears that the phone has them, too. What is
   * won while the window stands waits for the next time.
   */
  async showMedalNotice(isThere: () => boolean, whenKept: () => void): Promise<boolean> {
    const user = this.settings.getUserId()
    const waiting = this.waiting.get(user)
    if (!waiting?.length) return false
    const deleted = await Promise.race([this.findDeleted(waiting), delay(Patience.START)])
    if (!isThere()) return false
    const medals = this.waiting.get(user)!.filter((medal) => !deleted?.includes(medal))
    this.waiting.delete(user)
    if (!medals.length) return false
    void this.markRecordDataListAsRead(medals).then(whenKept, (error: unknown) => {
      console.warn('The medals will be shown again', error)
      const newer = this.waiting.get(user) ?? []
      this.waiting.set(user, medals)
      this.add(user, newer)
    })
    await new Promise<void>((resolve) =>
      this.dialogs.modalWindowOpen('get-achievement-contents', null, medals, resolve),
    )
    return true
  }

  /** Medals may wait for long. Where the web doesn't answer they count as won. */
  private async findDeleted(medals: readonly Medal[]): Promise<readonly Medal[]> {
    const held = await this.records.fetchPersonalRecords().catch(() => medals)
    return medals.filter((medal) => !held.some(({ id }) => id === medal.id))
  }

  private add(user: string, won: readonly Medal[]): void {
    const others = (this.waiting.get(user) ?? []).filter(({ kind }) => !won.some((medal) => medal.kind === kind))
    this.waiting.set(user, [...others, ...won])
  }

  /** The phone keeps what the web knows. */
  private async markRecordDataListAsRead(medals: readonly Medal[]): Promise<void> {
    const mark = async (medal: Medal) => {
      medal.read = true
      await this.records.updatePersonalRecord(medal)
      await this.records.setPersonalRecord(medal)
    }
    const unlessDeleted = (reason: unknown) => {
      if (!hasCode(reason, WebErrorCode.PUT_PERSONAL_RECORD_RECORDS_NOT_FOUND)) throw reason
    }
    await Promise.all(medals.map((medal) => mark(medal).catch(unlessDeleted)))
  }
}
