/** A phone has no mouse, so a pressed one is a finger for what only listens to those. */
let touched: EventTarget | null = null

const asFinger = (type: string) => (mouse: PointerEvent) => {
  if (mouse.pointerType !== 'mouse' || mouse.button > 0) return
  if (type === 'touchstart') touched = mouse.target
  if (!touched) return
  const { clientX, clientY, pageX, pageY } = mouse
  const changedTouches = [{ identifier: 0, target: touched, clientX, clientY, pageX, pageY }]
  const touches = type === 'touchend' ? [] : changedTouches
  const event = new Event(type, { bubbles: true, cancelable: true })
  touched.dispatchEvent(Object.assign(event, { touches, targetTouches: touches, changedTouches }))
  // What follows the finger would also mark the texts beneath it.
  if (event.defaultPrevented) getSelection()?.removeAllRanges()
  if (type === 'touchend') touched = null
}

addEventListener('pointerdown', asFinger('touchstart'), true)
addEventListener('pointermove', asFinger('touchmove'), true)
addEventListener('pointerup', asFinger('touchend'), true)
