/*
 * Runs the screen on which the sleep periods of one day are shown, added, changed, deleted and
 * saved. The constructor and dateChanged both put up an empty day and start a reading, whose
 * answer replaces it unless another day has come in the meantime. Edits work directly on the list
 * in sleep and set changeFlag, while known holds copies of what was read. Saving checks the list,
 * hands both to the use case and leaves the screen. The screen must call ended, or the listener
 * for a new day stays on.
 */
import { DateTime, formatDate, isoDay, localDate } from '@/base/dates'
import type { Parameters } from '@/base/location'
import { dialogOfReading, dialogOfWriting } from '@/domain/entity/error/dialogOf'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { dayText, shortDayText } from '@/domain/usecase/settings/dateTexts'
import type { ActivitySharedServiceImplement } from '@/domain/usecase/shared/activity/ActivitySharedServiceImplement'
import type { CalendarModalUseCaseServiceImplement } from '@/domain/usecase/shared/calendar/CalendarModalUseCaseServiceImplement'
import { dialogOfEntry } from '@/domain/usecase/shared/dialog/dialogOfEntry'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { CustomPickerServiceImplement } from '@/domain/usecase/shared/picker/CustomPickerServiceImplement'
import sleepInput from '@/domain/usecase/sleep-input/module'
import type { SleepData, SleepTimeData } from '@/domain/usecase/sleep-input/SleepData'
import type { SleepInputUseCaseServiceImplement } from '@/domain/usecase/sleep-input/SleepInputUseCaseServiceImplement'
import { isFromEvening, validateSleepData } from '@/domain/usecase/sleep-input/sleepTimes'
import { onNewDay } from '@/ui/shared/onNewDay'

const MAX_SLEEPDATA = 5
const OLDEST = localDate('2013-01-02')!

