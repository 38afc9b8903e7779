/*
 * Scrolls a RowWindow over a simulated list and checks that the rows in sight have no gaps, jumps
 * or doubles. openList plays its surroundings: the list, reads that hang until answer is called,
 * and an eye that the window shifts through moved. Tests open a position, look at places and
 * compare what is seen with the list.
 */
import { expect, test } from 'vitest'
import { MOST_ROWS, RowWindow } from './RowWindow'

interface Row {
  readonly id: number
  readonly isTall: boolean
}
const heightOf = ({ isTall }: Row) => (isTall ? 116 : 78)

/** Somebody who looks at a list that long; `answer` lets the reads that are under way come back. */
function openList(length: number) {
  // Ids begin at 0 but positions at 1, so position 500 shows id 499. Every thirtieth row is tall,
  // which makes plain multiplication by 78 miss the true places.
  const list = Array.from({ length }, (_, id): Row => ({ id, isTall: id % 30 === 0 }))
  const waiting: (() => void)[] = []
  const asked: number[][] = []
  const eye = { top: 0, isOffline: false }
  const window = new RowWindow<Row>({
    get: (index, count) =>
      new Promise((resolve, reject) => {
        asked.push([index, count])
        // Being offline and the contents of the list count at the time of the answer, not of the
        // question.
        waiting.push(() => (eye.isOffline ? reject(new Error()) : resolve(list.slice(index - 1, index - 1 + count))))
      }),
    heightOf,
    keyOf: ({ id }) => String(id),
    length: () => list.length,
    // Follows a shift of the rows, so that the same ones stay in sight.
    moved: (by) => (eye.top += by),
  })
  const answer = async () => {
    while (waiting.length) {
      // Emptied before it is worked through, so reads asked for in response wait for the next
      // round. The turns below give promise chains time to ask.
      waiting.splice(0).forEach((act) => act())
      for (let turn = 0; turn < 9; turn++) await Promise.resolve()
    }
  }
  const look = async (top: number) => {
    eye.top = top
    window.follow(top, top + 700)
    await answer()
  }
  const open = async (position: number) => {
    // Not awaited, as its reads come back only through answer.
    void window.reload(position)
    await answer()
    await look(window.top)
  }
  /** The rows in sight, and whether there is a gap. */
  const seen = () => {
    let edge = window.top
    const rows = window.rows.filter((row) => {
      // Now the lower edge of this row: it is in sight if that lies below the eye's top and its
      // upper edge above the bottom.
      edge += heightOf(row)
      return edge > eye.top && edge - heightOf(row) < eye.top + 700
    })
    return {
      ids: rows.map(({ id }) => id),
      isFull: window.top <= eye.top && edge >= Math.min(eye.top + 700, window.height),
    }
  }
  return { list, eye, window, asked, open, look, answer, seen, waiting }
}

test('ten thousand rows pass without a gap or a jump, and few are held', async () => {
  const { window, eye, open, look, seen } = openList(10_000)
  await open(1)
  let last = -1
  for (let step = 0; step < 300; step++) {
    await look(eye.top + 500)
    const { ids, isFull } = seen()
    expect(isFull).toBe(true)
    expect(ids[0]).toBeGreaterThanOrEqual(last)
    // 500 pixels pass at most seven rows of 78, so a larger step would be a jump.
    expect(ids[0] - last).toBeLessThan(9)
    last = ids[0]
    expect(window.rows.length).toBeLessThanOrEqual(MOST_ROWS)
  }
  // Beyond the end: 10,000 rows, 334 of them tall, come to 792,692 pixels.
  await look(1e6)
  await look(window.height - 700)
  expect(seen().ids.at(-1)).toBe(9999)
})

test('from a kept place the way up ends exactly with the first row', async () => {
  const { window, eye, open, look, seen } = openList(10_000)
  await open(500)
  expect(seen().ids[0]).toBe(499)
  let before = 499
  while (eye.top > 0) {
    await look(Math.max(eye.top - 400, 0))
    const [first] = seen().ids
    expect(before - first).toBeGreaterThanOrEqual(0)
    expect(before - first).toBeLessThan(8)
    before = first
  }
  expect([window.first, window.top, before]).toEqual([1, 0, 0])
})

test('a kept place that is gone leads to the beginning', async () => {
  const { open, seen } = openList(20)
  // One past the last of twenty rows.
  await open(21)
  expect(seen().ids[0]).toBe(0)
})

test('workouts that come or go meanwhile are neither doubled nor lost', async () => {
  const { list, window, eye, open, look } = openList(300)
  await open(100)
  for (const change of [() => list.unshift({ id: -1, isTall: false }), () => list.splice(3, 5)]) {
    change()
    for (const way of [1500, -3000]) {
      await look(Math.max(eye.top + way, 0))
      const from = list.indexOf(window.rows[0])
      // What is held must be one unbroken stretch of the list as it is now.
      expect(window.rows).toEqual(list.slice(from, from + window.rows.length))
    }
  }
})

test('what can’t be read is asked for when somebody scrolls there again, and a late answer counts for nothing', async () => {
  const { window, eye, open, look, answer, waiting } = openList(300)
  await open(1)
  eye.isOffline = true
  await look(4000)
  const held = window.rows.length
  eye.isOffline = false
  // One pixel further is enough to ask again for what failed.
  await look(4001)
  expect(window.rows.length).toBeGreaterThan(held)

  window.follow(7000, 7700)
  void window.reload(1)
  // Reads for the far place and for the reload hang together; once both are answered, only the
  // reload may show.
  expect(waiting.length).toBeGreaterThan(1)
  await answer()
  expect([window.first, window.rows[0].id]).toEqual([1, 0])
})
