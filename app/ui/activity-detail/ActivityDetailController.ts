/*
 * Keeps the day, week or month that the activity screen shows, and the data read for it. Moving,
 * changing the tab or choosing a day in the calendar starts a load, and a counter lets only the
 * newest load put its answer on show. Answers are kept by term for a short while, so that
 * neighbouring terms read ahead are there on the next tap. Whoever makes the controller has to
 * call ended() when the screen goes, as its listeners run on until then.
 */
import { DateTime, localDate } from '@/base/dates'
import type { Parameters } from '@/base/location'
import { onShellEvent } from '@/base/shell'
import { after } from '@/base/timers'
import { withoutMind } from '@/domain/entity/constant/settings'
import { dialogOfReading } from '@/domain/entity/error/dialogOf'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { ActivityDetailData } from '@/domain/usecase/activity-detail/ActivityDetailData'
import type { ActivityDetailDataUseCaseServiceImplement } from '@/domain/usecase/activity-detail/ActivityDetailDataUseCaseServiceImplement'
import type { ActivityDetailUseCaseServiceImplement } from '@/domain/usecase/activity-detail/ActivityDetailUseCaseServiceImplement'
import type { ActivityDisplaySettingModel } from '@/domain/usecase/activity-detail/ActivityDisplaySettingModel'
import activityDetail from '@/domain/usecase/activity-detail/module'
import { ShownTerm, type TermMove } from '@/domain/usecase/activity-detail/ShownTerm'
import { ActivityDetailDispModeType as Mode, type Term } from '@/domain/usecase/activity-detail/terms'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import { onNewDay } from '@/ui/shared/onNewDay'

type Answer = Promise<ActivityDetailData | null>

/** By their modes. */
const tabs = [
  { title: 'STR_DAILY_ACTIVITY-001', value: Mode.DISP_MODE_DAY, displayCode: DisplayCode.ACTIVITY_DETAIL_DAY },
  { title: 'STR_DAILY_ACTIVITY-002', value: Mode.DISP_MODE_WEEK, displayCode: DisplayCode.ACTIVITY_DETAIL_WEEK },
  { title: 'STR_DAILY_ACTIVITY-003', value: Mode.DISP_MODE_MONTH, displayCode: DisplayCode.ACTIVITY_DETAIL_MONTH },
] as const

/** Milliseconds before the screen reads ahead, and for which what it has read counts as new. */
const GLANCE = 300
const FRESH = 30_000

/** What somebody did on a day, in a week or in a month. */
export class ActivityDetailController {
  static readonly feature = activityDetail
  static readonly inject = [
    'activityDetailUseCaseService',
    'activityDetailDataUseCaseService',
    'ApplicationSettingCallService',
    'modalDialogService',
    'backKeyService',
  ] as const

  readonly tabs = tabs
  readonly term: ShownTerm
  /** Null where nothing is known of the term; not there yet until the first answer. */
  data?: ActivityDetailData | null
  /** The earlier term that is shown where nothing is known of the one asked for. */
  latest?: ShownTerm
  displaySetting?: ActivityDisplaySettingModel
  /**
   * The number of the newest load. A load remembers its own and gives up once this one has moved
   * on; ended() raises it for the same reason.
   */
  private loads = 0
  /** What was read lately, by its term. */
  private readonly read = new Map<string, { readonly since: number; readonly answer: Answer }>()
  private readonly stopListening = [
    onNewDay((former) => {
      // Only a term that includes the former day jumps to today. Somebody who looks at an older
      // one keeps it.
      const { from, to } = this.term.days
      if (from <= former && former <= to) this.term.jumpTo(DateTime.local())
    }),
    // What is known of the days may have changed meanwhile.
    onShellEvent('resume', () => {
      // Without this an answer younger than 30 seconds would be given again, and the load would
      // bring nothing new.
      this.read.clear()
      void this.load()
    }),
  ]

