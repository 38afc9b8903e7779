type Marks = readonly { readonly index: number }[]
interface Lap {
  end_point: number
}

/** So many points at most, evenly taken from all. */
const choose = (length: number, most: number): readonly number[] =>
  Array.from({ length: Math.min(most, length) }, (_, place) =>
    Math.round((place * (length - 1)) / Math.max(most - 1, 1)),
  )

/** Track or graph with so many points at most. Marks move to the next point that is left. */
export function thin(part: object, most: number): object {
  const length = lengthOf(part)
  if (length <= most) return part
  const kept = choose(length, most)
  const marked = (marks: Marks) =>
    kept.length ? marks.map((mark) => ({ ...mark, index: kept.findIndex((index) => index >= mark.index) })) : []
  const entries = Object.entries(part).map(([name, value]) => {
    if (name.endsWith('_index')) return [name, marked(value as Marks)]
    return [name, Array.isArray(value) ? kept.map((index) => (value as unknown[])[index]) : (value as unknown)]
  })
  return Object.fromEntries(entries) as object
}

/** Laps tell where they end by counting the points of the track that comes with them. */
export function recountLaps(laps: object, track: object, most: number): void {
  const length = lengthOf(track)
  if (length <= most) return
  const kept = choose(length, most)
  for (const lap of laps as Lap[]) lap.end_point = kept.findLastIndex((index) => index <= lap.end_point)
}

const lengthOf = (part: object): number =>
  Math.max(0, ...Object.values(part).map((value) => (Array.isArray(value) ? value.length : 0)))
