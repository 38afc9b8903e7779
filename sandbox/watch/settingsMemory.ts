/*
 * Keeps the settings of a simulated watch as Base64 bodies, one per class, under the name
 * "classId/index". Factory values are built once from the definition files, and the watch itself
 * stores just what differs, which allSettings lays over them. To read or change a setting, the
 * bodies are decoded into the app's own settings service. A change is written back as the body of
 * its class, together with a mark that the class has changed.
 */
import { readFileSync } from 'node:fs'
import type { DataClassFormatInterface } from '@/domain/entity/deviceSetting/cellFormats'
import { writeChangeMarks } from '@/domain/entity/deviceSetting/changeMarks'
import {
  isSameClass,
  type DataClassBinaryData,
  type DataClassHeader,
} from '@/domain/entity/deviceSetting/DataClassBinaryData'
import { DataClassFormatVo } from '@/domain/entity/deviceSetting/DataClassFormatVo'
import { correctAndConvertOriginUnit } from '@/domain/entity/deviceSetting/DataClassRawValueValidate'
import { serializeDataClassList } from '@/domain/entity/deviceSetting/DataClassSerializer'
import { dataClassUniqueKeyConvert, type SettingValue } from '@/domain/entity/deviceSetting/dataKeys'
import { getJSONFileName, SettingsFileType } from '@/domain/entity/deviceSetting/DeviceSettingsUtility'
import {
  completeLayout,
  type WrittenLayout,
} from '@/domain/usecase/device-setting/definitions/DataStoreServiceImplement'
import { DataClassDtoServiceImplement } from '@/domain/usecase/device-setting/session/DataClassDtoServiceImplement'
import type { Entry } from './Drawer'
import { changesClass } from './state'

// The settings of a simulated watch have the layouts that the app knows them by.

const read = <Content>(name: string) => JSON.parse(readFileSync(`resource/device-setting/${name}`, 'utf8')) as Content
/**
 * Read on first use and kept. The path is relative, so the process has to run in the directory
 * that holds resource.
 */
let layouts: DataClassFormatInterface[] | undefined
const allLayouts = () => (layouts ??= read<WrittenLayout[]>('DataStructure.json').map(completeLayout))

const nameOf = ({ classId, index }: DataClassHeader) => `${classId}/${index}`
const asText = (binaries: readonly DataClassBinaryData[]) =>
  Object.fromEntries(binaries.map((one) => [nameOf(one), Buffer.from(one.body).toString('base64')]))

/** The classes that the app may ask this watch for. */
function classesOf({ model, watch }: Entry): DataClassHeader[] {
  const file = getJSONFileName(SettingsFileType.dclsid, model.name, watch.firmware.version)
  // A model or firmware without a definition file has no classes, and so no settings.
  if (!file) return []
  const [{ buttonList }] = read<[{ buttonList: { dataClassList: DataClassHeader[] }[] }]>(file)
  const all = buttonList.flatMap(({ dataClassList }) => dataClassList)
  // Several buttons can name the same class; the first mention stays.
  return all.filter((one, place) => all.findIndex((other) => isSameClass(one, other)) === place)
}

/**
 * Shared by watches of the same model and firmware. Changes therefore go to the watch's own
 * settings and must not touch these records.
 */
const made = new Map<string, Readonly<Record<string, string>>>()

/** As they leave the factory: Base64 by class id and index. */
export function firstSettings(entry: Entry): Readonly<Record<string, string>> {
  const name = `${entry.model.name} ${entry.watch.firmware.version}`
  const known = made.get(name)
  if (known) return known
  const settings = new DataClassDtoServiceImplement()
  const formats = new DataClassFormatVo(allLayouts(), classesOf(entry))
  const values = formats.getAll().flatMap(({ classId, index, headerDataCellList }) =>
    headerDataCellList.map((cell) => {
      // Covers the header cells, which exist once per class, hence the array index 0.
      // Object.assign below adds the value to this same object.
      const place = { classId, index, arrayIndex: 0, key: cell.key }
      const value = correctAndConvertOriginUnit(settings, cell, place, cell.validateList[0].default)
      return Object.assign(place, { value })
    }),
  )
  // The defaults go through the serializer and back out of the service, so that they have the same
  // binary form as settings that are written later.
  settings.addDataClassSerialData(formats, serializeDataClassList(formats.getAll(), values))
  const first = asText(settings.getDataClassSerialData())
  // Nobody has made these sets yet.
  for (const format of formats.getAll()) if (format.addKey) first[nameOf(format)] = ''
  made.set(name, first)
  return first
}

/** Base64 by class id and index. */
export const allSettings = (entry: Entry): Readonly<Record<string, string | undefined>> => ({
  ...firstSettings(entry),
  ...entry.watch.settings,
})

/** What a hand sees that looks through the settings on the watch itself. */
export function settingsOn(entry: Entry): DataClassDtoServiceImplement {
  const all = allSettings(entry)
  // A class without records has an empty text, which decodes to an empty body.
  const classes = classesOf(entry).map(({ classId, index }) => ({
    classId,
    index,
    body: new Uint8Array(Buffer.from(all[`${classId}/${index}`]!, 'base64')),
  }))
  const settings = new DataClassDtoServiceImplement()
  settings.addDataClassSerialData(new DataClassFormatVo(allLayouts(), classes), classes)
  return settings
}

/** A hand changes a setting on the watch, which marks its class. The key is one of a definition file. */
export function changeSetting(entry: Entry, uniqueKey: string, value: SettingValue): void {
  const settings = settingsOn(entry)
  const dataKey = dataClassUniqueKeyConvert(uniqueKey)
  settings.setValue(dataKey, value)
  // The key alone is not enough: the index must match too. Both header cells and the cells of list
  // records are searched.
  const changed = settings.formats
    .getAll()
    .find(({ index, headerDataCellList, addDataCellList }) =>
      [...headerDataCellList, ...addDataCellList].some(({ key }) => index === dataKey.index && key === dataKey.key),
    )
  // Thrown before the memory is touched, so an unknown key leaves the watch as it was.
  if (!changed) throw new Error(`The ${entry.model.name} has no setting "${uniqueKey}"`)
  const { settings: memory } = entry.watch
  // Just the changed class is stored; the others go on showing their factory or earlier values.
  Object.assign(memory, asText(settings.getDataClassSerialData().filter((one) => isSameClass(one, changed))))
  const others = writeChangeMarks([changed]).body
  // writeChangeMarks leaves a 0 bit for the changed class, so the inverted byte has a 1 there:
  // 11111011 becomes 00000100. The OR keeps marks from earlier changes. The class of marks must
  // already be in the memory.
  const marks = Buffer.from(memory[changesClass], 'base64').map((byte, place) => byte | ~others[place])
  memory[changesClass] = Buffer.from(marks).toString('base64')
}

/** Lists grow and shrink by whole records; everything else keeps its size. */
export function fitsClass(classId: number, length: number): boolean {
  // The index plays no part, as the layout is found by class id alone.
  const layout = allLayouts().find((one) => one.classId === classId)
  if (!layout) return false
  const records = length - layout.headerByteSize
  // With a header of 8 bytes and records of 20, lengths of 8, 28 and 48 fit, but 30 does not, nor
  // anything below 8. A layout with a record size of 0 accepts its bare header alone, since a
  // remainder by 0 is NaN.
  return records === 0 || (records > 0 && records % layout.addDataCellListBinarySize === 0)
}
