import { redraw } from './redraw'
import { after } from './timers'

/** A picture for a canvas, which can be read again afterwards. Rejects where none comes, or none in time. */
export async function loadPicture(address: string, milliseconds = 10_000): Promise<HTMLImageElement> {
  const picture = new Image()
  picture.crossOrigin = 'anonymous'
  picture.src = address
  let stopWaiting = (): void => {}
  const late = new Promise<never>((_, reject) => {
    stopWaiting = after(milliseconds, () => reject(new Error('A picture takes too long')))
  })
  try {
    await Promise.race([picture.decode(), late])
    return picture
  } finally {
    stopWaiting()
    redraw()
  }
}
