import { after } from '@/base/timers'

const waiting = new Map<string, () => void>()

/** Draws an image into an element of the page, in place of the one before. The element may come a moment later. */
export function drawInto(hostId: string, imageId: string, draw: (host: HTMLElement) => void, tries = 6): void {
  removeImage(imageId)
  const host = document.getElementById(hostId)
  if (host) draw(host)
  else if (tries > 1)
    waiting.set(
      imageId,
      after(200, () => drawInto(hostId, imageId, draw, tries - 1)),
    )
}

/** One that is still to be drawn is given up too. */
export function removeImage(imageId: string): void {
  waiting.get(imageId)?.()
  waiting.delete(imageId)
  document.getElementById(imageId)?.remove()
}
