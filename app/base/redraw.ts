/**
 * The state of the app consists of plain objects that no framework watches. It can only change when something comes
 * in from outside, and every such way in is a door: it asks for a new drawing before it lets the caller in. The
 * drawing happens once the promises that were set in motion have settled.
 */
let draw: (() => Promise<void>) | undefined
let asked = false
let bell: MessagePort | undefined
const afterDrawing = new Set<() => void>()

/** The given promise ends when the page shows the new drawing. */
export function drawWith(act: () => Promise<void>): void {
  draw = act
  const { port1, port2 } = new MessageChannel()
  port1.onmessage = drawNow
  bell = port2
}

/** A page without screens never calls `drawWith`; then this does nothing. */
export function redraw(): void {
  if (asked || !bell) return
  asked = true
  bell.postMessage(null)
}

export function drawNow(): void {
  asked = false
  void draw?.().then(() => afterDrawing.forEach((act) => act()))
}

/** Runs after every drawing until the returned function is called. */
export function onDrawn(act: () => void): () => void {
  afterDrawing.add(act)
  return () => afterDrawing.delete(act)
}

/** Wraps a callback that the browser or the phone calls. */
export function door<Args extends unknown[], Result>(act: (...args: Args) => Result): (...args: Args) => Result {
  return (...args) => {
    redraw()
    return act(...args)
  }
}
