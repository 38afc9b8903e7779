/*
 * Draws the measuring aids over a map: degree labels with ticks along two edges, if there is a
 * grid, and a scale bar in the lower left. The outer function fixes the units and the grid, and
 * the function it returns can then be called for each view. Colours and font come from the
 * canvas's computed style.
 */
import { currentLanguage, translate } from '@/base/translation'
import type { UnitSystem } from '@/domain/entity/constant/settings'
import type { MapView } from '@/domain/usecase/map/MapView'
import { gridOf } from '@/domain/usecase/map/plainGround'
import { scaleOf } from './scaleOf'

/** Pixels: the most that the scale takes, and how far above the lower edge it lies. */
const [SCALE_LENGTH, SCALE_FOOT] = [160, 44]
/** Labels leave the corners to each other, to the scale and to buttons. */
const CORNER = { left: 40, right: 120, bottom: 80 }

/** Labels of the grid along the upper and the left edge, and a bar that shows how long a way is. */
export const drawRulers =
  (system: UnitSystem, hasGrid: boolean) =>
  (canvas: CanvasRenderingContext2D, view: MapView): void => {
    const style = getComputedStyle(canvas.canvas)
    if (hasGrid) {
      canvas.font = `500 11px ${style.fontFamily}`
      canvas.fillStyle = style.getPropertyValue('--o-ink-2')
      canvas.strokeStyle = style.getPropertyValue('--o-ink-3')
      drawDegrees(canvas, view)
    }
    // Set after the grid, whose font and colours differ from those of the scale.
    canvas.font = `600 11px ${style.fontFamily}`
    canvas.fillStyle = canvas.strokeStyle = style.getPropertyValue('--o-ink')
    canvas.lineWidth = 1.5
    drawScale(canvas, view, system)
  }

function drawDegrees(canvas: CanvasRenderingContext2D, view: MapView): void {
  const { meridians, parallels, digits } = gridOf(view, 100)
  // The same least and greatest number of decimals keeps labels alike: with two digits, 35.5 is
  // written with two decimals as well.
  const digitsShown = { minimumFractionDigits: digits, maximumFractionDigits: digits }
  const format = new Intl.NumberFormat(currentLanguage(), digitsShown)
  // The sign only chooses the text, and the number goes in without it. Zero counts as positive.
  const write = (degrees: number, [positive, negative]: readonly [string, string]) =>
    translate(degrees < 0 ? negative : positive, { degrees: format.format(Math.abs(degrees)) })
  // All ticks gather in one path that is stroked once at the end; `fillText` in between leaves the
  // path alone.
  canvas.beginPath()
  for (const { at, degrees, isMain } of meridians) {
    canvas.moveTo(at, 0)
    canvas.lineTo(at, isMain ? 10 : 5)
    // In a view 400 wide, labels stop before 280, while ticks go on.
    if (isMain && at < view.width - CORNER.right)
      canvas.fillText(write(degrees, ['STR_MAPCOMMON-011', 'STR_MAPCOMMON-012']), at + 6, 17)
  }
  for (const { at, degrees, isMain } of parallels) {
    canvas.moveTo(0, at)
    canvas.lineTo(isMain ? 10 : 5, at)
    // In a view 300 high, labels stand only between 40 and 220.
    if (isMain && at > CORNER.left && at < view.height - CORNER.bottom)
      canvas.fillText(write(degrees, ['STR_MAPCOMMON-013', 'STR_MAPCOMMON-014']), 8, at - 7)
  }
  canvas.stroke()
}

function drawScale(canvas: CanvasRenderingContext2D, view: MapView, system: UnitSystem): void {
  // At 10 metres per pixel, 160 pixels span 1.6 kilometres, so the bar shows 1 kilometre and takes
  // 100 pixels.
  const { length, unit, pixels } = scaleOf(view, system, SCALE_LENGTH)
  const [left, bottom] = [20, view.height - SCALE_FOOT]
  canvas.beginPath()
  canvas.moveTo(left, bottom)
  canvas.lineTo(left + pixels, bottom)
  // Six ticks bound five equal parts. Only 0 and 5 leave no remainder, so the two ends get the
  // longer ticks.
  for (const part of [0, 1, 2, 3, 4, 5]) {
    const x = left + (pixels * part) / 5
    canvas.moveTo(x, bottom)
    canvas.lineTo(x, bottom - (part % 5 ? 5 : 9))
  }
  canvas.stroke()
  canvas.fillText('0', left, bottom - 15)
  // Right alignment makes the text end where the bar ends. It is set back because the context
  // keeps it for whatever is drawn next.
  canvas.textAlign = 'right'
  canvas.fillText(`${length.toLocaleString(currentLanguage())} ${translate(unit)}`, left + pixels, bottom - 15)
  canvas.textAlign = 'left'
}
