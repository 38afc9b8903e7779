/**
 * Tells how a measurement was made; `pulseOf` derives it from the watch's mode.
 */
export enum PulseMeasureMode {
  SIMPLE = 0,
  PULSE = 1,
}
