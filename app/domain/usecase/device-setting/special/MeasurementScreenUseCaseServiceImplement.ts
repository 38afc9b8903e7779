import { translate } from '@/base/translation'
import type { Option } from '@/domain/entity/deviceSetting/cellFormats'
import { converDataKeyStructure, dataClassUniqueKeyConvert } from '@/domain/entity/deviceSetting/dataKeys'
import { DataClass } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import { unitText } from '@/domain/entity/deviceSetting/unitText'
import { measurementItems } from '@/domain/usecase/device-setting/formats/measurementItems'
import type { MeasurementScreenFormatServiceImplement } from '@/domain/usecase/device-setting/formats/MeasurementScreenFormatServiceImplement'
import {
  MeasurementScreenDisplayType,
  MeasurementScreenNumber,
} from '@/domain/usecase/device-setting/formats/measurementScreens'
import type { DataClassDtoServiceImplement } from '@/domain/usecase/device-setting/session/DataClassDtoServiceImplement'

declare module '@/base/registry' {
  interface Services {
    MeasurementScreenUseCaseService: MeasurementScreenUseCaseServiceImplement
  }
}

/** One screen as it is edited. A line that its layout doesn't have is 0. */
export interface MeasurementScreenValue {
  screenType: MeasurementScreenDisplayType
  line1: number
  line2: number
  line3: number
}

/** What a preview shows on one line. */
export interface ValueForDisplay {
  readonly title: string
  readonly value: string
  readonly unit: string
}

const { oneLine, twoLine } = MeasurementScreenDisplayType
const { screenBackgroundColor, reverseScreenColor } = DataClass.key.system
const [background, reversed] = [screenBackgroundColor, reverseScreenColor].map((key) => converDataKeyStructure(key))

/** The screen at the end of a lap counts its lines from 0. */
const stored = (screenNumber: MeasurementScreenNumber, type: MeasurementScreenDisplayType): number =>
  screenNumber === MeasurementScreenNumber.lap ? Number(type === twoLine) : type

/** The screens that the watch shows during a workout. */
export class MeasurementScreenUseCaseServiceImplement {
  static readonly inject = ['DataClassDtoService', 'MeasurementScreenFormatService'] as const

  constructor(
    private readonly model: DataClassDtoServiceImplement,
    private readonly formats: MeasurementScreenFormatServiceImplement,
  ) {}

  /** Null for a screen that the watch doesn't have. */
  getSettingScreen(uiKey: string, screenNumber: MeasurementScreenNumber): MeasurementScreenValue | null {
    const format = this.formats.getScreenNumberItemFormat(uiKey, screenNumber)
    if (!format) return null
    const type = this.read(format.screenUniqueDataKey)
    const lines = this.formats.getScreenNumberItemLineDetailFormat(uiKey, screenNumber, type)
    const isLap = screenNumber === MeasurementScreenNumber.lap
    return {
      screenType: isLap ? (type === 1 ? twoLine : oneLine) : type,
      line1: this.read(lines?.line1UniqueDataKey),
      line2: this.read(lines?.line2UniqueDataKey),
      line3: this.read(lines?.line3UniqueDataKey),
    }
  }

  /** The layouts. */
  getScreenSelectList(uiKey: string, screenNumber: MeasurementScreenNumber): readonly Option[] {
    return this.formats.getScreenNumberItemFormat(uiKey, screenNumber)?.screenDisplayTypeSelectList ?? []
  }

  /** What a line can show; lines count from 1. */
  getLineSelectList(
    uiKey: string,
    screenNumber: MeasurementScreenNumber,
    type: MeasurementScreenDisplayType,
    line: number,
  ): readonly Option[] {
    const index = stored(screenNumber, type)
    const lines = this.formats.getScreenNumberItemLineDetailFormat(uiKey, screenNumber, index)
    return lines?.[line === 2 ? 'line2SelectList' : line === 3 ? 'line3SelectList' : 'line1SelectList'] ?? []
  }

  /** Empty texts for what isn't known. */
  translateItemIndex(itemIndex: number): ValueForDisplay {
    const item = measurementItems.find(({ value }) => value === itemIndex)
    const { title = null, sample = '', unit = null } = item ?? {}
    return {
      title: translate(title),
      value: sample,
      unit: (typeof unit === 'number' ? unitText(this.model, unit) : translate(unit)).trim(),
    }
  }

  /** Either the layout or the lines: a new layout shows what was on its own lines before. */
  saveScreenSetValue(uiKey: string, screenNumber: MeasurementScreenNumber, value: MeasurementScreenValue): void {
    const format = this.formats.getScreenNumberItemFormat(uiKey, screenNumber)
    if (!format) return
    const type = stored(screenNumber, value.screenType)
    if (type !== this.read(format.screenUniqueDataKey)) return this.write(format.screenUniqueDataKey, type)
    const lines = this.formats.getScreenNumberItemLineDetailFormat(uiKey, screenNumber, type)
    this.write(lines?.line1UniqueDataKey, value.line1)
    this.write(lines?.line2UniqueDataKey, value.line2)
    this.write(lines?.line3UniqueDataKey, value.line3)
  }

  /** Whether the watch writes light on dark. */
  isScreenColorReverse(): boolean {
    const black = 2
    return this.model.isExistKey(background)
      ? this.model.getValue(background) === black
      : this.model.getValue(reversed) === 1
  }

  private read(key: string | null | undefined): number {
    return Number(this.model.getValue(dataClassUniqueKeyConvert(key)))
  }

  private write(key: string | null | undefined, value: number): void {
    this.model.setValue(dataClassUniqueKeyConvert(key), value)
  }
}
