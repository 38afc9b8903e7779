/** What the background page does for the shell, one at a time. */
export enum SyncKind {
  SYNC_NONE = 0,
  SYNC_BACKGROUND = 1,
  SYNC_AUTO_AGPS = 2,
  SYNC_ACTIVITY = 3,
}
