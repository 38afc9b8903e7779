import { reporting, type ProgressPromise } from '@/base/Deferred'
import { StoppableStep } from './StoppableStep'

/** News of a step while it works. */
export interface StepNotice {
  readonly key: string
  readonly data: unknown
}
export type Notify = (notice: StepNotice) => void

/** Moves what the watch has recorded, one record after the other. Between two of them it can be stopped. */
export abstract class RecordStep extends StoppableStep {
  protected begin(work: (notify: Notify) => Promise<void>): ProgressPromise<void, StepNotice> {
    this.isCancel = false
    return reporting(work)
  }

  /** Answers whether nobody has stopped it before the end. */
  protected async handleEach<Item>(
    items: readonly Item[],
    handle: (item: Item, at: number) => Promise<void>,
    notify: Notify,
    key = 'progress',
  ): Promise<boolean> {
    for (const [at, item] of items.entries()) {
      if (this.isCancel) return false
      await handle(item, at)
      notify({ key, data: percentOf(at + 1, items.length) })
    }
    return true
  }
}

export const percentOf = (done: number, all: number): number => Math.floor((done * 100) / all)
