import type { Transactions } from '@/gateway/datastore/asUnit'

/** Writes that hold together although they come one by one, with questions to the watch in between. */
export class OpenUnit {
  private isOpen = false

  constructor(private readonly database: Transactions) {}

  /** Goes on with what is open. */
  async begin(): Promise<void> {
    if (this.isOpen) return
    // Also when it fails: the phone waits for the end of each.
    this.isOpen = true
    await this.database.beginTransaction()
  }

  async submit(): Promise<void> {
    if (!this.isOpen) return
    await this.database.setTransactionSuccessful()
    await this.database.endTransaction()
    this.isOpen = false
  }

  /** Takes back what was not submitted. */
  async cancel(): Promise<void> {
    if (this.isOpen) await this.database.endTransaction().catch(() => {})
    this.isOpen = false
  }
}
