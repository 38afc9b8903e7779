import './phone.css'
import './browsers'
import './policy'
import './mouseAsFinger'
import type { Answer } from '@/base/shell'
import type { Copied, MediaQuestion } from '../media/Media'
import { pack, replaced, shellPath, unpack, type AnswerMessage, type CallMessage, type GreetingMessage } from '../wire'
import { showMedia } from './media'

/** The page's side of the bridge. Runs before the app's own scripts, as a real shell's does. */
const parameters = new URLSearchParams(location.search)
const page = location.pathname.startsWith('/background') ? 'background' : 'main'
const socket = new WebSocket(`ws://${location.host}${shellPath}?page=${page}`)
const calls = new Map<number, { success: Answer; failure: Answer }>()
const contentLoaded = new Promise((resolve) => addEventListener('DOMContentLoaded', resolve))
let count = 0

const language = parameters.get('language')
if (language) Object.defineProperty(navigator, 'language', { value: language })
document.documentElement.classList.toggle('in-phone', parent !== window)

socket.addEventListener('message', ({ data }: MessageEvent<string>) => {
  const message = unpack<GreetingMessage | AnswerMessage[]>(data)
  if ('platform' in message) return start(message)
  // One that makes a mistake keeps no other from being heard.
  for (const answer of message) queueMicrotask(() => hear(answer))
})

function hear({ id, more, succeeded, value }: AnswerMessage): void {
  const call = calls.get(id)!
  if (!more) calls.delete(id)
  if (succeeded) call.success(value)
  else call.failure(value)
}

socket.addEventListener('close', ({ code }) => {
  if (code === replaced && page === 'main') tellOfOtherTab()
})

function tellOfOtherTab(): void {
  const [notice, button] = [document.createElement('dialog'), document.createElement('button')]
  notice.className = 'other-tab'
  button.textContent = 'Use it here'
  button.onclick = () => location.reload()
  notice.append('This phone is open in another tab.', button)
  document.body.append(notice)
  notice.showModal()
}

let waiting: string[] = []
/** What a screen asks while it is drawn goes together: the browser takes longer to send than to ask. */
function send(): void {
  if (socket.readyState !== WebSocket.OPEN || !waiting.length) return
  socket.send(`[${waiting.join()}]`)
  waiting = []
}

globalThis.nativeShell = {
  platform: '',
  exec(success, failure, service, action, args) {
    calls.set(++count, { success, failure })
    waiting.push(pack({ id: count, service, action, args } satisfies CallMessage))
    queueMicrotask(send)
  },
}

/** The phone's runner has the second page loaded beside the first one, and gives it its commands. */
if (page === 'main') {
  nativeShell.exec(loadBackgroundPage, console.error, 'ResultChannel', 'show', [])
  nativeShell.exec(
    (question) => showMedia(question as MediaQuestion | Copied),
    console.error,
    'PhotoLibrary',
    'show',
    [],
  )
} else nativeShell.exec((command) => window.postMessage(command), console.error, 'ResultChannel', 'listen', [])

function loadBackgroundPage(): void {
  const frame = parent.document.querySelector<HTMLIFrameElement>('#background')
  if (frame) frame.src = `/background.html${location.search}`
}

function start(greeting: GreetingMessage): void {
  Object.assign(globalThis.nativeShell, greeting)
  send()
  // The app's own scripts have run by then and wait for it.
  void contentLoaded.then(() => document.dispatchEvent(new Event('deviceready')))
}

/** The background page reports by a request that only a shell can answer; it never looks at the answer. */
globalThis.XMLHttpRequest = class extends XMLHttpRequest {
  private report?: URLSearchParams

  override open(...given: [method: string, url: string | URL]): void {
    const url = new URL(given[1], location.href)
    if (url.protocol === 'file:') this.report = url.searchParams
    else super.open(...given)
  }

  override send(body?: XMLHttpRequestBodyInit | null): void {
    if (!this.report) return super.send(body)
    nativeShell.exec(() => {}, console.error, 'ResultChannel', this.report.get('type')!, [this.report.get('data')])
  }
}
