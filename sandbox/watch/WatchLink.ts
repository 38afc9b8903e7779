/*
 * Takes the calls that pages make about watches and sees each through to its answer. call notes it
 * and hands it to answer, which either runs one of the phone's own actions or lets ask put the
 * question to the watch when its turn comes; what goes wrong ends in fail. Calls under way are
 * kept in one set, where stop finds those that a cancel, a closed page or a lost connection
 * concerns. Connections calls back into stop when it loses a watch, and a change of range or
 * Bluetooth wakes the scans that wait.
 */
import { EventEmitter, once } from 'node:events'
import type { DateTime } from '@/base/dates'
import type { NativeCall, NativeService } from '@sandbox/phone/NativeService'
import { askWatch } from '@sandbox/watch/actions/watchActions'
import { Connections } from './Connections'
import type { Drawer } from './Drawer'
import { OddAnswer, takeFault, type Fault } from './faults'
import { linkCode, LinkError } from './LinkError'
import { Transfer } from './Transfer'

export interface LinkSettings {
  /** Milliseconds for each chunk of bytes: 0 in tests, so many by hand that a workout takes seconds. */
  readonly pace: number
  /**
   * A function, because each question takes the time anew once its turn has come.
   */
  readonly now: () => DateTime
  /** Hears of every failure but a cancel. */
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
  isLocationOn = true
  isGattServerOpen = true
  readonly faults: Fault[] = []
  readonly journal: JournalEntry[] = []
  readonly connections: Connections
  private readonly running = new Set<Transfer>()
  /**
   * By pairing id, the end of the queue: a promise that resolves when the last question in line
   * has left.
   */
  private readonly turns = new Map<string, Promise<void>>()
  private readonly events = new EventEmitter<{ changed: [] }>()

  constructor(
    private readonly drawer: Drawer,
    private readonly settings: LinkSettings,
  ) {
    // Ends the questions to the lost watch, but not the phone's own actions for it: a connect that
    // is still seeking it goes on.
    this.connections = new Connections(drawer, settings.pace, (id, code) =>
      this.stop(({ action, args }) => args[0] === id && !Object.hasOwn(this.actions, action), code),
    )
  }

  /** What concerns the phone and the connection; everything else is a question to the watch. */
  private readonly actions: Readonly<Record<string, (transfer: Transfer, ...args: never[]) => unknown>> = {
    getBluetoothSystemStatus: () => this.status(),
    getBluetoothSystemStatusWithoutDialog: () => this.status(),
    setBluetoothEnabled: () => this.switchBluetooth(true),
    setLocationPermissionEnabled: () => {},
    setReadPhoneStatePermissionEnabled: () => {},
    setReadContactsPermissionEnabled: () => {},
    setReadCallLogPermissionEnabled: () => {},
    isGattServerOpen: () => this.isGattServerOpen,
    scanDevice: (transfer, ...prefixes: string[]) => this.scan(transfer, prefixes.flat()),
    stopScan: ({ call: { page } }) => this.stop((call) => call.page === page && call.action === 'scanDevice'),
    // The cancel is itself among the running calls by now, so it is left out here. Scans have
    // stopScan.
    cancel: ({ call: { page } }) =>
      this.stop((call) => call.page === page && !['scanDevice', 'cancel'].includes(call.action)),
    connect: (transfer, id: string, name: string) => this.connections.connect(transfer, id, name),
    connectAfterProcess: (_, id: string) => this.connections.makeReady(id),
    isConnected: (_, id?: string | null) => this.connections.has(id ?? ''),
    disconnect: (_, id: string) => this.connections.disconnect(id),
    removePeripheral: (_, id: string) => this.connections.disconnect(id),
    startReconnectIfDisconnected: () => this.connections.watch(),
  }

  call(call: NativeCall): void {
    const { page, action, args } = call
    this.journal.push({ page, action, args: args.map((one) => (one instanceof ArrayBuffer ? one.byteLength : one)) })
    if (this.journal.length > 10_000) this.journal.shift()
    if (action === 'setReconnectNotifyCallback') return void this.connections.listeners.set(page, call)
    // The fault is taken when the call comes in, not when its turn comes, so faults meet calls in
    // the order in which they were made.
    void this.answer(new Transfer(call, this.settings.pace, takeFault(this.faults, action)))
  }

