/** Long texts: the header gives way while somebody reads on, and links within the page scroll to their place. */
{
  const header = document.querySelector('.headerGlobal')
  let offset = scrollY

  addEventListener('scroll', () => {
    header.classList.toggle('is_hide', scrollY > Math.max(offset, 0))
    offset = scrollY
  })

  for (const link of document.querySelectorAll('a[href^="#"]')) {
    link.onclick = (event) => {
      // The address stays, or the app's way back would lead through every place.
      event.preventDefault()
      const target = document.getElementById(link.hash.slice(1)) ?? document.documentElement
      target.scrollIntoView()
    }
  }
}
