import type { FontInfo, Frame, FrameComponent, TextLook, TextParam } from '@/domain/usecase/photo-edit/frames'

/** Both sides of every frame and of the picture that is shared. */
export const SIDE = 1080

/** One thing to draw. A picture lies by its upper left corner, a text by its left end on the baseline. */
export type Mark =
  | { readonly src: string; readonly x: number; readonly y: number; readonly w: number; readonly h: number }
  | {
      readonly text: string
      readonly font: FontInfo
      readonly x: number
      readonly y: number
      readonly textBaseline: TextLook['textBaseline']
    }
type Measure = (text: string, font: FontInfo) => number

type Place = Pick<FrameComponent, 'x' | 'y'>
type Text = FrameComponent & { readonly text: TextParam }
const hasText = (component: FrameComponent): component is Text => component.text !== undefined

const kinds = ['distance', 'time', 'other']

/** The height of a text, which its icon takes too. Three points are four units. */
const heightOf = ({ size }: FontInfo): number => Math.trunc((size * 4) / 3)

/** Room for the icon is left beside each text, also where it has none. */
const iconRoom = ({ font, icon }: TextLook): number => heightOf(font) + icon.margin.left + icon.margin.right

const lengthOf = ({ value, unit }: TextParam, look: TextLook, measure: Measure): number =>
  iconRoom(look) +
  measure(value, look.font) +
  look.unit.margin.left +
  measure(unit, look.unit.font) +
  look.unit.margin.right

/** All that a frame consists of, where it belongs, and in the order in which it is drawn. */
export function layFrame({ components, look, defaultFrame }: Frame, measure: Measure): Mark[] {
  const texts = components.filter(hasText)
  const places = new Map<FrameComponent, Place>()
  const length = ({ text }: Text) => lengthOf(text, look, measure)

  /** With equal gaps between them and to both edges. */
  const spread = (axis: 'x' | 'y', sizeOf: (component: Text) => number): void => {
    const values = texts.filter(({ text }) => kinds.includes(text.kind))
    const placed = kinds.flatMap((kind) => values.findLast(({ text }) => text.kind === kind) ?? [])
    const taken = placed.reduce((sum, component) => sum + sizeOf(component), 0)
    const gap = Math.abs(SIDE - taken) / (values.length + 1)
    let start = gap
    for (const component of placed) {
      places.set(component, { ...component, [axis]: start })
      start += sizeOf(component) + gap
    }
  }
  const layouts = {
    horizontal_uniformity: () => spread('x', length),
    vertical_uniformity: () => spread('y', () => heightOf(look.font)),
    align_center: () => {
      const x = Math.abs(SIDE - Math.max(0, ...texts.map(length))) / 2
      for (const component of texts) places.set(component, { ...component, x })
    },
  }
  if (defaultFrame) {
    if (!Object.hasOwn(layouts, defaultFrame)) return []
    layouts[defaultFrame]()
  }
  return components.flatMap((component): Mark[] => {
    const { isShow, image, text } = component
    const { x, y } = places.get(component) ?? component
    if (!isShow) return []
    if (image) return [{ ...image, x, y }]
    return text ? layText(text, look, { x, y }, measure) : []
  })
}

const shifts = { left: 0, center: 1 / 2, right: 1 }
/** How far the baseline lies below the upper edge of a text, in its height. */
const baselines = { top: 0, middle: 1 / 2, bottom: 1 }

/** The value, its unit on the lower edge of the line, and the icon as high as the line. */
function layText(text: TextParam, look: TextLook, at: Place, measure: Measure): Mark[] {
  const { font, icon, unit, textBaseline, textAlign } = look
  const height = heightOf(font)
  const x = at.x - shifts[textAlign] * lengthOf(text, look, measure)
  const top = at.y - baselines[textBaseline] * height
  const valueX = x + iconRoom(look)
  const unitX = valueX + measure(text.value, font) + unit.margin.left
  const unitY = top + height + unit.margin.top - unit.margin.bottom
  const iconY = top + icon.margin.top - icon.margin.bottom
  const iconWidth = (icon.size.w * height) / icon.size.h
  return [
    { text: text.value, font, x: valueX, y: at.y, textBaseline },
    { text: text.unit, font: unit.font, x: unitX, y: unitY, textBaseline: 'bottom' },
    ...(text.icon && icon.size.h
      ? [{ src: text.icon, x: x + icon.margin.left, y: iconY, w: iconWidth, h: height }]
      : []),
  ]
}