  pageGone(page: string): void {
    this.connections.listeners.delete(page)
    this.stop((call) => call.page === page)
  }

  /** A watch came into the range of the phone or left it. */
  moved(id: string): void {
    if (this.connections.find(id).watch.isInRange) void this.connections.reconnect()
    else this.connections.lose(id)
    this.events.emit('changed')
  }

  switchBluetooth(isOn: boolean): void {
    this.connections.switchBluetooth(isOn)
    this.events.emit('changed')
  }

  private async answer(transfer: Transfer): Promise<void> {
    const { action, args, succeed } = transfer.call
    this.running.add(transfer)
    try {
      await transfer.start()
      // Only own keys count, or an action named like an inherited method, such as toString, would
      // be taken for one of the phone's.
      const answer = await (Object.hasOwn(this.actions, action)
        ? this.actions[action](transfer, ...(args as never[]))
        : this.ask(transfer))
      // Strings go out bare and objects as JSON; null counts as an object and becomes the text
      // null.
      succeed(typeof answer === 'object' ? JSON.stringify(answer) : answer)
      // The watch starts anew with what it has received.
      if (action === 'updateFirmware') this.connections.lose(args[0] as string)
    } catch (error) {
      this.fail(transfer.call, error)
    } finally {
      this.running.delete(transfer)
      this.drawer.changed()
    }
  }

  private fail(call: NativeCall, error: unknown): void {
    if (error instanceof OddAnswer) return (error.succeeded ? call.succeed : call.fail)(error.answer)
    // An unexpected error is logged here, as the page learns no more of it than the code 9999.
    if (!(error instanceof LinkError)) console.error(`Watch action "${call.action}" failed`, error)
    const { code, more } = error instanceof LinkError ? error : new LinkError(linkCode.unknown)
    call.fail(JSON.stringify({ errorCode: code, ...more }))
    // The code can also come from a fault, while the watch still counts as connected. Losing it
    // here brings both into line.
    if (code === linkCode.connectionLost) this.connections.lose(call.args[0] as string)
    if (code !== linkCode.cancelled) this.settings.noteFailure(code)
  }

  /** One question at a time for each watch, whoever asks. */
  private async ask(transfer: Transfer): Promise<unknown> {
    const [id, ...args] = transfer.call.args as [string, ...unknown[]]
    const before = this.turns.get(id)
    let leave!: () => void
    const mine = new Promise<void>((resolve) => (leave = resolve))
    // Joined to the one before, because a question can be cancelled while it waits. If A runs and
    // B gives up, C still waits for A and does not run beside it.
    this.turns.set(id, before ? before.then(() => mine) : mine)
    try {
      if (before) await transfer.until(before)
      // Looked up only after the wait, since the connection may have gone in the meantime.
      const entry = this.connections.find(id)
      this.connections.requireReady(id)
      // Without this await the finally block would pass the turn on before the watch has answered.
      return await askWatch({ ...entry, transfer, now: this.settings.now() }, transfer.call.action, args)
    } finally {
      leave()
    }
  }

  /** Tells of each watch once, for as long as nobody stops it. */
  private async scan(transfer: Transfer, prefixes: readonly string[]): Promise<never> {
    const found = new Set<string>()
    for (;;) {
      this.connections.requireBluetooth()
      for (const { model, watch } of this.drawer.watches) {
        const { pairingId, advertisedName: deviceName } = model
        // With no prefixes at all nothing fits, so no watch is told of.
        if (!watch.isInRange || found.has(pairingId) || !prefixes.some((one) => deviceName.startsWith(one))) continue
        found.add(pairingId)
        await transfer.report({ pairingId, deviceName })
      }
      // Any change starts another round. If Bluetooth was switched off, that round begins by
      // failing the scan.
      await transfer.until(once(this.events, 'changed'))
    }
  }

  private stop(concerns: (call: NativeCall) => boolean, code = linkCode.cancelled): void {
    // Stopping only rejects a promise; answer takes the transfer out of the set later, so the set
    // does not change during this loop.
    for (const transfer of this.running) if (concerns(transfer.call)) transfer.stop(code)
  }

  private status(): object {
    return { bluetoothEnable: this.connections.isBluetoothOn, locationEnable: this.isLocationOn }
  }
}
