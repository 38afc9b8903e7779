/*
 * Turns the phase that a sync had reached, and the error code with which it failed, into keys of
 * texts. A phase is a plain lookup. An error code first passes the cases that hold whatever its
 * source, and is then looked up by two of its hexadecimal fields, falling back from the kind to
 * the source and from there to a general reason.
 */
import { isRefusal } from '@/domain/data/watch/Verdicts'
import { SyncPhaseCode } from '@/domain/entity/backgroundSync/SyncPhaseCode'
import { needsLogin } from '@/domain/entity/error/dialogOf'
import { ErrorIdUtil } from '@/domain/entity/error/ErrorIdUtil'

/**
 * The type demands a key for every phase, so a new phase doesn't compile without one. Two phases
 * may share a key, as the goals and the time do with 039.
 */
const phases: Readonly<Record<SyncPhaseCode, string>> = {
  [SyncPhaseCode.CONNECT_DEVICE]: 'STR_SYNCINFO-031',
  [SyncPhaseCode.GET_WORKOUT]: 'STR_SYNCINFO-032',
  [SyncPhaseCode.UPLOAD_WORKOUT]: 'STR_SYNCINFO-033',
  [SyncPhaseCode.GET_WELLNESS_ACTIVITY]: 'STR_SYNCINFO-034',
  [SyncPhaseCode.UPLOAD_WELLNES_ACTIVITY]: 'STR_SYNCINFO-035',
  [SyncPhaseCode.GET_SLEEP_INFO]: 'STR_SYNCINFO-036',
  [SyncPhaseCode.UPLOAD_SLEEP_INFO]: 'STR_SYNCINFO-037',
  [SyncPhaseCode.SYNC_BODY_CONDITION]: 'STR_SYNCINFO-038',
  [SyncPhaseCode.SYNC_GOAL_INFO]: 'STR_SYNCINFO-039',
  [SyncPhaseCode.SYNC_DATETIME]: 'STR_SYNCINFO-039',
  [SyncPhaseCode.SYNC_AGPS]: 'STR_SYNCINFO-040',
  [SyncPhaseCode.OTHER]: 'STR_SYNCINFO-041',
  [SyncPhaseCode.DOWNLOAD_WORKOUT]: 'STR_SYNCINFO-042',
  [SyncPhaseCode.DOWWNLOAD_ACTIVITY]: 'STR_SYNCINFO-043',
}

/** The key of what was being done. */
export const statusString = (phase: SyncPhaseCode | null | undefined): string =>
  (phases as Partial<Record<number, string>>)[phase ?? -1] ?? ''

const watch = 'STR_SYNCINFO-050'
const web = 'STR_SYNCINFO-051'
const other = 'STR_SYNCINFO-052'
const closed = 'STR_SYNCINFO-053'
const full = 'STR_SYNCINFO-054'
const loggedOut = 'STR_SYNCINFO-055'
const damaged = 'EMSG_WORKOUTDATA_BROKEN'

/** By the source of the failure, and for some kinds of it apart. */
const reasons: Readonly<Partial<Record<number, { readonly usual: string; readonly [kind: number]: string }>>> = {
  0x40: { usual: watch },
  0x50: { usual: web },
  0x60: { usual: web, 0x03: full },
  0x61: { usual: web, 0x70: closed },
  0x70: { usual: web, 0x70: closed, 0x71: closed, 0x72: closed },
  0x80: { usual: web, 0xd2: full },
}

/** The watch belongs to somebody else: nothing is wrong with the connection. */
const OTHER_USER = '40-9000-2010'

/** The key of why it failed, from a text such as "61-0030-7001-000000". */
export function reasonString(errorCode: string | null | undefined): string {
  // Has to come before the table, where source 40 would blame the connection to the watch with
  // 050.
  if (!errorCode || errorCode === OTHER_USER) return other
  const code = ErrorIdUtil.read(errorCode)
  // Being logged out and damaged data go before the table too: "70-9000-0503" would otherwise end
  // as the usual 051 instead of 055.
  if (needsLogin(code)) return loggedOut
  if (isRefusal(code)) return damaged
  // In "61-0030-7001-000000" characters 0 and 1 give 0x61, and characters 8 and 9 give 0x70, hence
  // 053. With "0101" in the third group the kind is 0x01, which has no entry, so the usual 051 is
  // taken. Text that isn't hexadecimal gives NaN, finds no source and ends at 052.
  const source = reasons[parseInt(errorCode.slice(0, 2), 16)]
  return source?.[parseInt(errorCode.slice(8, 10), 16)] ?? source?.usual ?? other
}
