import type { Option } from '@/domain/entity/deviceSetting/cellFormats'
import { dataClassUniqueKeyConvert } from '@/domain/entity/deviceSetting/dataKeys'
import type { DataClassDtoServiceImplement } from '@/domain/usecase/device-setting/session/DataClassDtoServiceImplement'
import type { WatchFaceScreenFormatServiceImplement } from './WatchFaceScreenFormatServiceImplement'

declare module '@/base/registry' {
  interface Services {
    WatchFaceUseCaseService: WatchFaceUseCaseServiceImplement
  }
}

/** What was chosen, by the watch's numbers. */
export interface WatchFaceValue {
  watchFace: number
  activityItem: number
}

export class WatchFaceUseCaseServiceImplement {
  static readonly inject = ['DataClassDtoService', 'WatchFaceScreenFormatService'] as const

  constructor(
    private readonly model: DataClassDtoServiceImplement,
    private readonly formats: WatchFaceScreenFormatServiceImplement,
  ) {}

  getSettingScreen(uiKey: string): WatchFaceValue | null {
    const format = this.formats.getFormat(uiKey)
    const read = (key: string) => Number(this.model.getValue(dataClassUniqueKeyConvert(key)))
    return format ? { watchFace: read(format.watchFaceKey), activityItem: read(format.watchFaceActivityKey) } : null
  }

  getWatchFaceSelectList(uiKey: string): readonly Option[] {
    return this.formats.getFormat(uiKey)?.watchFaceSelectList ?? []
  }

  /** The same for every face. */
  getActivityItemList(uiKey: string): readonly Option[] {
    return this.formats.getFormat(uiKey)?.watchFaceActivitySelectList ?? []
  }

  saveScreenSetValue(uiKey: string, { watchFace, activityItem }: WatchFaceValue): void {
    const format = this.formats.getFormat(uiKey)
    if (!format) return
    this.model.setValue(dataClassUniqueKeyConvert(format.watchFaceKey), watchFace)
    this.model.setValue(dataClassUniqueKeyConvert(format.watchFaceActivityKey), activityItem)
  }
}