/** When somebody slept on one day. It is the day of waking up. */
export class SleepInputController {
  static readonly feature = sleepInput
  static readonly inject = [
    'sleepInputUseCaseService',
    'ApplicationSettingCallService',
    'activitySharedService',
    'modalDialogService',
    'customPickerService',
    'calendarModalUseCaseService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  /** The day with which the screen was opened, and the last one that it shows. */
  private baseDay: DateTime
  date: DateTime
  sleep: SleepData
  /** The day has something that the web doesn't know yet. */
  hasNotUploadFlag = false
  showIndicator = true
  private isRead = false
  private changeFlag = false
  /** As it was read, and saved since. */
  private known: SleepTimeData[] = []
  /** With which time the wheels of a new period begin. */
  private readonly added = new WeakMap<SleepTimeData, string>()
  /**
   * A screen opened for an earlier day keeps that day as its limit. If the limit was today, it
   * moves on, but the shown day follows only when it was today too and nothing has been changed;
   * otherwise unsaved periods would be lost.
   */
  private readonly stopListening = onNewDay((former) => {
    if (isoDay(this.baseDay) !== former) return
    this.baseDay = DateTime.local()
    if (isoDay(this.date) === former && !this.changeFlag) this.dateChanged(this.baseDay)
  })

  constructor(
    private readonly useCase: SleepInputUseCaseServiceImplement,
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly activity: ActivitySharedServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly pickers: CustomPickerServiceImplement,
    private readonly calendar: CalendarModalUseCaseServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
    { baseTime }: Parameters,
  ) {
    // Without a readable day among the parameters the screen begins with today.
    this.baseDay = this.date = (baseTime && localDate(baseTime)) || DateTime.local()
    this.sleep = emptyDay(this.date)
    backKey.updateBackKeyDownAction(this.cancel, () => !this.showIndicator)
    // When this first reading fails, the screen closes after the message. Later readings pass no
    // such action, and the screen stays open.
    void this.read(this.cancel)
  }

  ended(): void {
    this.stopListening()
  }

  get dateText(): string {
    return dayText(this.date, this.settings)
  }

  get canChange(): boolean {
    return this.isRead && !this.hasNotUploadFlag
  }

  get sleepDataMaxFlag(): boolean {
    return this.sleep.sleepTimeDataList.length >= MAX_SLEEPDATA
  }

  /** The next period waits until the last one has its times. */
  get canAdd(): boolean {
    // An empty list passes as filled, so the first period can be added at once.
    const isFilled = ({ asleepTime, wakeupTime }: SleepTimeData) => asleepTime && wakeupTime
    return !this.sleepDataMaxFlag && this.sleep.sleepTimeDataList.every(isFilled)
  }

  /** The day on which somebody fell asleep. */
  asleepDateText(entry: SleepTimeData): string {
    // Both times are needed to tell on which side of midnight the sleep began. A period of May 10
    // that began in the evening shows May 9.
    if (!entry.asleepTime || !entry.wakeupTime) return ''
    const day = localDate(this.sleep.date)!
    return shortDayText(isFromEvening(entry) ? day.minus({ days: 1 }) : day, this.settings)
  }

  readonly dateDidNgClick = () =>
    this.calendar.openCalendarModal(
      (day) => this.dateChanged(day),
      () => {},
      this.date,
    )

  asleepTimeDidClick(index: number): void {
    this.pickTime(index, 'asleepTime')
  }

  wakeupTimeDidClick(index: number): void {
    this.pickTime(index, 'wakeupTime')
  }

  addSleepData(): void {
    if (!this.canChange) return
    this.changeFlag = true
    if (!this.canAdd) return
    const entry = { sleepId: null, resourceId: null, asleepTime: null, wakeupTime: null }
    // The time of adding is kept beside the entry and not in it: the entry must stay empty until
    // somebody picks, as canAdd and the date text depend on that.
    this.added.set(entry, formatDate(DateTime.local(), 'HH:mm'))
    this.sleep.sleepTimeDataList.push(entry)
  }

  deleteSleepData(index: number): void {
    if (!this.canChange) return
    this.changeFlag = true
    this.sleep.sleepTimeDataList.splice(index, 1)
  }

  async done(): Promise<void> {
    // Nothing was changed, so the screen closes without a check or a write.
    if (!this.changeFlag) return this.cancel()
    // A second click while saving ends here and doesn't write twice.
    if (this.showIndicator) return
    const problem = validateSleepData(this.sleep.sleepTimeDataList)
    if (problem) return this.dialogs.validationErrorDialogOpen(problem)
    this.showIndicator = true
    try {
      await this.useCase.setSleepData(this.sleep, this.known)
      this.cancel()
    } catch (error) {
      // The message isn't waited for, so the indicator goes out beneath it. The periods and
      // changeFlag stay as they are, and saving can be tried again.
      void this.tell(error, dialogOfWriting)
    }
    this.showIndicator = false
  }

  readonly cancel = () => this.history.pop('popToBottomAnimation')

  /** Until the new day is read there is nothing of the former one that could be changed or saved as the new one's. */
  private dateChanged(day: DateTime): void {
    // The day is kept between the oldest one and the base day: one in 2012 becomes January 2,
    // 2013, and one after the base day becomes the base day.
    this.date = DateTime.max(OLDEST, DateTime.min(day, this.baseDay))
    this.sleep = emptyDay(this.date)
    this.known = []
    this.isRead = this.changeFlag = this.hasNotUploadFlag = false
    void this.read()
    void this.checkUploaded()
  }

  /** What comes for a day that is no longer shown is for nobody. */
  private async read(whenFailed = () => {}): Promise<void> {
    // The object itself marks the reading. Each change of day makes a new one, so an older answer
    // is recognised even when the same day was chosen again.
    const { sleep } = this
    try {
      const read = await this.useCase.getSleepData(this.date)
      if (sleep !== this.sleep) return
      this.sleep = read
      // Edits write into the entries, so known needs copies; with shared ones it would change
      // along with them and no longer show what was read.
      this.known = read.sleepTimeDataList.map((entry) => Object.assign({}, entry))
      this.isRead = true
    } catch (error) {
      if (sleep === this.sleep) void this.tell(error, dialogOfReading).then(whenFailed)
    }
    this.showIndicator = false
  }

  private async checkUploaded(): Promise<void> {
    const { date } = this
    const hasNotUploaded = await this.activity.hasNotUploaded('sleep', isoDay(date))
    if (!hasNotUploaded || date !== this.date) return
    // From here on canChange is false, even if the day has been read already.
    this.hasNotUploadFlag = true
    this.dialogs.errorDialogOpen(ErrorDialogPattern.EDLG_DATA_CONTAINS_LOCAL_ONLY, () => {})
  }

  private pickTime(index: number, name: 'asleepTime' | 'wakeupTime'): void {
    if (!this.canChange) return
    const entry = this.sleep.sleepTimeDataList[index]
    this.changeFlag = true
    // A time still empty takes the time of adding before the picker opens, and keeps it if nothing
    // is picked. Both times of a new period begin with the same one.
    const time = (entry[name] ??= this.added.get(entry)!)
    // The callback holds the entry and not its index, so the picked time reaches the right period
    // even if the list has shifted.
    this.pickers.timeOfDay(time, this.settings.getTimeStyle(), (picked) => (entry[name] = picked))
  }

  private tell(error: unknown, otherwise: typeof dialogOfReading): Promise<void> {
    return tellOfFailure(this.dialogs, error, DisplayCode.SLEEP_INPUT, { web: dialogOfEntry, otherwise })
  }
}

/**
 * Each call gives a new object with its own list, which the comparison in read relies on.
 */
const emptyDay = (day: DateTime): SleepData => ({ date: isoDay(day), sleepTimeDataList: [] })
