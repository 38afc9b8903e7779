/*
 * Draws a long run as one graph with three curves over distance, and a tip that shows the values
 * under the finger. The samples are computed once, when the module loads, and every curve reads
 * the same list, so one index finds the same second in all of them. The curves share the
 * horizontal scale and differ only in the vertical one.
 */
import {
  addWipe,
  drawArea,
  drawAxisBelow,
  drawAxisBeside,
  drawLine,
  startGraph,
  type Graph,
} from '@/ui/shared/graph/draw'
import { GraphLabelFormatUtil } from '@/ui/shared/graph/GraphLabelFormatUtil'
import { linear, type Range } from '@/ui/shared/graph/plot'
import { addCursor, readByFinger } from '@/ui/shared/graph/readByFinger'
import { list, random } from './sample'

const any = random(11)
const END = 84.2

/** Eleven hours, second by second. */
const run = list(40_000, (second) => {
  // Distance grows evenly, so second 20,000 stands at 42.1 km. The last sample stays just short of
  // `END`.
  const km = (second / 40_000) * END
  const hill = Math.sin(km / 9) + Math.sin(km / 3.1) / 4
  return {
    km,
    pace: 320 + 36 * hill + any(6),
    pulse: 132 + 22 * hill + km / 4 + any(3),
    altitude: 320 + 230 * Math.sin(km / 9 + 0.5),
  }
})
type Second = (typeof run)[number]
const curve = (name: keyof Second) => ({ samples: run, x: ({ km }: Second) => km, y: (second: Second) => second[name] })
const time = (seconds: number): string =>
  GraphLabelFormatUtil.setTimeFormat(Math.round(seconds), false, false, false, 'en')

/** Pace and pulse over altitude, and a read-out that follows the finger. */
export function drawLongGraph(host: HTMLElement): void {
  const margin = { left: 42, right: 40, top: 70, bottom: 26 }
  // Pace is in seconds per kilometre, so its range goes from slow to fast, while those of pulse
  // and altitude rise.
  const graph = startGraph(host, { margin, x: [0, END], y: [420, 240] })
  const withValues = (values: Range): Graph => ({ ...graph, y: linear(values, [graph.base, graph.top]) })
  const pulses = withValues([60, 180])
  // Both axes have five ticks that cut their ranges into four equal parts, so they meet at the
  // same heights: 330 and 120 both lie halfway.
  drawAxisBeside(graph, { ticks: [240, 285, 330, 375, 420], text: time, gap: 7 })
  drawAxisBeside(pulses, { ticks: [60, 90, 120, 150, 180], text: String, gap: 7, class: 'tone-heart' }, 'right')
  drawAxisBelow(graph, { ticks: graph.x.ticks(16), text: (km) => (km % 20 ? '' : String(km)) })
  const wipe = { 'clip-path': addWipe(graph, 600) }
  // Altitude stays between 90 and 550, so a range up to 1200 keeps the area in the lower half.
  drawArea(withValues([0, 1200]), curve('altitude'), { fill: 'var(--m-altitude)', opacity: 0.35, ...wipe })
  drawLine(pulses, curve('pulse'), { class: 'line tone-heart', ...wipe })
  drawLine(graph, curve('pace'), wipe)

  host.insertAdjacentHTML(
    'beforeend',
    `<div class="tip" hidden><div>
      <span class="num"><i></i><b></b><small>/km</small></span>
      <span class="num"><i></i><b></b><small>bpm</small></span>
    </div><hr><p></p></div>`,
  )
  const tip = host.querySelector<HTMLElement>('.tip')!
  const [pace, pulse] = tip.querySelectorAll('i')
  pace.style.background = 'var(--m-distance)'
  pulse.style.background = 'var(--m-heart)'
  // In document order these are pace, pulse and distance; `values` below must keep that order.
  const texts = [...tip.querySelectorAll('b, p')]
  const moveCursor = addCursor({ ...graph, top: 54 }, (index) => graph.x(run[index].km), [
    { fill: 'var(--m-distance)', y: (index) => graph.y(run[index].pace) },
    { fill: 'var(--m-heart)', y: (index) => pulses.y(run[index].pulse) },
  ])
  readByFinger(graph, curve('km'), {
    isOutside: (x) => x < 20 || x > graph.width - 20,
    show(index) {
      // This comes before the return, so that the cursor also hears when no sample is touched.
      moveCursor(index)
      tip.hidden = index === undefined
      if (index === undefined) return
      const { km, pace, pulse } = run[index]
      // Centres a tip 196 pixels wide on the sample and keeps it within the graph. At a width of
      // 400, a sample at 50 gives 0 and one at 390 gives 204.
      tip.style.translate = `${Math.min(Math.max(graph.x(km) - 98, 0), graph.width - 196)}px`
      const values = [time(pace), String(Math.round(pulse)), `${km.toFixed(2)} km`]
      texts.forEach((text, at) => (text.textContent = values[at]))
    },
  })
}
