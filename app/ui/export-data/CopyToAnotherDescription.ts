/*
 * Turns one transfer record into the texts, numbers and flags that the copy screens show. The
 * record's status picks headline and state from a table, while its counts, service and start date
 * fill the rest. All of it is worked out once in the constructor, so a newer record needs a new
 * object. The lookup of a service's name stands apart, because the controllers use it for their
 * titles too.
 */
import { parseDate } from '@/base/dates'
import { translate } from '@/base/translation'
import { isPending, Status } from '@/domain/usecase/export-data/WorkoutDataCopyOtherUseCaseServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { clockText, dayText } from '@/domain/usecase/settings/dateTexts'
import { CooperationServiceId } from '@/gateway/web/CooperationServiceId'
import type { WorkoutTransfer } from '@/gateway/web/operations/cooperationOperations'

/** The ends of the keys of a headline and of what is said below it. */
const words: Readonly<Record<number, readonly [summary: string, state: string]>> = {
  [Status.BEFORE]: ['progress', 'wait'],
  [Status.RUNNING]: ['progress', 'transfer'],
  [Status.COMPLETE]: ['success', 'success'],
  [Status.ERROR]: ['success', 'success'],
}
/**
 * A copy that is still BEFORE is left out, so it gets no progress.
 */
const withNumber: ReadonlySet<number | undefined> = new Set([Status.RUNNING, Status.COMPLETE, Status.ERROR])

const serviceNames: Readonly<Record<number, string>> = {
  [CooperationServiceId.RUN_KEEPER]: 'LinkedApplication.siteName.runKeeper',
  [CooperationServiceId.STRAVA]: 'LinkedApplication.siteName.strava',
}
export const nameOfService = (id: CooperationServiceId | undefined): string => translate(serviceNames[id ?? -1])

/** What the user reads of a copy. A stop before its begin leaves none behind. */
export class CopyToAnotherDescription {
  /** A key. */
  readonly copyStateSummary: string
  readonly copyState: string
  readonly copyDestinationApp: string
  readonly copyStart: string
  /** How many have arrived, once some can have. */
  readonly progress?: { readonly copied: number; readonly total: number; readonly rate: number }
  /** Keys. */
  readonly descriptions: readonly string[]
  readonly isShowCopyStopButton: boolean

  constructor(
    newest: WorkoutTransfer | undefined,
    settings: Pick<ApplicationSettingCallServiceImplement, 'getDateTimeFormat' | 'getTimeStyle'>,
    /** The web has just taken the request, and nothing is known of it. */
    readonly isShowOkButton = false,
  ) {
    // The copy just ordered goes first and ignores the record's status. Otherwise a missing record
    // counts as CANCEL, which the table lacks, so it reads as interrupted, like any other status
    // without a row.
    const [summary, state] = isShowOkButton
      ? ['start', 'wait']
      : (words[newest?.status ?? Status.CANCEL] ?? ['success', 'interrupt'])
    this.copyStateSummary = `copyApp.title.${summary}`
    this.copyState = translate(`copyApp.state.${state}`, { n: newest?.total ?? 0, m: newest?.progress ?? 0 })
    this.copyDestinationApp = nameOfService(newest?.serviceId)
    const start = parseDate(newest?.startDate)?.toLocal()
    this.copyStart = start ? `${dayText(start, settings)} ${clockText(start, settings)}` : ''
    if (newest && !isShowOkButton && withNumber.has(newest.status)) {
      const { progress: copied, total } = newest
      // The rate is a percentage: 250 copied of 1000 gives 25.
      this.progress = { copied, total, rate: (copied / total) * 100 }
    }
    this.isShowCopyStopButton = !isShowOkButton && isPending(newest)
    // Three texts go with a copy that can be stopped, two with one just ordered, none with the
    // rest. The two flags can't both be true, since the stop button requires isShowOkButton to be
    // false.
    const count = this.isShowCopyStopButton ? 3 : isShowOkButton ? 2 : 0
    this.descriptions = ['text1', 'text2', 'text3'].slice(0, count).map((text) => `copyApp.result.${text}`)
  }
}
