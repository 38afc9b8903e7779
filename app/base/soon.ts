const due = new Set<() => void>()

/**
 * Once the running event has ended. Browsers hold back whatever a tap has set in motion until they have shown one more
 * picture. So whoever draws that picture catches up first, and the screen that was tapped for is on it.
 */
export function soon(act: () => void): () => void {
  const run = (): void => {
    if (due.delete(run)) act()
  }
  due.add(run)
  setTimeout(run)
  return () => void due.delete(run)
}

/** One thing may lead to another, but not for ever. What fails holds up neither the others nor the picture. */
export function catchUp(turns = 3): void {
  // The set itself would go on with what is added meanwhile.
  for (const run of Array.from(due)) {
    try {
      run()
    } catch (error) {
      setTimeout(() => {
        throw error
      })
    }
  }
  if (due.size && turns > 1) catchUp(turns - 1)
}
