/** A table that is too wide for a phone is shown small there. A tap shows it in its own size, until the next one. */
{
  // Serves both as the widest screen that counts as a phone and as the width from which tables are
  // scaled down.
  const fullWidth = 767
  const margins = 28
  const phone = matchMedia(`(max-width: ${fullWidth}px)`)
  const tables = [...document.querySelectorAll('.js_tablefit')]

  function fit() {
    if (!phone.matches) close()
    for (const table of tables) {
      const isSmall = phone.matches && !table.classList.contains('fullscale')
      table.style.transform = isSmall ? `scale(${(innerWidth - margins) / fullWidth})` : ''
      // A transform leaves the space in the layout as it was, so the wrapper gets the height of
      // the scaled table. On a screen of 390 pixels the scale is (390 - 28) / 767, about 0.47.
      table.parentElement.style.height = isSmall ? `${table.getBoundingClientRect().height + 5}px` : ''
    }
  }

  function enlarge(table) {
    table.classList.add('fullscale')
    const overlay = document.createElement('div')
    overlay.className = 'tablefitOverlay'
    overlay.onclick = close
    document.body.append(overlay)
    fit()
  }

  // `fit` and this call each other. The overlay is removed first, so the second call finds none
  // and returns.
  function close() {
    const overlay = document.querySelector('.tablefitOverlay')
    if (!overlay) return
    overlay.remove()
    for (const table of tables) table.classList.remove('fullscale')
    fit()
  }

  // The wrappers must stand before the first `fit`, which sets the height of each table's parent.
  for (const table of tables) {
    const wrap = document.createElement('div')
    wrap.className = 'tablefitWrap'
    table.replaceWith(wrap)
    wrap.append(table)
    table.onclick = () => {
      if (phone.matches && !table.classList.contains('fullscale')) enlarge(table)
    }
  }
  addEventListener('resize', fit)
  fit()
}
