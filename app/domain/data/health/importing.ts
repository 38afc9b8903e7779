import { isoDay, type DateTime } from '@/base/dates'
import { reporting, type ProgressPromise } from '@/base/Deferred'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'
import { linked } from './HealthPlatformAccess'

/** Percent of the progress. */
const PROGRESS_RATE_UPLOAD_WEB = 80
const PROGRESS_RATE_SAVE_DB = 20
export const uploaded = (done: number, all: number): number => Math.round((PROGRESS_RATE_UPLOAD_WEB * done) / all)
export const saved = (done: number, all: number): number =>
  PROGRESS_RATE_UPLOAD_WEB + Math.round((PROGRESS_RATE_SAVE_DB * done) / all)

export type Import = ProgressPromise<void, number>
export const importing = (work: (notify: (percent: number) => void) => Promise<void>): Import =>
  reporting((notify) => linked(() => work(notify)))

const refusals: ReadonlySet<unknown> = new Set([
  WebErrorCode.POST_BODY_WEIGHTS_VALIDATION_ERROR,
  WebErrorCode.PUT_BODY_WEIGHTS_VALIDATION_ERROR,
  WebErrorCode.POST_BODY_FATS_VALIDATION_ERROR,
  WebErrorCode.PUT_BODY_FATS_VALIDATION_ERROR,
  WebErrorCode.POST_MEALS_VALIDATION_ERROR,
  WebErrorCode.PUT_MEALS_VALIDATION_ERROR,
])
/** Null for what the web takes for a mistake. It would fail every time, and nothing after it would ever come. */
export const unlessRefused = <Sent>(sending: Promise<Sent>): Promise<Sent | null> =>
  sending.catch((error: unknown) => {
    if (error instanceof WebManagerError && refusals.has(error.errorCode)) return null
    throw error
  })

/** What was stored has lost its offset, and would begin on another day. */
export const daysOf = (from: DateTime, to: DateTime) => [isoDay(from.setZone(to.zone)), isoDay(to), to.offset] as const
