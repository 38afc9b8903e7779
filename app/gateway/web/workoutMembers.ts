/*
 * Pairs the members of workout records with the names the servers use, and converts whole records
 * with these tables. Small tables are spread into larger ones, so a name is changed in one place
 * for entries, lists and answers alike. `writeEntry` turns a workout into a request, and
 * `changeReader` builds the new record from the answer and from what was sent.
 */
import type { AnyWorkoutData } from '@/domain/entity/workout/AnyWorkoutData'
import { UpdateStatus } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { WorkoutProductInformationData } from '@/domain/entity/workout/WorkoutProductInformationData'
import { date, readMembers, writeMembers, type Entry, type ServerMembers, type ServerNames } from './members'
import { series } from './parts'
import { clockText } from './values'

/**
 * `startDateTime` is a plain name here. Tables for reading put `date('start_datetime')` over it,
 * and must do so after the spread, or the plain name would win.
 */
export const timeNames = {
  startDateTime: 'start_datetime',
  measurementTime: 'measure_time',
  measurementTimeCentisecond: 'measure_time_centisecond',
}
export const remarkNames = {
  weather: 'weather',
  weatherText: 'weather_text',
  temperature: 'temperature',
  temperatureText: 'temperature_text',
  rank: 'rank',
  note: 'note',
}
export const sharingNames = { isShared: 'shared', isMapShared: 'map_shared' }
/** What somebody without a watch writes down. */
export const entryNames = { name: 'name', type: 'type', ...timeNames, distance: 'distance', ...remarkNames }

/** What a change answers. */
const changedMembers = {
  id: 'id',
  ...entryNames,
  startDateTime: date('start_datetime'),
  ...sharingNames,
  shareId: 'share_id',
  etag: 'etag',
}

/** What lists tell of each, without its parts. */
export const summaryMembers = {
  ...entryNames,
  startDateTime: date('start_datetime'),
  endDateTime: date('end_time'),
  timeZoneOffset: 'time_zone_offset',
  dayLightSavingsTime: 'daylight_savings_time',
  registStatus: 'regist_status',
  ...sharingNames,
  shareId: 'share_id',
  isCustomWorkout: 'create_customize',
  editType: 'edit_type',
}

export const trackMembers = {
  gpsTime: series('gps_time'),
  gpsLatitude: series('gps_latitude'),
  gpsLongitude: series('gps_longitude'),
}

/**
 * The loop adds ten members, two for each zone: zone 3 gives `targetHRZone3Upper` from
 * `target_hr_zone_3_upper` and the same for `Lower`. The names are put together as text, so the
 * compiler can't find a misspelt one.
 */
export const productMembers: ServerMembers<WorkoutProductInformationData> = {
  modelType: 'model_type',
  productCode: 'product_code',
  fwVersion: 'fw_version',
  ...Object.fromEntries(
    [1, 2, 3, 4, 5].flatMap((zone) => [
      [`targetHRZone${zone}Upper`, `target_hr_zone_${zone}_upper`],
      [`targetHRZone${zone}Lower`, `target_hr_zone_${zone}_lower`],
    ]),
  ),
}

/**
 * The values are loose because the start is a date in the record but a text once it is written.
 */
type Written = Partial<Record<keyof WorkoutInformationData, unknown>>

/** The start goes out as clock time. */
export const writeEntry = (workout: AnyWorkoutData, names: ServerNames<Written>): Entry =>
  writeMembers<Written>(Object.assign({}, workout, { startDateTime: clockText(workout.startDateTime) }), names)

/** What no answer to a change tells. */
const keptNames = [
  'timeZoneOffset',
  'endDateTime',
  'registStatus',
  'isCustomWorkout',
  'editType',
  'workoutIndex',
  'totalBinarySize',
] as const

/** Reads what a change answers. The rest of the record is as it was sent, without the parts that only lists bring. */
export const changeReader =
  <Target extends AnyWorkoutData>(
    Record: new () => Target,
    members: ServerMembers<Target>,
    kept: readonly (keyof Target)[],
  ) =>
  (answer: Entry, sent: Target): Target => {
    // The caller's `members` come second and so win over `changedMembers` where both name the same
    // one.
    const changed = readMembers(new Record(), answer, { ...changedMembers, ...members }, null)
    // Runs after the reading, so for these names the sent record wins even if the answer had a
    // value. `sent` itself isn't changed.
    for (const name of [...keptNames, ...kept]) changed[name] = sent[name]
    return Object.assign(changed, { updateStatus: UpdateStatus.SYNCED })
  }
