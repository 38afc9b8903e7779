import type { Heard } from './calls'
import { readObject, type Reader } from './replies'

export type Amount = (amount: number) => void
/** Who hears how far a transfer is, by what the phone calls it. */
type Progress = Readonly<Record<string, Amount>>
export type EntryHeard<Entry> = (entry: Entry, isFinish: boolean) => void

/** The first amount that the reply holds decides, and 0 is one. */
export function hearProgress(reply: unknown, progress: Progress): Heard | null {
  const told = readObject(reply)
  for (const [name, hear] of Object.entries(progress)) {
    const amount = (told?.[name] ?? null) as number | null
    // Nothing follows when no record is to come.
    if (amount !== null) return { tell: () => hear(amount), isLast: name === 'dataCount' && amount === 0 }
  }
  return null
}

/** One record of several; the phone marks the last one. */
export function hearEntry<Entry extends object>(
  reply: unknown,
  read: Reader<Entry | null>,
  success: EntryHeard<Entry>,
): Heard {
  const entry = read(reply)
  if (!entry) throw new TypeError('Expected a record')
  const isLast = (entry as { finished?: unknown }).finished === true
  return { tell: () => success(entry, isLast), isLast }
}
