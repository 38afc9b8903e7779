import { recordText, type DateTime } from '@/base/dates'
import { JSONConverter } from '@/base/JSONConverter'
import { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import type { UpdateStatus } from '@/domain/entity/workout/workoutDefine'
import { asIs, bytes, nothing } from './answers'
import { operation, type Read } from './operation'

/** The operations on one record, by the database's own id, and on what belongs to it. */

/** Answers the id. */
export const register = <Type>(action: string) =>
  operation(action, (userId: string, record: Type) => [userId, JSONConverter.toJSON(record)], asIs<number>)
/** Every member, of the one whose id the record holds. */
export const update = <Type>(action: string) =>
  operation(action, (record: Type) => [JSONConverter.toJSON(record)], nothing)

export const getById = <Answer, Result>(action: string, read: Read<Answer, Result>) =>
  operation(action, (id: number) => [id], read)
export const deleteById = (action: string) => getById(action, nothing)

/** By the id that the web gave it. */
export const getByResourceId = <Answer, Result>(action: string, read: Read<Answer, Result>) =>
  operation(action, (resourceId: string) => [resourceId], read)
export const deleteByResourceId = (action: string) => getByResourceId(action, nothing)

/** The watch that measured it. */
export const setWatch = (action: string) =>
  operation(action, (id: number, watch: DeviceInformationData) => [id, JSONConverter.toJSON(watch)], nothing)
export const getWatch = (action: string) => getById(action, DeviceInformationData.fromJSON)

/** What the watch sent. */
export const setBytes = (action: string) => operation(action, (id: number, data: ArrayBuffer) => [id, data], nothing)
export const getBytes = (action: string) => getById(action, bytes)

/** By when it was measured. */
export const getWithTimes = <Answer, Result>(action: string, read: Read<Answer, Result>) =>
  operation(
    action,
    (userId: string, start: DateTime, end: DateTime) => [userId, recordText(start), recordText(end)],
    read,
  )
/** Its place and size on the watch tell workouts of one time apart; -1 stands for any. */
export const getWithTimesAndPlace = <Answer, Result>(action: string, read: Read<Answer, Result>) =>
  operation(
    action,
    (userId: string, start: DateTime, end: DateTime | null, workoutIndex: number, totalBinarySize: number) => [
      userId,
      recordText(start),
      end ? recordText(end) : null,
      workoutIndex,
      totalBinarySize,
    ],
    read,
  )

/** Those that stand in one of these ways to the web; -1 for no limit. */
export const getWithStatus = <Answer, Result>(action: string, read: Read<Answer, Result>) =>
  operation(
    action,
    (userId: string, statuses: readonly UpdateStatus[] | null, limit: number, offset: number | null) => [
      userId,
      statuses,
      limit,
      offset,
    ],
    read,
  )
