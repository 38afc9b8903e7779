/** Never more rows are held; the page draws them all. */
export const MOST_ROWS = 100
const PAGE = 30
/** A screen full, which stands sooner than a whole page. */
export const FIRST = 10
/** So many pixels on either side of what is in sight there shall be rows already. */
const AHEAD = 2000

export interface RowSource<Row> {
  /** Places count from 1. Fewer rows than asked for are the end of the list. */
  get(index: number, count: number): Promise<readonly Row[]>
  heightOf(row: Row): number
  keyOf(row: Row): string
  /** How long the list is, once that is known. */
  length(): number | undefined
  /** All rows now stand so many pixels further down than before. */
  moved(by: number): void
}

/**
 * The stretch of an endless list around what is in sight. Each row has its pixel, so what comes in above moves nothing. How
 * much lies above a stretch that was jumped to is a guess, put right where the list begins.
 */
export class RowWindow<Row> {
  rows: readonly Row[] = []
  /** The place of the first of them, and its pixel. */
  first = 1
  top = 0
  /** Pixels on show. */
  private sight = { top: 0, bottom: 0 }
  private hasEnd = false
  private isAsking = false
  private run = 0

  constructor(private readonly source: RowSource<Row>) {}

  /** Of all rows, with a guess of those that aren't here. */
  get height(): number {
    const missing = this.hasEnd ? 0 : Math.max((this.source.length() ?? 0) - this.last, 0)
    return this.bottom + missing * this.usualHeight
  }

  /**
   * Begins anew with this row; answers that are still to come are too late. Beyond the end it begins with the list. Tells
   * whether the rows have come.
   */
  async reload(position: number, count = FIRST, pixel?: number): Promise<boolean> {
    const run = ++this.run
    this.isAsking = true
    const rows = await this.source.get(position, count).catch(() => null)
    if (run !== this.run) return false
    this.isAsking = false
    if (!rows) return false
    if (!rows.length && position > 1) return this.reload(1)
    this.begin(position, rows, count, pixel)
    return true
  }

  /** With rows that are here already. Fewer than `count` are the end of the list. */
  begin(
    position: number,
    rows: readonly Row[],
    count = FIRST,
    pixel = Math.round((position - 1) * this.usualHeight),
  ): void {
    this.rows = rows
    this.first = position
    this.top = position === 1 ? 0 : pixel
    this.hasEnd = rows.length < count
  }

  /** Tells what is in sight. Rows come before they are needed; where even that was too slow, the list goes on there. */
  follow(top: number, bottom: number): void {
    this.sight = { top, bottom }
    if (!this.rows.length) return
    if (bottom < this.top || (top > this.bottom && !this.hasEnd)) return void this.jump()
    const [above, below] = [top - this.top, this.bottom - bottom]
    const needsAbove = above < AHEAD && this.first > 1
    const needsBelow = below < AHEAD && !this.hasEnd
    if (this.isAsking || !(needsAbove || needsBelow)) return
    void this.ask(needsAbove && (!needsBelow || above < below))
  }

  /** The row at a pixel, be it here or not. */
  placeAt(pixel: number): number {
    if (pixel < this.top) return Math.max(this.first - Math.ceil((this.top - pixel) / this.usualHeight), 1)
    let edge = this.top
    const index = this.rows.findIndex((row) => (edge += this.source.heightOf(row)) > pixel)
    if (index >= 0) return this.first + index
    return this.last + 1 + Math.floor((pixel - edge) / this.usualHeight)
  }

  pixelOf(place: number): number {
    return this.top + this.heightOf(this.rows.slice(0, Math.max(place - this.first, 0)))
  }

  private async jump(): Promise<void> {
    if (this.isAsking) return
    const before = Math.min(this.placeAt(this.sight.top), this.source.length() ?? Infinity) - 1
    const some = Math.min(before, PAGE / 3)
    const hasCome = await this.reload(before + 1 - some, PAGE, this.sight.top - some * this.usualHeight)
    if (hasCome) this.follow(this.sight.top, this.sight.bottom)
  }

  /** One row comes again: where it is another one, workouts were stored or deleted meanwhile and all places have changed. */
  private async ask(isAbove: boolean): Promise<void> {
    const { run } = this
    this.isAsking = true
    const count = isAbove ? Math.min(PAGE, this.first - 1) : PAGE
    const index = isAbove ? this.first - count : this.last
    const rows = await this.source.get(index, count + 1).catch(() => null)
    if (run !== this.run) return
    this.isAsking = false
    // Who scrolls there again asks again.
    if (!rows) return
    const [again, known] = isAbove ? [rows[count], this.rows[0]] : [rows[0], this.rows.at(-1)!]
    if (!again || this.source.keyOf(again) !== this.source.keyOf(known)) {
      return void this.reload(this.placeAt(this.sight.top), FIRST, this.sight.top)
    }
    if (isAbove) this.addAbove(rows.slice(0, count))
    else this.addBelow(rows.slice(1), count)
    this.follow(this.sight.top, this.sight.bottom)
  }

  private addBelow(rows: readonly Row[], count: number): void {
    this.hasEnd = rows.length < count
    const all = [...this.rows, ...rows]
    const gone = all.splice(0, all.length - MOST_ROWS)
    this.rows = all
    this.first += gone.length
    this.top += this.heightOf(gone)
  }

  private addAbove(rows: readonly Row[]): void {
    const all = [...rows, ...this.rows]
    if (all.splice(MOST_ROWS).length) this.hasEnd = false
    this.rows = all
    this.first -= rows.length
    this.top -= this.heightOf(rows)
    // Nobody can scroll above the first pixel, so there must be room for what is still to come.
    if (this.first > 1 && this.top > (this.first - 1) * (this.usualHeight / 2)) return
    const by = Math.round((this.first - 1) * this.usualHeight) - this.top
    if (!by) return
    this.top += by
    this.sight = { top: this.sight.top + by, bottom: this.sight.bottom + by }
    this.source.moved(by)
  }

  private get last(): number {
    return this.first + this.rows.length - 1
  }
  private get bottom(): number {
    return this.top + this.heightOf(this.rows)
  }
  private get usualHeight(): number {
    return this.rows.length ? this.heightOf(this.rows) / this.rows.length : 80
  }
  private heightOf(rows: readonly Row[]): number {
    return rows.reduce((sum, row) => sum + this.source.heightOf(row), 0)
  }
}
