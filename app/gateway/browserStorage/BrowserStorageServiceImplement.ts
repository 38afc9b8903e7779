import { DateTime, instantText } from '@/base/dates'

declare module '@/base/registry' {
  interface Services {
    browserStorageService: BrowserStorageServiceImplement
  }
}

const BASE = 'com.velmora.orvanta.browser-storage'

/** Small values that outlive a restart of the app and need no place in the phone's database. */
export class BrowserStorageServiceImplement {
  /** What found no room. */
  private readonly unkept = new Map<string, string>()

  /**
   * Dates come back as text. Whatever has no form in JSON is stored as null. Where the phone is full, only this page knows
   * the value, and after a restart there is what stood there before: this answers whether it has found room.
   */
  setItem(key: string, value: unknown): boolean {
    const text = toText(value) ?? 'null'
    try {
      localStorage.setItem(this.createKey(key), text)
      this.unkept.delete(key)
      return true
    } catch (error) {
      console.warn(`There is no room for "${key}"`, error)
      this.unkept.set(key, text)
      return false
    }
  }

  /** Null when there is none. */
  getItem<Value>(key: string): Value | null {
    const text = this.unkept.get(key) ?? localStorage.getItem(this.createKey(key)) ?? 'null'
    return JSON.parse(text) as Value | null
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
