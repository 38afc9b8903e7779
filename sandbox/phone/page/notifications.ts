import type { Notification } from '../Notifications'

/** Each slides in over the app and soon away again, unless a tap or the app itself removes it before. */
const place = document.querySelector('#notifications')!
const banners = new Map<number, HTMLElement>()

const ask = (action: string, value: unknown = null): Promise<Response> =>
  fetch(`/desk/${action}`, { method: 'POST', body: JSON.stringify(value) })

function makeBanner({ id, title, message }: Notification): HTMLElement {
  const banner = document.createElement('button')
  const heading = document.createElement('b')
  heading.textContent = title || 'Orvanta'
  banner.append(heading, message)
  banner.onclick = () => {
    banner.remove()
    void ask('removeNotification', id)
  }
  return banner
}

async function look(): Promise<void> {
  const shown = (await (await ask('lookAtNotifications')).json()) as Notification[]
  for (const [number, banner] of banners) if (!shown.some((one) => one.number === number)) banner.remove()
  for (const notification of shown) {
    if (banners.has(notification.number)) continue
    const banner = makeBanner(notification)
    banners.set(notification.number, banner)
    place.append(banner)
  }
}
// While the server starts anew nobody answers.
setInterval(() => void look().catch(() => {}), 1000)
