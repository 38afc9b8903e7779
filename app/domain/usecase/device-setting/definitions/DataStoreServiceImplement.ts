/*
 * Fetches the four definition files for one model and firmware, and hands out what they say.
 * `setup` loads them together and replaces the four fields only when all have come; until the
 * first success the getters answer from empty fields, so it has to be awaited before they are
 * asked. Gaps in the layouts are filled once, by `completeLayout` during `setup`, but gaps in the
 * preference cells at each call of their getter. `isCutShort` uses the completed layouts to tell
 * whether the bytes of a class are all there.
 */
import { request } from '@/base/http'
import {
  defaultEntitiy,
  type DataCellFormatInterface,
  type DataClassFormatInterface,
  type PreferenceCellFormat,
  type ValidateItemInterface,
} from '@/domain/entity/deviceSetting/cellFormats'
import type { DataClassBinaryData, DataClassHeader } from '@/domain/entity/deviceSetting/DataClassBinaryData'
import { getJSONFileName, SettingsFileType } from '@/domain/entity/deviceSetting/DeviceSettingsUtility'
import { DeviceSettingType } from '@/domain/entity/deviceSetting/DeviceSettingType'
import { DeviceSettingsError, DeviceSettingsErrorCode } from '@/domain/entity/error/DeviceSettingsError'
import type {
  MeasurementScreenKeyGroup,
  SelectListGroup,
} from '@/domain/usecase/device-setting/formats/measurementScreens'
import type { WatchFaceCellKeyInterface } from '@/domain/usecase/device-setting/special/WatchFaceScreenFormatServiceImplement'

/**
 * Adds the name to the registry's `Services` type. This is for the type checker alone and leaves
 * nothing at run time.
 */
declare module '@/base/registry' {
  interface Services {
    DataStoreService: DataStoreServiceImplement
  }
}

/** What a file leaves out is as `defaultEntitiy` has it. */
type Written<Entry, Inner extends keyof Entry = never> = Partial<Omit<Entry, Inner>>
/**
 * `validateList` is taken out of the cell and typed anew because its entries may have gaps too; a
 * plain `Partial` would only let the whole list be absent.
 */
type WrittenCell = Written<DataCellFormatInterface, 'validateList'> & {
  readonly validateList?: readonly Written<ValidateItemInterface>[]
}
export type WrittenLayout = Written<DataClassFormatInterface, 'headerDataCellList' | 'addDataCellList'> & {
  readonly headerDataCellList?: readonly WrittenCell[]
  readonly addDataCellList?: readonly WrittenCell[]
}

/** What is read from the watch for each group of settings. */
interface Reads {
  readonly buttonList: readonly {
    readonly method: DeviceSettingType
    readonly dataClassList: readonly DataClassHeader[]
  }[]
}
interface Screens {
  readonly UIControlList?: readonly Partial<PreferenceCellFormat>[]
  readonly MeasurementScreen?: readonly MeasurementScreenKeyGroup[]
  readonly MeasurementScreenSelectList?: readonly SelectListGroup[]
  readonly WatchFace?: readonly WatchFaceCellKeyInterface[]
  readonly WatchFaceSelectList?: readonly SelectListGroup[]
}
/** The cells of a screen, from top to bottom. */
type Navigation = Pick<PreferenceCellFormat, 'uiKey' | 'hierarchy'>

/** What the definition files say of the connected watch: its classes of settings, and its screens. */
export class DataStoreServiceImplement {
  /**
   * These four belong to the same watch, so they are only replaced together.
   */
  private layouts: readonly DataClassFormatInterface[] = []
  private reads: Reads['buttonList'] = []
  private screens: Screens = {}
  private navigation: readonly Navigation[] = []

  /** Rejects with a `DeviceSettingsError`, and keeps what it had. */
  async setup(modelName: string, firmwareVersion: string): Promise<void> {
    const load = <Content>(type: SettingsFileType) =>
      loadFile<Content>(getJSONFileName(type, modelName, firmwareVersion))
    // One failed file rejects the whole, before the first assignment below, so the fields never
    // mix two watches. The list of reads is wrapped in an array, of which the first element is
    // used.
    const [layouts, [{ buttonList }], screens, navigation] = await Promise.all([
      load<readonly WrittenLayout[]>(SettingsFileType.structure),
      load<readonly [Reads]>(SettingsFileType.dclsid),
      load<Screens>(SettingsFileType.uictrl),
      load<readonly Navigation[]>(SettingsFileType.uitrans),
    ])
    this.layouts = layouts.map(completeLayout)
    this.reads = buttonList
    this.screens = screens
    this.navigation = navigation
  }

  getDataClassDtoFormatList(): readonly DataClassFormatInterface[] {
    return this.layouts
  }

