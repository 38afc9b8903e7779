import { onBeforeUnmount, onMounted, useTemplateRef } from 'vue'
import { onChanged } from '@/ui/shared/useController'

/** Draws into the element with `ref="host"`, and anew when it gets another size or has something else to show. */
export function useGraph(shown: () => unknown, draw: (host: HTMLElement) => void): void {
  const host = useTemplateRef<HTMLElement>('host')
  let size = ''
  const sizeNow = (): string => `${host.value?.clientWidth} ${host.value?.clientHeight}`
  const drawAnew = (): void => {
    host.value?.replaceChildren()
    size = sizeNow()
    if (host.value?.clientWidth) draw(host.value)
  }
  // It also tells the size that an element begins with, and one that a new drawing has found already.
  const observer = new ResizeObserver(() => size !== sizeNow() && drawAnew())
  onMounted(() => observer.observe(host.value!))
  onBeforeUnmount(() => observer.disconnect())
  onChanged(shown, drawAnew)
}
