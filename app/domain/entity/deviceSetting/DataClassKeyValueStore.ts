import type { DataKeyStructureInterface, DataKeyValueData, SettingValue } from './dataKeys'

type Place = Omit<DataKeyStructureInterface, 'classId'>

/** Without the class: key texts don't name it. So a name must be unique among all classes of one index. */
const makeHashKey = ({ index, arrayIndex, key }: Place): string => `${index}_${arrayIndex}_${key}`

/** The values of all classes in hand, in the order in which they came. What doesn't stand in it reads as the empty text. */
export class DataClassKeyValueStore {
  private keyValueHash = new Map<string, DataKeyValueData>()

  constructor(dataKeyValueList: readonly DataKeyValueData[]) {
    this.addKeyValueList(dataKeyValueList)
  }

  /** The entries themselves: whatever is set later shows in them. */
  getAll(): DataKeyValueData[] {
    return [...this.keyValueHash.values()]
  }

  getValue(place: Place): SettingValue {
    return this.keyValueHash.get(makeHashKey(place))?.value ?? ''
  }

  isExistKey(place: Place): boolean {
    return this.keyValueHash.has(makeHashKey(place))
  }

  /** Never adds anything. */
  setValue(place: Place, value: SettingValue): void {
    const entry = this.keyValueHash.get(makeHashKey(place))
    if (entry) entry.value = value
  }

  addKeyValueList(entries: readonly DataKeyValueData[]): void {
    entries.forEach((entry) => this.keyValueHash.set(makeHashKey(entry), entry))
  }

  /** Of all entries, or of some. */
  copy(isWanted: (entry: DataKeyValueData) => boolean = () => true): DataClassKeyValueStore {
    const entries = this.getAll().filter(isWanted)
    return new DataClassKeyValueStore(entries.map((entry) => Object.assign({}, entry)))
  }

  /** Puts the records of a list into a new order, given as their old places. Those that aren't named go. */
  sortAddList(isSortAddItem: (entry: DataKeyValueData) => boolean, sortedArrayIndex: readonly number[]): void {
    const [sorted, others] = [new Map<number, DataKeyValueData[]>(), [] as DataKeyValueData[]]
    for (const entry of this.getAll()) {
      if (!isSortAddItem(entry)) others.push(entry)
      else if (sorted.has(entry.arrayIndex)) sorted.get(entry.arrayIndex)!.push(entry)
      else sorted.set(entry.arrayIndex, [entry])
    }
    this.keyValueHash = new Map()
    this.addKeyValueList(others)
    sortedArrayIndex.forEach((old, arrayIndex) =>
      this.addKeyValueList(
        (sorted.get(old) ?? []).map(({ classId, index, key, value }) => ({ classId, index, arrayIndex, key, value })),
      ),
    )
  }
}
