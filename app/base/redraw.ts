import { catchUp } from './soon'

/**
 * The state of the app consists of plain objects that no framework watches. It can only change when something comes
 * in from outside, and every such way in is a door: it asks for a new drawing before it lets the caller in. The
 * drawing happens once the promises that were set in motion have settled.
 */
let draw: (() => Promise<void>) | undefined
let standby: ReturnType<typeof setTimeout> | undefined
const afterDrawing = new Set<() => void>()
const readings = new Set<Promise<unknown>>()
/** In milliseconds. A slow phone takes longer to draw an empty screen before the full one. */
const MOMENT = 60

/** The given promise ends when the page shows the new drawing. */
export function drawWith(act: () => Promise<void>): void {
  draw = act
}

/**
 * One drawing for each frame of the page, however many answers come in between. A tap is several events, and the screen
 * that it opens follows a moment later: one drawing waits for all of them. A page that nobody sees has no frames, so a
 * timer stands by. A page without screens never calls `drawWith`; then this does nothing.
 */
export function redraw(): void {
  if (standby || !draw) return
  standby = setTimeout(drawInTime, 100)
  setTimeout(drawWithFrame, 4)
}

/** For the end of a tap or a pull, which nothing follows. */
export function redrawAtOnce(): void {
  redraw()
  drawWithFrame()
}

const drawWithFrame = (): void => void requestAnimationFrame(() => standby && drawInTime())

/** The next drawing waits for that, though no longer than a moment. */
export function drawAfter(reading: Promise<unknown>): void {
  const goOn = (): void => {
    if (readings.delete(reading) && !readings.size && standby) drawInTime()
  }
  readings.add(reading)
  void reading.finally(goOn)
  setTimeout(goOn, MOMENT)
}

function drawInTime(): void {
  catchUp()
  if (readings.size) return
  drawNow()
}

export function drawNow(turns = 2): void {
  clearTimeout(standby)
  standby = undefined
  void draw?.().then(() => {
    afterDrawing.forEach((act) => act())
    // What they have changed is shown in the same frame, but this ends.
    if (standby && turns > 1) drawNow(turns - 1)
  })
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

/** For what moves by itself: runs before each picture of the page, without a drawing, until the returned function is called. */
export function eachFrame(act: () => void): () => void {
  let isWanted = true
  let frame = requestAnimationFrame(function next() {
    act()
    // Even a frame that is called off again costs the page one.
    if (isWanted) frame = requestAnimationFrame(next)
  })
  return () => {
    isWanted = false
    cancelAnimationFrame(frame)
  }
}
