import { setImmediate, setTimeout } from 'node:timers/promises'
import type { NativeCall } from '@sandbox/phone/NativeService'
import type { Drawer, Entry } from './Drawer'
import { linkCode, LinkError } from './LinkError'
import type { Transfer } from './Transfer'

/** Which watches the phone is connected to, and which it seeks again when it has lost them. By pairing id. */
export class Connections {
  isBluetoothOn = true
  /** Whether the watch was made ready for questions. */
  private readonly connected = new Map<string, { isReady: boolean }>()
  private readonly watched = new Set<string>()
  private lastSought?: string
  /** One for each page; they stay open for as long as it does. */
  readonly listeners = new Map<string, NativeCall>()

  constructor(
    private readonly drawer: Drawer,
    private readonly pace: number,
    private readonly lost: (id: string, code: number) => void,
  ) {}

  find(id: string): Entry {
    const entry = this.drawer.watches.find(({ model }) => model.pairingId === id)
    if (!entry) throw new LinkError(linkCode.notFound)
    return entry
  }

  has(id: string): boolean {
    return this.connected.has(id)
  }

  makeReady(id: string): void {
    this.require(id).isReady = true
  }

  requireReady(id: string): void {
    if (!this.require(id).isReady) throw new LinkError(linkCode.notEstablished)
  }

  requireBluetooth(): void {
    if (!this.isBluetoothOn) throw new LinkError(linkCode.bluetoothOff)
  }

  /** Looks for the watch for a while. */
  async connect(transfer: Transfer, id: string, name: string): Promise<void> {
    const { watch, model } = this.find(id)
    this.lastSought = id
    for (let tries = 0; tries < 15; tries++) {
      this.requireBluetooth()
      await transfer.pause(10)
      if (!watch.isInRange) continue
      if (!this.has(id)) this.connected.set(id, { isReady: false })
      return
    }
    // Only while it is being paired is it called by the name that it advertises.
    throw new LinkError(name === model.advertisedName ? linkCode.pairingTimeout : linkCode.connectionTimeout)
  }

  disconnect(id: string): void {
    this.watched.delete(id)
    this.lose(id)
  }

  /** From now on the watch that was sought last is connected again whenever that is possible. */
  watch(): void {
    if (this.lastSought) this.watched.add(this.lastSought)
    void this.reconnect()
  }

  lose(id: string, code = linkCode.connectionLost): void {
    this.connected.delete(id)
    this.lost(id, code)
    void this.reconnect()
  }

  switchBluetooth(isOn: boolean): void {
    this.isBluetoothOn = isOn
    if (isOn) void this.reconnect()
    else for (const id of this.connected.keys()) this.lose(id, linkCode.bluetoothOff)
  }

  /** After a while, as a watch needs it; every page hears the version that it meets. */
  async reconnect(): Promise<void> {
    await (this.pace ? setTimeout(25 * this.pace, undefined, { ref: false }) : setImmediate())
    for (const id of this.watched) {
      const { watch } = this.find(id)
      if (!watch.isInRange || !this.isBluetoothOn || this.has(id)) continue
      this.connected.set(id, { isReady: true })
      for (const listener of this.listeners.values()) listener.report(watch.firmware.version)
    }
  }

  private require(id: string): { isReady: boolean } {
    this.requireBluetooth()
    const connection = this.connected.get(id)
    if (!connection) throw new LinkError(linkCode.notConnected)
    return connection
  }
}
