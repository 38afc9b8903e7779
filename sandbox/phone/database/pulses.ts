/*
 * Stores pulse measurements and finds them by id, by their times or by status. The table, its
 * parts and the basic actions come from shared makers, which must all be given the same table
 * name; only the searches are written here.
 */
import { partActions, partTable } from './parts'
import { clock, hasTimes, once, recordActions, recordTable, registerIn, status } from './recordTable'
import { hasStatus, isWithin, page, readRecords, readValue, readValues, type Actions } from './statements'

/**
 * Registering the same user, start and end again replaces the body and keeps the id. SQLite's
 * UNIQUE treats nulls as distinct, so measurements without an end aren't matched this way.
 */
export const schema = `
  ${recordTable('pulse', `started ${clock('startDatetime')}, ended ${clock('endDatetime')}, status ${status}, ${once}`)}
  CREATE INDEX pulse_status ON pulse (user, status, started);
  ${partTable('pulse')}
`

/**
 * `pulse.text` adds the row's id to the record as `pulseId`, by which `update` finds the row
 * again.
 */
const pulse = recordActions('pulse', 'pulseId')

export const pulses: Actions = {
  registerPulseInfo: registerIn('pulse'),
  updatePulseInfo: pulse.update,
  deletePulseInfo: pulse.remove,
  getPulseInfoWithPulseId: pulse.read,
  getPulseInfoWithPrimaryColumns: readValue(
    'user start end',
    `SELECT ${pulse.text} FROM pulse WHERE user = :user AND ${hasTimes}`,
  ),
  // Where two measurements overlap, the one that comes first here counts.
  getPulseInfoList: readRecords(
    'user statuses from to',
    `SELECT ${pulse.text} FROM pulse WHERE user = :user AND ${hasStatus} AND ${isWithin('started')} ORDER BY started, id`,
  ),
  getPulseLocalIdList: readValues(
    'user statuses limit offset',
    `SELECT id FROM pulse WHERE user = :user AND ${hasStatus} ORDER BY +started, id ${page}`,
  ),
  ...partActions('pulse', 'Pulse', ['DeviceInfo']),
}
