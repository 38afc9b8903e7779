import { DateTime, instantText } from '@/base/dates'

declare module '@/base/registry' {
  interface Services {
    browserStorageService: BrowserStorageServiceImplement
  }
}

const BASE = 'com.velmora.orvanta.browser-storage'

/** Small values that outlive a restart of the app and need no place in the phone's database. */
export class BrowserStorageServiceImplement {
  /** Dates come back as text. Whatever has no form in JSON is stored as null. */
  setItem(key: string, value: unknown): void {
    localStorage.setItem(this.createKey(key), toText(value) ?? 'null')
  }

  /** Null when there is none. */
  getItem<Value>(key: string): Value | null {
    return JSON.parse(localStorage.getItem(this.createKey(key)) ?? 'null') as Value | null
  }

  removeItem(key: string): void {
    this.setItem(key, null)
  }

  private createKey(key: string): string {
    return `${BASE}.${key}`
  }
}

const toText = (value: unknown): string | undefined =>
  JSON.stringify(value, function (this: Record<string, unknown>, name, plain: unknown) {
    // Dates have a form of their own that would have replaced them already.
    const member = this[name]
    return DateTime.isDateTime(member) ? instantText(member) : plain
  })
