import type { Option } from '@/domain/entity/deviceSetting/cellFormats'

/** The screens that a watch shows during a workout. */
export enum MeasurementScreenNumber {
  screen1 = 0,
  screen2 = 1,
  screen3 = 2,
  screen4 = 3,
  lap = 4,
}

/** How such a screen is laid out. The screen at the end of a lap only has one line or two, and counts them from 0. */
export enum MeasurementScreenDisplayType {
  off = 0,
  oneLine = 1,
  twoLine = 2,
  threeLine = 3,
  paceAndGraph = 4,
  hrAndGraph = 5,
  lap = 7,
  targetPace = 8,
  wayPoint = 11,
  speedAndGraph = 12,
  targetSpeed = 13,
}

/** When the graph beside a value moves on. */
export enum GraphSwitchTiming {
  graphSwitchTimingTenSeconds = 0,
  graphSwitchTimingOneMinute = 1,
  graphSwitchTimingLap = 2,
}

type Choices = readonly Option[] | null

/** What can be chosen on one screen. */
export interface MeasurementScreenChoices {
  screenDisplayTypeSelectList: Choices
  screenLine1_1SelectList: Choices
  screenLine2_1SelectList: Choices
  screenLine2_2SelectList: Choices
  screenLine3_1SelectList: Choices
  screenLine3_2SelectList: Choices
  screenLine3_3SelectList: Choices
  lap1_1SelectList: Choices
  lap2_1SelectList: Choices
  lap2_2SelectList: Choices
  paceAndGraph_1SelectList: Choices
  hrAndGraph_1SelectList: Choices
  speedAndGraph_1SelectList: Choices
}

/** One screen: its choices, and the data keys of what was chosen. */
export interface MeasurementScreenItem extends MeasurementScreenChoices {
  readonly screenNumber: MeasurementScreenNumber
  readonly screenUniqueDataKey: string
  /** From top to bottom. */
  readonly screen_1UniqueDataKey: string
  readonly screen_2UniqueDataKey: string
  readonly screen_3UniqueDataKey: string | null
  readonly paceAndGraphKey: string | null
  readonly hrAndGraphKey: string | null
  readonly speedAndGraphKey: string | null
}

/** All screens of one sport. */
export interface MeasurementScreenFormat {
  readonly uiKey: string
  readonly screenList: readonly MeasurementScreenItem[]
}

/** Under which names a definition file has the choices of one screen. */
export interface MeasurementScreenKey {
  readonly screenNumber: MeasurementScreenNumber
  readonly screenDisplayTypeSelectListKey?: string
  readonly screenLine1_1SelectListKey?: string
  readonly screenLine2_1SelectListKey?: string
  readonly screenLine2_2SelectListKey?: string
  readonly screenLine3_1SelectListKey?: string
  readonly screenLine3_2SelectListKey?: string
  readonly screenLine3_3SelectListKey?: string
  readonly lapLine1_1SelectListKey?: string
  readonly lapLine2_1SelectListKey?: string
  readonly lapLine2_2SelectListKey?: string
  readonly paceAndGraph_1SelectListKey?: string
  readonly hrAndGraph_1SelectListKey?: string
  readonly speedAndGraph_1SelectListKey?: string
}

export interface MeasurementScreenKeyGroup {
  readonly uiKey: string
  readonly screenKeyList: readonly MeasurementScreenKey[]
}

/** Choices that several rows share. */
export interface SelectListGroup {
  readonly key: string
  readonly selectList: readonly Option[]
}
