import { Weather } from '@/domain/entity/constant/workoutEntry'
import { ModelTypeDefine } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceGPSMeasurementAllData } from '@/domain/entity/device/DeviceGPSMeasurementAllData'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import type { MACHINE_ID } from '@/domain/entity/device/MACHINE_ID'
import { watchModels } from '@/domain/entity/device/models'
import type { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import { MultiSportsProductInformationData } from '@/domain/entity/workout/MultiSportsProductInformationData'
import {
  EditType,
  MultiWorkoutEventConvTableOfSmoothAndWeb,
  UpdateStatus,
  WorkoutEvent,
  WorkoutEventConvTableOfSmoothAndWeb,
  WorkoutType,
} from '@/domain/entity/workout/workoutDefine'
import type { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { WorkoutProductInformationData } from '@/domain/entity/workout/WorkoutProductInformationData'
import { getMachineID } from './watchModels'

/** Until it is on the web, and until the user edits it. */
const unedited = {
  id: null,
  name: null,
  type: WorkoutType.TRAINING,
  weather: Weather.NONE,
  weatherText: null,
  temperatureText: null,
  note: null,
  registStatus: 0,
  shareId: null,
  isShared: false,
  isMapShared: false,
  isCustomWorkout: false,
  updateStatus: UpdateStatus.NOT_UPLOAD,
  etag: null,
}

const withoutVo2Max = {
  vo2Max: null,
  reliability: null,
  fiveKm: null,
  tenKm: null,
  half: null,
  full: null,
  vo2MaxErrorCode: null,
}

const measuringVo2Max: ReadonlySet<MACHINE_ID | undefined> = new Set(
  watchModels.filter(({ measures }) => measures?.includes('vo2Max')).map(({ machineId }) => machineId),
)

/** A workout as it came from the watch gets what the app expects of a new one, in place. */
export function completeWorkout(
  { deviceGPSMeasurementData: single, deviceMultiSportsData: session }: DeviceGPSMeasurementAllData,
  watch: DeviceInformationData,
  index: number,
  dataSize: number,
): void {
  const product = {
    modelType: watch.getDeviceName(),
    fwVersion: watch.firmwareInfo?.version ?? null,
    productCode: ModelTypeDefine[watch.hardwareInfo?.getModelType() ?? ModelTypeDefine.UNKNOWN],
  }
  for (const workout of single ? [single] : (session?.multiSportsChildInformationDataList ?? [])) {
    workout.workoutProductInformationData ??= new WorkoutProductInformationData()
    Object.assign(workout.workoutProductInformationData, product)
    validateDeviceSpecificMeasurementData(watch, workout.workoutDetailInformationData)
    setDefaultValueToWorkoutInformationData(workout.workoutInformationData!, index, dataSize, !single)
  }
  if (single || !session) return
  session.multiSportsProductInformationData ??= new MultiSportsProductInformationData()
  Object.assign(session.multiSportsProductInformationData, product)
  const information = session.multiSportsInformationData!
  setDefaults(information, index, dataSize)
  Object.assign(information, { multiSportsId: 0, editType: EditType.NORMAL_EDIT })
}

/** Some watches write numbers there that mean nothing. */
export function validateDeviceSpecificMeasurementData(
  watch: DeviceInformationData,
  detail: WorkoutDetailInformationData | null | undefined,
): void {
  if (detail && !measuringVo2Max.has(getMachineID(watch.hardwareInfo))) Object.assign(detail, withoutVo2Max)
}

/** The sport comes in the watch's numbers and becomes that of the web. */
export function setDefaultValueToWorkoutInformationData(
  workout: WorkoutInformationData,
  index: number,
  dataSize: number,
  isMultiSports: boolean,
): void {
  const events = isMultiSports ? MultiWorkoutEventConvTableOfSmoothAndWeb : WorkoutEventConvTableOfSmoothAndWeb
  setDefaults(workout, index, dataSize)
  workout.workoutId = 0
  workout.event = events[workout.event ?? WorkoutEvent.UN_DEFINE] ?? WorkoutEvent.UN_DEFINE
}

function setDefaults(
  workout: WorkoutInformationData | MultiSportsInformationData,
  workoutIndex: number,
  totalBinarySize: number,
): void {
  Object.assign(workout, unedited, { workoutIndex, totalBinarySize })
  // The web takes null for a value.
  delete workout.temperature
  delete workout.rank
}
