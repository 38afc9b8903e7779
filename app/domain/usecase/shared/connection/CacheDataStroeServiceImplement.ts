import {
  isSameClass,
  without,
  type DataClassBinaryData,
  type DataClassHeader,
} from '@/domain/entity/deviceSetting/DataClassBinaryData'
import { BrowserStorageKeys } from '@/gateway/browserStorage/BrowserStorageKeys'
import type { BrowserStorageServiceImplement } from '@/gateway/browserStorage/BrowserStorageServiceImplement'

declare module '@/base/registry' {
  interface Services {
    CacheDataStroeService: CacheDataStroeServiceImplement
  }
}

type Stored = DataClassHeader & { readonly body: readonly number[] }
const { DeviceSettingsCache, DeviceSettingsSyncInfo } = BrowserStorageKeys

/** Copies of the paired watch's settings, and which of them are known to equal those on the watch. */
export class CacheDataStroeServiceImplement {
  static readonly inject = ['browserStorageService'] as const

  constructor(private readonly storage: BrowserStorageServiceImplement) {}

  getSyncList(): readonly DataClassHeader[] {
    return this.storage.getItem<DataClassHeader[]>(DeviceSettingsSyncInfo) ?? []
  }

  setNotSyncList(classes: readonly DataClassHeader[]): void {
    this.storage.setItem(DeviceSettingsSyncInfo, without(this.getSyncList(), classes))
  }

  getBinary(classes: readonly DataClassHeader[]): DataClassBinaryData[] {
    return this.stored()
      .filter((one) => classes.some((other) => isSameClass(one, other)))
      .map(({ classId, index, body }) => ({ classId, index, body: new Uint8Array(body) }))
  }

  /** The user has another watch now, or none. */
  allRemove(): void {
    this.storage.removeItem(DeviceSettingsSyncInfo)
    this.storage.removeItem(DeviceSettingsCache)
  }

  /**
   * What the watch has just told or taken. Its classes must be off the list: should the copies find no room, older ones
   * would count as equal.
   */
  keepInStep(binaries: readonly DataClassBinaryData[]): void {
    const given = binaries.map(({ classId, index, body }) => ({ classId, index, body: [...body] }))
    if (!this.storage.setItem(DeviceSettingsCache, [...without(this.stored(), binaries), ...given])) return
    const inStep = binaries.map(({ classId, index }) => ({ classId, index }))
    this.storage.setItem(DeviceSettingsSyncInfo, [...this.getSyncList(), ...inStep])
  }

  private stored(): readonly Stored[] {
    return this.storage.getItem<Stored[]>(DeviceSettingsCache) ?? []
  }
}
