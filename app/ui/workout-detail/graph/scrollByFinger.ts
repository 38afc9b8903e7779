import type { Follower } from '@/base/events'
import { eachFrame } from '@/base/redraw'

/** Milliseconds after which a finger takes the graph along instead of throwing it. */
const HOLD = 1000
/** For which a thrown graph moves on. */
const GLIDE = 1000

/** Moves a wide graph sideways below a finger that also reads it. `moved` hears of every step. */
export function scrollByFinger(area: HTMLElement, moved: () => void): Follower {
  let first: PointerEvent
  let last: PointerEvent
  let stop: (() => void) | undefined
  const scrollTo = (left: number): void => {
    area.scrollLeft = Math.round(left)
    moved()
  }
  return {
    start([finger]) {
      stop?.()
      first = last = finger
    },
    move([finger]) {
      if (finger.timeStamp - first.timeStamp > HOLD) scrollTo(area.scrollLeft + finger.clientX - last.clientX)
      last = finger
    },
    end(finger) {
      const time = finger.timeStamp - first.timeStamp
      const way = first.clientX - finger.clientX
      if (!way || time >= HOLD) return
      const from = area.scrollLeft
      const reach = way + Math.round((way / time) * 1000)
      const start = performance.now()
      stop = eachFrame(() => {
        const passed = Math.min((performance.now() - start) / GLIDE, 1)
        scrollTo(from + reach * (0.5 - Math.cos(Math.PI * passed) / 2))
        if (passed === 1) stop?.()
      })
    },
  }
}
