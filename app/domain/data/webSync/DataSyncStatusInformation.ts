/** How far a synchronisation with the web has come. */
export class DataSyncStatusInformation {
  /** The total is 0 until the web has told how many workouts there are. */
  readonly progress = { done: 0, total: 0 }
}
