import { loadPicture } from '@/base/loadPicture'
import { redraw } from '@/base/redraw'
import { after } from '@/base/timers'
import type { FontInfo, Frame } from '@/domain/usecase/photo-edit/frames'
import { layFrame, SIDE } from './layFrame'

const FAMILY = 'NotoSansCJK'
/** Without the font the phone's own will do. */
const FONT_TIMEOUT = 3000
let whenFontIsThere: Promise<unknown> | undefined

/** A canvas doesn't draw again when a font comes late. */
function loadFont(): Promise<unknown> {
  const faces = ['normal', 'bold'].map((weight) => {
    const face = new FontFace(FAMILY, `url(./resource/font-family/${FAMILY}/${weight}.woff2)`, { weight })
    document.fonts.add(face)
    return face.load()
  })
  const late = new Promise<void>((resolve) => after(FONT_TIMEOUT, resolve))
  return Promise.race([Promise.allSettled(faces), late]).finally(redraw)
}

const fontText = ({ decoration, size }: FontInfo): string => `${decoration} ${size}pt ${FAMILY}, sans-serif`

/** Ends when everything is there, with what draws it in place of the former frame. A picture that doesn't come is left out. */
export async function prepareFrame(context: CanvasRenderingContext2D, frame: Frame): Promise<() => void> {
  await (whenFontIsThere ??= loadFont())
  const marks = layFrame(frame, (text, font) => {
    context.font = fontText(font)
    return context.measureText(text).width
  })
  const drawings = await Promise.all(
    marks.map(async (mark) => ({ mark, picture: 'src' in mark && (await loadPicture(mark.src).catch(() => null)) })),
  )
  return () => {
    context.clearRect(0, 0, SIDE, SIDE)
    for (const { mark, picture } of drawings) {
      if (picture && 'src' in mark) context.drawImage(picture, mark.x, mark.y, mark.w, mark.h)
      if (!('text' in mark)) continue
      context.font = fontText(mark.font)
      context.fillStyle = mark.font.color
      context.textBaseline = mark.textBaseline
      context.fillText(mark.text, mark.x, mark.y)
    }
  }
}
