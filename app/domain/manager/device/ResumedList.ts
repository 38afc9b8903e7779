import type { Amount, EntryHeard } from '@/gateway/device/transfers'

/** A list from the watch that goes on behind the last entry when it breaks. */
export class ResumedList<Entry> {
  delivered = 0

  constructor(
    private readonly countHeard: Amount,
    private readonly entryHeard: EntryHeard<Entry>,
  ) {}

  /** A new attempt counts only what is still to come, but whoever measures progress counts all entries. */
  readonly counted: Amount = (count) => this.countHeard(this.delivered + count)

  readonly heard: EntryHeard<Entry> = (entry, isFinish) => {
    this.delivered++
    this.entryHeard(entry, isFinish)
  }
}
