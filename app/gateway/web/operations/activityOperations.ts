/*
 * Reads a user's activity days, pulse records and what has changed in the days since a last sync.
 * Requests take their period and paging from pageOf; answers go through tables that pair each
 * member with a name on the wire, or with a name and a function that converts the value. Simple
 * days, wellness days and pulses have readers of their own, which add derived calories and
 * starting values after the table has been read. The accept time of a difference is meant to come
 * back as lastSyncDatetime in the next call.
 */
import { parseDate, type DateTime } from '@/base/dates'
import type { HttpAnswer } from '@/base/http'
import { ActivityInformationData } from '@/domain/entity/wellness/ActivityInformationData'
import { ActivityInformationHourData } from '@/domain/entity/wellness/ActivityInformationHourData'
import { PulseInformationData } from '@/domain/entity/wellness/PulseInformationData'
import { PulseUpdateStatus } from '@/domain/entity/wellness/PulseUpdateStatus'
import { WellnessActivityInformationData } from '@/domain/entity/wellness/WellnessActivityInformationData'
import { WellnessActivityUpdateStatus } from '@/domain/entity/wellness/WellnessActivityUpdateStatus'
import type { ActivitiesDifferenceSearchCondition } from '@/gateway/web/ActivitiesDifferenceSearchCondition'
import { ActivityDifferenceInformationData } from '@/gateway/web/ActivityDifferenceInformationData'
import { ActivityApi, ActivitydifferenceApi, PulsesApi } from '@/gateway/web/client/orvantaApi'
import { date, listOf, readMembers, type Entry, type EntryList } from '@/gateway/web/members'
import type { SearchCondition } from '@/gateway/web/SearchCondition'
import { clockText, convertOptionalValueToString, joinDate, pageOf } from '@/gateway/web/values'
import type { User, WebComponentFrame } from '@/gateway/web/WebComponentFrame'

const hourMembers = {
  hour: 'hour',
  totalCalorieOut: 'total_calorie_out',
  steps: 'steps',
  estimateDistance: 'estimate_distance',
}
const readHour = (entry: Entry) => readMembers(new ActivityInformationHourData(), entry, hourMembers)

/**
 * A plain text takes the value as it is; a pair names the value and gives the function that
 * converts it. hourItems uses the pair to read a nested list, one object an hour.
 */
const simpleMembers = {
  date: 'date',
  totalCalorieOut: 'total_calorie_out',
  steps: 'steps',
  estimateDistance: 'estimate_distance',
  timeZoneOffset: 'time_zone_offset',
  dayLightSavingsTime: 'daylight_savings_time',
  updateDate: date('update_datetime'),
  serialNumber: 'serial_number',
  hourItems: ['hour_items', (hours: readonly Entry[]) => hours.map(readHour)],
} as const
/**
 * activityId isn't in the answer, so it is set to 0 for every day read here.
 */
const readSimpleDay = (entry: Entry) =>
  Object.assign(readMembers(new ActivityInformationData(), entry, simpleMembers), { activityId: 0 })

/**
 * Shared by wellness days and pulses, whose answers use the same names for these members. A change
 * here affects both.
 */
const zoneMembers = {
  upperZoneLimit: 'upper_zone_limit',
  lowerZoneLimit: 'lower_zone_limit',
  belowZoneDuration: 'below_zone_duration',
  fatBurnZoneDuration: 'fat_burn_zone_duration',
  aerobicZoneDuration: 'aerobic_zone_duration',
  anaerobicZoneDuration: 'anaerobic_zone_duration',
  maximumZoneDuration: 'maximum_zone_duration',
  mentalHighStressDuration: 'mental_high_stress_duration',
  mentalLowStressDuration: 'mental_low_stress_duration',
}

/**
 * Halves round up: 250 gives 3 and 49 gives 0. As list entries and totals are rounded apart, they
 * needn't add up: '49,49,49' becomes '0,0,0', while a total of 147 becomes 1.
 */
const metres = (centimetres: number): number => Math.round(centimetres / 100)

