/*
 * Turns workouts typed in by hand, and corrections to stored ones, into rows of the workout table.
 * Rule tables say which fields a request may carry and in what range; what passes is merged with
 * the start and end computed from clock time and time zone. Registering checks for room and
 * inserts, while changing finds the row, checks its tag and writes all corrections in one update.
 * Either way the row is stamped with the server's time, by which a later sync recognises it as
 * changed.
 */
import type { Database } from 'better-sqlite3'
import { DateTime, parseDate } from '@/base/dates'
import { RANK_NULL_VALUE, TEMPERATURE_NULL_VALUE, Weather } from '@/domain/entity/constant/workoutEntry'
import { EditType, WorkoutEvent, WorkoutType } from '@/domain/entity/workout/workoutDefine'
import { checkTag, isFlag, isOneOf, isText, newTag, readFields, serverTime } from '@sandbox/cloud/asked'
import { renamed } from '@sandbox/cloud/entries/renamed'
import { addRow, changeRow, findOwn } from '@sandbox/cloud/entries/rows'
import { isBetween } from '@sandbox/cloud/entries/rules'
import { zoneOf } from '@sandbox/cloud/entries/zoneOf'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { CloudRequest } from '@sandbox/cloud/resource'
import { spanOf } from '@sandbox/watch/life/span'
import { sportOf, type Sport } from './sports'
import { checkRoom, describeWorkout, type StoredWorkout } from './store'

/** What a watch measures, and what somebody without one writes down. */
const measureRules = {
  // Date, T and eight characters of time: 2024-05-01T10:00:00 fits, but the same with an offset or
  // a fraction is too long. The zone is added later from the user's own.
  start_datetime: (value: unknown) => /^.{10}T.{8}$/.test(String(value)) && parseDate(String(value)) !== null,
  measure_time: isBetween(0, 3_599_999),
  measure_time_centisecond: isBetween(0, 99),
  distance: isBetween(0, 999_999.9999),
}
interface Measures {
  /** Clock time. */
  readonly start_datetime: string
  /**
   * Whole seconds, at most 999 hours, 59 minutes and 59 seconds. Hundredths are kept apart in the
   * next field, from 0 to 99.
   */
  readonly measure_time: number
  readonly measure_time_centisecond: number
  readonly distance: number
}

const remarkRules = {
  name: isText,
  type: isOneOf(WorkoutType),
  weather: isOneOf(Weather),
  weather_text: isText,
  temperature: isBetween(TEMPERATURE_NULL_VALUE, 999),
  temperature_text: isText,
  rank: isBetween(RANK_NULL_VALUE, 999_999),
  note: isText,
}
/**
 * A missing remark leaves the stored one alone, while null clears it.
 */
type Remarks = Partial<Record<keyof typeof remarkRules, string | number | null>>
const sharingRules = { shared: isFlag, map_shared: isFlag }

export function registerWorkout(request: CloudRequest, { event, kind }: Sport) {
  // The zeros come first, so that given measures replace them. The start time has no default and
  // is therefore demanded on the next line.
  const measures = { measure_time: 0, measure_time_centisecond: 0, distance: 0, ...readMeasures(request, kind) }
  if (!measures.start_datetime) throw new Refusal(400, 'validation_error')
  const origin = { user: request.path.user, changed: serverTime(request.now), event }
  return describeWorkout(addByHand(request.database, origin, { ...measures, ...readRemarks(request) } as Measures))
}

/** A workout from somebody's memory, in the time zone where they live. */
export function addByHand(
  database: Database,
  origin: Pick<StoredWorkout, 'user' | 'changed' | 'event'>,
  workout: Measures & Remarks,
): StoredWorkout {
  // Asked before anything is written, so a refusal leaves no row behind.
  checkRoom(database, origin.user)
  // Marks the entry as made by hand. Every measure of it stays correctable, and a later change of
  // sport relies on this flag to keep it so.
  const made = { create_customize: true, edit_type: EditType.ALL_EDIT }
  const span = spanFrom(workout, zoneOf(database, origin.user))
  // The order matters: the span replaces the bare clock time with the computed start, and owner,
  // sport and edit type come last so that no field of the workout can displace them.
  return addRow(database, 'workout', { ...workout, ...span, ...origin, ...made })
}

/** Only open water is measured by the centimetre. */
function readMeasures(request: CloudRequest, kind: Sport['kind']): Partial<Measures> {
  const measures = readFields<Measures>(request, measureRules)
  const { distance } = measures
  // Elsewhere 1234.56 becomes 1234. A missing distance stays missing, since a correction would
  // otherwise overwrite the stored one.
  return distance === undefined || kind === 'openWater' ? measures : { ...measures, distance: Math.trunc(distance) }
}