  /** The watch may leave those empty that have a list: nobody has made them yet. */
  isCutShort({ classId, body }: DataClassBinaryData): boolean {
    // A class without a layout can't be measured and passes. Without an `addKey` only the header
    // has to fit, and surplus bytes do no harm. With a header of 4 and records of 10 bytes, a body
    // of 27 leaves 23, no whole number of records, and is cut short. A body of 24 leaves 2
    // records, which is cut short if the header counts 3.
    const layout = this.layouts.find((one) => one.classId === classId)
    if (!layout) return false
    const rest = body.length - layout.headerByteSize
    if (!layout.addKey) return rest < 0
    const size = layout.addDataCellListBinarySize
    return body.length > 0 && (rest % size !== 0 || rest / size < countOf(layout, body))
  }

  /** What belongs to no group of its own is general. */
  getDeviceUseDataClass(settingType: DeviceSettingType): readonly DataClassHeader[] {
    // `unknown` and values that the enum doesn't have become `general`. A known type that the file
    // has no entry for keeps its own name and gets an empty list, not the general one.
    const type =
      settingType in DeviceSettingType && settingType !== DeviceSettingType.unknown
        ? settingType
        : DeviceSettingType.general
    return this.reads.find(({ method }) => method === type)?.dataClassList ?? []
  }

  getPreferenceCellFormatList(): PreferenceCellFormat[] {
    // The later source wins: the entity's defaults, then `controller` 0, then what the file says.
    // The cells are new objects at each call, but arrays within them are shared with `screens`, so
    // they mustn't be changed in place.
    const usual = { ...defaultEntitiy.preferenceCellFormatInterface(), controller: 0 }
    return (this.screens.UIControlList ?? []).map((cell) => Object.assign({}, usual, cell))
  }

  getPreferenceNavigationList(): readonly Navigation[] {
    return this.navigation
  }

  /**
   * Undefined where the file has no such group. `setFormat` of
   * `MeasurementScreenFormatServiceImplement` tells this from an empty list: undefined keeps all
   * screens, an empty list keeps none.
   */
  getMeasurementScreenSelectListOverwriteKeyList(): readonly MeasurementScreenKeyGroup[] | undefined {
    return this.screens.MeasurementScreen
  }

  getMeasurementScreenSelectListOverwriteItemList(): readonly SelectListGroup[] | undefined {
    return this.screens.MeasurementScreenSelectList
  }

  getWatchFaceAllKeyList(): readonly WatchFaceCellKeyInterface[] | undefined {
    return this.screens.WatchFace
  }

  getWatchFaceAllSelectList(): readonly SelectListGroup[] | undefined {
    return this.screens.WatchFaceSelectList
  }
}

/** How many records the class itself says it has; 0 where it doesn't say. */
function countOf({ headerDataCellList }: DataClassFormatInterface, body: Uint8Array): number {
  // The number takes two bytes, the low one first: 44 and 1 are 44 + 1 * 256 = 300.
  const count = headerDataCellList.find(({ key }) => key.endsWith('.menuDataNumber'))
  return count ? body[count.byteOffset] + body[count.byteOffset + 1] * 256 : 0
}

async function loadFile<Content>(name: string): Promise<Content> {
  // An empty name means that there is no file to ask for, and gets an error code of its own.
  if (!name) throw new DeviceSettingsError(DeviceSettingsErrorCode.UnsupportFirmwareVerionError)
  // A failed request becomes null data, so that it ends in the same error as an answer that isn't
  // JSON.
  const { data } = await request({ url: `./resource/device-setting/${name}` }).catch(() => ({ data: null }))
  // Whoever serves the app may answer with its page where there is no such file.
  if (typeof data === 'object' && data) return data as Content
  console.warn('DataStoreService: no such definition file', name)
  throw new DeviceSettingsError(DeviceSettingsErrorCode.JSONFileLoadError)
}

export function completeLayout(layout: WrittenLayout): DataClassFormatInterface {
  // A cell without a `validateList` gets one entry made of defaults only, while an empty list
  // stays empty.
  const complete = (cells: readonly WrittenCell[] = []) =>
    cells.map(({ validateList = [{}], ...cell }) =>
      Object.assign({}, defaultEntitiy.DataCellFormatInterface(), cell, {
        validateList: validateList.map((entry) => Object.assign({}, defaultEntitiy.ValidateItemInterface(), entry)),
      }),
    )
  // The two lists have to stand after `...layout`, or the incomplete ones from the file would
  // replace the completed ones.
  return {
    classId: 0,
    index: 0,
    headerByteSize: 0,
    addKey: '',
    addDataCellListBinarySize: 0,
    addDataMaxCount: 0,
    ...layout,
    headerDataCellList: complete(layout.headerDataCellList),
    addDataCellList: complete(layout.addDataCellList),
  }
}
