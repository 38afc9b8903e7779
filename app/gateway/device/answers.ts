/** Whether a watch can do something, with the firmware that it runs. */
export type Answer = (firmwareVersion?: string | null) => boolean

export const no: Answer = () => false
export const yes: Answer = () => true
export const from =
  (version: number): Answer =>
  (firmwareVersion) =>
    !isBelow(firmwareVersion, version)

/** Versions are decimal numbers: 1.4 is above 1.39, and 1.40 the same as 1.4. None is 0; a text that is no number is below nothing. */
export const isBelow = (version: string | null | undefined, other: string | number | null | undefined): boolean =>
  Number(version ?? 0) < Number(other ?? 0)
