import { door } from './redraw'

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
export const nextTick = (act: () => void): (() => void) => after(0, act)

export const delay = (milliseconds: number): Promise<void> => new Promise((resolve) => after(milliseconds, resolve))
