import type { Option } from '@/domain/entity/deviceSetting/cellFormats'
import type { SettingValue } from '@/domain/entity/deviceSetting/dataKeys'
import type { ControllerType, ScreenType } from '@/domain/entity/deviceSetting/SettingForm'
import type { SettingUnitType } from '@/domain/entity/deviceSetting/unitText'
import type { AddItem } from './AddItem'

/** A row of a settings screen, with its value. */
export interface SettingCellFormat {
  /** Names the cell, and the screen that it opens. */
  readonly key: string
  /** The key of a text, or a name that somebody has given. */
  readonly name: string
  readonly subTitle: string
  readonly placeholder: string
  readonly tapAction: ControllerType
  readonly selectItemList: readonly Option[]
  value: SettingValue
  readonly unitType: SettingUnitType
  readonly min: number
  readonly max: number
  readonly step: number
  /** Greyed otherwise. */
  readonly isEnable: boolean
  /** Whether it is shown at all. */
  readonly dependency: boolean
  /** It is common to all sports. */
  readonly isShowCommonIcon: boolean
  /** Of the first record, where the row stands for a list. */
  readonly targetPaceItem?: TargetPaceItem
  readonly raceItem?: RaceItem
}

export type TargetPaceItem = Pick<AddItem, 'targetPace' | 'delimitMethod' | 'delimitUnit' | 'paceUnit'> & {
  readonly delimitTime: number
  readonly delimitDistance: number
}
export type RaceItem = Pick<AddItem, 'raceSectionDistance' | 'raceSpeedBarometer'>

export interface SettingScreenFormat {
  readonly title: string
  readonly screenType: ScreenType
  /** The data key of the screen's list; empty where it has none. */
  readonly addKey: string
  readonly cellList: readonly SettingCellFormat[]
  /** The data class of the sport to which the screen belongs. */
  readonly workoutIndex: number
  /** All records of its list count. */
  readonly isProgramable: boolean
  /** Laps are by distance, by time or programmable. */
  readonly isAutoLapTypeEnable: boolean
  readonly isShowWriteDeviceSetting: boolean
  // Why the screen can't be left yet.
  readonly isShowAlertSleepTimeEqual: boolean
  readonly isShowAlertNoTargetPaceItem: boolean
  readonly isShowAlertNoTargetSpeedItem: boolean
  readonly isShowAlertNoIntervalItem: boolean
  readonly isShowAlertNoRaceItem: boolean
}