/**
 * The plain wire names hold the lists and those with total_ hold the sums, so stepsList comes from
 * steps, and steps from total_steps. For distances, an empty list or a total of 0 converts to
 * undefined, which keeps the member out of the day.
 */
const wellnessMembers = {
  ...zoneMembers,
  date: 'date',
  pulseList: 'pulse',
  activityTrendList: 'activity_trend',
  exerciseCalorieOutList: 'exercise_calorie_out',
  exerciseCalorieOut: 'total_exercise_calorie_out',
  restCalorieOutList: 'rest_calorie_out',
  restCalorieOut: 'total_rest_calorie_out',
  measureDurationList: 'duration',
  measureDuration: 'total_duration',
  stepsList: 'steps',
  steps: 'total_steps',
  estimateDistanceList: [
    'distance',
    (list: string | null | undefined) =>
      list
        ? list
            .split(',')
            .map((distance) => metres(Number(distance)))
            .join()
        : undefined,
  ],
  estimateDistance: [
    'total_distance',
    (distance: number | null | undefined) => (distance ? metres(distance) : undefined),
  ],
} as const

/**
 * Reads the table first, because the total is worked out from two members that it fills: 1200 at
 * rest and 300 in exercise give 1500. If either were undefined, the sum would be NaN.
 */
function readWellnessDay(entry: Entry): WellnessActivityInformationData {
  const day = readMembers(new WellnessActivityInformationData(), entry, wellnessMembers)
  // The table fills none of these members. Durations without a source start at 0, and a day that
  // comes from the server counts as synced.
  return Object.assign(day, {
    activityId: 0,
    totalCalorieOut: day.restCalorieOut! + day.exerciseCalorieOut!,
    physicalHighStressDuration: 0,
    physicalLowStressDuration: 0,
    deepSleepDuration: 0,
    shallowSleepDuration: 0,
    updateStatus: WellnessActivityUpdateStatus.SYNCED,
  })
}

/**
 * Either list may be null or missing, which readDays takes as no changes.
 */
interface Changes {
  readonly added?: EntryList | null
  readonly modified?: EntryList | null
}
type Since = DateTime | null
type Period = ActivitiesDifferenceSearchCondition | null

/**
 * Gives an empty list for null or undefined, so callers can walk the result without a check;
 * otherwise listOf applies readDay to the entries.
 */
const readDays = <Day>(list: EntryList | null | undefined, readDay: (entry: Entry) => Day): Day[] =>
  list ? listOf(readDay)(list) : []

/**
 * The accept time is passed apart because its place differs: one answer holds it next to added and
 * modified, the other one level above them. The first parameter is taken apart at once, so an
 * answer without that part throws instead of passing for one without changes.
 */
const readSimpleChanges = ({ added, modified }: Changes, acceptDatetime: string) =>
  Object.assign(new ActivityDifferenceInformationData<ActivityInformationData>(), {
    addedActivities: readDays(added, readSimpleDay),
    modifiedActivities: readDays(modified, readSimpleDay),
    acceptDatetime: parseDate(acceptDatetime),
  })

/**
 * Several names differ from those of the days: steps comes from step, and estimateDistance from
 * distance, taken as it is and not through metres. The four lists pass through
 * convertOptionalValueToString.
 */
const pulseMembers = {
  ...zoneMembers,
  id: 'id',
  measureMode: 'measure_mode',
  measureDuration: 'measure_duration',
  baseHeartRate: 'base',
  totalHeartRate: 'total',
  exerciseCalorieOut: 'exercise_calorie_out',
  totalCalorieOut: 'total_calorie_out',
  steps: 'step',
  estimateDistance: 'distance',
  physicalHighStressDuration: 'physical_high_stress_duration',
  physicalLowStressDuration: 'physical_low_stress_duration',
  measureCycle: 'measure_cycle',
  trendMeasureCycle: 'trend_measure_cycle',
  pulseList: ['pulse', convertOptionalValueToString],
  activityEstimateList: ['activity_estimate', convertOptionalValueToString],
  activityTrendList: ['activity_trend', convertOptionalValueToString],
  pitchList: ['pitch', convertOptionalValueToString],
  etag: 'etag',
} as const

