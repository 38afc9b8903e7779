/** What the server recommends for each day: kilocalories, and seconds of exercise. */
export class CalcActivityGoalResultData {
  code?: number
  status?: number
  goalTotalCalorieOut?: number
  goalExercizeCalorieOut?: number
  goalCalorieInLow?: number
  goalCalorieInMid?: number
  goalCalorieInHigh?: number
  zoneDuration?: number
}
