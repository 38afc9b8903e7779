import { onBeforeUnmount, onMounted, useTemplateRef } from 'vue'
import { onChanged } from '@/ui/shared/useController'

/** Draws into the element with `ref="host"`, and anew when it gets another size or has something else to show. */
export function useGraph(shown: () => unknown, draw: (host: HTMLElement) => void): void {
  const host = useTemplateRef<HTMLElement>('host')
  const drawAnew = (): void => {
    host.value?.replaceChildren()
    if (host.value?.clientWidth) draw(host.value)
  }
  // It also tells the size that an element begins with.
  const observer = new ResizeObserver(drawAnew)
  onMounted(() => observer.observe(host.value!))
  onBeforeUnmount(() => observer.disconnect())
  onChanged(shown, drawAnew)
}
