import type { Option, PreferenceCellFormat } from '@/domain/entity/deviceSetting/cellFormats'
import { ControllerType, type DynamicView, type ScreenType } from '@/domain/entity/deviceSetting/SettingForm'

// The words in which `screens.ts` is written.

interface Wish {
  /** By which other settings show it, disable it or give it its choices. */
  readonly rule?: DynamicView
  /** Of the screen that it opens. */
  readonly type?: ScreenType
  readonly rows?: readonly Row[]
  /** Its screen shows a list of records under this key, each like the pattern, which is the screen of one record too. */
  readonly list?: { readonly addKey: string; readonly pattern: Row }
  readonly choices?: readonly Option[]
  readonly placeholder?: string
  /** Marked as common to all sports. */
  readonly isCommon?: boolean
}

export interface Row extends Wish {
  /** Follows the name of the screen on which it stands, unless it is whole: "root.measure.run". */
  readonly name: string
  readonly controller: ControllerType
  /** Null for a row that the app has itself, of which only the screen is missing. */
  readonly title: string | null
  readonly key?: string
}

/** Words that the app says too, under keys of its own. */
const known: Readonly<Record<string, string>> = {
  Off: 'DATA_TYPE_OFF',
  Sprint: 'MEASUREMENT_SETTINGS_INTERVAL_SPRINT',
  Rest: 'MEASUREMENT_SETTINGS_INTERVAL_REST',
  Interval: 'MEASUREMENT_SETTINGS_INTERVAL',
  'Target pace': 'MEASUREMENT_SETTINGS_TARGET_PACE',
  'Target speed': 'MEASUREMENT_SETTINGS_TARGET_SPEED',
  '12-hour': '12_HOURS',
  '24-hour': '24_HOURS',
  'Measured by': 'SPLIT_BY',
  Waypoint: 'MEASUREMENT_SETTINGS_WAYPOINT',
  Waypoints: 'MEASUREMENT_SETTINGS_WAYPOINT_LIST',
  ...Object.fromEntries([1, 2, 3, 4, 5].map((zone) => [`Zone ${zone}`, `MEASUREMENT_SETTINGS_HR_ALARM_ZONE_${zone}`])),
}

/** "Auto lap" is `STR_DEVSET_AUTO_LAP` in the tables of `resource/i18n`. */
const textKey = (text: string): string =>
  !text || text.startsWith('STR_') ? text : `STR_DEVSET_${known[text] ?? text.toUpperCase().replaceAll(/\W+/g, '_')}`

/** `choices('Off', 'On')`, or with numbers of their own: `choices({ 1: 'White', 2: 'Black' })`. */
export const choices = (...all: [Readonly<Record<number, string | undefined>>] | string[]): Option[] =>
  Object.entries(typeof all[0] === 'object' ? all[0] : all).map(([value, text]) => ({
    value: Number(value),
    name: textKey(text as string),
  }))

const row =
  (controller: ControllerType) =>
  (name: string, title: string, key?: string, wish: Wish = {}): Row => ({ name, controller, title, key, ...wish })

export const onOff = row(ControllerType.onOffSwitch)
export const nameField = row(ControllerType.editBox)
export const whole = row(ControllerType.integerPicker)
export const decimal = row(ControllerType.decimalPicker)
export const minutes = row(ControllerType.mmssPicker)
export const hours = row(ControllerType.hhmmPicker)
export const pace = row(ControllerType.pacePicker)
export const clockTime = row(ControllerType.timePicker24)
export const poolDistance = row(ControllerType.integerSplitDigitsPicker)
export const hint = row(ControllerType.descriptionText)
export const choice = (name: string, title: string, key: string, offered: readonly Option[], wish?: Wish): Row =>
  row(ControllerType.StringPicker)(name, title, key, { choices: offered, ...wish })
export const header = (title: string): Row => row(ControllerType.header)(`header${title.replaceAll(/\W/g, '')}`, title)
/** Drawn by a component of its own. */
export const special = (controller: ControllerType, name: string, title = ''): Row => row(controller)(name, title)
/** Leads to a screen of its own. */
export const page = (
  name: string,
  title: string | null,
  rows: readonly Row[],
  wish: Wish & { key?: string } = {},
): Row => ({
  name,
  controller: ControllerType.navigation,
  title,
  rows,
  ...wish,
})

export interface Written {
  /** Empty members stay out. */
  readonly cells: Partial<PreferenceCellFormat>[]
  readonly navigation: { readonly uiKey: string; readonly hierarchy: readonly string[] }[]
}

/** All rows and the screens that they open, as the definition files list them. */
export function write(rows: readonly Row[], screen = ''): Written {
  const written = rows.map((one) => writeRow(one, screen))
  return { cells: written.flatMap(({ cells }) => cells), navigation: written.flatMap(({ navigation }) => navigation) }
}

const uiKeyOf = ({ name }: Row, screen: string): string => (name.startsWith('root.') ? name : `${screen}.${name}`)

function writeRow(one: Row, screen: string): Written {
  const uiKey = uiKeyOf(one, screen)
  const { controller, title, key, rule, type, rows, list, choices: selectList, placeholder, isCommon } = one
  const below = write([...(rows ?? []), ...(list ? [list.pattern] : [])], uiKey)
  const cell: Partial<PreferenceCellFormat> = {
    uiKey,
    controller,
    title: textKey(title ?? '') || undefined,
    key,
    selectList,
    placeholder,
    screenType: type,
    dependency: rule,
    imageType: isCommon ? 1 : undefined,
    addKey: list?.addKey,
    addUiKey: list && uiKeyOf(list.pattern, uiKey),
  }
  const own = rows && { uiKey, hierarchy: rows.map((each) => uiKeyOf(each, uiKey)) }
  return {
    cells: [...(title === null ? [] : [cell]), ...below.cells],
    navigation: [...(own ? [own] : []), ...below.navigation],
  }
}
