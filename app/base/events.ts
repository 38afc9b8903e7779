import { door, redraw } from './redraw'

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

// Moves of a finger are left out: what follows a finger draws itself. A flicked wheel only settles at `transitionend`.
const userEvents = [
  'click',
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
