const LETTERS = 'abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789'
/** The bytes from here on would favour the first letters. */
const FAIR_BYTES = 256 - (256 % LETTERS.length)

/** Letters and digits that nobody can foresee, so that who comes back with them was sent out from here. */
export function randomText(length: number): string {
  let text = ''
  while (text.length < length) {
    const [byte] = crypto.getRandomValues(new Uint8Array(1))
    if (byte < FAIR_BYTES) text += LETTERS[byte % LETTERS.length]
  }
  return text
}
