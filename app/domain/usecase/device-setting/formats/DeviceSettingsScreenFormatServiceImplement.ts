import { defaultEntitiy, type PreferenceCellFormat } from '@/domain/entity/deviceSetting/cellFormats'
import { dataClassUniqueKeyAddArrayIndex } from '@/domain/entity/deviceSetting/dataKeys'

declare module '@/base/registry' {
  interface Services {
    DeviceSettingsScreenFormatService: DeviceSettingsScreenFormatServiceImplement
  }
}

/** Which cells a screen shows, from top to bottom. */
export interface ScreenNavigation {
  readonly uiKey: string
  readonly hierarchy: readonly string[]
}

/**
 * What the settings screens of the connected watch look like. A screen bears the name of the cell that leads to it. All
 * answers but `getDataKey` are about one screen, the one that was named last.
 */
export class DeviceSettingsScreenFormatServiceImplement {
  private cells = new Map<string, PreferenceCellFormat>()
  private screenKey = ''

  /** Of two with the same name the later one counts. */
  setFormat(formatList: readonly PreferenceCellFormat[]): this {
    this.cells = new Map(formatList.map((cell) => [cell.uiKey, cell]))
    return this
  }

  overwriteChildCellList(navigationList: readonly ScreenNavigation[]): this {
    for (const { uiKey, hierarchy } of navigationList) {
      // No cell leads to the first screens.
      const cell = this.cells.get(uiKey) ?? { ...defaultEntitiy.preferenceCellFormatInterface(), uiKey }
      this.cells.set(uiKey, { ...cell, hierarchy })
    }
    return this
  }

  setScreenKey(key: string): this {
    this.screenKey = key
    return this
  }

  /** Copies, so that the caller can fit them to the values. */
  getPreferenceCellFormatList(): PreferenceCellFormat[] {
    const cells = this.getScreenInfo().hierarchy.map((uiKey) => this.cells.get(uiKey))
    return cells.flatMap((cell) => (cell ? Object.assign({}, cell) : []))
  }

  /** The pattern of the screen's list, once for each record. */
  getAddCellList(listCount: number): PreferenceCellFormat[] {
    // Most screens have no list, and so no pattern.
    if (listCount < 1) return []
    const pattern = this.find(this.getScreenInfo().addUiKey)
    return Array.from({ length: listCount }, (_, arrayIndex) => ({
      ...pattern,
      key: dataClassUniqueKeyAddArrayIndex(pattern.key, arrayIndex),
    }))
  }

  getTitle(): string {
    return this.getScreenInfo().title
  }

  getAddKey(): string {
    return this.getScreenInfo().addKey
  }

  getScreenInfo(): Readonly<PreferenceCellFormat> {
    return this.find(this.screenKey)
  }

  /** Of any cell, wherever it stands. */
  getDataKey(uiKey: string): string {
    return this.find(uiKey).key
  }

  private find(uiKey: string): PreferenceCellFormat {
    const cell = this.cells.get(uiKey)
    if (!cell) console.warn('PreferenceScreenUseCaseService getCell() return default object', uiKey)
    return cell ?? defaultEntitiy.preferenceCellFormatInterface()
  }
}
