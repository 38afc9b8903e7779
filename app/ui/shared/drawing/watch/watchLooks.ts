/** Where a watch can have a button, seen by who wears it. */
export type WatchButton = 'upperRight' | 'right' | 'lowerRight' | 'lowerLeft' | 'left' | 'upperLeft'

/** What tells a model from the others at a glance. */
export interface WatchLook {
  readonly shape: 'round' | 'box' | 'cut'
  readonly width: number
  readonly height: number
  /**
   * Stays 0 for round and cut cases; only `box` asks for a value.
   */
  readonly corner: number
  readonly strapWidth: number
  readonly strap: string
  readonly body: string
  /** A coloured ring between case and face. */
  readonly ring?: string
  readonly isDark: boolean
  readonly face: 'run' | 'distance' | 'time' | 'tallTime' | 'steps' | 'hands'
  readonly buttons: readonly WatchButton[]
}

const ink = 'var(--o-ink)'

/**
 * Base of all three builders. `look` is spread last, so whatever it names replaces a default, the
 * height too; `round(172, {})` is 172 by 172 with three buttons.
 */
const round = (width: number, look: Partial<WatchLook>): WatchLook => ({
  shape: 'round',
  width,
  height: width,
  corner: 0,
  strapWidth: 72,
  strap: 'var(--d-strap)',
  body: ink,
  isDark: false,
  face: 'run',
  buttons: ['upperRight', 'lowerRight', 'upperLeft'],
  ...look,
})
/**
 * Hands its shape, height and corner to `round` as overrides, with the caller's `look` after them.
 * `box(146, 164, 44, …)` thus starts with a height of 146 and ends with 164, and buttons named by
 * the caller win over the two given here.
 */
const box = (width: number, height: number, corner: number, look: Partial<WatchLook>): WatchLook =>
  round(width, { shape: 'box', height, corner, buttons: ['upperRight', 'lowerRight'], ...look })
/**
 * Names no buttons, so the three of `round` remain unless `look` brings others.
 */
const cut = (width: number, height: number, look: Partial<WatchLook>): WatchLook =>
  round(width, { shape: 'cut', height, ...look })

/**
 * Pieces for the button lists below: `[...right, 'lowerLeft']` becomes upperRight, lowerRight,
 * lowerLeft. Without `as const` they would be plain strings, which don't fit `WatchButton`.
 */
const [right, left] = [['upperRight', 'lowerRight'] as const, ['lowerLeft', 'upperLeft'] as const]
/**
 * One object serves T-400, T-407 and any model without an entry, so these are equal even by
 * identity.
 */
const plain = round(172, {})

/**
 * The order of the entries is also the order of `models`.
 */
const looks: Readonly<Record<string, WatchLook>> = {
  'N-450': round(172, { ring: '#b8c4c4', strap: '#2d4a73', face: 'hands' }),
  'T-467': round(172, { ring: '#d3b06a', strap: ink, face: 'hands' }),
  'T-450': round(176, {
    ring: '#e2833b',
    strap: ink,
    isDark: true,
    face: 'time',
    buttons: [...right, 'right', ...left],
  }),
  'T-447': round(176, { ring: '#4fa3c7', strap: '#1f4a63', isDark: true, face: 'time', buttons: [...right, ...left] }),
  'T-400': plain,
  'T-407': plain,
  'T-60': round(154, { body: '#8d8474', strap: '#c3b69d', face: 'hands', buttons: ['right'] }),
  'T-67': round(154, { body: '#b98f5a', strap: '#7a4f35', face: 'hands', buttons: ['right'] }),
  'T-27': round(160, { body: '#4a6b52', strap: '#4a6b52', face: 'steps', buttons: right }),
  'T-20': round(160, { body: '#d9a79c', strap: '#d9a79c', face: 'time', buttons: right }),
  'RK-750': box(146, 164, 44, { strap: '#a63f3a', isDark: true }),
  'RK-700': box(146, 158, 30, { strap: '#7d9f2f', face: 'time', buttons: [...right, ...left] }),
  'RK-620': round(174, { ring: '#dfe6e5', body: '#5b4a86', strap: '#5b4a86', face: 'steps', buttons: right }),
  'RK-600': cut(164, 172, { body: '#b3c0be', strap: '#c6d0ce', buttons: [...right, 'lowerLeft'] }),
  'RK-500': cut(160, 168, { ring: '#1d6e9c', strap: '#1d6e9c', face: 'time', buttons: [...right, ...left] }),
  'RK-400': box(164, 138, 26, { ring: '#e5c043', strap: ink, face: 'distance' }),
  'RK-220': box(112, 170, 34, {
    body: '#a9bcb8',
    strap: '#79b9ab',
    strapWidth: 84,
    face: 'tallTime',
    buttons: ['right'],
  }),
  'RK-200': box(150, 126, 40, { body: '#d9622f', strap: '#d9622f', face: 'time', buttons: ['right', 'left'] }),
  'KL-800': cut(166, 166, { ring: '#c4545f', strap: ink, isDark: true, face: 'distance', buttons: right }),
  'V-30': box(108, 166, 54, {
    body: '#5d6f8c',
    strap: '#5d6f8c',
    strapWidth: 78,
    isDark: true,
    face: 'tallTime',
    buttons: ['left'],
  }),
  'W-200': round(164, { body: '#8b9b9d', ring: '#f4f7f6', strap: '#8b9b9d', face: 'distance', buttons: ['right'] }),
}

/** Every model that has a look of its own. */
export const models: readonly string[] = Object.keys(looks)

/** A watch that nobody drew looks like the plainest one. */
export const watchLook = (model?: string | null): WatchLook => looks[model ?? ''] ?? plain

/** Degrees from the right, clockwise. */
const angles: Readonly<Record<WatchButton, number>> = {
  upperRight: -27,
  right: 0,
  lowerRight: 27,
  lowerLeft: 153,
  left: 180,
  upperLeft: 207,
}

/**
 * Measured from the middle of the watch: x grows to the right, y downwards, and the angle is in
 * degrees.
 */
export interface Place {
  readonly x: number
  readonly y: number
  readonly angle: number
}

/** The middle of a button, seen from the middle of the watch; round cases turn their buttons, others have them upright. */
export function placeOfButton({ shape, width, height }: WatchLook, button: WatchButton): Place {
  const angle = angles[button]
  const turn = (angle * Math.PI) / 180
  // As y grows downwards, a negative angle lies above the middle: the sine for upperRight, at -27
  // degrees, is about -0.45.
  const [across, down] = [Math.cos(turn), Math.sin(turn)]
  // The button's middle lies 3.5 outside the rim. With a width of 172 the radius becomes 89.5,
  // which puts upperRight at about x 79.7 and y -40.6.
  if (shape === 'round') return { x: across * (width / 2 + 3.5), y: down * (width / 2 + 3.5), angle }
  // Here the cosine only decides the side, so buttons on one side stand in a straight column, 4
  // outside the edge. A box of 146 by 158 has upperRight at x 77 and y about -34.4.
  return { x: Math.sign(across) * (width / 2 + 4), y: down * height * 0.48, angle: 0 }
}
