import { request } from '@/base/http'
import type { LanguageCode } from '@/base/LocaleUtility'
import type { WorkoutData } from './workoutValues'

/**
 * What lies over a photo: a template of `resource/frame-template/`, filled in for one workout. Templates are laid out on a
 * square of 1080 units; their fonts count in points, of which three are four units. `tools/frames.mjs` writes ours.
 */
export interface Frame {
  /** Its place in the row of frames. */
  index: number
  /** Wherever the photo leaves room. */
  readonly bgColor: string
  readonly thumbnail: string | null
  readonly thumbnailSelected: string | null
  /** How the values are placed; without one each stands where the template says. */
  readonly defaultFrame: DefaultFrameType | null
  readonly look: TextLook
  /** Later ones lie over earlier ones. */
  readonly components: readonly FrameComponent[]
}

export type DefaultFrameType = 'horizontal_uniformity' | 'vertical_uniformity' | 'align_center'
export type TextKind = 'distance' | 'time' | 'other' | 'fixed'

export interface FrameComponent {
  readonly isShow: boolean
  readonly x: number
  readonly y: number
  readonly image?: Size & { readonly src: string }
  readonly text?: TextParam
}
export interface TextParam {
  readonly kind: TextKind
  readonly value: string
  readonly unit: string
  readonly icon: string | null
}

/** All values of a frame look alike. */
export interface TextLook {
  readonly font: FontInfo
  readonly icon: { readonly size: Size; readonly margin: Margin }
  readonly unit: { readonly font: FontInfo; readonly margin: Margin }
  readonly textBaseline: 'top' | 'middle' | 'bottom'
  /** Which point of icon, value and unit together lies at the component's x. */
  readonly textAlign: 'left' | 'center' | 'right'
}
export interface FontInfo {
  readonly size: number
  readonly color: string
  /** "bold", "normal" and the like. */
  readonly decoration: string
}
export interface Size {
  readonly w: number
  readonly h: number
}
export interface Margin {
  readonly top: number
  readonly right: number
  readonly bottom: number
  readonly left: number
}

/** Paths by language; "other" is for all that have none of their own. */
type ImageSrc = { readonly [Language in 'ja' | 'en' | 'frCa' | 'zhTw' | 'other']?: string | null }

/** A template as it is written. */
export interface FrameForJson {
  readonly index: number
  readonly bgColor: string
  readonly thumbnail: { readonly notSelected?: ImageSrc; readonly selected?: ImageSrc }
  readonly defaultFrame?: DefaultFrameType | null
  readonly dataParam?: {
    readonly font: FontInfo
    readonly icon: {
      readonly size?: Size
      readonly margin?: Margin
      readonly src: { readonly [Kind in 'distance' | 'time' | 'pace' | 'heart']?: string | null }
    }
    readonly unit: { readonly font: FontInfo; readonly margin?: Margin }
    readonly textBaseline?: TextLook['textBaseline']
    readonly textAlign?: TextLook['textAlign']
  }
  readonly components: readonly {
    readonly type: string
    readonly isShow?: boolean
    readonly matrix?: { readonly x: number; readonly y: number }
    readonly image?: { readonly size?: Size; readonly src?: ImageSrc }
    readonly text?: { readonly kind: TextKind; readonly value?: string }
  }[]
}

const folder = './resource/frame-template'

/** All frames for a workout, in their order. Rejects where the templates can't be read; a broken one is left out. */
export async function createFrames(values: WorkoutData, language: LanguageCode): Promise<Frame[]> {
  const { data } = await request<unknown>({ url: `${folder}/count` })
  const set = values.other ? 'three-data' : 'two-data'
  const numbers = Array.from({ length: parseInt(String(data), 10) || 0 }, (_, number) => number)
  const frames = await Promise.all(
    numbers.map(async (number) => {
      try {
        const template = await request<FrameForJson>({ url: `${folder}/${set}/frame-${number}.json` })
        return [createFrame(template.data, values, language)]
      } catch (error) {
        console.error(`The frame ${set}/${number} is left out`, error)
        return []
      }
    }),
  )
  return frames
    .flat()
    .toSorted((one, other) => one.index - other.index)
    .map((frame, index) => Object.assign(frame, { index }))
}

const nothing: FontInfo = { size: 0, color: 'transparent', decoration: 'normal' }
const noMargin: Margin = { top: 0, right: 0, bottom: 0, left: 0 }
const noSize: Size = { w: 0, h: 0 }

/** Throws where the template lacks what it must have. */
export function createFrame(template: FrameForJson, values: WorkoutData, language: LanguageCode): Frame {
  const { index, bgColor, defaultFrame = null, thumbnail } = template
  const {
    font,
    icon,
    unit,
    textBaseline = 'top',
    textAlign = 'left',
  } = template.dataParam ?? {
    font: nothing,
    icon: { src: {} },
    unit: { font: nothing },
  }
  for (const needed of [index, bgColor, font.size, unit.font.size, icon.src]) {
    if (needed === undefined) throw new Error('The template is incomplete')
  }
  const pathOf = (paths: ImageSrc | undefined) => paths?.[languageKeys[language]] ?? paths?.other ?? null
  const { distance, time, other } = values
  const texts: Record<Exclude<TextKind, 'fixed'>, Omit<TextParam, 'kind'> | null> = {
    distance: { ...distance, icon: icon.src.distance ?? null },
    time: { ...time, icon: icon.src.time ?? null },
    other: other && { ...other, icon: icon.src[other.icon] ?? null },
  }
  const fill = (text: { readonly kind: TextKind; readonly value?: string } | undefined): TextParam | undefined => {
    if (text?.kind === 'fixed') return { kind: 'fixed', value: text.value ?? '', unit: '', icon: null }
    const found = text && texts[text.kind]
    return found ? { kind: text.kind, ...found } : undefined
  }
  return {
    index,
    bgColor,
    defaultFrame,
    thumbnail: pathOf(thumbnail.notSelected),
    thumbnailSelected: pathOf(thumbnail.selected),
    look: {
      font,
      icon: { size: icon.size ?? noSize, margin: icon.margin ?? noMargin },
      unit: { font: unit.font, margin: unit.margin ?? noMargin },
      textBaseline,
      textAlign,
    },
    components: template.components.map(({ type, isShow = false, matrix = { x: 0, y: 0 }, image, text }) => {
      const src = type === 'image' && pathOf(image?.src)
      return {
        ...matrix,
        isShow,
        image: src ? { ...(image!.size ?? noSize), src } : undefined,
        text: type === 'text' ? fill(text) : undefined,
      }
    }),
  }
}

const languageKeys = { ja: 'ja', en: 'en', 'fr-CA': 'frCa', 'zh-TW': 'zhTw' } as const
