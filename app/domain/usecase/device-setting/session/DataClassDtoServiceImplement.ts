import { BinaryFormat, type DataCellFormatInterface } from '@/domain/entity/deviceSetting/cellFormats'
import {
  isSameClass,
  type DataClassBinaryData,
  type DataClassHeader,
} from '@/domain/entity/deviceSetting/DataClassBinaryData'
import { DataClassFormatVo } from '@/domain/entity/deviceSetting/DataClassFormatVo'
import { DataClassKeyValueStore } from '@/domain/entity/deviceSetting/DataClassKeyValueStore'
import {
  dataClassRawValueConvert,
  dataClassRawValueList,
  setWhatFollows,
} from '@/domain/entity/deviceSetting/DataClassRawValue'
import {
  correctAndConvertOriginUnit,
  getValidateFormat,
  toUserShowUnit,
} from '@/domain/entity/deviceSetting/DataClassRawValueValidate'
import { deserializeDataClassList, serializeDataClassList } from '@/domain/entity/deviceSetting/DataClassSerializer'
import {
  converDataKeyStructure,
  type DataKeyStructureInterface,
  type SettingValue,
} from '@/domain/entity/deviceSetting/dataKeys'
import { DataClass } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import type { SettingsModel } from '@/domain/entity/deviceSetting/SettingsModel'

declare module '@/base/registry' {
  interface Services {
    DataClassDtoService: DataClassDtoServiceImplement
  }
}

/** A year that leaves the watch's clock alone. */
const NOT_SET = 65_535

/**
 * The settings of the watch while they are being edited, and the only place of truth about them. Nothing of it reaches the
 * watch before it is written. Reading a setting can read others, and puts right what lies outside its limits.
 */
export class DataClassDtoServiceImplement implements SettingsModel {
  /** The layouts of the classes in hand. */
  formats = new DataClassFormatVo([], [])
  private values = new DataClassKeyValueStore([])
  /** What the settings were, by the names of the edits that may be taken back. */
  private readonly points = new Map<string, DataClassKeyValueStore>()

  /** Takes over further classes, whose layouts must be among the given ones. Everything else stays as it is. */
  addDataClassSerialData(formats: DataClassFormatVo, binaryList: readonly DataClassBinaryData[]): void {
    this.formats = formats
    const added = new DataClassKeyValueStore(deserializeDataClassList(formats.getAll(), binaryList))
    dataClassRawValueList.input.oneTimeConvert(formats, added)
    const entries = added.getAll()
    this.values.addKeyValueList(entries)
    // Reading puts right what lies outside its limits, so that nothing changes later by being looked at.
    for (const entry of entries) this.getValue(entry)
  }

  /** Classes as the watch has them, if not all then those of the given layouts. */
  getDataClassSerialData(formats = this.formats): DataClassBinaryData[] {
    const written = this.values.copy()
    dataClassRawValueList.output.oneTimeConvert(formats, written)
    written.setValue(converDataKeyStructure(DataClass.key.timeFormat.utcYear), NOT_SET)
    return serializeDataClassList(formats.getAll(), written.getAll())
  }

  /** What these classes hold now is no edit: every open rollback point takes it over. */
  settle(classes: readonly DataClassHeader[]): void {
    const settled = this.values.copy((entry) => classes.some((one) => isSameClass(one, entry)))
    this.points.forEach((point) => point.addKeyValueList(settled.copy().getAll()))
  }

  /** Nobody knows whether the watch has these classes: they differ from the point until they are settled. */
  doubt(pointName: string, classes: readonly DataClassHeader[]): void {
    const point = this.points.get(pointName)
    if (point)
      this.points.set(
        pointName,
        point.copy((entry) => !classes.some((one) => isSameClass(one, entry))),
      )
  }

  /** There are no settings any more, and nothing to go back to. */
  clear(): void {
    this.formats = new DataClassFormatVo([], [])
    this.values = new DataClassKeyValueStore([])
    this.points.clear()
  }

  getValue(dataKey: DataKeyStructureInterface): SettingValue {
    if (!this.isExistKey(dataKey)) return ''
    const format = this.formats.getValidFormat(dataKey)
    const value = dataClassRawValueConvert(this, format, dataKey, this.values.getValue(dataKey))
    return toUserShowUnit(this, format, dataKey, value)
  }

