/** The numbers that the watch has for its screens of the day. */
export enum DailyActivitySortIndex {
  stepAndDistance = 1,
  calorie = 2,
  exercise = 3,
  sleep = 4,
  mindBalance = 5,
  hr = 6,
  recovery = 11,
  activitySummary = 21,
  bodyConditionSummary = 31,
  altitudeAndGraph = 41,
  pressureAndGraph = 42,
  /** Stands behind the last one. */
  endOfSelectList = 255,
}

interface Screen {
  readonly name: string
  readonly imagePath: string
}
const pictures = 'resource/img/watchPreview/'
const screen = (text: string, picture: string): Screen => ({
  name: `STR_DEVSET_DAILY_ACTIVITY_${text}`,
  imagePath: `${pictures}i_mydevice_display_${picture}.png`,
})

export const dailyActivityScreens: Readonly<Partial<Record<number, Screen>>> = {
  [DailyActivitySortIndex.stepAndDistance]: screen('STEP', 'step'),
  [DailyActivitySortIndex.calorie]: screen('CALORIE', 'calorie'),
  [DailyActivitySortIndex.exercise]: screen('EXERCISE', 'exercise'),
  [DailyActivitySortIndex.sleep]: screen('SLEEP', 'sleep'),
  [DailyActivitySortIndex.mindBalance]: screen('STRESS', 'mind'),
  [DailyActivitySortIndex.hr]: screen('HR', 'hr'),
  [DailyActivitySortIndex.recovery]: screen('RECOVERY_TIME', 'recovery'),
  [DailyActivitySortIndex.activitySummary]: screen('ACTIVE_SUMMARY', 'lifelog'),
  [DailyActivitySortIndex.bodyConditionSummary]: screen('BODY_CONDITION', 'body_condition'),
  // These are their own keys in the tables of texts, and nobody has drawn them yet.
  [DailyActivitySortIndex.altitudeAndGraph]: { name: '(仮)標高&グラフ', imagePath: pictures },
  [DailyActivitySortIndex.pressureAndGraph]: { name: '(仮)気圧&グラフ', imagePath: pictures },
}
