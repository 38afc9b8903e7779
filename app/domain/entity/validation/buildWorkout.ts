/*
 * Copies a checked workout into a new one, part by part, leaving null in the fields that its sport
 * doesn't keep. Rows of field names, each headed by the sport families that keep them, steer the
 * copying. The information of a swim is the exception: that object itself is reused, with only its
 * distance emptied.
 */
import { DeviceGPSMeasurementData } from '@/domain/entity/device/DeviceGPSMeasurementData'
import { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import { WorkoutGraphData } from '@/domain/entity/workout/WorkoutGraphData'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { WorkoutLapData } from '@/domain/entity/workout/WorkoutLapData'
import { WorkoutProductInformationData } from '@/domain/entity/workout/WorkoutProductInformationData'
import {
  detailFields,
  graphFields,
  informationFields,
  lapFields,
  productFields,
  SportFamily,
  type SportFields,
} from './sportFields'

/** A workout with the fields that the web keeps of its sport, so that both copies of it say the same. */
export function buildWorkout(measurement: DeviceGPSMeasurementData, family: SportFamily): DeviceGPSMeasurementData {
  const keep = <Type>(target: Type, source: Type | null | undefined, fields: SportFields<Type>): Type | null =>
    source ? keepFields(target, source, fields, family) : null

  const {
    workoutInformationData: information,
    workoutDetailInformationData: detail,
    workoutGraphData: graph,
    workoutLapDataList: laps,
    workoutProductInformationData: product,
  } = measurement
  const built = new DeviceGPSMeasurementData()
  built.workoutInformationData =
    family === SportFamily.OTHERS
      ? keep(new WorkoutInformationData(), information, informationFields)
      : information && Object.assign(information, { distance: null })
  built.workoutDetailInformationData = keep(new WorkoutDetailInformationData(), detail, detailFields)
  built.workoutGraphData = keep(new WorkoutGraphData(), graph, graphFields)
  // Absent laps become an empty list, whereas an absent detail, graph or product becomes null.
  built.workoutLapDataList = (laps ?? []).map((lap) => keepFields(new WorkoutLapData(), lap, lapFields, family))
  built.workoutProductInformationData = keep(new WorkoutProductInformationData(), product, productFields)
  return built
}

/**
 * A field that is in no row isn't copied and keeps what the new object started with, so a new
 * field must be added to the rows to get through.
 */
function keepFields<Type>(target: Type, source: Type, fields: SportFields<Type>, family: SportFamily): Type {
  for (const [keptBy, ...names] of fields) {
    const isKept = keptBy.includes(family)
    for (const name of names) target[name] = isKept ? source[name] : (null as Type[keyof Type])
  }
  return target
}
