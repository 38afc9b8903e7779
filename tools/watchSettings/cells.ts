import {
  BinaryFormat,
  Correct,
  type DataCellFormatInterface,
  type DataClassFormatInterface,
  type ValidateItemInterface,
} from '@/domain/entity/deviceSetting/cellFormats'

// The words in which `layouts.ts` is written.

/** A value whose limits follow the units that the watch is set to. */
export interface Measure {
  /** Which setting decides, and for each unit: which it is, how stored values become shown ones, and their limits. */
  readonly dynamicValidateTypeId: number
  readonly units: readonly (readonly [
    validateId: number,
    unitConvert: number,
    min: number,
    max: number,
    step: number,
  ])[]
}

export interface Wish {
  /** A value outside goes to the nearer one. Without them everything that fits into the bytes is right. */
  readonly limits?: readonly [min: number, max: number]
  readonly step?: number
  /** Right too, though outside the limits. */
  readonly or?: number
  /** In a new watch and in a new record of a list. */
  readonly first?: number
  readonly measure?: Measure
  /** Only for the unit behind the value; see `DynamicValidateTypeId`. */
  readonly unit?: number
  /** How the value is taken apart into cells without bytes, and put together again. */
  readonly converts?: number
  /** The rule by which other settings narrow the limits. */
  readonly limitedBy?: number
}

export interface Cell extends Wish {
  readonly key: string
  readonly bytes: number
  readonly format: BinaryFormat
}

const cell =
  (bytes: number, format = BinaryFormat.number) =>
  (key: string, wish: Wish = {}): Cell => ({ key, bytes, format, ...wish })

export const byte = cell(1)
export const word = cell(2)
export const long = cell(4)
export const signedWord = cell(2, BinaryFormat.signedNumber)
export const signedLong = cell(4, BinaryFormat.signedNumber)
export const text = cell(32, BinaryFormat.string)
/** Only the screens know it; the conversion of another cell fills it. */
export const shown = cell(0)

export const onOff: Wish = { limits: [0, 1] }

/** The cells under one name: `of('lap', [byte('method')])` is "lap.method". */
export const of = (name: string, cells: readonly Cell[]): Cell[] =>
  cells.map((one) => ({ ...one, key: `${name}.${one.key}` }))

type Written = Omit<DataCellFormatInterface, 'validateList' | 'dynamicConvert' | 'dynamicValidateTypeId'> &
  Partial<Pick<DataCellFormatInterface, 'dynamicConvert' | 'dynamicValidateTypeId'>> & {
    readonly validateList?: readonly Partial<ValidateItemInterface>[]
  }
/** What the file says; everything that it leaves out is as `defaultEntitiy` has it. */
export type Layout = Omit<DataClassFormatInterface, 'headerDataCellList' | 'addDataCellList'> & {
  readonly headerDataCellList: readonly Written[]
  readonly addDataCellList: readonly Written[]
}

/** A class of settings: a fixed area and, where it has a list, the cells of each of its records. */
export function layout(
  classId: number,
  fixed: readonly Cell[],
  list?: { readonly addKey: string; readonly most: number; readonly cells: readonly Cell[] },
  index = 0,
): Layout {
  const [header, record] = [fixed, list?.cells ?? []].map(place)
  return {
    classId,
    index,
    headerByteSize: header.size,
    headerDataCellList: header.cells,
    addKey: list?.addKey ?? '',
    addDataMaxCount: list?.most ?? 0,
    addDataCellListBinarySize: record.size,
    addDataCellList: record.cells,
  }
}

/** One behind the other. */
function place(cells: readonly Cell[]): { readonly cells: Written[]; readonly size: number } {
  let size = 0
  const written = cells.map((one): Written => {
    const byteOffset = size
    size += one.bytes
    return {
      key: one.key,
      binaryFormat: one.format,
      byteOffset,
      byteSize: one.bytes,
      isVirtualKey: one.bytes === 0,
      dynamicConvert: one.converts,
      dynamicValidateTypeId: one.measure?.dynamicValidateTypeId ?? one.unit,
      validateList: one.format === BinaryFormat.string ? undefined : limitsOf(one),
    }
  })
  return { cells: written, size }
}

function limitsOf({ limits, step, or, first, measure, limitedBy, bytes }: Cell): Partial<ValidateItemInterface>[] {
  const [min, max] = limits ?? [undefined, 256 ** Math.min(bytes || 1, 2) - 1]
  const common = {
    default: first,
    dynamicValid: limitedBy,
    selectList: or === undefined ? undefined : [or],
  }
  if (!measure) return [{ min, max, step, correct: limits && Correct.minMax, ...common }]
  return measure.units.map(([validateId, unitConvert, ...[least, most, finest]]) => ({
    validateId,
    unitConvert,
    min: least,
    max: most,
    step: finest,
    correct: validateId ? Correct.minMax : undefined,
    ...common,
  }))
}
