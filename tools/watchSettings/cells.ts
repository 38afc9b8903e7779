import { BinaryFormat, Correct, type ValidateItemInterface } from '@/domain/entity/deviceSetting/cellFormats'
import type { Convert, Limit, MeasuredIn, Shown, Unit } from '@/domain/entity/deviceSetting/codes'
import type { WrittenLayout } from '@/domain/usecase/device-setting/definitions/DataStoreServiceImplement'

// The words in which `layouts.ts` is written.

type Limits = readonly [min: number, max: number]

/** A value that the watch shows in one of two units, each with its own limits. */
export interface Measure {
  readonly in: MeasuredIn
  readonly units: readonly {
    readonly unit: Unit
    readonly shown: Shown
    readonly limits: Limits
    readonly step?: number
  }[]
}

export interface Wish {
  /** A value outside goes to the nearer one. Without them everything that fits into the bytes is right. */
  readonly limits?: Limits
  readonly step?: number
  /** In a new watch and in a new record of a list. */
  readonly first?: number
  readonly measure?: Measure
  /** Only names the unit. */
  readonly in?: MeasuredIn
  /** How the value is taken apart into cells without bytes, and put together again. */
  readonly converts?: Convert
  /** The rule by which other settings narrow the limits. */
  readonly limitedBy?: Limit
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

/** A class of settings: a fixed area and, where it has a list, the cells of each of its records. */
export function layout(
  classId: number,
  fixed: readonly Cell[],
  list?: { readonly addKey: string; readonly most: number; readonly cells: readonly Cell[] },
  index = 0,
): WrittenLayout {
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

type WrittenCells = NonNullable<WrittenLayout['addDataCellList']>
/** One behind the other. */
function place(cells: readonly Cell[]): { readonly cells: WrittenCells; readonly size: number } {
  let size = 0
  const written = cells.map((one) => {
    const byteOffset = size
    size += one.bytes
    return {
      key: one.key,
      binaryFormat: one.format,
      byteOffset,
      byteSize: one.bytes,
      isVirtualKey: one.bytes === 0,
      dynamicConvert: one.converts,
      dynamicValidateTypeId: one.measure?.in ?? one.in,
      validateList: one.format === BinaryFormat.string ? undefined : limitsOf(one),
    }
  })
  return { cells: written, size }
}

function limitsOf({ limits, step, first, measure, limitedBy, bytes }: Cell): Partial<ValidateItemInterface>[] {
  const common = { default: first, dynamicValid: limitedBy }
  // The watch forgets what a setting would be while another one hides it. It then begins anew.
  const correct = !bytes && first !== undefined ? Correct.default : Correct.minMax
  if (!measure) {
    const [min, max] = limits ?? [undefined, 256 ** Math.min(bytes || 1, 2) - 1]
    return [{ min, max, step, correct: limits && correct, ...common }]
  }
  return measure.units.map(({ unit, shown: unitConvert, limits: [min, max], step: finest }) => {
    const own = { validateId: unit, unitConvert, min, max, step: finest }
    // Degrees are the same everywhere, and any of them is right.
    return Object.assign(own, { correct: unit ? correct : undefined }, common)
  })
}