/** Two numbers stand for nothing, since what is left out stays as it was. */
function readRemarks(request: CloudRequest): Remarks {
  const remarks = readFields<Record<keyof typeof remarkRules, string | number>>(request, remarkRules)
  return {
    ...remarks,
    ...(remarks.temperature === TEMPERATURE_NULL_VALUE && { temperature: null }),
    ...(remarks.rank === RANK_NULL_VALUE && { rank: null }),
  }
}

/** Start and end of a workout that began at this clock time in this time zone. */
function spanFrom({ start_datetime, measure_time, measure_time_centisecond }: Measures, zone: string) {
  // 90 seconds and 50 hundredths make 90.5 seconds, which sets how long after the start the end
  // lies.
  const seconds = measure_time + measure_time_centisecond / 100
  // The clock time is read as local to the zone: ten o'clock in Paris in May is eight o'clock UTC.
  const span = spanOf(DateTime.fromISO(start_datetime, { zone }), seconds, 0, 0)
  return renamed(span, {
    start_datetime: 'startDateTime',
    end_time: 'endDateTime',
    time_zone_offset: 'timeZoneOffset',
    daylight_savings_time: 'dayLightSavingsTime',
  })
}

/**
 * Taken from the rules, so a measure added there is also compared and guarded when a workout is
 * changed.
 */
const measureNames = Object.keys(measureRules) as (keyof Measures)[]
/** What may be corrected where a watch has measured. */
const correctable: Readonly<Record<EditType, readonly string[]>> = {
  [EditType.ALL_EDIT]: measureNames,
  [EditType.NORMAL_EDIT]: [],
  [EditType.INDOOR_BIKE_EDIT]: ['distance'],
}

export function changeWorkout(request: CloudRequest, sport: Sport) {
  const { user } = request.path
  const { database, now } = request
  // The sport of the address has to match as well, so a run asked for under another sport isn't
  // found.
  const stored = findOwn<StoredWorkout>(request, 'workout', `event = ${sport.event}`)
  if (!stored) throw new Refusal(404, 'workout_not_found')
  checkTag(request, stored.etag)
  const sharing = readFields<{ shared: boolean; map_shared: boolean }>(request, sharingRules)
  // All parts are worked out before the row is touched, so a refusal in any of them changes
  // nothing. The share id is made when a workout is first shared and kept afterwards.
  const workout = changeRow<StoredWorkout>(database, 'workout', stored.id, {
    ...changeMeasures(stored, readMeasures(request, sport.kind), zoneOf(database, user)),
    ...readRemarks(request),
    ...changeSport(request, stored, sport),
    ...sharing,
    ...(sharing.shared && !stored.share_id && { share_id: newTag() }),
    changed: serverTime(now),
  })
  return describeWorkout(workout)
}

function changeMeasures(stored: StoredWorkout, given: Partial<Measures>, zone: string) {
  // The stored start goes on after the seconds, but a request gives bare clock time, so only the
  // first 19 characters can be compared.
  const before: Measures = { ...stored, start_datetime: stored.start_datetime.slice(0, 19) }
  // Sending back a value that is already stored is no change, so an app may return a whole form
  // even for a workout whose measures are locked.
  const changed = measureNames.filter((name) => given[name] !== undefined && given[name] !== before[name])
  if (!changed.length) return {}
  // One measure that may not be corrected refuses the whole request, including those that could
  // be.
  if (!changed.every((name) => correctable[stored.edit_type].includes(name))) {
    throw new Refusal(400, 'modification_not_allowed')
  }
  // An old entry keeps its time zone until its time changes.
  const isMoved = changed.some((name) => name !== 'distance')
  // Values not given are filled in from the stored row before the span is computed. Raising 600
  // seconds to 660 thus moves the end by a minute, even if the start wasn't sent.
  return isMoved ? { ...given, ...spanFrom({ ...before, ...given }, zone) } : { distance: given.distance }
}

/** A run can turn out to be a trail run or, in a session, a ride; but nobody swims on land, and a leg stays in its session. */
function changeSport(request: CloudRequest, stored: StoredWorkout, sport: Sport) {
  const { event = stored.event } = readFields<{ event: WorkoutEvent }>(request, { event: isOneOf(WorkoutEvent) })
  if (event === stored.event) return {}
  const wanted = sportOf(event)
  // Water or land, session or not, leg or not: these three must agree between the old and the new
  // sport. Pool and open water count as the same place.
  const placeOf = ({ kind, isLeg }: Sport) =>
    [kind === 'pool' || kind === 'openWater', kind === 'session', isLeg].join()
  if (!wanted || placeOf(wanted) !== placeOf(sport)) {
    throw new Refusal(400, 'modification_not_allowed')
  }
  // A measured workout takes the edit rules of its new sport, so one that becomes an indoor ride
  // allows its distance to be corrected.
  const measured = event === WorkoutEvent.INDOOR_BIKE ? EditType.INDOOR_BIKE_EDIT : EditType.NORMAL_EDIT
  return { event, edit_type: stored.create_customize ? EditType.ALL_EDIT : measured }
}
