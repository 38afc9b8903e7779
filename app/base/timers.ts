import { door } from './redraw'
import { soon } from './soon'

/** Returns what cancels it. */
export function after(milliseconds: number, act: () => void): () => void {
  const timer = setTimeout(door(act), milliseconds)
  return () => clearTimeout(timer)
}

export function every(milliseconds: number, act: () => void): () => void {
  const timer = setInterval(door(act), milliseconds)
  return () => clearInterval(timer)
}

/** As soon as the running event has ended; a promise would still run inside it. */
export const nextTick = (act: () => void): (() => void) => soon(door(act))

export const delay = (milliseconds: number): Promise<void> => new Promise((resolve) => after(milliseconds, resolve))
