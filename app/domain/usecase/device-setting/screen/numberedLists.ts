import { DataClass } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import { ScreenType } from '@/domain/entity/deviceSetting/SettingForm'
import type { ListKind } from '@/domain/usecase/device-setting/formats/recordKeys'

/** A kind of setting that has a name, and a list of records. */
export interface NumberedList {
  /** The screens on which one of them is edited. */
  readonly screens: readonly ScreenType[]
  readonly name: string
  /** 1 while all records count, and not only the first one. Missing where they always do. */
  readonly isProgrammable?: string
  /** How many records there are. */
  readonly count: string
  /** Whether it was made on the watch. */
  readonly isWristDeviceSetting: string
}

const { AutoLap, TargetPace, targetSpeed, Interval, race } = DataClass.key

export const numberedLists: Readonly<Record<ListKind, NumberedList>> = {
  autoLap: {
    screens: [ScreenType.autoLap_edit_save, ScreenType.autoLap_save],
    name: AutoLap.settingName,
    isProgrammable: AutoLap.isProgrammable,
    count: AutoLap.lapCount,
    isWristDeviceSetting: AutoLap.isWristDeviceSetting,
  },
  targetPace: {
    screens: [ScreenType.targetPace_edit_save, ScreenType.targetPace_save],
    name: TargetPace.settingName,
    isProgrammable: TargetPace.isProgrammable,
    count: TargetPace.paceCount,
    isWristDeviceSetting: TargetPace.isWristDeviceSetting,
  },
  targetSpeed: {
    screens: [ScreenType.targetSpeed_edit_save],
    name: targetSpeed.settingName,
    isProgrammable: targetSpeed.isProgrammable,
    count: targetSpeed.targetSpeedCount,
    isWristDeviceSetting: targetSpeed.isWristDeviceSetting,
  },
  interval: {
    screens: [ScreenType.interval_edit_save, ScreenType.interval_save],
    name: Interval.settingName,
    isProgrammable: Interval.isProgrammable,
    count: Interval.intervalCount,
    isWristDeviceSetting: Interval.isWristDeviceSetting,
  },
  race: {
    screens: [ScreenType.race_edit_save],
    name: race.settingName,
    count: race.raceCount,
    isWristDeviceSetting: race.isWristDeviceSetting,
  },
}

/** The kind that a screen edits. */
export const kindOfScreen = (screenType: ScreenType): ListKind | undefined =>
  (Object.keys(numberedLists) as ListKind[]).find((kind) => numberedLists[kind].screens.includes(screenType))
