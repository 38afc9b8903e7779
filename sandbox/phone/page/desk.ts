import { somebody } from '../../cloud/somebody'
import { faults } from '../media/faults'
import { find, move } from './hand'
import { settle } from './settle'

/** The phone on the desk: shows both pages and does what a hand does to a phone. */
const main = find<HTMLIFrameElement>('#main')
const background = find<HTMLIFrameElement>('#background')
const size = find<HTMLSelectElement>('#size')
const language = find<HTMLSelectElement>('#language')
const internet = find<HTMLInputElement>('#internet')
const media = find<HTMLSelectElement>('#media')

size.append(...['390 x 844', '360 x 640', '430 x 932'].map((text) => new Option(text)))
media.append(new Option('Work', ''), ...Object.keys(faults).map((fault) => new Option(fault)))
language.append(...['en', 'fr-CA', 'ja', 'zh-TW'].map((code) => new Option(code)))

find('#mail').textContent = somebody.mailAddress
find('#password').textContent = somebody.password

function start(): void {
  // The app brings it up again when it needs it.
  background.src = 'about:blank'
  main.src = `/index.html?language=${language.value}`
}
/** The phone stays as it is when this page is loaded anew. */
async function showPhone(): Promise<void> {
  const { hasInternet, fault } = await move<{ hasInternet: boolean; fault: string | null }>('look')
  internet.checked = hasInternet
  media.value = fault ?? ''
  internet.disabled = media.disabled = false
}
const raise = (event: string): void => void main.contentDocument?.dispatchEvent(new Event(event))

size.onchange = () => {
  const [width, height] = size.value.split(' x ')
  Object.assign(find('.phone').style, { width: `${width}px`, height: `${height}px` })
}
language.onchange = start
internet.onchange = () => void move('internet', internet.checked)
media.onchange = () => void move('breakMedia', media.value || null)
find('#back').onclick = () => {
  // The app itself hears nothing of the key while the phone's own sheet or browser lies over it.
  const sheet = main.contentDocument!.querySelector('.phone-sheet')
  if (sheet) return void sheet.dispatchEvent(new Event('cancel'))
  const browsers = main.contentDocument!.querySelectorAll<HTMLDialogElement>('.in-app-browser')
  if (browsers.length) browsers[browsers.length - 1].close()
  else raise('backbutton')
}
find('#leave').onclick = () => {
  for (const event of ['resign', 'pause', 'resume', 'active']) raise(event)
}
find('#restart').onclick = start
find('#reinstall').onclick = async () => {
  await move('reinstall')
  localStorage.clear()
  start()
}
find('#settle').onclick = async () => {
  await move('placeWatch', true)
  await settle(main, find<HTMLSelectElement>('#watch').value)
  start()
}

function showTime(): void {
  find('time').textContent = new Date().toLocaleTimeString('en-GB', { hour: '2-digit', minute: '2-digit' })
}
setInterval(showTime, 1000)
showTime()
void showPhone()
start()
