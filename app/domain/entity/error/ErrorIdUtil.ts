import { dialogOfWatch } from './dialogOf'

const hexadecimal = (code: number): string => code.toString(16)

export class ErrorIdUtil {
  /**
   * The text that is kept with a failed synchronisation: "40-9000-1107" for source, screen and failure. Its history
   * reads it by the place of the characters, so it has no zeros that dialogs would put in front.
   */
  static create(this: void, errorCode: number, displayCode: number, extendedCode?: number | null): string {
    const code = hexadecimal(errorCode)
    const source = code.slice(0, 2)
    const id = `${source}-${String(displayCode).padStart(4, '0').slice(-4)}-${code.slice(2)}`
    if (!extendedCode && source !== '61') return id
    return `${id}-${hexadecimal(extendedCode ?? 0)
      .padStart(6, '0')
      .slice(-6)}`
  }

  /** The failure in such a text; NaN when there is none. */
  static read(this: void, errorId: string | null | undefined): number {
    const [source, , reason] = errorId?.split('-') ?? []
    return Number(`0x${source}${reason}`)
  }

  /** What to say about a `DeviceComponentErrorCode`. */
  static readonly getDeviceComponentErrorMessage = dialogOfWatch
}
