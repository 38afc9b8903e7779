import type { YKind } from '@/domain/usecase/workout-detail/partsOfSport'

/** A series has one colour in the graph, beside it, in its tile and in the read-out: that of the class `tone-…`. */
const tones: Readonly<Record<YKind | 'maxHr', string>> = {
  pace: 'distance',
  speed: 'distance',
  time: 'distance',
  cadence: 'steps',
  stride: 'stride',
  altitude: 'altitude',
  strokes: 'swim',
  swolf: 'swolf',
  hr: 'heart',
  maxHr: 'peak',
}

export const toneOf = (kind: YKind | 'maxHr'): string => `tone-${tones[kind]}`
