import { SIDE } from './layFrame'

export interface Point {
  readonly x: number
  readonly y: number
}
type Axis = 'x' | 'y'

/** What one finger or several do as a whole. */
interface Hand extends Point {
  /** How far the first two are apart. */
  readonly spread: number
}

function handOf(fingers: readonly Point[]): Hand {
  const middle = (axis: Axis) => fingers.reduce((sum, finger) => sum + finger[axis], 0) / fingers.length
  const [one, other = one] = fingers
  return { x: middle('x'), y: middle('y'), spread: Math.hypot(other.x - one.x, other.y - one.y) }
}

/** Where a photo lies in a square frame, and how large: what one finger moves and two zoom. All in units of the frame. */
export class PhotoPlacement {
  scale: number
  x: number
  y: number
  readonly least: number
  readonly most: number
  /** Where the photo reaches from edge to edge it stays so; else it stays inside. Only a zoom changes that. */
  private covers: Readonly<Record<Axis, boolean>>
  /** What follows is reckoned from here, so that a photo held at an edge follows again as soon as it can. */
  private held?: Hand & { readonly corner: Point; readonly scale: number }

  constructor(
    readonly width: number,
    readonly height: number,
  ) {
    const ratios = [width / SIDE, height / SIDE]
    // A small photo keeps its size.
    const fills = Math.min(...ratios) >= 1
    this.scale = fills ? 1 / Math.min(...ratios) : 1
    this.least = fills ? 1 / Math.max(...ratios) : 1
    this.most = 4 * this.scale
    this.x = (SIDE - width * this.scale) / 2
    this.y = (SIDE - height * this.scale) / 2
    this.covers = this.findCovers()
  }

  /** Whenever a finger has come or gone. */
  hold(fingers: readonly Point[]): void {
    this.held = { ...handOf(fingers), corner: { x: this.x, y: this.y }, scale: this.scale }
  }

  move(fingers: readonly Point[]): void {
    const { held } = this
    if (!held) return
    const hand = handOf(fingers)
    if (fingers.length === 2) {
      this.scale = Math.min(this.most, Math.max(this.least, (held.scale * hand.spread) / held.spread))
      this.covers = this.findCovers()
    }
    const place = (axis: Axis, length: number) => {
      const corner = hand[axis] - ((held[axis] - held.corner[axis]) * this.scale) / held.scale
      const room = SIDE - length * this.scale
      return this.covers[axis] ? Math.max(room, Math.min(0, corner)) : Math.min(room, Math.max(0, corner))
    }
    this.x = place('x', this.width)
    this.y = place('y', this.height)
  }

  private findCovers(): Record<Axis, boolean> {
    const reaches = (corner: number, length: number) => corner <= 0 && corner + length * this.scale >= SIDE
    return { x: reaches(this.x, this.width), y: reaches(this.y, this.height) }
  }
}
