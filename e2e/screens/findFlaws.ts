/** What a page shows, and what is plainly wrong with how it stands there. */
export interface Sight {
  readonly texts: readonly string[]
  readonly flaws: readonly string[]
}

/** Runs in the page that it looks at, so it uses nothing from outside itself. */
export function findFlaws(): Sight {
  interface Line {
    readonly box: DOMRect
    readonly text: string
    readonly parent: Element
  }
  const flaws: string[] = []
  /** Nobody gets behind an open dialog. */
  const scene = [...document.querySelectorAll('dialog[open]')].at(-1) ?? document.body
  const tell = (what: string, text: string): void => void flaws.push(`${what}: “${text.trim().slice(0, 60)}”`)

  const isShown = (element: Element): boolean =>
    element.checkVisibility({ opacityProperty: true, visibilityProperty: true }) && !element.closest('option')

  /** The letters without the room above and below them. */
  function lineBoxes(node: Node): DOMRect[] {
    const range = document.createRange()
    range.selectNodeContents(node)
    return [...range.getClientRects()]
      .filter(({ width }) => width > 1)
      .map(({ x, y, width, height }) => new DOMRect(x, y + height / 5, width, height * 0.6))
  }

  /** How much of a line is outside of what its surroundings let through. A list that scrolls hides nothing. */
  function hiddenPart({ left, right, top, bottom }: DOMRect, parent: Element): 'none' | 'some' | 'all' {
    let worst: 'none' | 'some' = 'none'
    let [isFreeX, isFreeY] = [false, false]
    for (let element: Element | null = parent; element; element = element.parentElement) {
      const style = getComputedStyle(element)
      const box = element.getBoundingClientRect()
      isFreeX ||= ['auto', 'scroll'].includes(style.overflowX)
      isFreeY ||= ['auto', 'scroll'].includes(style.overflowY)
      const [cutsX, cutsY] = [style.overflowX !== 'visible' && !isFreeX, style.overflowY !== 'visible' && !isFreeY]
      if ((cutsX && (right < box.left || left > box.right)) || (cutsY && (bottom < box.top || top > box.bottom)))
        return 'all'
      if (
        (cutsX && (left < box.left - 2 || right > box.right + 2)) ||
        (cutsY && (top < box.top || bottom > box.bottom))
      )
        worst = 'some'
      if (style.position === 'fixed') break
    }
    return isFreeX || (left > -2 && right < innerWidth + 2) ? worst : 'some'
  }

  function readLines(): Line[] {
    const lines: Line[] = []
    const walker = document.createTreeWalker(scene, NodeFilter.SHOW_TEXT)
    while (walker.nextNode()) {
      const { data, parentElement: parent } = walker.currentNode as Text
      if (!data.trim() || !parent || !isShown(parent)) continue
      const boxes = lineBoxes(walker.currentNode)
      const hidden = boxes.map((box) => hiddenPart(box, parent))
      // What lies outside as a whole is another page of a slide show, or waits to be shown.
      if (hidden.every((part) => part === 'all')) continue
      if (hidden.some((part) => part !== 'none')) tell('Cut off', data)
      boxes.forEach((box, index) => hidden[index] === 'none' && lines.push({ box, text: data, parent }))
    }
    return lines
  }

  function covers(element: Element): boolean {
    const { backgroundColor, backgroundImage } = getComputedStyle(element)
    const isPicture = element instanceof SVGElement || element.matches('img, iframe, canvas')
    return isPicture || backgroundColor !== 'rgba(0, 0, 0, 0)' || backgroundImage !== 'none'
  }

  /** What is under a fixed bar, or beyond the edge of its list, comes into sight when that scrolls. */
  function isSeen({ box, parent }: Line): boolean {
    const stack = document.elementsFromPoint(box.x + box.width / 2, box.y + box.height / 2)
    let list: Element | null = parent
    while (list && !['auto', 'scroll'].includes(getComputedStyle(list).overflowY)) list = list.parentElement
    if (list && !stack.includes(list)) return false
    const own = stack.findIndex((element) => element.contains(parent) || parent.contains(element))
    return own >= 0 && !stack.slice(0, own).some(covers)
  }

  function findOverlaps(lines: readonly Line[]): void {
    for (const [index, { box, text, parent }] of lines.entries()) {
      for (const other of lines.slice(index + 1)) {
        const width = Math.min(box.right, other.box.right) - Math.max(box.left, other.box.left)
        const height = Math.min(box.bottom, other.box.bottom) - Math.max(box.top, other.box.top)
        if (width > 2 && height > 2 && parent !== other.parent) tell('Overlap', `${text.trim()} | ${other.text.trim()}`)
      }
    }
  }

  /** Vue keeps the listeners of an element on it. */
  function reactsToTap(element: Element): boolean {
    const key = Object.getOwnPropertySymbols(element).find(({ description }) => description === '_vei')
    return Boolean(key && (element as unknown as Record<symbol, object>)[key] && 'onClick' in (element as never)[key])
  }

  function findUnreachable(): void {
    const canFocus = 'a[href], button, input, select, textarea, summary, [tabindex]:not([tabindex="-1"])'
    for (const element of scene.querySelectorAll('*')) {
      if (!reactsToTap(element) || !isShown(element) || element.matches('.van-overlay, dialog, label')) continue
      const isEmpty = !element.textContent && !element.querySelector('svg, img')
      if (!isEmpty && !element.closest(canFocus) && !element.querySelector(canFocus))
        tell('Not for keys', element.textContent || element.outerHTML)
    }
  }

  function findWide(): void {
    const { documentElement: root, body } = document
    // What a page of its own hides at its sides waits there.
    const isClosed = [root, body].some((element) => getComputedStyle(element).overflowX === 'hidden')
    for (const element of [...(isClosed ? [] : [root]), ...document.querySelectorAll('.view-scroll, dialog')]) {
      if (element.scrollWidth <= element.clientWidth + 1 || !isShown(element)) continue
      const edge = element.getBoundingClientRect().left + element.clientWidth + 1
      const widest = [...element.querySelectorAll('*')].find((one) => one.getBoundingClientRect().right > edge)
      tell('Too wide', (widest ?? element).outerHTML)
    }
  }

  const lines = readLines().filter(isSeen)
  findOverlaps(lines)
  findWide()
  findUnreachable()
  for (const image of document.images) if (image.complete && !image.naturalWidth) tell('No picture', image.src)

  /** A watch in a drawing speaks no language, and what is marked as another one is meant so. */
  const read = lines
    .filter(({ parent }) => !parent.closest('[aria-hidden=true], body [lang]'))
    .map(({ text }) => text.trim())
  const named = ['aria-label', 'title', 'alt', 'placeholder']
  const names = [...scene.querySelectorAll(named.map((name) => `[${name}]`).join())]
    .filter(isShown)
    .flatMap((element) => named.map((name) => element.getAttribute(name) ?? ''))
  return { flaws, texts: [...new Set([...read, ...names].filter(Boolean))] }
}
