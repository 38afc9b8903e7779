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
  const build = <Type extends object>(
    Class: new () => Type,
    source: Type | null | undefined,
    fields: SportFields<Type>,
  ): Type | null => (source ? keepFields(new Class(), source, fields, family) : null)

  const information = measurement.workoutInformationData
  return Object.assign(new DeviceGPSMeasurementData(), {
    workoutInformationData:
      family === SportFamily.OTHERS
        ? build(WorkoutInformationData, information, informationFields)
        : information && Object.assign(information, { distance: null }),
    workoutDetailInformationData: build(
      WorkoutDetailInformationData,
      measurement.workoutDetailInformationData,
      detailFields,
    ),
    workoutGraphData: build(WorkoutGraphData, measurement.workoutGraphData, graphFields),
    workoutLapDataList: (measurement.workoutLapDataList ?? []).map((lap) =>
      keepFields(new WorkoutLapData(), lap, lapFields, family),
    ),
    workoutProductInformationData: build(
      WorkoutProductInformationData,
      measurement.workoutProductInformationData,
      productFields,
    ),
  })
}

function keepFields<Type>(target: Type, source: Type, fields: SportFields<Type>, family: SportFamily): Type {
  for (const [keptBy, ...names] of fields) {
    const isKept = keptBy.includes(family)
    for (const name of names) target[name] = isKept ? source[name] : (null as Type[keyof Type])
  }
  return target
}
