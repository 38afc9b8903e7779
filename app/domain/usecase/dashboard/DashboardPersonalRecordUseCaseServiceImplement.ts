import type { PersonalRecordsDAOServiceImplement } from '@/domain/data/workouts/PersonalRecordsDAOServiceImplement'
import type { PersonalRecordInformationData } from '@/domain/entity/workout/PersonalRecordInformationData'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'

declare module '@/base/registry' {
  interface Services {
    dashboardPersonalRecordUseCaseService: DashboardPersonalRecordUseCaseServiceImplement
  }
}

type Medal = PersonalRecordInformationData

/** Medals that the user has won and not seen yet. */
export class DashboardPersonalRecordUseCaseServiceImplement {
  static readonly inject = ['personalRecordsDAOService', 'modalDialogService'] as const
  private recordAchievementList: readonly Medal[] = []

  constructor(
    private readonly records: Pick<
      PersonalRecordsDAOServiceImplement,
      'calcPersonalRecordsAchievement' | 'updatePersonalRecord' | 'setPersonalRecord'
    >,
    private readonly dialogs: Pick<ModalDialogServiceImplement, 'modalWindowOpen'>,
  ) {}

  /** The web tells of each only once, so those that wait are kept, unless there is a newer one of the same kind. */
  async loadAchievementDataList(): Promise<void> {
    this.add(await this.records.calcPersonalRecordsAchievement())
  }

  /**
   * Answers whether there were any, once the user has seen them. `whenKept` hears that the phone has them, too. What is
   * won while the window stands waits for the next time.
   */
  async showMedalNotice(whenKept: () => void): Promise<boolean> {
    const medals = this.recordAchievementList
    if (!medals.length) return false
    this.recordAchievementList = []
    void this.markRecordDataListAsRead(medals).then(whenKept, (error: unknown) => {
      console.warn('The medals will be shown again', error)
      const newer = this.recordAchievementList
      this.recordAchievementList = medals
      this.add(newer)
    })
    await new Promise<void>((resolve) =>
      this.dialogs.modalWindowOpen('get-achievement-contents', null, medals, resolve),
    )
    return true
  }

  private add(won: readonly Medal[]): void {
    const others = this.recordAchievementList.filter(({ kind }) => !won.some((medal) => medal.kind === kind))
    this.recordAchievementList = [...others, ...won]
  }

  /** The phone keeps what the web knows. */
  private async markRecordDataListAsRead(medals: readonly Medal[]): Promise<void> {
    const mark = async (medal: Medal) => {
      medal.read = true
      await this.records.updatePersonalRecord(medal)
      await this.records.setPersonalRecord(medal)
    }
    await Promise.all(medals.map(mark))
  }
}
