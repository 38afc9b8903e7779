/**
 * Pages to swipe through sideways, with a dot for each. Those of a slide show also turn by themselves; one that somebody
 * has chosen stays as long as the others.
 */
{
  /** Up to here a finger has only tapped. */
  const far = 70
  // Behind the address may stand another first page.
  const first = location.hash && document.querySelector(location.hash)
  if (first) document.querySelector('.guidance_item').replaceWith(first.content)
  const pages = [...document.querySelectorAll('.guidance_item')]
  const isShow =
    document.body.classList.contains('slide_show') && !matchMedia('(prefers-reduced-motion: reduce)').matches
  let current = 0
  let timer

  const pager = document.createElement('nav')
  pager.className = 'pager'
  const dots = pages.map((page, index) => {
    const dot = document.createElement('button')
    dot.ariaLabel = page.querySelector('h1').textContent
    dot.onclick = () => show(index)
    return dot
  })
  pager.append(...dots)
  document.body.append(pager)

  function show(index) {
    if (index < 0 || index >= pages.length) return
    current = index
    pages.forEach((page, its) => page.style.setProperty('--from-current', its - index))
    for (const group of [pages, dots]) group.forEach((one, its) => one.classList.toggle('cur', its === index))
    clearTimeout(timer)
    if (isShow) timer = setTimeout(() => show((current + 1) % pages.length), 4000)
  }

  let start
  let step = 0
  addEventListener('pointerdown', ({ pageX }) => {
    start = pageX
    step = 0
  })
  addEventListener('pointermove', ({ pageX }) => {
    const across = pageX - start
    if (Math.abs(across) > far) step = -Math.sign(across)
  })
  addEventListener('pointerup', () => {
    if (step) show(current + step)
    start = undefined
    step = 0
  })
  addEventListener('keydown', ({ key }) => {
    if (key === 'ArrowRight') show(current + 1)
    if (key === 'ArrowLeft') show(current - 1)
  })
  show(0)
}
