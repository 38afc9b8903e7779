import { readFile } from 'node:fs/promises'

/**
 * A browser's way to the web, as far as the app goes it: for tests and measurements, which run outside a browser. What the
 * app carries with it lies in the folder of the project.
 */
class CallOutsideBrowser {
  timeout = 0
  responseType: 'text' | 'arraybuffer' = 'text'
  status = 0
  statusText = ''
  response: string | ArrayBuffer | null = null
  onloadend = (): void => {}
  readonly upload: { onprogress?: (sent: { loaded: number; total: number }) => void } = {}
  private asked: [method: string, url: string] = ['', '']
  private readonly headers = new Headers()
  private answered = new Headers()
  private readonly ending = new AbortController()

  open(method: string, url: string): void {
    this.asked = [method, url]
  }

  setRequestHeader(name: string, value: string): void {
    this.headers.append(name, value)
  }

  getResponseHeader(name: string): string | null {
    return this.answered.get(name)
  }

  send(body?: BodyInit | null): void {
    void this.ask(body)
      .catch(() => {})
      .then(() => this.onloadend())
  }

  abort(): void {
    this.ending.abort()
  }

  private async ask(body?: BodyInit | null): Promise<void> {
    const [method, url] = this.asked
    const limits = this.timeout ? [AbortSignal.timeout(this.timeout)] : []
    const signal = AbortSignal.any([this.ending.signal, ...limits])
    const answer = url.startsWith('./')
      ? new Response(new Uint8Array(await readFile(url)))
      : await fetch(url, { method, headers: this.headers, body, signal })
    const total = new Blob(body ? [body as BlobPart] : []).size
    if (total) this.upload.onprogress?.({ loaded: total, total })
    this.response = this.responseType === 'text' ? await answer.text() : await answer.arrayBuffer()
    // Only what has come to its end counts as answered.
    this.answered = answer.headers
    this.status = answer.status
    this.statusText = answer.statusText
  }
}

globalThis.XMLHttpRequest ??= CallOutsideBrowser as unknown as typeof XMLHttpRequest
