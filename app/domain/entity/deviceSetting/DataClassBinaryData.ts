/** Which settings class of the watch. */
export interface DataClassHeader {
  readonly classId: number
  readonly index: number
}

/** One of them as the watch keeps it. */
export interface DataClassBinaryData extends DataClassHeader {
  readonly body: Uint8Array<ArrayBuffer>
}

export const isSameClass = (one: DataClassHeader, other: DataClassHeader): boolean =>
  one.classId === other.classId && one.index === other.index

/** Those whose class is not in the other list. */
export const without = <Entry extends DataClassHeader>(
  list: readonly Entry[],
  others: readonly DataClassHeader[],
): Entry[] => list.filter((one) => !others.some((other) => isSameClass(one, other)))
