// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { VerticalGraphSharedServiceImplement } from './VerticalGraphSharedServiceImplement'
import { VerticalGraphUtil } from './VerticalGraphUtil'

const service = new VerticalGraphSharedServiceImplement()

/**
 * The order matters: the scales read the domains and ranges, and the drawing steps read the scales
 * and `svg` from the option.
 */
function startOption(id = 'host') {
  document.body.innerHTML = '<div id="host"></div>'
  const option = service.getGraphOptionInstance()
  Object.assign(option, { id, svgId: 'image', width: 200, height: 100 })
  // With 200 by 100 pixels these margins put the right edge at 180 and the base at 80. The ranges
  // below repeat those numbers by hand, since nothing derives one from the other.
  Object.assign(option.margin, { top: 10, right: 20, bottom: 20, left: 40 })
  // Half a step of room on both sides puts 0, 1 and 2 at pixels 63.3, 110 and 156.7. Seven units
  // over 70 pixels make 10 pixels a unit.
  Object.assign(option.scale.domain, { x: [-0.5, 2.5], y: [0, 7] })
  Object.assign(option.scale.range.x, { left: 40, right: 180 })
  Object.assign(option.scale.range.y, { top: 10, bottom: 80 })
  option.scale.x = VerticalGraphUtil.getScaleX(option)
  option.scale.y = VerticalGraphUtil.getScaleY(option)
  option.svg = VerticalGraphUtil.drawSvg(option)
  return option
}
/**
 * An element without the attribute gives null.
 */
const attributes = (name: string, ...selectors: string[]) =>
  selectors.flatMap((selector) => [...document.querySelectorAll(selector)].map((one) => one.getAttribute(name)))

test('every drawing has an option tree of its own', () => {
  const [one, other] = [service.getGraphOptionInstance(), service.getGraphOptionInstance()]
  // Both changes are made deep in the tree, where a shallow copy would still share its objects.
  one.other.almighty.days = 31
  one.axis.y.left.ticks = 4
  expect(other).toEqual(service.getGraphOptionInstance())
  expect(other.axis.y.left).toEqual({ unit: {} })
})

test('bars are stacked at their places, and a missing value takes no room', () => {
  const option = startOption()
  option.graphData = [
    [1, null, 3],
    [2, 2, null],
  ].map((values) => values.map((y, x) => ({ x, y })))
  Object.assign(option.graph.stack, { width: 10, class: 'distance', color: ['red', 'blue'] })
  VerticalGraphUtil.drawStackedBarGraph(option)
  expect(attributes('fill', '.stack-graph')).toEqual(['red', 'blue'])
  // Keeps the x and y where a path starts, and the y of a control point after a horizontal stroke,
  // which is the outer end of the bar. A path of another shape fails here at once.
  const ends = attributes('d', 'path.distance').map((path) =>
    /^M([\d.]+) ([\d.]+).*H.*?Q[\d.]+ ([\d.]+)/.exec(path!)!.slice(1),
  )
  // A bar starts 5 pixels, half its width, left of its place: 63.3 becomes 58.3. The blue part on
  // top of the red 1 begins at 68.5 instead of 70, because 1.5 pixels stay white between two
  // parts. Over the missing value blue starts at the ground, 80.
  expect(ends).toEqual([
    ['58.3', '80', '70'],
    ['151.7', '80', '50'],
    ['58.3', '68.5', '50'],
    ['105', '80', '60'],
  ])
})

test('axes take the given ticks, and whoever draws may write their labels anew', () => {
  const option = startOption()
  // `tickValues` wins over `ticks`, so the 9 has no effect.
  Object.assign(option.axis.x, { innerTickSize: 0, tickPadding: 5, ticks: 9, tickValues: [0, 2], tickFormat: () => '' })
  option.axis.x.changeTickFunc = (value, index, label) => (label.textContent = `${value} at ${index}`)
  const right = {
    innerTickSize: 3,
    tickPadding: 2,
    ticks: 2,
    // A vertical axis passes its kind as the third argument and null as the second, hence "km" +
    // 0.
    tickFormat: (value: number, _: null, y: string) => y + value,
  }
  Object.assign(option.axis.y.right, right)
  VerticalGraphUtil.drawAxisX('day', option)
  VerticalGraphUtil.drawAxisY('km', 'right', option)
  const texts = (selector: string) => [...document.querySelectorAll(selector)].map((one) => one.textContent)
  expect(texts('.x-axis .tick text')).toEqual(['0 at 0', '2 at 1'])
  expect(texts('#y-axis-right .tick text')).toEqual(['km0', 'km5'])
  expect(attributes('transform', '#y-axis-right')).toEqual(['translate(180,0)'])
  expect(attributes('x', '#y-axis-right .tick text')).toEqual(['5', '5'])
})

// The image hangs in a div outside the document, so the steps have something to draw into although
// the page shows nothing.
test('without its element nothing is drawn, and nothing breaks', () => {
  const option = startOption('gone')
  VerticalGraphUtil.drawTodayBar(option)
  VerticalGraphUtil.removeSvg('image')
  expect(document.querySelector('svg')).toBeNull()
})

test('the path of a list breaks where there is no value', () => {
  // Weight 0 is a value like any other and is drawn at the base, 80. Null ends the run, and the
  // single point after it becomes `h0`, a stroke without length.
  const path = VerticalGraphUtil.getDrawConstraint('day', 'weight', startOption())
  expect(
    path([
      { day: 0, weight: 7 },
      { day: 1, weight: 0 },
      { day: 1, weight: null },
      { day: 2, weight: 7 },
    ]),
  ).toBe('M63.3 10L110 80M156.7 10h0')
  // Null is passed over, and an empty list has no smallest value.
  expect([VerticalGraphUtil.getMaxVal('y', [{ y: null }, { y: 2 }]), VerticalGraphUtil.getMinVal('y', [])]).toEqual([
    2,
    undefined,
  ])
})
