import { ControllerType } from '@/domain/entity/deviceSetting/SettingForm'
import { SettingUnitType } from '@/domain/entity/deviceSetting/unitText'

/** What a record of a list needs to be moved and deleted. */
export interface AddBaseItem {
  /** The screen of the record. */
  key: string
  tapAction: ControllerType
  /** Its place in the list, from 1. */
  arrayIndex: number
  isWillDeleteCell: boolean
}

/** A record as the list shows it. Which members count depends on its kind. */
export interface AddItem extends AddBaseItem {
  /** 0 time, 1 distance. */
  delimitMethod: number
  value: number
  delimitUnit: SettingUnitType
  targetPace: number
  paceUnit: SettingUnitType
  sprintDelimitMethod: number
  sprintValue: number
  sprintTarget: IntervalTarget
  sprintTargetName: string
  sprintTargetBarometer: string
  restDelimitMethod: number
  restValue: number
  restTarget: IntervalTarget
  restTargetName: string
  restTargetBarometer: string
  repeatCount: number
  raceSectionDistance: string
  raceSpeedBarometer: string
  section: string
  targetSpeed: string
}

export enum IntervalTarget {
  /** The watch knows no such targets. */
  notExsit = -1,
  off = 0,
  hr = 1,
  pace = 2,
}

export const makeDefaultAddItem = (): AddItem => ({
  key: '',
  tapAction: ControllerType.no,
  arrayIndex: 0,
  isWillDeleteCell: false,
  delimitMethod: 0,
  value: 0,
  delimitUnit: SettingUnitType.noUnit,
  targetPace: 0,
  paceUnit: SettingUnitType.noUnit,
  sprintDelimitMethod: 0,
  sprintValue: 0,
  sprintTarget: IntervalTarget.off,
  sprintTargetName: '',
  sprintTargetBarometer: '',
  restDelimitMethod: 0,
  restValue: 0,
  restTarget: IntervalTarget.off,
  restTargetName: '',
  restTargetBarometer: '',
  repeatCount: 1,
  raceSectionDistance: '',
  raceSpeedBarometer: '',
  section: '',
  targetSpeed: '',
})
