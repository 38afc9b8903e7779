import { openInAppPath } from '../openInApp'

/** The phone's browsers. The app opens them as windows: "_blank" is the one in the app, all others are the phone's. */
const openTab = window.open.bind(window)

window.open = (address = '', target, options = '') =>
  target === '_blank'
    ? (new InAppBrowser(String(address), new Map(options.split(',').map(readOption))) as unknown as Window)
    : openTab(address, '_blank')

const readOption = (text: string): [string, string] => {
  const at = text.indexOf('=')
  return [text.slice(0, at), text.slice(at + 1)]
}

/** Tells by "exit" that it was closed, by "loaderror" that there is no page, by "other" that a link led out of it. */
class InAppBrowser extends EventTarget {
  private readonly window = document.createElement('dialog')
  private readonly frame = document.createElement('iframe')
  private readonly checkbox = document.createElement('input')

  constructor(
    private readonly address: string,
    private readonly options: ReadonlyMap<string, string>,
  ) {
    super()
    this.window.className = 'in-app-browser'
    this.window.append(this.makeBar(), this.frame)
    this.frame.onload = () => this.follow()
    this.frame.title = this.frame.src = address
    document.body.append(this.window)
    this.window.showModal()
    this.window.onclose = () => {
      this.window.remove()
      this.tell('exit', { checked: this.checkbox.checked })
    }
  }

  close(): void {
    this.window.close()
  }

  private makeBar(): HTMLElement {
    const bar = document.createElement('header')
    const button = document.createElement('button')
    button.textContent = this.options.get('closebuttoncaption') ?? 'Close'
    button.onclick = () => this.close()
    bar.append(button)
    if (this.options.get('checkbox') === 'yes' && this.options.get('checkboxhidden') !== 'yes') {
      const label = document.createElement('label')
      this.checkbox.type = 'checkbox'
      label.append(this.checkbox, this.options.get('checkboxcaption') ?? '')
      bar.append(label)
    }
    if (this.options.get('location') !== 'no') bar.append(this.address)
    return bar
  }

  /** Whenever the frame shows another page. Only those of this very server let themselves be looked into. */
  private follow(): void {
    const page = this.frame.contentDocument
    if (!page) {
      if (new URL(this.address, location.href).origin === location.origin) this.tell('loaderror', {})
    } else if (page.location.pathname.startsWith(openInAppPath)) this.close()
    else page.addEventListener('click', (event) => this.leave(event))
  }

  private leave(event: MouseEvent): void {
    const inside = this.options.get('whitelisturl')
    const link = (event.target as Element).closest('a')
    if (!link || !inside || link.href.startsWith(inside)) return
    event.preventDefault()
    openTab(link.href, '_blank')
    this.tell('other', { clicked: true })
  }

  private tell(type: string, details: object): void {
    this.dispatchEvent(Object.assign(new Event(type), details))
  }
}
