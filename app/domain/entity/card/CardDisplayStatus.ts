/**
 * Whether a card is shown; dashboard and trends cards share these numbers.
 */
export enum CardDisplayStatus {
  DISPLAY_OFF = 0,
  DISPLAY_ON = 1,
}
