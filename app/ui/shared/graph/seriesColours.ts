import { tones } from '@/ui/shared/horizontal-graph/tones'

const [below, fat_burn, max] = tones.exercise.parts
const [rest, active, other] = tones.calories.parts
const [light, deep] = tones.sleep.parts

/** The parts of bars have the colours of the sums above the graph. */
export const seriesColours = {
  below,
  fat_burn,
  max,
  rest,
  active,
  other,
  intake: tones.intake.parts[0],
  light,
  deep,
  relax: 'var(--m-mind-2)',
  elevate: 'var(--m-mind)',
} as const

export type SeriesName = keyof typeof seriesColours

/** What a curve tells apart. "other" and "none" are neither, and pale. */
export const curveColours: { readonly [Type in string]?: string } = {
  light,
  deep,
  relax: seriesColours.relax,
  elevate: seriesColours.elevate,
}
