/*
 * Keeps for each kind of list the data keys of its records and the greatest number of records, and
 * makes key structures from them. The setter of a kind has to run before its getter, and replaces
 * all that was known of that kind. A getter gives undefined for a name, or a whole kind, that was
 * never set.
 */
import { dataClassUniqueKeyConvert, type DataKeyStructureInterface } from '@/domain/entity/deviceSetting/dataKeys'
import { recordKeys, type AddCellFormat, type ListKind } from './recordKeys'

declare module '@/base/registry' {
  interface Services {
    AddCellFormatService: AddCellFormatServiceImplement
  }
}

/** The data keys of one record. */
export type KeyStruct<Kind extends ListKind> = {
  readonly [Key in keyof (typeof recordKeys)[Kind]]: DataKeyStructureInterface
}
interface List {
  readonly keys: Readonly<Record<string, string>>
  readonly most: number
}

/** Where the records of the lists have their settings. A list is named by the cell that is the pattern of its records. */
export class AddCellFormatServiceImplement {
  private readonly lists = new Map<ListKind, ReadonlyMap<string, List>>()

  /**
   * Setters and getters are arrow functions made once for each instance, so they keep their `this`
   * when passed on alone.
   */
  setAutoLapFormat = this.setterOf('autoLap')
  setTargetPaceFormat = this.setterOf('targetPace')
  setTargetSpeedFormat = this.setterOf('targetSpeed')
  setIntervalFormat = this.setterOf('interval')
  setRaceFormat = this.setterOf('race')

  getAutoLapKeyStruct = this.getterOf('autoLap')
  getTargetPaceKeyStruct = this.getterOf('targetPace')
  getTargetSpeedKeyStruct = this.getterOf('targetSpeed')
  getIntervalKeyStruct = this.getterOf('interval')
  getRaceFormat = this.getterOf('race')

  private setterOf<Kind extends ListKind>(kind: Kind) {
    return (formats: readonly AddCellFormat<Kind>[], most: number): this => {
      // Of two formats with the same `uiKey` the later one counts.
      this.lists.set(kind, new Map(formats.map(({ uiKey, ...keys }) => [uiKey, { keys, most }])))
      return this
    }
  }

  /** One for each record that the list can have. */
  private getterOf<Kind extends ListKind>(kind: Kind) {
    return (uiKey: string): KeyStruct<Kind>[] | undefined => {
      const list = this.lists.get(kind)?.get(uiKey)
      if (!list) return undefined
      const keys = Object.entries(list.keys).map(([name, key]) => [name, dataClassUniqueKeyConvert(key)] as const)
      const record = (_: unknown, arrayIndex: number) =>
        Object.fromEntries(keys.map(([name, key]) => [name, { ...key, arrayIndex }])) as KeyStruct<Kind>
      // With `most` 3 the records get `arrayIndex` 0, 1 and 2. Each has its own copies of the
      // keys, which were converted only once.
      return Array.from({ length: list.most }, record)
    }
  }
}
