import type { DateTime } from '@/base/dates'
import { InitialSetting, Sex, UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import type { SmoothWorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { SimpleDay, Sleep, Span } from '@sandbox/watch/codec/records'
import type { MeasuredHour } from '@sandbox/watch/life/makeDay'
import { person } from '@sandbox/watch/life/person'
import type { Model } from './catalogue'
import { dateMembers } from './members'

/** Everything that one watch remembers, as plain data. */
export interface Watch {
  isInRange: boolean
  isOnCradle: boolean
  /** Whether it lets its records be taken now. */
  permitsUpload: boolean
  firmware: { version: string; initialSetting: InitialSetting }
  /** Absent on a watch that belongs to nobody. */
  userID?: string
  /** In its own units, whatever was written last. */
  profile: Record<string, unknown>
  target: Record<string, unknown>
  time: Record<string, unknown>
  /** How far its clock is ahead. */
  secondsAhead: number
  workouts: Stored<StoredWorkout>[]
  simpleDays: Stored<SimpleDay>[]
  measurements: Stored<MeasuredHour>[]
  sleeps: Stored<Sleep>[]
  /** Base64 by class id and index, as in "8192/0". */
  settings: Record<string, string>
  /** Base64. */
  agps: string | null
  /** The watch can't take new assisted-GPS data right after it was asked for its locations. */
  isCalibrating: boolean
}

/** Its list entry is kept apart: the watch knows it even when the bytes are damaged. */
export interface StoredWorkout {
  readonly event: SmoothWorkoutEvent
  readonly span: Span
  /** Base64. */
  readonly bytes: string
}

export type Stored<Record> = Record & { readonly index: number; flag: UploadFlagDefine }

/** One bit for each class that was changed on the watch itself. */
export const changesClass = `${0x2000}/0`
/** One byte, a `SyncSmartPhoneType`. */
export const timeFromPhone = `${0x2013}/0`

/** As it leaves the shop. */
export function newWatch({ firmwareVersion, units, goalYear }: Model, now: DateTime): Watch {
  return {
    isInRange: false,
    isOnCradle: false,
    permitsUpload: true,
    firmware: { version: firmwareVersion, initialSetting: InitialSetting.NOT_INIT },
    profile: {
      dateOfBirthYear: 1990,
      dateOfBirthMonth: 1,
      dateOfBirthDay: 1,
      sex: Sex.MALE,
      height: 170 * units.profile,
      weight: person.weight * units.profile,
      heightUpdateAt: 0,
      weightUpdateAt: 0,
      heartRateMax: person.highestHeartRate,
      heartRateRest: person.restingHeartRate,
      heartRateSetting: 0,
    },
    target: {
      targetStep: 10_000,
      targetWeight: person.weight * units.goalWeight,
      targetAccumulateBurnCalorie: 2200 * units.goalCalorie,
      targetAccumulateFatBurnHour: 0,
      targetAccumulateFatBurnMinute: 30,
      targetAccumulateFatBurnSecond: 0,
      targetFloorCount: 0,
      ...dateMembers('targetSetting', now, goalYear),
      ...dateMembers('targetAchievePlan', now.plus({ days: 180 }), goalYear),
      targetUpdateAt: 0,
    },
    time: { timeZoneAdjust: 1, autoSerch: 0, byteData: 'AQAA' },
    secondsAhead: 0,
    workouts: [],
    simpleDays: [],
    measurements: [],
    sleeps: [],
    settings: { [changesClass]: Buffer.alloc(12).toString('base64') },
    agps: null,
    isCalibrating: false,
  }
}
