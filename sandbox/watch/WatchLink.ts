import { EventEmitter, once } from 'node:events'
import { setImmediate, setTimeout } from 'node:timers/promises'
import type { DateTime } from '@/base/dates'
import type { NativeCall, NativeService } from '../phone/NativeService'
import { askWatch } from './actions/watchActions'
import type { Drawer } from './Drawer'
import { OddAnswer, takeFault, type Fault } from './faults'
import { linkCode, LinkError } from './LinkError'
import { Transfer } from './Transfer'

export interface LinkSettings {
  /** Milliseconds for each chunk of bytes: 0 in tests, seconds for a workout by hand. */
  readonly pace: number
  readonly now: () => DateTime
  /** Hears of every failure that nobody asked for. */
  readonly noteFailure: (errorCode: number) => void
}

interface JournalEntry {
  readonly page: string
  readonly action: string
  /** Lengths in place of bytes. */
  readonly args: readonly unknown[]
}

/** The phone's one link to all watches; both pages call it. */
export class WatchLink implements NativeService {
  readonly phone = { isBluetoothOn: true, isLocationOn: true, isGattServerOpen: true }
  readonly faults: Fault[] = []
  readonly journal: JournalEntry[] = []
  private readonly running = new Set<Transfer>()
  /** By pairing id; whether the watch was made ready for questions. */
  private readonly connections = new Map<string, { isReady: boolean }>()
  private readonly turns = new Map<string, Promise<void>>()
  private readonly watched = new Set<string>()
  private lastSought?: string
  private readonly reconnectListeners = new Map<string, NativeCall>()
  private readonly events = new EventEmitter<{ moved: [] }>()

  constructor(
    private readonly drawer: Drawer,
    private readonly settings: LinkSettings,
  ) {}

  private readonly actions: Readonly<Record<string, (transfer: Transfer, ...args: never[]) => unknown>> = {
    getBluetoothSystemStatus: () => this.status(),
    getBluetoothSystemStatusWithoutDialog: () => this.status(),
    setBluetoothEnabled: () => this.switchBluetooth(true),
    setLocationPermissionEnabled: () => {},
    setReadPhoneStatePermissionEnabled: () => {},
    setReadContactsPermissionEnabled: () => {},
    setReadCallLogPermissionEnabled: () => {},
    isGattServerOpen: () => this.phone.isGattServerOpen,
    scanDevice: (transfer, ...prefixes: string[]) => this.scan(transfer, prefixes.flat()),
    stopScan: ({ call }) => this.cancel(call.page, (action) => action === 'scanDevice'),
    cancel: ({ call }) => this.cancel(call.page, (action) => action !== 'scanDevice' && action !== 'cancel'),
    connect: (transfer, id: string, name: string) => this.connect(transfer, id, name),
    connectAfterProcess: (_, id: string) => void (this.connectionOf(id).isReady = true),
    isConnected: (_, id?: string | null) => this.connections.has(id ?? ''),
    disconnect: (_, id: string) => this.release(id),
    removePeripheral: (_, id: string) => this.release(id),
    startReconnectIfDisconnected: () => this.watch(),
  }

  call(call: NativeCall): void {
    const { page, action, args } = call
    this.journal.push({ page, action, args: args.map((one) => (one instanceof ArrayBuffer ? one.byteLength : one)) })
    // Stays open for as long as its page.
    if (action === 'setReconnectNotifyCallback') return void this.reconnectListeners.set(page, call)
    void this.answer(new Transfer(call, this.settings.pace, takeFault(this.faults, action)))
  }

  pageGone(page: string): void {
    this.reconnectListeners.delete(page)
    this.cancel(page, () => true)
  }

  /** A watch came into the range of the phone or left it. */
  moved(id: string): void {
    if (this.entryOf(id).watch.isInRange) void this.reconnect()
    else this.lose(id, linkCode.connectionLost)
    this.events.emit('moved')
  }

  switchBluetooth(isOn: boolean): void {
    this.phone.isBluetoothOn = isOn
    if (isOn) void this.reconnect()
    else for (const id of this.connections.keys()) this.lose(id, linkCode.bluetoothOff)
    this.events.emit('moved')
  }

  private async answer(transfer: Transfer): Promise<void> {
    const { action, args, succeed } = transfer.call
    this.running.add(transfer)
    try {
      await transfer.start()
      const answer = await (Object.hasOwn(this.actions, action)
        ? this.actions[action](transfer, ...(args as never[]))
        : this.ask(transfer))
      succeed(typeof answer === 'object' ? JSON.stringify(answer) : answer)
      // The watch starts anew with what it has received.
      if (action === 'updateFirmware') this.lose(args[0] as string, linkCode.connectionLost)
    } catch (error) {
      this.fail(transfer, error)
    } finally {
      this.running.delete(transfer)
      this.drawer.changed()
    }
  }

