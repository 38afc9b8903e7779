/** Which parts a horizontal bar has. */
export enum GraphPattern {
  SINGLE = 0,
  LEFT_RIGHT = 1,
  LEFT_CENTER_RIGHT = 2,
  /** Five bands with a mark and its word. */
  BODY_CONDITION_VO2MAX = 3,
}

/** One horizontal bar. Its values are per cent of the full width. */
export interface HorizontalGraphData {
  graphPattern: GraphPattern
  subjectValue: number | number[]
  /** Where the goal stands, if there is one. */
  targetValue: number | null
  /** The key of the word above the mark. */
  targetName?: string
}

/** Two bars that grow from the middle, each in per cent of its half. */
export interface ButterflyChartData {
  leftValue: number
  rightValue: number
}
