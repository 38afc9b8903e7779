interface Tones {
  /** From the left. */
  readonly parts: readonly string[]
  readonly track: string
}

const measure = (name: string, ...parts: string[]): Tones => ({
  parts: parts.map((part) => `var(--${name}${part})`),
  track: `var(--${name}-soft)`,
})

/** What a bar measures, in the colours that stand for it everywhere. */
export const tones = {
  plain: measure('o-accent', ''),
  steps: measure('m-steps', ''),
  /** Warm-up, fat burn and training. */
  exercise: measure('m-heart', '-3', '-2', ''),
  exerciseWithoutWarmUp: measure('m-heart', '-2', ''),
  /** At rest, while active, in workouts. */
  calories: measure('m-calories', '-2', '', '-3'),
  intake: measure('m-intake', ''),
  /** Light and deep. */
  sleep: measure('m-sleep', '-2', ''),
  run: measure('s-run', ''),
  bike: measure('s-bike', ''),
  swim: measure('s-swim', ''),
  other: measure('s-other', ''),
  vo2max: { parts: [1, 2, 3, 4, 5].map((band) => `var(--v-${band})`), track: 'var(--o-well)' },
} satisfies Record<string, Tones>