  setValue(dataKey: DataKeyStructureInterface, value: SettingValue): void {
    if (!this.isExistKey(dataKey)) return
    this.values.setValue(dataKey, this.toRawValue(this.formats.getValidFormat(dataKey), dataKey, value))
  }

  getRawValue(dataKey: DataKeyStructureInterface): SettingValue {
    return this.values.getValue(dataKey)
  }

  isExistKey(dataKey: DataKeyStructureInterface): boolean {
    return this.values.isExistKey(dataKey)
  }

  /** How many records a list has. */
  getAddedCount(addKey: DataKeyStructureInterface): number {
    const first = this.recordCells(addKey)[0]
    if (!first) return 0
    let arrayIndex = 0
    while (this.values.isExistKey({ index: addKey.index, arrayIndex, key: first.key })) arrayIndex++
    return arrayIndex
  }

  /** Another record at the end, as the layout has it. Doesn't look at how many there may be. */
  add(addKey: DataKeyStructureInterface): void {
    const arrayIndex = this.getAddedCount(addKey)
    const { classId } = this.formats.getAddDataClassFormat(addKey) ?? addKey
    const record = this.recordCells(addKey).map((cell) => {
      const place = { classId, index: addKey.index, arrayIndex, key: cell.key }
      const { default: usual } = getValidateFormat(this, cell, place)
      const first = cell.binaryFormat === BinaryFormat.string ? usual : Number(usual)
      return { classId, index: addKey.index, arrayIndex, key: cell.key, value: this.toRawValue(cell, place, first) }
    })
    this.values.addKeyValueList(record)
  }

  /** Those behind it move up. */
  delete(addKey: DataKeyStructureInterface): void {
    const places = Array.from({ length: this.getAddedCount(addKey) }, (_, place) => place)
    this.sortAddList(
      addKey,
      places.filter((place) => place !== addKey.arrayIndex),
    )
  }

  /** Their old places in the new order; a record that isn't named goes. */
  sortAddList(addKey: DataKeyStructureInterface, sortedArrayIndex: readonly number[]): void {
    const keys = new Set(this.recordCells(addKey).map(({ key }) => key))
    this.values.sortAddList(({ index, key }) => index === addKey.index && keys.has(key), sortedArrayIndex)
  }

  /** The sets of a sport that bear such records; all sets, on a watch whose sports share them. */
  getAddIndexList(addKey: DataKeyStructureInterface): number[] {
    const indexes = this.formats.getAddKeyIndexList(addKey)
    const isOfSport = indexes.some((index) => index > 0xff)
    return isOfSport ? indexes.filter((index) => index >> 8 === (addKey.index & 0xff)) : indexes
  }

  /** Does nothing while a point of that name is open. */
  startTransaction(pointName: string): void {
    if (!this.points.has(pointName)) this.points.set(pointName, this.values.copy())
  }

  /** Keeps the settings as they are. */
  comit(pointName: string): void {
    this.points.delete(pointName)
  }

  rollback(pointName: string): void {
    this.values = this.points.get(pointName) ?? this.values
    this.points.delete(pointName)
  }

  isTransaction(pointName: string): boolean {
    return this.points.has(pointName)
  }

  /** Whether anything differs from the point. What was changed and changed back doesn't. */
  isUpdate(pointName: string): boolean {
    const point = this.points.get(pointName)
    if (!point) return false
    const [now, then] = [this.values.getAll(), point.getAll()]
    return (
      now.length !== then.length ||
      now.some((entry) => {
        const old = point.getValue(entry)
        return typeof entry.value === 'number' ? entry.value !== Number(old) : entry.value !== String(old)
      })
    )
  }

  private recordCells(addKey: DataKeyStructureInterface): readonly DataCellFormatInterface[] {
    return this.formats.getAddDataClassFormat(addKey)?.addDataCellList ?? []
  }

  private toRawValue(format: DataCellFormatInterface, dataKey: DataKeyStructureInterface, value: SettingValue) {
    const raw = correctAndConvertOriginUnit(this, format, dataKey, value)
    setWhatFollows(this, format, dataKey, raw)
    return raw
  }
}
