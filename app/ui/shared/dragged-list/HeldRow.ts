import { eachFrame } from '@/base/redraw'

/** So near to the edge of what scrolls a held row scrolls it. Bars may lie over the edge. */
const EDGE = 100

/** A row that follows the finger while the others make room. By hand: a drawing of all rows would be late for it. */
export class HeldRow {
  /** The place that it would take now. */
  to: number
  private readonly rows: HTMLElement[]
  private readonly boxes: { readonly top: number; readonly bottom: number }[]
  private readonly scroller: Element
  private readonly grip: number
  private readonly stopScrolling = eachFrame(() => this.scrollAtEdge())
  private offset = 0

  constructor(
    private readonly list: HTMLElement,
    readonly from: number,
    private finger: number,
  ) {
    this.to = from
    this.grip = this.fingerInList()
    this.scroller = findScroller(list)
    this.rows = [...list.children] as HTMLElement[]
    this.boxes = this.rows.map(({ offsetTop: top, offsetHeight }) => ({ top, bottom: top + offsetHeight }))
    list.classList.add('is-moving')
    this.rows[from].classList.add('held')
  }

  follow(finger: number): void {
    this.finger = finger
    const { top, bottom } = this.boxes[this.from]
    const [highest, lowest] = [this.boxes[0].top - top, this.boxes.at(-1)!.bottom - bottom]
    this.offset = Math.min(Math.max(this.fingerInList() - this.grip, highest), lowest)
    this.rows[this.from].style.translate = `0 ${this.offset}px`
    this.makeRoom(this.findPlace())
  }

  /** Lets it go, once the rows stand in their new order: it glides into its place. */
  settle(place: number): void {
    this.stopScrolling()
    this.list.classList.remove('is-moving')
    this.rows[this.from].classList.remove('held')
    for (const row of this.rows) row.style.translate = ''
    if (matchMedia('(prefers-reduced-motion: reduce)').matches) return
    const row = this.rows[place]
    const way = this.boxes[this.from].top + this.offset - row.offsetTop
    row.classList.add('held')
    void row.animate({ translate: [`0 ${way}px`, '0 0'] }, 150).finished.then(() => row.classList.remove('held'))
  }

  private fingerInList(): number {
    return this.finger - this.list.getBoundingClientRect().top
  }

  /** Only towards the edge to which it was drawn: who takes hold of the last row in sight may want to move it up. */
  private scrollAtEdge(): void {
    const { top, bottom } = this.scroller.getBoundingClientRect()
    const beyond = Math.min(this.finger - top - EDGE, 0) + Math.max(this.finger - bottom + EDGE, 0)
    if (beyond * this.offset <= 0) return
    this.scroller.scrollTop += beyond / 8
    this.follow(this.finger)
  }

  /** Beyond the last row whose middle its edge has passed. */
  private findPlace(): number {
    const { top, bottom } = this.boxes[this.from]
    const middles = this.boxes.map((box) => (box.top + box.bottom) / 2)
    const below = middles.findLastIndex((middle, row) => row > this.from && middle < bottom + this.offset)
    const above = middles.findIndex((middle, row) => row < this.from && middle > top + this.offset)
    return Math.max(below, above) < 0 ? this.from : Math.max(below, above)
  }

  private makeRoom(to: number): void {
    if (to === this.to) return
    this.to = to
    const { top, bottom } = this.boxes[this.from]
    const room = bottom - top + this.boxes[1].top - this.boxes[0].bottom
    this.rows.forEach(({ style }, row) => {
      if (row === this.from) return
      const aside = row > this.from && row <= to ? -room : row < this.from && row >= to ? room : 0
      style.translate = aside ? `0 ${aside}px` : ''
    })
  }
}

function findScroller(element: Element): Element {
  const parent = element.parentElement
  if (!parent) return document.documentElement
  return /auto|scroll/.test(getComputedStyle(parent).overflowY) ? parent : findScroller(parent)
}
