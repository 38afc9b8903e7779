/** A notice on the dashboard, and the watches, phones and versions for which it is meant. */
export class NotificationInformationData {
  /** The hash of its text: notices from the web have no identity of their own. */
  notificationId?: number | null
  value?: string | null
  url?: string | null
  language?: string | null
  /** The most important have the lowest. */
  importance?: number | null
  /** The app must be updated before it goes on. */
  forceUpdateFlag?: boolean | null
  productName?: string | null
  upperFWVersion?: string | null
  lowerFWVersion?: string | null
  uploadOS?: string | null
  upperUploaderVersion?: string | null
  lowerUploaderVersion?: string | null
}
