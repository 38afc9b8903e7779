/** A long list in parts that can be handled one at a time; the last one may be shorter. */
export const inSlices = <Item>(list: readonly Item[], size: number): Item[][] =>
  Array.from({ length: Math.ceil(list.length / size) }, (_, at) => list.slice(at * size, (at + 1) * size))
