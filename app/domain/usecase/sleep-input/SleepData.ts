/** From falling asleep to waking up, by the clock: "23:18". */
export interface SleepTimeData {
  /** In the phone's database; null for what was entered since the day was read. */
  sleepId: number | null
  /** On the web. */
  resourceId: string | null
  asleepTime: string | null
  wakeupTime: string | null
}

/** The sleep of a day, which is that of waking up. */
export interface SleepData {
  readonly date: string
  readonly sleepTimeDataList: SleepTimeData[]
}
