/*
 * Shows the workout screens stored under one uiKey and writes changes to them. The selected screen
 * decides what the getters read: shown asks the service for its value, and layouts and lines build
 * their options around that. No screen value is kept here, so each read goes back to the service,
 * and change saves a complete value made from what is shown and the fields that differ.
 */
import { translate } from '@/base/translation'
import type { Option } from '@/domain/entity/deviceSetting/cellFormats'
import {
  MeasurementScreenDisplayType as Layout,
  MeasurementScreenNumber,
} from '@/domain/usecase/device-setting/formats/measurementScreens'
import deviceSetting from '@/domain/usecase/device-setting/module'
import type {
  MeasurementScreenUseCaseServiceImplement,
  MeasurementScreenValue,
  ValueForDisplay,
} from '@/domain/usecase/device-setting/special/MeasurementScreenUseCaseServiceImplement'

const { screen1, screen2, screen3, screen4, lap } = MeasurementScreenNumber
export type LineName = 'line1' | 'line2' | 'line3'
const lineNames: readonly LineName[] = ['line1', 'line2', 'line3']
/**
 * Layouts without an entry, such as off, have no lines to edit.
 */
const lineCounts: Readonly<Partial<Record<Layout, number>>> = {
  [Layout.oneLine]: 1,
  [Layout.twoLine]: 2,
  [Layout.threeLine]: 3,
  [Layout.paceAndGraph]: 1,
  [Layout.hrAndGraph]: 1,
  [Layout.speedAndGraph]: 1,
}

/** A line of a screen, and what it can show instead. */
export interface EditedLine {
  readonly name: LineName
  readonly value: number
  readonly options: readonly { readonly label: string; readonly value: number }[]
  readonly shown: ValueForDisplay
}

/** Beside a graph people don't choose what is shown, but when it moves on. */
const graphs: ReadonlySet<Layout> = new Set([Layout.paceAndGraph, Layout.hrAndGraph, Layout.speedAndGraph])

const toOptions = (options: readonly Option[]) => options.map(({ name, value }) => ({ label: name, value }))

/** The screens that the watch shows during a workout. */
export class MeasurementScreenController {
  static readonly feature = deviceSetting
  static readonly inject = ['MeasurementScreenUseCaseService'] as const
  static readonly SCREEN_SELECT_LIST = [screen1, screen2, screen3, screen4, lap]

  screenSelected = screen1
  /**
   * Read once at construction, so a later change of this setting doesn't reach an existing
   * instance.
   */
  readonly isReversed = this.screens.isScreenColorReverse()

  constructor(
    private readonly screens: MeasurementScreenUseCaseServiceImplement,
    private readonly uiKey: string,
  ) {}

  get shown(): MeasurementScreenValue {
    // A screen without a value counts as off with zeros, so the other getters and change need no
    // null check.
    return this.read(this.screenSelected) ?? { screenType: Layout.off, line1: 0, line2: 0, line3: 0 }
  }

  get layouts() {
    return toOptions(this.screens.getScreenSelectList(this.uiKey, this.screenSelected))
  }

  get lines(): readonly EditedLine[] {
    const { uiKey, screenSelected, shown } = this
    // The layout decides how many names are used: twoLine gives line1 and line2, which the service
    // knows as places 1 and 2.
    return lineNames.slice(0, lineCounts[shown.screenType] ?? 0).flatMap((name, place) => {
      const list = this.screens.getLineSelectList(uiKey, screenSelected, shown.screenType, place + 1)
      // A line with nothing to choose from is left out of the result, while the lines after it
      // keep their own place numbers.
      if (!list.length) return []
      const value = shown[name]
      // For a graph layout the text is the name of the option that is set; otherwise the service
      // turns the value into title, value and unit.
      const chosen = graphs.has(shown.screenType)
        ? { title: translate(list.find((one) => one.value === value)?.name), value: '', unit: '' }
        : this.screens.translateItemIndex(value)
      return { name, value, options: toOptions(list), shown: chosen }
    })
  }

  /** Null for a screen that the watch doesn't have. */
  read(screen: MeasurementScreenNumber): MeasurementScreenValue | null {
    return this.screens.getSettingScreen(this.uiKey, screen)
  }

  screenChange(screen: MeasurementScreenNumber): void {
    this.screenSelected = screen
  }

  change(value: Partial<MeasurementScreenValue>): void {
    // Fields that aren't passed keep what is shown: changing only line2 to 7 saves the present
    // screenType, line1 and line3 with it.
    this.screens.saveScreenSetValue(this.uiKey, this.screenSelected, { ...this.shown, ...value })
  }
}
