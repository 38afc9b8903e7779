import { DataClass, toIndexName, type DataClassIndex } from './DeviceSettingConst'

/** Where a setting stands. The class only tells the encoder where it belongs; a setting is found without it. */
export interface DataKeyStructureInterface {
  readonly classId: number
  readonly index: number
  /** The place of its record in a list, else 0. */
  readonly arrayIndex: number
  readonly key: string
}

/** Raw, as the watch has it. */
export type SettingValue = number | string
export interface DataKeyValueData extends DataKeyStructureInterface {
  value: SettingValue
}

const indexes: Readonly<Partial<Record<string, DataClassIndex>>> = DataClass.index
const tags = ['classId:', 'index:', 'arrayIndex:', 'key:'] as const

/**
 * Reads a data key as definition files write it: "lap.method_index:walkNo2_arrayIndex:3". Whatever is missing is 0, and
 * so is an index that nobody knows.
 */
export function dataClassUniqueKeyConvert(uniqueKey: string | null | undefined): DataKeyStructureInterface {
  const text = uniqueKey ?? ''
  const [classId, index, arrayIndex, key] = tags.map((tag) => text.split(tag, 2)[1]?.split('_', 1)[0])
  return {
    classId: Number(classId ?? 0),
    index: indexes[toIndexName(index ?? '')]?.value ?? 0,
    arrayIndex: Number(arrayIndex ?? 0),
    key: key ?? text.split('_').find((part) => !tags.some((tag) => part.includes(tag))) ?? '',
  }
}

export const dataClassUniqueKeyAddArrayIndex = (uniqueKey: string, arrayIndex: number): string =>
  `${uniqueKey}_arrayIndex:${arrayIndex}`

export const converDataKeyStructure = (
  key: string,
  index = 0,
  arrayIndex = 0,
  classId = 0,
): DataKeyStructureInterface => ({
  classId,
  index,
  arrayIndex,
  key,
})
