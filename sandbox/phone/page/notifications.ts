import type { Notification } from '../Notifications'
import { find, keepLooking, move } from './hand'

/** Each slides in over the app and soon away again, unless a tap or the app itself removes it before. */
const place = find('#notifications')
const banners = new Map<number, HTMLElement>()

function makeBanner({ id, title, message }: Notification): HTMLElement {
  const banner = document.createElement('button')
  const heading = document.createElement('b')
  heading.textContent = title || 'Orvanta'
  banner.append(heading, message)
  // Out of sight it would still catch taps.
  banner.onanimationend = () => banner.remove()
  banner.onclick = () => {
    banner.remove()
    void move('removeNotification', id)
  }
  return banner
}

async function look(): Promise<void> {
  const shown = await move<Notification[]>('lookAtNotifications')
  for (const [number, banner] of banners) if (!shown.some((one) => one.number === number)) banner.remove()
  for (const notification of shown) {
    if (banners.has(notification.number)) continue
    const banner = makeBanner(notification)
    banners.set(notification.number, banner)
    place.append(banner)
  }
}
keepLooking(look, 1000)
