import { door, eachFrame, redraw, redrawAtOnce } from './redraw'

/** Returns what removes the listener. */
export function listen<Happened extends Event>(
  target: EventTarget,
  type: string,
  act: (event: Happened) => void,
  options?: AddEventListenerOptions,
): () => void {
  const listener = door(act) as (event: Event) => void
  target.addEventListener(type, listener, options)
  return () => target.removeEventListener(type, listener, options)
}

/** The last event of each finger that is down, in the order in which they came. */
export type Fingers = readonly PointerEvent[]

export interface Follower {
  /** One more finger has come down, the last of these. It is left alone when this returns false. */
  start?(fingers: Fingers): boolean | void
  move(fingers: Fingers): void
  /** `isLifted` is false when the browser has taken the finger away, to scroll the page with it for instance. */
  end?(finger: PointerEvent, isLifted: boolean): void
}

/** A hand is never quite still, and a tap stays a tap. */
const TAP_SLOP = 3

/**
 * Follows fingers, or a pressed mouse, from an element to wherever they go. Their moves are told once a frame and don't
 * ask for a drawing of the page: whoever follows them draws by itself. It ends with the element, or by what this
 * returns. The element no longer scrolls the page, but for what `scrolling` leaves to it: "pan-y" is up and down.
 */
export function followFingers(
  element: HTMLElement | SVGElement,
  follower: Follower,
  scrolling: 'none' | 'pan-x' | 'pan-y' | 'manipulation' = 'none',
): () => void {
  const held = new Map<number, PointerEvent>()
  const ending = new AbortController()
  let stopWaiting: (() => void) | undefined
  const tell = (): void => {
    stopWaiting?.()
    stopWaiting = undefined
    if (isInUse(element)) follower.move([...held.values()])
  }
  const end = (finger: PointerEvent): void => {
    if (!held.has(finger.pointerId)) return
    if (stopWaiting) tell()
    held.delete(finger.pointerId)
    redrawAtOnce()
    follower.end?.(finger, finger.type === 'pointerup' && isInUse(element))
  }
  const acts: Record<string, (finger: PointerEvent) => void> = {
    pointerdown(finger) {
      if (finger.button || follower.start?.([...held.values(), finger]) === false) return
      held.set(finger.pointerId, finger)
      // As the browser does for fingers: a quick mouse has left a small element before its first move is heard.
      ;(finger.target as Element).setPointerCapture(finger.pointerId)
    },
    pointermove(finger) {
      const { pointerId, clientX, clientY } = finger
      const former = held.get(pointerId)
      if (!former) return
      if (!element.hasPointerCapture(pointerId)) {
        if (Math.hypot(clientX - former.clientX, clientY - former.clientY) < TAP_SLOP) return
        element.setPointerCapture(pointerId)
      }
      held.set(pointerId, finger)
      stopWaiting ??= eachFrame(tell)
    },
    pointerup: end,
    pointercancel: end,
  }
  for (const [type, act] of Object.entries(acts)) {
    element.addEventListener(type, act as (event: Event) => void, { signal: ending.signal })
  }
  element.style.touchAction = scrolling
  element.style.setProperty('-webkit-user-select', 'none')
  return () => {
    stopWaiting?.()
    ending.abort()
  }
}

/** A leaving screen still stands for a moment. */
const isInUse = (element: Element): boolean =>
  element.isConnected && !element.closest('[inert], [class*=-leave-active]')

/**
 * A touch belongs to the element on which it began. When a late answer draws that one anew, nobody around it hears of the
 * finger any more, and a page that is being pulled down would stay there. From then on the heir is told.
 */
export function inheritTouches({ target }: TouchEvent, heir: Element): void {
  const ending = new AbortController()
  const pass = (event: Event): void => {
    if (event.type !== 'touchmove') ending.abort()
    if ((target as Element).isConnected) return
    const { type, cancelable, touches, changedTouches } = event as TouchEvent
    const inherited = Object.assign(new Event(type, { bubbles: true, cancelable }), { touches, changedTouches })
    if (!heir.dispatchEvent(inherited)) event.preventDefault()
  }
  for (const type of ['touchmove', 'touchend', 'touchcancel']) {
    target!.addEventListener(type, pass, { signal: ending.signal, passive: false })
  }
}

// Moves of a finger are left out: what follows a finger draws itself. A flicked wheel only settles at `transitionend`.
const userEvents = [
  'input',
  'change',
  'compositionend',
  'submit',
  'keydown',
  'keyup',
  'focusin',
  'focusout',
  'touchend',
  'mouseup',
  'transitionend',
]

/** Whatever the user does may change what the page shows. */
export function redrawOnUserEvents(page: Window): void {
  page.addEventListener('click', redrawAtOnce, { capture: true, passive: true })
  for (const type of userEvents) {
    page.addEventListener(
      type,
      // A new drawing would break up a Japanese or Chinese character that is still being composed.
      (event) => (event as InputEvent).isComposing || redraw(),
      { capture: true, passive: true },
    )
  }
}

/** What is no button by itself but acts as one only hears taps, and not everybody taps. */
export function tapOnKeys(page: Window): void {
  const actsAsButton = ['button', 'switch', 'checkbox', 'radio', 'tab'].map((role) => `[role=${role}]`).join()
  listen<KeyboardEvent>(page, 'keydown', (event) => {
    const target = event.target as HTMLElement
    if (!['Enter', ' '].includes(event.key) || !target.matches(actsAsButton) || target.matches('button, input')) return
    event.preventDefault()
    target.click()
  })
}