  constructor(
    private readonly useCase: ActivityDetailUseCaseServiceImplement,
    private readonly days: ActivityDetailDataUseCaseServiceImplement,
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    backKey: BackKeyService,
    { selectedDate }: Parameters,
  ) {
    // The term has to be there before the first load, which asks for its days.
    this.term = new ShownTerm(useCase.initTermReferenceDate(selectedDate), settings.getWeekdayId())
    backKey.updateBackKeyDownAction(this.back)
    void this.load()
    void useCase.getActivityDisplaySettingModel().then((model) => (this.displaySetting = model))
  }

  /** An answer that comes later is for nobody. */
  ended(): void {
    this.stopListening.forEach((stop) => stop())
    this.loads++
  }

  isAvailableMind(): boolean {
    return !withoutMind.has(this.settings.getCountry())
  }

  readonly back = () => this.useCase.back()

  readonly showAs = (mode: ShownTerm['mode']) => {
    this.term.showAs(mode)
    void this.load()
  }

  move(move: TermMove): void {
    this.term.move(move)
    void this.load()
  }

  readonly openCalendar = () =>
    this.useCase.openCalendarModal((day) => {
      this.term.jumpTo(day)
      void this.load()
    }, this.term.reference)

  readonly explainMerge = () => this.useCase.showHowHiddenSimpleActivity()

  readonly edit = async (view: 'sleep' | 'meal') => {
    await this.useCase.showInputView(view, this.term.reference)
  }

  readonly switchExerciseGoal = () => {
    // Does nothing until the setting has been read. After that the model on show is switched first
    // and then stored.
    this.displaySetting?.switchDisplayExerciseGoal()
    if (this.displaySetting) void this.useCase.setActivityDisplaySettingModel(this.displaySetting)
  }

  /** The former term stays on show until the next one is there. */
  private async load(): Promise<void> {
    // Two quick taps make, say, loads 2 and 3. Whenever the answer to 2 comes, it finds 3 here and
    // is dropped.
    const load = ++this.loads
    try {
      const data = await this.readTerm(this.term.days)
      if (load !== this.loads) return
      // The answer may start earlier than the term asked for. Then the term around its start
      // becomes the latest one; with an equal start, or without data, there is none.
      const shown = data ? this.term.around(localDate(data.startDate)!) : this.term
      this.latest = shown.days.from < this.term.days.from ? shown : undefined
      this.data = data
      // Reading ahead waits until this answer is on show, and carries its number so that a newer
      // load ends it.
      after(GLANCE, () => void this.readAhead(load))
    } catch (error) {
      if (load !== this.loads) return
      // The dialog may stay open while the screen is left, so the number is compared once more
      // before going back.
      await tellOfFailure(this.dialogs, error, tabs[this.term.mode].displayCode, { otherwise: dialogOfReading })
      if (load === this.loads) this.back()
    }
  }

  /** On a slow phone nobody waits for what one tap asks for. */
  private async readAhead(load: number): Promise<void> {
    for (const term of this.term.neighbours) {
      if (load !== this.loads) return
      // One term after the other. A failure is passed over here: readTerm has forgotten the answer
      // by then, so a tap on that term reads it again and tells of its own failure.
      await this.readTerm(term).catch(() => null)
    }
  }

  private readTerm(term: Term): Answer {
    // The mode belongs to the key because a week and a month can begin on the same day.
    const key = `${term.mode} ${term.from}`
    const known = this.read.get(key)
    if (known && performance.now() - known.since < FRESH) return known.answer
    const answer = this.days.getActivityCardData(term)
    // The promise is kept, not its result, so whoever asks while the reading still runs shares it.
    // Its age counts from the request.
    this.read.set(key, { since: performance.now(), answer })
    // A failure must not be kept, or the term would go on failing for 30 seconds without being
    // read again.
    answer.catch(() => this.read.delete(key))
    return answer
  }
}
