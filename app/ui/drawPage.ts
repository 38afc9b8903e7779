import { createApp, nextTick, type ComponentPublicInstance } from 'vue'
import { drawWith } from '@/base/redraw'
import type { Registry } from '@/base/registry'
import { translate } from '@/base/translation'
import type { Filters } from '@/filter/Filters'
import PageFrame from './PageFrame.vue'
import { registryKey } from './shared/useController'

declare module 'vue' {
  interface ComponentCustomProperties {
    $t: typeof translate
    $filters: Filters
  }
  interface ComponentCustomOptions {
    /** It shows what it is given and nothing else, so it is drawn again when it is given something else. */
    isPlain?: boolean
  }
}

/** Vue draws, but watches nothing: every component that may show state of the app is drawn again when asked for. */
export function drawPage(registry: Registry, place: string, frame = PageFrame): void {
  const shown = new Set<ComponentPublicInstance>()
  const page = createApp(frame)
  page.config.globalProperties.$t = translate
  // Made on first need, like all services.
  Object.defineProperty(page.config.globalProperties, '$filters', { get: () => registry.get('filters') })
  page.provide(registryKey, registry)
  page.mixin({
    mounted(this: ComponentPublicInstance) {
      // Vant's own components and icons hold no state of ours, but what stands in their slots does.
      const isOurs = !this.$options.isPlain && !/^(van|tabler|own)-/.test(this.$options.name ?? '')
      if (isOurs || Object.keys(this.$slots).length) shown.add(this)
    },
    beforeUnmount(this: ComponentPublicInstance) {
      shown.delete(this)
      // The drawing that takes a component away has already asked to draw it too, and Vue would.
      this.$.effect.fn = () => undefined
    },
  })
  drawWith(() => {
    // Outer ones first: what they take away needs no drawing.
    const all = [...shown].toSorted((one, other) => one.$.uid - other.$.uid)
    for (const component of all) component.$forceUpdate()
    return nextTick()
  })
  page.mount(place)
}
