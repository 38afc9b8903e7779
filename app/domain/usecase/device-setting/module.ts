/*
 * Gathers the services around the settings of the watch into one module for the registry, together
 * with the modules that it needs. `DataStoreService` is the source: its getters return the kinds
 * of lists that `DeviceSettingsScreenFormatService` and `MeasurementScreenFormatService` take in
 * through their setters. These services keep what they were given in fields, so whoever fills one
 * and whoever asks it must hold the same instance, and the filling has to come first.
 */
import { defineModule } from '@/base/registry'
import pairing from '@/domain/usecase/initial-setting/pairing/module'
import map from '@/domain/usecase/map/module'
import picker from '@/domain/usecase/shared/picker/module'
import { DeviceSettingFilters } from '@/filter/DeviceSettingFilters'
import { DataStoreServiceImplement } from './definitions/DataStoreServiceImplement'
import { AddCellFormatServiceImplement } from './formats/AddCellFormatServiceImplement'
import { DeviceSettingsScreenFormatServiceImplement } from './formats/DeviceSettingsScreenFormatServiceImplement'
import { MeasurementScreenFormatServiceImplement } from './formats/MeasurementScreenFormatServiceImplement'
import { DeviceSettingsScreenUseCaseServiceImplement } from './screen/DeviceSettingsScreenUseCaseServiceImplement'
import { DataClassDtoServiceImplement } from './session/DataClassDtoServiceImplement'
import { DataClassValueValidateServiceImplement } from './session/DataClassValueValidateServiceImplement'
import { DeviceSettingsAlertUseCaseServiceImplement } from './session/DeviceSettingsAlertUseCaseServiceImplement'
import { DeviceSettingsSetUp } from './session/DeviceSettingsSetUp'
import { DeviceSettingsUseCaseServiceImplement } from './session/DeviceSettingsUseCaseServiceImplement'
import { WristDeviceCommunicationServiceImplement } from './session/WristDeviceCommunicationServiceImplement'
import { DailyActivitySortFormatServiceImplement } from './special/DailyActivitySortFormatServiceImplement'
import { DailyActivitySortUseCaseServiceImplement } from './special/DailyActivitySortUseCaseServiceImplement'
import { DataClassDtoIntervalProgrammableRepeatServiceImplement } from './special/DataClassDtoIntervalProgrammableRepeatServiceImplement'
import { HrZoneFormatServiceImplement } from './special/HrZoneFormatServiceImplement'
import { HrZoneUseCaseServiceImplement } from './special/HrZoneUseCaseServiceImplement'
import { MeasurementScreenUseCaseServiceImplement } from './special/MeasurementScreenUseCaseServiceImplement'
import { TargetSpeedServiceImplement } from './special/TargetSpeedServiceImplement'
import { WatchFaceScreenFormatServiceImplement } from './special/WatchFaceScreenFormatServiceImplement'
import { WatchFaceUseCaseServiceImplement } from './special/WatchFaceUseCaseServiceImplement'
import { WaypointFormatServiceImplement } from './special/WaypointFormatServiceImplement'
import { WayPointUseCaseServiceImplement } from './special/WayPointUseCaseServiceImplement'
import { WorkoutPreviewScreenFormatServiceImplement } from './special/WorkoutPreviewScreenFormatServiceImplement'
import { WorkoutPreviewScreenUseCaseServiceImplement } from './special/WorkoutPreviewScreenUseCaseServiceImplement'

/**
 * The classes are listed without `new`, so nothing is constructed here. A key under `services` has
 * to match the name that the class's own file declares in `Services`, capitals included, because
 * that is the name the type checker knows. The spelling isn't uniform: `deviceSettingsSetUp` and
 * `deviceSettingFilters` begin with a small letter, and `WayPointUseCaseService` has a capital P
 * where `WaypointFormatService` has none. A new service therefore takes three steps: the class,
 * its entry in `Services`, and its line here.
 */
export default defineModule('app.domain.usecase.device-setting', {
  // Some watches hear before what has changed about their user. A new watch has settings of its own.
  needs: [pairing, map, picker],
  services: {
    DataStoreService: DataStoreServiceImplement,
    AddCellFormatService: AddCellFormatServiceImplement,
    DeviceSettingsScreenFormatService: DeviceSettingsScreenFormatServiceImplement,
    MeasurementScreenFormatService: MeasurementScreenFormatServiceImplement,
    DeviceSettingsScreenUseCaseService: DeviceSettingsScreenUseCaseServiceImplement,
    DataClassDtoService: DataClassDtoServiceImplement,
    DataClassValueValidateService: DataClassValueValidateServiceImplement,
    DeviceSettingsAlertUseCaseService: DeviceSettingsAlertUseCaseServiceImplement,
    deviceSettingsSetUp: DeviceSettingsSetUp,
    DeviceSettingsUseCaseService: DeviceSettingsUseCaseServiceImplement,
    WristDeviceCommunicationService: WristDeviceCommunicationServiceImplement,
    DailyActivitySortFormatService: DailyActivitySortFormatServiceImplement,
    DailyActivitySortUseCaseService: DailyActivitySortUseCaseServiceImplement,
    DataClassDtoIntervalProgrammableRepeatService: DataClassDtoIntervalProgrammableRepeatServiceImplement,
    HrZoneFormatService: HrZoneFormatServiceImplement,
    HrZoneUseCaseService: HrZoneUseCaseServiceImplement,
    MeasurementScreenUseCaseService: MeasurementScreenUseCaseServiceImplement,
    TargetSpeedService: TargetSpeedServiceImplement,
    WatchFaceScreenFormatService: WatchFaceScreenFormatServiceImplement,
    WatchFaceUseCaseService: WatchFaceUseCaseServiceImplement,
    WayPointUseCaseService: WayPointUseCaseServiceImplement,
    WaypointFormatService: WaypointFormatServiceImplement,
    WorkoutPreviewScreenFormatService: WorkoutPreviewScreenFormatServiceImplement,
    WorkoutPreviewScreenUseCaseService: WorkoutPreviewScreenUseCaseServiceImplement,
    deviceSettingFilters: DeviceSettingFilters,
  },
})
