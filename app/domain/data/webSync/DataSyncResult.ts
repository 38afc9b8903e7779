/** What a step of the synchronisation with the web has changed on the phone. */
export class DataSyncResult {
  constructor(
    readonly added = 0,
    readonly updated = 0,
    readonly deleted = 0,
  ) {}
}
