/*
 * Fills the view with the colour of land, then strokes the ground's lines in their given order,
 * later ones on top.
 */
import type { MapView } from '@/domain/usecase/map/MapView'
import { groundStrokes, LAND } from '@/domain/usecase/map/plainGround'

export function drawGround(canvas: CanvasRenderingContext2D, view: MapView): void {
  canvas.fillStyle = LAND
  canvas.fillRect(0, 0, view.width, view.height)
  for (const { path, colour, width } of groundStrokes(view)) {
    canvas.strokeStyle = colour
    canvas.lineWidth = width
    canvas.stroke(new Path2D(path))
  }
}
