/** Edits that can be taken back: each keeps the settings as they were when it began. */
export enum RollbackPoint {
  /** A screen with a Save button, and all that is opened from it. */
  edit = 'edit',
  /** The steps of an interval as the watch has them, while people edit groups of them. */
  intervalEdit = 'interval_edit',
  /** A list while its records are moved, added and deleted. */
  sort = 'sort',
  wayPoint = 'waypoint',
}
