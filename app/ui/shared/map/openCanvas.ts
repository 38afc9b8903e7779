/** Empties a canvas and makes it that large, and sharp: whoever draws on it counts in the pixels of the style sheet. */
export function openCanvas(canvas: HTMLCanvasElement, width: number, height: number): CanvasRenderingContext2D {
  // More than twice as many nobody sees.
  const ratio = Math.min(devicePixelRatio, 2)
  canvas.width = width * ratio
  canvas.height = height * ratio
  const context = canvas.getContext('2d')!
  context.scale(ratio, ratio)
  return context
}
