/*
 * Brings what a watch recorded into the form that is kept, for a single workout or a session of
 * several legs. Values are checked against their limits first; then the sport, read from the
 * checked record, chooses which fields survive. The legs of a session take the same path as a
 * workout alone, while the session's own parts are only checked. In both, the bounds of the
 * heart-rate zones must be checked before the detail, which relies on them.
 */
import { DeviceGPSMeasurementAllData } from '@/domain/entity/device/DeviceGPSMeasurementAllData'
import { DeviceGPSMeasurementData } from '@/domain/entity/device/DeviceGPSMeasurementData'
import { DeviceMultiSportsData } from '@/domain/entity/device/DeviceMultiSportsData'
import type { MultiSportsDetailInformationData } from '@/domain/entity/workout/MultiSportsDetailInformationData'
import type { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import type { MultiSportsProductInformationData } from '@/domain/entity/workout/MultiSportsProductInformationData'
import { SmoothWorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { WorkoutLapData } from '@/domain/entity/workout/WorkoutLapData'
import type { WorkoutProductInformationData } from '@/domain/entity/workout/WorkoutProductInformationData'
import { buildWorkout } from './buildWorkout'
import {
  applyChecks,
  detailChecks,
  informationChecks,
  lapChecks,
  modeCheck,
  productChecks,
  sessionDetailChecks,
  sessionInformationChecks,
} from './checks'
import { SportFamily } from './sportFields'

/**
 * Whatever a watch recorded goes through here before anyone sees it: values are brought between their limits, and each
 * workout keeps the fields of its sport. Sports are still in the watch's numbers. Given records are changed in place.
 */
export class DeviceWorkoutValidationUtil {
  /** Throws when a workout, a leg or a session lacks its information: nothing could be stored of it. */
  static validateDeviceGPSMeasurementAllData(whole: DeviceGPSMeasurementAllData): DeviceGPSMeasurementAllData {
    const { byteData, deviceGPSMeasurementData: workout, deviceMultiSportsData: session } = whole
    // The result is a new container, and a workout or session is assigned only when it was given,
    // so a session alone leaves no empty workout behind.
    const validated = new DeviceGPSMeasurementAllData()
    validated.byteData = byteData
    if (workout) validated.deviceGPSMeasurementData = this.validateWorkout(workout)
    if (session) validated.deviceMultiSportsData = this.validateSession(session)
    return validated
  }

  /**
   * Only picks fields; the values must have been through validateDeviceGPSMeasurementData before.
   */
  static createOpenWaterSwimWorkout(workout: DeviceGPSMeasurementData): DeviceGPSMeasurementData {
    return buildWorkout(workout, SportFamily.OPEN_WATER_SWIM)
  }

  static createPoolSwimWorkout(workout: DeviceGPSMeasurementData): DeviceGPSMeasurementData {
    return buildWorkout(workout, SportFamily.POOL_SWIM)
  }

  static createWorkoutOthers(workout: DeviceGPSMeasurementData): DeviceGPSMeasurementData {
    return buildWorkout(workout, SportFamily.OTHERS)
  }

  /** What the workout lacks stays absent. */
  static validateDeviceGPSMeasurementData(workout: DeviceGPSMeasurementData): DeviceGPSMeasurementData {
    const {
      workoutInformationData: information,
      workoutProductInformationData: product,
      workoutDetailInformationData: detail,
      workoutLapDataList: laps,
    } = workout
    const validated = new DeviceGPSMeasurementData()
    if (information) validated.workoutInformationData = this.validateWorkoutInformationData(information)
    // The detail needs the bounds of the heart-rate zones as they are after their own check.
    if (product) validated.workoutProductInformationData = this.validateWorkoutProductInformationData(product)
    // information and product are the same objects that were checked in place above. A sport out
    // of range already has its fallback here, and a zone bound of 255 is already undefined; read
    // earlier, it would still pass for a bound.
    if (detail) {
      validated.workoutDetailInformationData = this.validateWorkoutDetailInformationData(
        detail,
        information?.event,
        product,
      )
    }
    // The graph has no checks and goes on as it is.
    validated.workoutGraphData = workout.workoutGraphData
    if (laps) validated.workoutLapDataList = this.validateWorkoutLapDataList(laps)
    return validated
  }

  static validateWorkoutInformationData(information: WorkoutInformationData): WorkoutInformationData {
    return applyChecks(information, informationChecks)
  }

  static validateWorkoutDetailInformationData(
    detail: WorkoutDetailInformationData,
    event: number | null | undefined,
    product: WorkoutProductInformationData | null | undefined,
  ): WorkoutDetailInformationData {
    // Only the limits of the mode depend on the sport. A missing event counts as no swim.
    const isSwim = event === SmoothWorkoutEvent.POOL_SWIM || event === SmoothWorkoutEvent.OPEN_WATER_SWIM
    applyChecks(detail, [modeCheck(isSwim), ...detailChecks])
    // One bound is enough to keep a time, and 0 is a bound. Without a product no zone has one, so
    // all five times are emptied.
    for (const zone of zonesWithoutBounds(product)) detail[`stayTimeHRZone${zone}`] = null
    return detail
  }

  static validateWorkoutProductInformationData(product: WorkoutProductInformationData): WorkoutProductInformationData {
    return applyChecks(product, productChecks)
  }

  /**
   * The list is new, but the laps in it are the given objects, changed in place.
   */
  static validateWorkoutLapDataList(laps: readonly WorkoutLapData[]): WorkoutLapData[] {
    return laps.map((lap) => applyChecks(lap, lapChecks))
  }

  static validateMultiSportsInformationData(information: MultiSportsInformationData): MultiSportsInformationData {
    return applyChecks(information, sessionInformationChecks)
  }

  /**
   * The product must have been checked already, as its bounds are taken as they stand.
   */
  static validateMultiSportsDetailInformationData(
    detail: MultiSportsDetailInformationData,
    product: MultiSportsProductInformationData | null | undefined,
  ): MultiSportsDetailInformationData {
    applyChecks(detail, sessionDetailChecks)
    // The session spells these fields stayTimeHrzone, a workout stayTimeHRZone; the names of the
    // bounds are the same in both.
    for (const zone of zonesWithoutBounds(product)) detail[`stayTimeHrzone${zone}`] = null
    // The web computes it anew.
    return Object.assign(detail, { trainingEffect: null, trainingEffectId: null })
  }

  static validateMultiSportsProductInformationData(
    product: MultiSportsProductInformationData,
  ): MultiSportsProductInformationData {
    return applyChecks(product, productChecks)
  }

  private static validateWorkout(workout: DeviceGPSMeasurementData): DeviceGPSMeasurementData {
    const validated = this.validateDeviceGPSMeasurementData(workout)
    // The sport must be read after the check, which replaces one that is out of range. Whatever is
    // neither of the two swims gets the fields of OTHERS, a missing sport included.
    const event: number | null | undefined = needed(validated.workoutInformationData).event
    if (event === SmoothWorkoutEvent.OPEN_WATER_SWIM) {
      return this.createOpenWaterSwimWorkout(validated)
    }
    if (event === SmoothWorkoutEvent.POOL_SWIM) return this.createPoolSwimWorkout(validated)
    return this.createWorkoutOthers(validated)
  }

  /** Only the legs have a sport; the session keeps all its fields. */
  private static validateSession(session: DeviceMultiSportsData): DeviceMultiSportsData {
    const {
      multiSportsInformationData: information,
      multiSportsProductInformationData: product,
      multiSportsDetailInformationData: detail,
      multiSportsChildInformationDataList: legs,
    } = session
    const validated = new DeviceMultiSportsData()
    // A session without its information stops here, before its legs are touched.
    validated.multiSportsInformationData = this.validateMultiSportsInformationData(needed(information))
    if (product) validated.multiSportsProductInformationData = this.validateMultiSportsProductInformationData(product)
    if (detail) {
      validated.multiSportsDetailInformationData = this.validateMultiSportsDetailInformationData(detail, product)
    }
    // One leg without its information makes the whole session throw. An empty list stays an empty
    // list.
    if (legs) validated.multiSportsChildInformationDataList = legs.map((leg) => this.validateWorkout(leg))
    return validated
  }
}

/**
 * An empty object passes, since only a missing one is refused; the checks then fill in or empty
 * its fields.
 */
function needed<Information>(information: Information | null | undefined): Information {
  if (!information) throw new Error('The watch gave a workout without its information')
  return information
}

/**
 * as const keeps the numbers as literal types, so the compiler can match names such as
 * stayTimeHRZone3 with the fields of the record.
 */
const zones = [1, 2, 3, 4, 5] as const

/** Without bounds the watch counted no time there, whatever it wrote. */
const zonesWithoutBounds = (product: WorkoutProductInformationData | null | undefined) =>
  zones.filter(
    (zone) => (product?.[`targetHRZone${zone}Lower`] ?? product?.[`targetHRZone${zone}Upper`] ?? null) === null,
  )
