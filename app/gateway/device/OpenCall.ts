import { Patience } from '@/base/requestSizes'
import { after } from '@/base/timers'
import {
  DeviceComponentErrorCode,
  DeviceComponentServiceError,
  WatchSilence,
} from '@/domain/entity/error/DeviceComponentServiceError'

/** A call of the watch link until its only end, which comes also when the phone has forgotten it. */
export class OpenCall {
  /** Those of the whole page: its device services come and go with the watch, and a cancel means the calls of all. */
  private static readonly all = new Set<OpenCall>()
  private stopClock = () => {}
  private lostAs: DeviceComponentServiceError = new WatchSilence()

  constructor(
    readonly action: string,
    /** Infinite for what waits for a person, or for a watch to come by. */
    private patience: number,
    private readonly lost: (error: DeviceComponentServiceError) => void,
  ) {
    OpenCall.all.add(this)
    this.goOn()
  }

  /** The phone was asked to stop these calls. One that goes on all the same may still come to its good end. */
  static cancel(isMeant: (action: string) => boolean): void {
    for (const call of OpenCall.all) {
      if (!isMeant(call.action)) continue
      call.patience = Patience.WATCH_CANCEL
      call.lostAs = new DeviceComponentServiceError(DeviceComponentErrorCode.CANCEL)
      call.goOn()
    }
  }

  get isOpen(): boolean {
    return OpenCall.all.has(this)
  }

  /** A reply came, and others follow. */
  goOn(): void {
    this.stopClock()
    if (this.patience === Infinity) return
    this.stopClock = after(this.patience, () => {
      this.end()
      this.lost(this.lostAs)
    })
  }

  end(): void {
    this.stopClock()
    OpenCall.all.delete(this)
  }
}
