import { DateTime, formatDate } from '@/base/dates'
import type { DeviceGPSMeasurementSplitLapData } from '@/domain/entity/device/DeviceGPSMeasurementSplitLapData'
import { hasCode, layersOf } from '@/domain/entity/error/failureOf'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'
import { workoutRefusals } from '@/domain/entity/error/workoutRefusals'
import type { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import { markUploaded } from '@/domain/manager/device/markUploaded'
import { promised } from '@/gateway/ask'
import { BrowserStorageKeys } from '@/gateway/browserStorage/BrowserStorageKeys'
import type { BrowserStorageServiceImplement } from '@/gateway/browserStorage/BrowserStorageServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    verdicts: Verdicts
  }
}

/** With which answers the web says that it has the record already, and that it can do nothing with it. */
const answers = {
  workout: { known: [WebErrorCode.POST_DEVICEDATA_WORKOUTS_RESOURCE_DUPLICATED], refused: workoutRefusals },
  pulse: { known: [], refused: [WebErrorCode.POST_PULSES_PARSE_ERROR] },
  sleep: {
    known: [WebErrorCode.POST_SLEEPS_RESOURCE_DUPLICATED],
    refused: [WebErrorCode.POST_SLEEPS_VALIDATION_ERROR],
  },
} as const

/** Whether the web can do nothing with what was sent. */
export const isRefusal = (code: WebErrorCode): boolean =>
  Object.values(answers).some(({ refused }: { refused: readonly WebErrorCode[] }) => refused.includes(code))

/** By which a record is known again that a watch offers a second time. Its place alone may be another's by then. */
export interface Recording {
  readonly userId: string
  readonly kind: keyof typeof answers
  /** The serial number. Nights don't tell it. */
  readonly watch?: string | null
  readonly place: number
  readonly start: DateTime
}

export const recordingOfWorkout = (
  userId: string,
  watch: string | null | undefined,
  entry: DeviceGPSMeasurementSplitLapData,
): Recording => ({ userId, kind: 'workout', watch, place: entry.index, start: entry.getStartDateTime() })

export const recordingOfSleep = (userId: string, { sleepIndex, startDatetime }: SleepInformationData): Recording => ({
  userId,
  kind: 'sleep',
  place: sleepIndex!,
  start: startDatetime!,
})

type Note =
  /** The phone's copy is no good, and the watch is away. */
  | 'refused'
  /** The watch is asked for it once more. */
  | 'read anew'
  /** Nobody needs it from the watch any more, but the watch hasn't heard that yet. */
  | 'settled'

/** Takes away what the phone has of it, and answers whether the watch can be read. If not, nothing goes. */
type Clear = () => Promise<boolean>

/** What the web says of the record itself; anything else fails. */
async function hear(kind: Recording['kind'], sending: Promise<unknown>): Promise<'taken' | 'known' | WebManagerError> {
  try {
    await sending
    return 'taken'
  } catch (reason) {
    if (hasCode(reason, ...answers[kind].known)) return 'known'
    if (hasCode(reason, ...answers[kind].refused)) return layersOf(reason)!.webError!
    throw reason
  }
}

/** Remembers for both pages what the web has said of single records of a watch, until nothing more comes of it. */
export class Verdicts {
  static readonly inject = ['browserStorageService', 'datastoreComponentService'] as const
  private readonly database = promised(this.datastore)

  constructor(
    private readonly storage: BrowserStorageServiceImplement,
    private readonly datastore: DatastoreComponentServiceImplement,
  ) {}

  is(recording: Recording, note: Note): boolean {
    return this.read()[keyOf(recording)] === note
  }

  /**
   * What the web refuses may have been damaged on its way from the watch, so it is read anew once, and then given up: then
   * this answers why.
   */
  async judge(
    recording: Recording,
    send: () => Promise<unknown>,
    clear: Clear,
  ): Promise<'taken' | 'known' | 'refused' | WebManagerError> {
    // Looked up before: the other page may be sending the very same bytes, and be refused first.
    const isReadAnew = this.is(recording, 'read anew')
    const answer = await hear(recording.kind, send())
    if (!(answer instanceof WebManagerError)) return answer
    if (!isReadAnew) {
      await this.readAnew(recording, clear)
      return 'refused'
    }
    // The user is told when a screen has the time.
    const { userId } = recording
    await this.database.setWorkoutDataBrokenErrorInfo(userId, answer.errorCode, DateTime.now()).catch(() => {})
    return answer
  }

  async readAnew(recording: Recording, clear: Clear): Promise<void> {
    this.note(recording, (await clear()) ? 'read anew' : 'refused')
  }

  settle(recording: Recording): void {
    this.note(recording, 'settled')
  }

  /** The watch has heard of it, or has it no longer. */
  async close(recording: Recording, marking?: Promise<void>): Promise<void> {
    if (marking) await markUploaded(marking)
    this.note(recording)
  }

  private note(recording: Recording, note?: Note): void {
    this.storage.setItem(BrowserStorageKeys.Verdicts, { ...this.read(), [keyOf(recording)]: note })
  }

  private read(): Record<string, Note | undefined> {
    return this.storage.getItem<Record<string, Note>>(BrowserStorageKeys.Verdicts) ?? {}
  }
}

/** Watch and web agree only on what the clock showed. */
export const clockOf = (start: DateTime): string => formatDate(start, 'YYYY-MM-DDTHH:mm:ss')

const keyOf = ({ userId, kind, watch, place, start }: Recording): string =>
  [userId, kind, watch ?? '', place, clockOf(start)].join(' ')