  private fail({ call }: Transfer, error: unknown): void {
    if (error instanceof OddAnswer) return (error.succeeded ? call.succeed : call.fail)(error.answer)
    if (!(error instanceof LinkError)) console.error(`Watch action "${call.action}" failed`, error)
    const { code, more } = error instanceof LinkError ? error : new LinkError(linkCode.unknown)
    call.fail(JSON.stringify({ errorCode: code, ...more }))
    if (code === linkCode.connectionLost) this.lose(call.args[0] as string, code)
    if (code !== linkCode.cancelled) this.settings.noteFailure(code)
  }

  /** One question at a time for each watch, whoever asks. */
  private async ask(transfer: Transfer): Promise<unknown> {
    const [id, ...args] = transfer.call.args as [string, ...unknown[]]
    const entry = this.entryOf(id)
    const before = this.turns.get(id)
    let leave!: () => void
    const mine = new Promise<void>((resolve) => (leave = resolve))
    this.turns.set(id, before ? before.then(() => mine) : mine)
    try {
      if (before) await transfer.until(before)
      if (!this.connectionOf(id).isReady) throw new LinkError(linkCode.notEstablished)
      return await askWatch({ ...entry, transfer, now: this.settings.now() }, transfer.call.action, args)
    } finally {
      leave()
    }
  }

  private async scan(transfer: Transfer, prefixes: readonly string[]): Promise<never> {
    const found = new Set<string>()
    for (;;) {
      this.requireBluetooth()
      for (const { model, watch } of this.drawer.watches) {
        const { pairingId, advertisedName: deviceName } = model
        if (!watch.isInRange || found.has(pairingId) || !prefixes.some((one) => deviceName.startsWith(one))) continue
        found.add(pairingId)
        await transfer.report({ pairingId, deviceName })
      }
      await transfer.until(once(this.events, 'moved'))
    }
  }

  private cancel(page: string, concerns: (action: string) => boolean): void {
    for (const transfer of this.running) {
      if (transfer.call.page === page && concerns(transfer.call.action)) transfer.stop(linkCode.cancelled)
    }
  }

  /** Looks for the watch for a while. */
  private async connect(transfer: Transfer, id: string, name: string): Promise<void> {
    const { watch, model } = this.entryOf(id)
    this.lastSought = id
    for (let tries = 0; tries < 15; tries++) {
      this.requireBluetooth()
      await transfer.pause(10)
      if (!watch.isInRange) continue
      if (!this.connections.has(id)) this.connections.set(id, { isReady: false })
      return
    }
    // Only while it is being paired is it called by the name that it advertises.
    throw new LinkError(name === model.advertisedName ? linkCode.pairingTimeout : linkCode.connectionTimeout)
  }

  private release(id: string): void {
    this.watched.delete(id)
    this.lose(id, linkCode.connectionLost)
  }

  /** Whatever was asked of the watch fails, and a watched one is sought again. */
  private lose(id: string, code: number): void {
    this.connections.delete(id)
    for (const transfer of this.running) {
      const { action, args } = transfer.call
      if (args[0] === id && !Object.hasOwn(this.actions, action)) transfer.stop(code)
    }
    void this.reconnect()
  }

  private watch(): void {
    if (this.lastSought) this.watched.add(this.lastSought)
    void this.reconnect()
  }

  private async reconnect(): Promise<void> {
    const { pace } = this.settings
    await (pace ? setTimeout(25 * pace, undefined, { ref: false }) : setImmediate())
    for (const id of this.watched) {
      const { watch } = this.entryOf(id)
      if (!watch.isInRange || !this.phone.isBluetoothOn || this.connections.has(id)) continue
      this.connections.set(id, { isReady: true })
      for (const listener of this.reconnectListeners.values()) listener.report(watch.firmware.version)
    }
  }

  private status() {
    return { bluetoothEnable: this.phone.isBluetoothOn, locationEnable: this.phone.isLocationOn }
  }

  private requireBluetooth(): void {
    if (!this.phone.isBluetoothOn) throw new LinkError(linkCode.bluetoothOff)
  }

  private connectionOf(id: string): { isReady: boolean } {
    const connection = this.connections.get(id)
    if (!connection) throw new LinkError(this.phone.isBluetoothOn ? linkCode.notConnected : linkCode.bluetoothOff)
    return connection
  }

  private entryOf(id: string) {
    const entry = this.drawer.watches.find(({ model }) => model.pairingId === id)
    if (!entry) throw new LinkError(linkCode.notFound)
    return entry
  }
}
