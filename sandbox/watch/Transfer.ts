import { setImmediate, setTimeout } from 'node:timers/promises'
import type { NativeCall } from '@sandbox/phone/NativeService'
import { OddAnswer, type Effect, type Fault } from './faults'
import { linkCode, LinkError } from './LinkError'

/** Bytes between two reports. */
const chunkSize = 512

/** One call of a page, from its start to its only end. */
export class Transfer {
  private end!: (error: LinkError) => void
  private readonly ended = new Promise<never>((_, reject) => (this.end = reject))
  private replies = 0

  constructor(
    readonly call: NativeCall,
    /** Milliseconds that a chunk takes. */
    private readonly pace: number,
    private readonly fault?: Fault,
  ) {
    // Most calls are never stopped, and nobody waits for this then.
    this.ended.catch(() => {})
  }

  /** Whatever the call waits for, it fails with this code instead. */
  stop(code: number): void {
    if (code !== linkCode.cancelled || this.fault?.effect !== 'deafness') this.end(new LinkError(code))
  }

  until<Value>(promise: Promise<Value>): Promise<Value> {
    return Promise.race([this.ended, promise])
  }

  /** Lets time pass, and other calls come in. */
  async pause(chunks = 1): Promise<void> {
    await this.until(this.pace ? setTimeout(this.pace * chunks) : setImmediate())
  }

  /** Where a fault that strikes at once does so. */
  async start(): Promise<void> {
    if (this.fault && !this.fault.after) await this.suffer(this.fault.effect)
  }

  /** An answer with others behind it. */
  async report(reply: object): Promise<void> {
    const { fault } = this
    const isReached = fault?.after && 'replies' in fault.after && fault.after.replies === this.replies++
    if (isReached) await this.suffer(fault.effect)
    this.call.report(JSON.stringify(reply))
  }

  /** Bytes go by in chunks; `passed` learns how many, before anything can go wrong. */
  async pass(from: number, size: number, passed: (bytes: number) => void, progress: string): Promise<void> {
    const after = this.fault?.after
    const breaksAt = after && 'bytes' in after ? after.bytes : Infinity
    let bytes = from
    while (bytes < size) {
      await this.pause()
      const next = Math.min(bytes + chunkSize, size)
      const isBreaking = bytes <= breaksAt && breaksAt < next
      bytes = isBreaking ? breaksAt : next
      passed(bytes)
      if (isBreaking) await this.suffer(this.fault!.effect)
      await this.report({ [progress]: bytes })
    }
  }

  private async suffer(effect: Effect): Promise<void> {
    if (effect === 'silence') await this.ended
    if (typeof effect !== 'object') return
    throw 'fail' in effect ? new LinkError(effect.fail) : new OddAnswer(effect.answer, effect.succeeded)
  }
}
