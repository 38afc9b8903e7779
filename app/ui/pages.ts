import type { Component } from 'vue'
import { door } from '@/base/redraw'
import Launch from './launch/launch.vue'

/** Files that a route or a dialog names begin with a small letter, the parts of a page with a capital one. */
const files = import.meta.glob<Component>(['./**/[a-z]*.vue', '!./launch/*'], { import: 'default' })
/** The first screen doesn't wait for a file of its own. */
const loaded = new Map<string, Component>([['launch/launch', Launch]])

export const pageExists = (page: string): boolean => loaded.has(page) || `./${page}.vue` in files

/** The page with that file name, whichever feature it belongs to. No two may share one. */
export function findPage(name: string): string {
  const found = Object.keys(files).filter((path) => path.endsWith(`/${name}.vue`))
  if (found.length !== 1) throw new Error(`"${name}" must name one page, not ${found.length}: ${found.join()}`)
  return found[0].slice(2, -4)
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
