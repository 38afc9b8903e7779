import type { Component } from 'vue'
import { door } from '@/base/redraw'

/** Files that a route or a dialog names begin with a small letter, the parts of a page with a capital one. */
const files = import.meta.glob<Component>(['./**/[a-z]*.vue'], { import: 'default' })
const loaded = new Map<string, Component>()

export const pageExists = (page: string): boolean => `./${page}.vue` in files

/** The page with that file name, whichever feature it belongs to. */
export function findPage(name: string): string {
  const file = Object.keys(files).find((path) => path.endsWith(`/${name}.vue`))
  if (!file) throw new Error(`There is no page "${name}"`)
  return file.slice(2, -4)
}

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
