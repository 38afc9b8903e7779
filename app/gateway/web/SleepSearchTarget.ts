/** The day by which sleeps are found. */
export enum SleepSearchTarget {
  /** Of going to bed. */
  START_DATE = 0,
  /** Of waking up. */
  END_DATE = 1,
}
