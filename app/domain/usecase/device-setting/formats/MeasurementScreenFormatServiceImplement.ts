/*
 * Joins the built-in formats of the workout screens with the choices from the definition file, and
 * answers for one screen or for one layout of it. `setFormat` has to come first: it builds the map
 * that both getters read, anew at each call. The detail getter then uses the tables below to find,
 * for a layout number, which list of choices and which data key belong to each line.
 */
import type { Option } from '@/domain/entity/deviceSetting/cellFormats'
import {
  choiceLists,
  MeasurementScreenDisplayType,
  MeasurementScreenNumber,
  type ChoiceList,
  type MeasurementScreenFormat,
  type MeasurementScreenItem,
  type MeasurementScreenKeyGroup,
  type SelectListGroup,
} from './measurementScreens'

declare module '@/base/registry' {
  interface Services {
    MeasurementScreenFormatService: MeasurementScreenFormatServiceImplement
  }
}

/** The lines of one layout. Null stands for a line that it doesn't have. */
export interface MeasurementScreenItemLineDetail {
  readonly line1SelectList: readonly Option[] | null
  readonly line2SelectList: readonly Option[] | null
  readonly line3SelectList: readonly Option[] | null
  readonly line1UniqueDataKey: string | null
  readonly line2UniqueDataKey: string | null
  readonly line3UniqueDataKey: string | null
}

/**
 * For a screen that is switched off: empty lists and keys, where null would mean a missing line
 * and undefined an unknown screen.
 */
const noLines: MeasurementScreenItemLineDetail = {
  line1SelectList: [],
  line2SelectList: [],
  line3SelectList: [],
  line1UniqueDataKey: '',
  line2UniqueDataKey: '',
  line3UniqueDataKey: '',
}

/**
 * The fields of a screen whose names end in `Key`, so that the tables can't name `screenNumber` or
 * a list of choices as a place to store.
 */
type DataKey = Extract<keyof MeasurementScreenItem, `${string}Key`>
type Line = readonly [choices: ChoiceList, key: DataKey]

/** One line stands in the middle, two in the middle and below. Layouts with one fixed picture count as one line. */
const oneLine: readonly Line[] = [['screenLine1_1SelectList', 'screen_2UniqueDataKey']]
/**
 * By the stored layout number. Numbers that have no entry, such as `targetPace` (8), fall back to
 * `oneLine`. Two lines use the second and third key, not the first, since the first is the top
 * line.
 */
const layouts: Readonly<Partial<Record<number, readonly Line[]>>> = {
  [MeasurementScreenDisplayType.twoLine]: [
    ['screenLine2_1SelectList', 'screen_2UniqueDataKey'],
    ['screenLine2_2SelectList', 'screen_3UniqueDataKey'],
  ],
  [MeasurementScreenDisplayType.threeLine]: [
    ['screenLine3_1SelectList', 'screen_1UniqueDataKey'],
    ['screenLine3_2SelectList', 'screen_2UniqueDataKey'],
    ['screenLine3_3SelectList', 'screen_3UniqueDataKey'],
  ],
  [MeasurementScreenDisplayType.paceAndGraph]: [['paceAndGraph_1SelectList', 'paceAndGraphKey']],
  [MeasurementScreenDisplayType.hrAndGraph]: [['hrAndGraph_1SelectList', 'hrAndGraphKey']],
  [MeasurementScreenDisplayType.speedAndGraph]: [['speedAndGraph_1SelectList', 'speedAndGraphKey']],
}
/**
 * The lap screen fills its keys from the top, unlike the single middle line of the others.
 */
const lapOneLine: readonly Line[] = [['lap1_1SelectList', 'screen_1UniqueDataKey']]
const lapTwoLines: readonly Line[] = [
  ['lap2_1SelectList', 'screen_1UniqueDataKey'],
  ['lap2_2SelectList', 'screen_2UniqueDataKey'],
]

/** What the connected watch offers for the screens that it shows during a workout. */
export class MeasurementScreenFormatServiceImplement {
  /**
   * By `uiKey` and screen number, such as `name_4` for the lap screen of `name`.
   */
  private screens = new Map<string, MeasurementScreenItem>()

  /** The definition file says which of the screens the watch has, and gives them their choices. Without one it has all. */
  setFormat(
    allMeasurementScreenFormat: readonly MeasurementScreenFormat[],
    overwriteKeyList?: readonly MeasurementScreenKeyGroup[],
    overwriteSelectListList: readonly SelectListGroup[] = [],
  ): void {
    // Starts empty, so that no screen of the watch before remains.
    this.screens = new Map()
    for (const { uiKey, screenList } of allMeasurementScreenFormat) {
      const own = overwriteKeyList?.find((group) => group.uiKey === uiKey)?.screenKeyList
      for (const screen of screenList) {
        const key = own?.find(({ screenNumber }) => screenNumber === screen.screenNumber)
        // With a list from the file, a screen that it doesn't name is dropped, and so are all
        // screens of a group that it doesn't have.
        if (overwriteKeyList && !key) continue
        const offered = choiceLists.flatMap((choices) => {
          // The file writes lap lines differently: `lap2_1SelectList` is looked up as
          // `lapLine2_1SelectListKey`, but `screenLine2_1SelectList` just gets `Key` at its end. A
          // name without a group adds no choices, and the line's list later comes out as null.
          const name = key?.[`${choices.replace(/^lap/, 'lapLine')}Key` as `${ChoiceList}Key`]
          const group = overwriteSelectListList.find((one) => one.key === name)
          return group ? [[choices, group.selectList] as const] : []
        })
        this.screens.set(`${uiKey}_${screen.screenNumber}`, { ...screen, ...Object.fromEntries(offered) })
      }
    }
  }

  getScreenNumberItemFormat(uiKey: string, screenNumber: MeasurementScreenNumber): MeasurementScreenItem | undefined {
    return this.screens.get(`${uiKey}_${screenNumber}`)
  }

  /** `lineIndex` is the layout as the watch stores it. */
  getScreenNumberItemLineDetailFormat(
    uiKey: string,
    screenNumber: MeasurementScreenNumber,
    lineIndex: number,
  ): MeasurementScreenItemLineDetail | undefined {
    const item = this.getScreenNumberItemFormat(uiKey, screenNumber)
    if (!item) return undefined
    const isLap = screenNumber === MeasurementScreenNumber.lap
    if (!isLap && lineIndex === MeasurementScreenDisplayType.off) return noLines
    // The lap screen counts its layouts from 0, so 1 means two lines there but one line elsewhere.
    // For the same reason its 0 must not be taken as `off` above.
    const lines = isLap ? (lineIndex === 1 ? lapTwoLines : lapOneLine) : (layouts[lineIndex] ?? oneLine)
    const [first, second, third] = lines.map(([choices, key]) => ({ choices: item[choices], key: item[key] }))
    return {
      line1SelectList: first.choices ?? null,
      line2SelectList: second?.choices ?? null,
      line3SelectList: third?.choices ?? null,
      line1UniqueDataKey: first.key,
      line2UniqueDataKey: second?.key ?? null,
      line3UniqueDataKey: third?.key ?? null,
    }
  }
}
