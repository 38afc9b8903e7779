import { followFingers, listen, type Fingers } from '@/base/events'
import { loadPicture } from '@/base/loadPicture'
import { MediaComponentServiceError, MediaError } from '@/domain/entity/error/MediaComponentServiceError'
import type { Frame } from '@/domain/usecase/photo-edit/frames'
import { prepareFrame } from './drawFrame'
import { SIDE } from './layFrame'
import { PhotoPlacement, type Point } from './PhotoPlacement'

/** The picture while it is made: the photo, which fingers move, and the frame over it. */
export class PhotoCanvas {
  private photo?: { readonly picture: HTMLImageElement; readonly placement: PhotoPlacement }
  private frame?: Frame
  private fingers: Fingers = []
  private readonly stops: readonly (() => void)[]

  constructor(
    private readonly photoLayer: HTMLElement,
    private readonly frameLayer: HTMLCanvasElement,
  ) {
    frameLayer.width = frameLayer.height = SIDE
    const stopFollowing = followFingers(photoLayer, {
      start: (fingers) => this.hold(fingers),
      move: (fingers) => {
        this.fingers = fingers
        this.move(this.pointsOf(fingers))
      },
      end: ({ pointerId }) => this.hold(this.fingers.filter((finger) => finger.pointerId !== pointerId)),
    })
    // Where there is a mouse, nobody has two fingers.
    const stopWheel = listen<WheelEvent>(photoLayer, 'wheel', (event) => this.zoom(event), { passive: false })
    this.stops = [stopFollowing, stopWheel]
  }

  close(): void {
    this.stops.forEach((stop) => stop())
  }

  /** In place of the former one, which stays where the new one can't be read. */
  async showPhoto(address: string): Promise<void> {
    const picture = await loadPicture(address).catch((reason) => {
      console.log('This is no photo', reason)
      throw new MediaComponentServiceError(MediaError.PHOTO_READ_ILLEGAL_FILE)
    })
    const { naturalWidth, naturalHeight } = picture
    this.photo = { picture, placement: new PhotoPlacement(naturalWidth, naturalHeight) }
    picture.alt = ''
    picture.style.width = `${(naturalWidth / SIDE) * 100}%`
    this.place()
    this.photoLayer.replaceChildren(picture)
  }

  /** Of several that somebody tries quickly the last one stays. */
  async showFrame(frame: Frame): Promise<void> {
    this.frame = frame
    const draw = await prepareFrame(this.frameLayer.getContext('2d')!, frame)
    if (frame === this.frame) draw()
  }

  /** All that is seen, as the address of a JPEG. */
  compose(): string {
    const canvas = Object.assign(document.createElement('canvas'), { width: SIDE, height: SIDE })
    const context = canvas.getContext('2d')!
    context.fillStyle = this.frame?.bgColor ?? 'white'
    context.fillRect(0, 0, SIDE, SIDE)
    try {
      if (this.photo) {
        const { x, y, width, height, scale } = this.photo.placement
        context.imageSmoothingQuality = 'high'
        context.drawImage(this.photo.picture, x, y, width * scale, height * scale)
      }
      context.drawImage(this.frameLayer, 0, 0)
      return canvas.toDataURL('image/jpeg')
    } catch (reason) {
      console.error('The picture can’t be put together', reason)
      throw new MediaComponentServiceError(MediaError.WRITE_SYSTEM_ERROR)
    }
  }

  private hold(fingers: Fingers): void {
    this.fingers = fingers
    if (fingers.length) this.photo?.placement.hold(this.pointsOf(fingers))
  }

  private move(points: readonly Point[]): void {
    this.photo?.placement.move(points)
    this.place()
  }

  private zoom(event: WheelEvent): void {
    event.preventDefault()
    const [{ x, y }] = this.pointsOf([event])
    const apart = (spread: number) => [x - spread, x + spread].map((place) => ({ x: place, y }))
    this.photo?.placement.hold(apart(100))
    this.move(apart(100 * 0.998 ** event.deltaY))
  }

  private pointsOf(events: readonly MouseEvent[]): Point[] {
    const { left, top, width } = this.photoLayer.getBoundingClientRect()
    return events.map(({ clientX, clientY }) => ({
      x: ((clientX - left) * SIDE) / width,
      y: ((clientY - top) * SIDE) / width,
    }))
  }

  /** The browser moves a picture many times quicker than a canvas is drawn. Both measures count in the photo's own size. */
  private place(): void {
    if (!this.photo) return
    const { x, y, width, height, scale } = this.photo.placement
    this.photo.picture.style.transform = `translate(${(x / width) * 100}%, ${(y / height) * 100}%) scale(${scale})`
  }
}
