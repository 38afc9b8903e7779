/** What a notice is about. There is one for each: the number is its identity on the phone, for both pages. */
export enum NotificationSubject {
  FirmwareUpdate = 0,
  /** No notice of its own, but the text of Android's lasting one. */
  AndroidBackgroundStatus = 1,
  ActivityGoalAhievement = 2,
  ActivityGoalProgress = 3,
}
