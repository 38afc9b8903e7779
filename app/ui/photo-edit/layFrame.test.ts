/*
 * Checks where layFrame puts values, units and icons, with a made-up measure in place of a canvas.
 * The first table is about the layouts that spread or align several values, and reads the places
 * off the icons. The second is about the parts of a single value under different alignments and
 * baselines. Both build their frames from templates through createFrame.
 */
import { expect, test } from 'vitest'
import { createFrame, type DefaultFrameType, type FrameForJson } from '@/domain/usecase/photo-edit/frames'
import { layFrame, type Mark } from './layFrame'

/**
 * A case names just the side it is about; the others stay zero.
 */
const margin = { top: 0, right: 0, bottom: 0, left: 0 }
type Look = NonNullable<FrameForJson['dataParam']>

/** A letter is 10 wide. */
const measure = (text: string) => text.length * 10
/**
 * The reverse of measure, for multiples of 10: a length of 260 gives 26 letters, which measure 260
 * again.
 */
const textOf = (length: number) => 'x'.repeat(length / 10)

interface Case {
  readonly lengths: readonly number[]
  readonly layout?: DefaultFrameType
  readonly look?: Partial<Look>
  readonly hidden?: number
}
/** Values of these lengths, icon and all; each begins at (100, 200). */
function lay({ lengths, layout, look, hidden }: Case): readonly Mark[] {
  // The 40 is the room for the icon: a font of 30 points is 30 * 4 / 3 = 40 units high, and the
  // icon is as wide as that. The unit is empty and adds nothing.
  const [distance, time, other] = lengths.map((length) => ({ value: textOf(length - 40), unit: '' }))
  const template: FrameForJson = {
    index: 0,
    bgColor: 'black',
    thumbnail: {},
    defaultFrame: layout,
    dataParam: {
      font: { size: 30, color: 'white', decoration: 'bold' },
      icon: { size: { w: 20, h: 20 }, src: { distance: 'd', time: 't', pace: 'p' } },
      unit: { font: { size: 15, color: 'white', decoration: 'normal' } },
      ...look,
    },
    components: (['distance', 'time', 'other'] as const)
      .slice(0, lengths.length)
      .map((kind, at) => ({ type: 'text', isShow: at !== hidden, matrix: { x: 100, y: 200 }, text: { kind } })),
  }
  const values = { distance, time, other: other ? { ...other, icon: 'pace' as const } : null }
  return layFrame(createFrame(template, values, 'en'), measure)
}
/**
 * Without margins an icon begins exactly where its value does, so its place stands for that of the
 * whole.
 */
const iconsOf = (marks: readonly Mark[]) => marks.flatMap((mark) => ('src' in mark ? [mark] : []))
const rounded = (place: number) => Math.round(place * 10) / 10

// Side by side, 300 + 200 + 180 leaves 400 for four gaps of 100, hence 100, 500 and 800. Two
// values share 580 among three gaps of 193.3. If they are too long, the excess of 60 is spread as
// gaps of 15, and the last value runs over the edge. From top to bottom each takes 40, which
// leaves gaps of 960 / 4 = 240. With one left edge the longest value decides: (1080 - 400) / 2 =
// 340.
test.each<[what: string, given: Case, axis: 'x' | 'y', places: number[]]>([
  ['as the template says', { lengths: [300, 200] }, 'x', [100, 100]],
  ['side by side', { lengths: [300, 200, 180], layout: 'horizontal_uniformity' }, 'x', [100, 500, 800]],
  ['two side by side', { lengths: [300, 200], layout: 'horizontal_uniformity' }, 'x', [193.3, 686.7]],
  ['too long for the width', { lengths: [400, 400, 340], layout: 'horizontal_uniformity' }, 'x', [15, 430, 845]],
  [
    'a hidden one keeps its gap',
    { lengths: [300, 200, 180], layout: 'horizontal_uniformity', hidden: 2 },
    'x',
    [100, 500],
  ],
  ['one below the other', { lengths: [300, 200, 180], layout: 'vertical_uniformity' }, 'y', [240, 520, 800]],
  ['with one left edge', { lengths: [300, 400, 180], layout: 'align_center' }, 'x', [340, 340, 340]],
  ['in no known way', { lengths: [300], layout: 'diagonal' as DefaultFrameType }, 'x', []],
])('values stand %s', (_, given, axis, places) => {
  expect(iconsOf(lay(given)).map((icon) => rounded(icon[axis]))).toEqual(places)
})

// The icon is as high as the letters, and the unit stands on the line's lower edge.
test.each<[look: Partial<Look>, icon: number[], value: number, unit: number[]]>([
  [{}, [100, 200], 150, [275, 240]],
  [{ textAlign: 'center' }, [-7.5, 200], 42.5, [167.5, 240]],
  [{ textAlign: 'right' }, [-115, 200], -65, [60, 240]],
  [{ textBaseline: 'middle' }, [100, 180], 150, [275, 220]],
  [{ textBaseline: 'bottom' }, [100, 160], 150, [275, 200]],
])('a value with %j', (look, icon, value, unit) => {
  // The whole is 215 long: 40 for the icon, 10 beside it, 120 for the value, 5 and 40 for the
  // unit. Centred it begins at 100 - 107.5 = -7.5, and aligned right at 100 - 215 = -115.
  const template: FrameForJson = {
    index: 0,
    bgColor: 'black',
    thumbnail: {},
    dataParam: {
      font: { size: 30, color: 'white', decoration: 'bold' },
      icon: { size: { w: 20, h: 20 }, margin: { ...margin, right: 10 }, src: { distance: 'd' } },
      unit: { font: { size: 15, color: 'white', decoration: 'normal' }, margin: { ...margin, left: 5 } },
      ...look,
    },
    components: [{ type: 'text', isShow: true, matrix: { x: 100, y: 200 }, text: { kind: 'distance' } }],
  }
  const distance = { value: textOf(120), unit: textOf(40) }
  const frame = createFrame(template, { distance, time: distance, other: null }, 'en')
  // The order counts as well: value, unit, icon. The value keeps y at 200 for every baseline,
  // since the canvas itself applies textBaseline; only unit and icon are shifted.
  expect(layFrame(frame, measure)).toMatchObject([
    { text: distance.value, x: value, y: 200 },
    { text: distance.unit, x: unit[0], y: unit[1], textBaseline: 'bottom' },
    { src: 'd', x: icon[0], y: icon[1], w: 40, h: 40 },
  ])
})
