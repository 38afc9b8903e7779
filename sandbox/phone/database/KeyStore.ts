import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'

const keyLength = 32
const nonceLength = 12
const tagLength = 16

/** Seals what nobody may read in the database file. The key lies in a file of its own that only this user can read. */
export class KeyStore {
  private key?: Buffer

  constructor(private readonly file: string) {}

  seal(text: string): Buffer {
    const nonce = randomBytes(nonceLength)
    const cipher = createCipheriv('aes-256-gcm', this.readKey(), nonce)
    const sealed = Buffer.concat([cipher.update(text, 'utf8'), cipher.final()])
    return Buffer.concat([nonce, cipher.getAuthTag(), sealed])
  }

  /** Null when the key is not the one it was sealed with: the user then signs in again. */
  unseal(sealed: Buffer): string | null {
    const key = this.readKey()
    try {
      const decipher = createDecipheriv('aes-256-gcm', key, sealed.subarray(0, nonceLength))
      decipher.setAuthTag(sealed.subarray(nonceLength, nonceLength + tagLength))
      return decipher.update(sealed.subarray(nonceLength + tagLength), undefined, 'utf8') + decipher.final('utf8')
    } catch {
      return null
    }
  }

  private readKey(): Buffer {
    if (!this.key) {
      const isWhole = existsSync(this.file) && readFileSync(this.file).length === keyLength
      if (!isWhole) writeFileSync(this.file, randomBytes(keyLength), { mode: 0o600 })
      this.key = readFileSync(this.file)
    }
    return this.key
  }
}
