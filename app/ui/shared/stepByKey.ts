const steps: Readonly<Record<string, (row: number) => number>> = {
  ArrowUp: (row) => row - 1,
  ArrowDown: (row) => row + 1,
  PageUp: (row) => row - 5,
  PageDown: (row) => row + 5,
  Home: () => 0,
  End: () => Infinity,
}

/** The row to which the key leads from this one; undefined when it's another key. */
export function stepByKey(event: KeyboardEvent, row: number, count: number): number | undefined {
  if (!(event.key in steps)) return undefined
  event.preventDefault()
  return Math.min(Math.max(steps[event.key](row), 0), count - 1)
}
