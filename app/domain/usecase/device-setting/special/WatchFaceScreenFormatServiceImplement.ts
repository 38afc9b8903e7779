import type { Option } from '@/domain/entity/deviceSetting/cellFormats'
import type { SelectListGroup } from '@/domain/usecase/device-setting/formats/measurementScreens'

declare module '@/base/registry' {
  interface Services {
    WatchFaceScreenFormatService: WatchFaceScreenFormatServiceImplement
  }
}

export interface WatchFaceCellInterface {
  readonly uiKey: string
  readonly watchFaceSelectList: readonly Option[] | null
  readonly watchFaceActivitySelectList: readonly Option[] | null
  readonly watchFaceKey: string
  readonly watchFaceActivityKey: string
}

/** Under which names a definition file has the choices. */
export interface WatchFaceCellKeyInterface {
  readonly uiKey: string
  readonly displayTypeListKey: string
  readonly activityItemTypeListKey: string
}

/** What the connected watch offers for its face. */
export class WatchFaceScreenFormatServiceImplement {
  private formats: readonly WatchFaceCellInterface[] = []

  setFormat(
    allWatchFaceScreenFormat: readonly WatchFaceCellInterface[],
    overwriteKeyList: readonly WatchFaceCellKeyInterface[] = [],
    overwriteSelectListList: readonly SelectListGroup[] = [],
  ): void {
    const choices = (name: string | undefined) => overwriteSelectListList.find(({ key }) => key === name)?.selectList
    this.formats = allWatchFaceScreenFormat.map((format) => {
      const keys = overwriteKeyList.find(({ uiKey }) => uiKey === format.uiKey)
      return {
        ...format,
        watchFaceSelectList: choices(keys?.displayTypeListKey) ?? format.watchFaceSelectList,
        watchFaceActivitySelectList: choices(keys?.activityItemTypeListKey) ?? format.watchFaceActivitySelectList,
      }
    })
  }

  getFormat(uiKey: string): WatchFaceCellInterface | undefined {
    return this.formats.find((format) => format.uiKey === uiKey)
  }
}