/**
 * The reverse of readWellnessDay: here the total is given and the rest is derived, so a total of
 * 500 with 320 in exercise leaves 180. Both values have to be read before the subtraction.
 */
function readPulse(entry: Entry): PulseInformationData {
  const pulse = readMembers(new PulseInformationData(), entry, pulseMembers)
  // Start and end each have their own date, so a record that runs past midnight ends on the right
  // day. The zeros are starting values for members that the answer doesn't fill.
  return Object.assign(pulse, {
    pulseId: 0,
    startDatetime: joinDate(entry.start_date, entry.start_time),
    endDatetime: joinDate(entry.end_date, entry.end_time),
    restCalorieOut: pulse.totalCalorieOut! - pulse.exerciseCalorieOut!,
    updateStatus: PulseUpdateStatus.SYNCED,
    pulseIndex: 0,
    totalBinarySize: 0,
  })
}

/**
 * The shared request of the two differences that are asked for by POST. activityType has to fit
 * the part of the answer that the caller reads: 2 goes with simplified_activities, 1 with
 * activities.
 */
function askForChanges(
  web: WebComponentFrame,
  activityType: number,
  user: User,
  lastSyncDatetime: Since,
  condition: Period,
  detailLevel: string,
): Promise<HttpAnswer> {
  // The gaps skip the third and fourth values of pageOf, for which this client method has no
  // parameters. Dropping a comma would put another value into order.
  const [from, to, , , order] = pageOf(condition)
  // The time of the last sync and the detail level travel in the body, while the period and the
  // order are arguments of their own.
  const body = {
    activity_type: activityType,
    last_sync_datetime: clockText(lastSyncDatetime),
    simplified_activity_detail_level: detailLevel,
  }
  return web.orvanta(ActivitydifferenceApi).usersUserIdCalcActivitiesDifferenceEhPost(...user, body, from, to, order)
}

/** Days as watches count them: by steps alone, or by pulse. */
export const activityOperations = (web: WebComponentFrame) => ({
  getActivities: web.operation(
    (user: User, condition: SearchCondition | null, detailLevel: string) =>
      web.orvanta(ActivityApi).usersUserIdActivitiesGet(...user, ...pageOf(condition), detailLevel),
    listOf(readSimpleDay),
  ),

  getActivitiesDifference: web.operation(
    (user: User, condition: Period, detailLevel: string, lastSyncDatetime: Since) => {
      // Takes the same three values as askForChanges, but the GET method wants them in another
      // order: the last sync stands between to and order, and the detail level comes last. The
      // parameters of this operation differ too, with condition first and lastSyncDatetime at the
      // end, unlike the two differences below.
      const [from, to, , , order] = pageOf(condition)
      return web
        .orvanta(ActivitydifferenceApi)
        .usersUserIdCalcActivitiesDifferenceGet(...user, from, to, clockText(lastSyncDatetime), order, detailLevel)
    },
    (answer: Changes & { accept_datetime: string }) => readSimpleChanges(answer, answer.accept_datetime),
  ),

  getSimpleActivitiesDifference: web.operation(
    (user: User, lastSyncDatetime: Since, condition: Period, detailLevel: string) =>
      askForChanges(web, 2, user, lastSyncDatetime, condition, detailLevel),
    (answer: { simplified_activities: Changes; accept_datetime: string }) =>
      readSimpleChanges(answer.simplified_activities, answer.accept_datetime),
  ),

  getWellnessActivitiesDifference: web.operation(
    (user: User, lastSyncDatetime: Since, condition: Period, detailLevel: string) =>
      askForChanges(web, 1, user, lastSyncDatetime, condition, detailLevel),
    ({ activities, accept_datetime }: { activities: Changes; accept_datetime: string }) =>
      Object.assign(new ActivityDifferenceInformationData<WellnessActivityInformationData>(), {
        addedActivities: readDays(activities.added, readWellnessDay),
        acceptDatetime: parseDate(accept_datetime),
      }),
  ),

  getPulses: web.operation(
    (user: User, condition: SearchCondition | null) => web.wellness(PulsesApi).getPulses(...user, ...pageOf(condition)),
    listOf(readPulse),
  ),
})
