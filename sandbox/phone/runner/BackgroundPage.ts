import type { Command } from '@/domain/entity/backgroundSync/messages'
import type { NativeCall, NativeService } from '@sandbox/phone/NativeService'

/** Hears what the page says of itself. */
interface Listener {
  ready(): void
  /** The payload is text of JSON. */
  hear(type: string, payload: string): void
  /** It is gone, or as good as that. */
  lose(): void
}

interface Query {
  readonly type: string
  /** Null when the page is lost. */
  readonly answer: (payload: string | null) => void
  readonly clock: NodeJS.Timeout
}

/** How long the page may keep silent when it is asked something, and how long it may take to come up. */
const patience = 10_000
const patienceWithLoading = 30_000

/**
 * The app's second page, as the phone has it. The shell of the main page shows it when it is told to ("show"), and its
 * own shell hands over the commands ("listen"). All other calls are the page's messages.
 */
export class BackgroundPage implements NativeService {
  isReady = false
  private frame?: NativeCall
  private shell?: NativeCall
  private readonly queries: Query[] = []
  private loading?: NodeJS.Timeout

  constructor(private readonly listener: Listener) {}

  call(call: NativeCall): void {
    const { action, args, succeed } = call
    if (action === 'show') this.frame = call
    else if (action === 'listen') this.shell = call
    else {
      succeed()
      this.hear(action, String(args[0]))
    }
  }

  pageGone(page: string): void {
    if (page === this.frame?.page) {
      this.frame = undefined
      this.endLoading()
    }
    if (page === this.shell?.page) this.lose()
  }

  /** A page that is there already is loaded anew, but not one that is still coming up. */
  load(): void {
    if (!this.frame || this.loading) return
    this.loading = setTimeout(() => this.lose(), patienceWithLoading).unref()
    this.frame.report()
  }

  post(command: Command): void {
    this.shell?.report(command)
  }

  /** The page answers in the order in which it is asked. */
  ask(command: Command, type: string, answer: Query['answer']): void {
    if (!this.isReady) return answer(null)
    this.queries.push({ type, answer, clock: setTimeout(() => this.lose(), patience).unref() })
    this.post(command)
  }

  lose(): void {
    this.endLoading()
    this.shell = undefined
    this.isReady = false
    for (const { answer, clock } of this.queries.splice(0)) {
      clearTimeout(clock)
      answer(null)
    }
    this.listener.lose()
  }

  private hear(type: string, payload: string): void {
    // A page that was given up may still speak.
    if (!this.shell) return
    if (type === 'ready') {
      this.isReady = true
      this.endLoading()
      return this.listener.ready()
    }
    const query = this.queries.find((one) => one.type === type)
    if (!query) return this.listener.hear(type, payload)
    this.queries.splice(this.queries.indexOf(query), 1)
    clearTimeout(query.clock)
    query.answer(payload)
  }

  private endLoading(): void {
    clearTimeout(this.loading)
    this.loading = undefined
  }
}
