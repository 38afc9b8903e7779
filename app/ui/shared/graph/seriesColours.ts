import { tones } from '@/ui/shared/horizontal-graph/tones'

const [below, fat_burn, max] = tones.exercise.parts
const [rest, active, other] = tones.calories.parts
const [light, deep] = tones.sleep.parts

/** What a graph shows of a day has the colours of the bars above it. */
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
