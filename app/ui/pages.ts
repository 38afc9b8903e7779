import type { Component } from 'vue'
import { door } from '@/base/redraw'

/** Files that a route or a dialog names begin with a small letter, the parts of a page with a capital one. */
const files = import.meta.glob<Component>(['./**/[a-z]*.vue'], { import: 'default' })
const loaded = new Map<string, Component>()

export const pageExists = (page: string): boolean => `./${page}.vue` in files

/** Calls back at once when the page was shown before. */
export function loadPage(page: string, show: (component: Component) => void): void {
  const ready = loaded.get(page)
  if (ready) return show(ready)
  void files[`./${page}.vue`]().then(
    door((component) => {
      loaded.set(page, component)
      show(component)
    }),
  )
}
