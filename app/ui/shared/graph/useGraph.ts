import { onMounted, useTemplateRef } from 'vue'
import { onChanged } from '@/ui/shared/useController'

/** Draws into the element with `ref="host"`, and anew when what it shows has become another. */
export function useGraph(shown: () => unknown, draw: (host: HTMLElement) => void): void {
  const host = useTemplateRef<HTMLElement>('host')
  const drawAnew = (): void => {
    host.value?.replaceChildren()
    if (host.value) draw(host.value)
  }
  onMounted(drawAnew)
  onChanged(shown, drawAnew)
}
