import type { DateTime } from '@/base/dates'

/**
 * One day on show, and what its input tells the screen. Another day comes with a new one: what is still under way for the
 * former day is heard by nobody.
 */
export class DayInput {
  /** It reads or stores. */
  isLoading = false
  /** Then the keyboard needs the room of the tabs. */
  isTyping = false
  /** What was eaten; nothing where that is zero or not known. */
  mealCalorie: number | null = null
  targetCalorie: number | null = null

  constructor(readonly baseTime: DateTime) {}
}
