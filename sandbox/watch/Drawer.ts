import { existsSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import type { DateTime } from '@/base/dates'
import { catalogue, type Model } from './catalogue'
import { newWatch, type Watch } from './state'

/** Raise it when `Watch` changes: what was kept before is forgotten then. */
const format = 2

interface Kept {
  readonly format: number
  readonly chosen?: string
  readonly watches: Readonly<Record<string, Watch>>
}

export interface Entry {
  readonly model: Model
  readonly watch: Watch
}

/** Every watch on offer. Their memories last as long as the file. */
export class Drawer {
  readonly watches: readonly Entry[]
  /** The one that was taken out last. */
  chosen?: Entry
  private saving?: NodeJS.Timeout
  private isClosed = false

  constructor(
    private readonly file: string,
    now: DateTime,
  ) {
    const kept = existsSync(file) ? (JSON.parse(readFileSync(file, 'utf8')) as Kept) : null
    const { chosen, watches }: Omit<Kept, 'format'> = kept?.format === format ? kept : { watches: {} }
    this.watches = catalogue.map((model) => ({ model, watch: watches[model.name] ?? newWatch(model, now) }))
    this.chosen = this.watches.find(({ model }) => model.name === chosen)
  }

  /** Is kept soon, once for many changes. */
  changed(): void {
    if (!this.isClosed) this.saving ??= setTimeout(() => this.save(), 1000).unref()
  }

  close(): void {
    clearTimeout(this.saving)
    this.save()
    // Calls that were cut off still come to their end.
    this.isClosed = true
  }

  private save(): void {
    this.saving = undefined
    const watches = Object.fromEntries(this.watches.map(({ model, watch }) => [model.name, watch]))
    // A half written file must never take the place of a whole one.
    writeFileSync(
      `${this.file}.new`,
      JSON.stringify({ format, chosen: this.chosen?.model.name, watches } satisfies Kept),
    )
    renameSync(`${this.file}.new`, this.file)
  }
}
