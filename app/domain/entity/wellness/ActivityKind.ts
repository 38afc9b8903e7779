/** How much is known of a day. */
export enum ActivityKind {
  NONE = -1,
  /** Steps and calories only. */
  SIMPLE = 0,
  /** What a watch measured with the pulse. */
  WELLNESS = 1,
}
