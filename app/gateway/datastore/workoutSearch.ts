import { JSONConverter } from '@/base/JSONConverter'
import { isSwimBasedEvent } from '@/domain/entity/workout/isSwimBasedEvent'
import type { UpdateStatus, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { BaseOfWorkoutSearchData } from '@/gateway/web/BaseOfWorkoutSearchData'
import { asIs } from './answers'
import type { DurationData } from './DurationData'
import { operation, type Read } from './operation'
import { getWithStatus } from './recordOperations'
import { readSessionRows, readWorkoutRows } from './summaryRows'
import type { WorkoutSearchData } from './WorkoutSearchData'

const find = <Answer, Result>(action: string, read: Read<Answer, Result>) =>
  operation(action, (userId: string, search: WorkoutSearchData) => [userId, JSONConverter.toJSON(search)], read)

const findBeside = <Result>(action: string) =>
  operation(
    action,
    (userId: string, id: number, search: WorkoutSearchData) => [userId, id, JSONConverter.toJSON(search)],
    asIs<Result>,
  )

/** -1 for any event and for no limit. */
const listIds = <Id>(action: string) =>
  operation(
    action,
    (userId: string, statuses: readonly UpdateStatus[] | null, event: number, limit: number, offset: number | null) => [
      userId,
      statuses,
      event,
      limit,
      offset,
    ],
    asIs<Id[]>,
  )

/** Metres for each of the terms, in their order. */
const total = (action: string) =>
  operation(action, (userId: string, terms: readonly DurationData[]) => [userId, terms], asIs<number[]>)
const totalOfSport = (action: string) =>
  operation(
    action,
    (userId: string, event: WorkoutEvent, terms: readonly DurationData[]) => [userId, event, terms],
    asIs<number[]>,
  )
const totalOnLand = totalOfSport('getWorkoutDistanceTotalList')
const totalInWater = totalOfSport('getWorkoutSwimDistanceTotalList')

/**
 * Everything that speaks of many workouts, newest first. List, count, place and neighbours agree for the same search.
 * "All" means single workouts and multisport sessions together; a session is then a row with the event `MULTI_SPORTS`.
 */

export const getWorkoutInfoList = find('getWorkoutInfoList', readWorkoutRows)
export const getAllWorkoutInfoList = find('getAllWorkoutInfoList', readWorkoutRows)
export const getMultiSportsInfoList = find('getMultiSportsInfoList', readSessionRows)
export const getWorkoutInfoCount = find('getWorkoutInfoCount', asIs<number>)
export const getAllWorkoutInfoCount = find('getAllWorkoutInfoCount', asIs<number>)
export const getMultiSportsInfoCount = find('getMultiSportsInfoCount', asIs<number>)

/** Counted from 0; also 0 for a workout that the search doesn't find. */
export const getWorkoutPosition = findBeside<number>('getWorkoutPosition')
/** The event of the search only says whose id it is: a session's for `MULTI_SPORTS`, else a workout's. */
export const getAllWorkoutPosition = findBeside<number>('getAllWorkoutPosition')
export const getMultiSportsPosition = findBeside<number>('getMultiSportsPosition')
/** The next newer and the next older one; 0 where there is none. */
export const getPreviousAndNextWorkoutId = findBeside<[number, number]>('getPreviousAndNextWorkoutId')
export const getPreviousAndNextMultiSportsId = findBeside<[number, number]>('getPreviousAndNextMultiSportsId')

/** The ids on the web. */
export const getWorkoutIdList = listIds<string>('getWorkoutIdList')
export const getWorkoutLocalIdList = listIds<number>('getWorkoutLocalIdList')
export const getMultiSportsIdList = getWithStatus('getMultiSportsIdList', asIs<string[]>)
export const getMultiSportsLocalIdList = getWithStatus('getMultiSportsLocalIdList', asIs<number[]>)

export const getAllWorkoutDistanceTotalList = total('getAllWorkoutDistanceTotalList')
export const getMultiSportsDistanceTotalList = total('getMultiSportsDistanceTotalList')
export const getWorkoutDistanceTotalList: typeof totalOnLand = (userId, event, ...others) =>
  (isSwimBasedEvent(event) ? totalInWater : totalOnLand)(userId, event, ...others)

/** By their ids on the web, at most 100 in one call. Without a list of them, all go that the search finds. */
export const deleteWorkouts = operation(
  'deleteWorkouts',
  (
    userId: string,
    includeIds: readonly string[] | null,
    excludeIds: readonly string[] | null,
    search: BaseOfWorkoutSearchData,
  ) => [userId, includeIds, excludeIds, JSONConverter.toJSON(search)],
  asIs<number>,
)
