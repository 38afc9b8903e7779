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

/** What can be chosen on one screen: its layout, and the lines of each layout. */
export const choiceLists = [
  'screenDisplayTypeSelectList',
  'screenLine1_1SelectList',
  'screenLine2_1SelectList',
  'screenLine2_2SelectList',
  'screenLine3_1SelectList',
  'screenLine3_2SelectList',
  'screenLine3_3SelectList',
  'lap1_1SelectList',
  'lap2_1SelectList',
  'lap2_2SelectList',
  'paceAndGraph_1SelectList',
  'hrAndGraph_1SelectList',
  'speedAndGraph_1SelectList',
] as const
export type ChoiceList = (typeof choiceLists)[number]

/** One screen: its choices, and the data keys of what was chosen. */
export interface MeasurementScreenItem extends Readonly<Partial<Record<ChoiceList, readonly Option[]>>> {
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
  readonly [choices: `${string}SelectListKey`]: string | undefined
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
