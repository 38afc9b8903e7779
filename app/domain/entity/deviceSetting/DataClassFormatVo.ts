import { defaultEntitiy, type DataCellFormatInterface, type DataClassFormatInterface } from './cellFormats'
import { isSameClass, type DataClassHeader } from './DataClassBinaryData'
import type { DataKeyStructureInterface } from './dataKeys'

type Place = Pick<DataKeyStructureInterface, 'index' | 'key'>
const placeOf = ({ index, key }: Place): string => `${index}_${key}`

/** The layouts of the classes in hand. They are read only: whoever needs other limits makes an entry of their own. */
export class DataClassFormatVo {
  private readonly formats: readonly DataClassFormatInterface[]
  private readonly lists = new Map<string, DataClassFormatInterface>()
  private readonly cells = new Map<string, DataCellFormatInterface>()

  constructor(
    allDataClassFormatList: readonly DataClassFormatInterface[],
    dataClassHeaderList: readonly DataClassHeader[],
  ) {
    this.formats = dataClassHeaderList.flatMap((header) => formatFor(header, allDataClassFormatList) ?? [])
    for (const format of this.formats) {
      if (format.addKey) this.lists.set(placeOf({ index: format.index, key: format.addKey }), format)
    }
    // A cell of the records hides one of the fixed area that has the same name.
    for (const area of ['headerDataCellList', 'addDataCellList'] as const) {
      for (const { index, [area]: cells } of this.formats) {
        cells.forEach((cell) => this.cells.set(placeOf({ index, key: cell.key }), cell))
      }
    }
  }

  /** A key that has none gets one that changes and corrects nothing. */
  getValidFormat(dataKey: Place): DataCellFormatInterface {
    return this.cells.get(placeOf(dataKey)) ?? defaultEntitiy.DataCellFormatInterface()
  }

  /** The class whose records bear this name. */
  getAddDataClassFormat(addKey: Place): DataClassFormatInterface | undefined {
    return this.lists.get(placeOf(addKey))
  }

  getAddKeyIndexList({ key }: Place): number[] {
    return this.formats.filter(({ addKey }) => addKey === key).map(({ index }) => index)
  }

  getAll(): readonly DataClassFormatInterface[] {
    return this.formats
  }
}

/** One layout at index 0 serves every index that has none of its own. */
function formatFor(header: DataClassHeader, all: readonly DataClassFormatInterface[]) {
  const own = all.find((format) => isSameClass(format, header))
  const general = own ?? all.find((format) => isSameClass(format, { ...header, index: 0 }))
  if (!general) console.warn('DataClassFormatVo: no layout for the settings class', header.classId, header.index)
  return own ?? (general && { ...general, index: header.index })
}
