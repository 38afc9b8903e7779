/**
 * Turns bytes into standard Base64 text and back. Writing takes three bytes as 24 bits and looks
 * up each half in a table of character pairs, which the first call builds and later ones share;
 * reading relies on `atob`.
 */
const b64_6bit = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/'

/** Every upload of watch data goes through here, so two characters are written at once. */
export class Base64 {
  static readonly b64_6bit = b64_6bit
  static b64_12bit: string[] = []

  static b64_12bitTable(): string[] {
    if (!Base64.b64_12bit.length) {
      // The first character varies slowest, so entry n holds the characters for n >> 6 and n & 63.
      Base64.b64_12bit = b64_6bit.split('').flatMap((first) => b64_6bit.split('').map((second) => first + second))
    }
    return Base64.b64_12bit
  }

  static fromArrayBuffer(buffer: ArrayBuffer): string {
    return Base64.uint8ToBase64(new Uint8Array(buffer))
  }

  static uint8ToBase64(bytes: Uint8Array): string {
    const pairs = Base64.b64_12bitTable()
    const whole = bytes.length - (bytes.length % 3)
    let text = ''
    for (let at = 0; at < whole; at += 3) {
      // Bytes 1, 2, 3 give 0x010203: the upper half 16 is "AQ", the lower half 515 is "ID".
      const group = (bytes[at] << 16) | (bytes[at + 1] << 8) | bytes[at + 2]
      text += pairs[group >> 12] + pairs[group & 0xfff]
    }
    // Four zero bits fill the byte up to twelve: 1 becomes 16, "AQ==".
    if (bytes.length - whole === 1) return text + pairs[bytes[whole] << 4] + '=='
    if (bytes.length - whole === 2) {
      const group = (bytes[whole] << 16) | (bytes[whole + 1] << 8)
      return text + pairs[group >> 12] + b64_6bit[(group >> 6) & 63] + '='
    }
    return text
  }

  /** Lenient about white space and missing pads; any other foreign character fails. */
  static toArrayBuffer(text: string): ArrayBuffer {
    const characters = atob(text)
    const bytes = new Uint8Array(characters.length)
    for (let at = 0; at < characters.length; at++) bytes[at] = characters.charCodeAt(at)
    return bytes.buffer
  }
}
