import { Refusal } from '@sandbox/cloud/Refusal'

/** What a watch recorded; bytes that are no such record are refused with the code. */
export function readUpload<Recorded>(read: () => Recorded, code: string): Recorded {
  try {
    return read()
  } catch {
    throw new Refusal(400, code)
  }
}
