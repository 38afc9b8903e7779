import type { Directive } from 'vue'
import { cleanMarkup } from '@/base/cleanMarkup'

/** Shows text with its formatting; nothing in it can act. */
export const vMarkup: Directive<HTMLElement, string> = (element, { value, oldValue }) => {
  if (value !== oldValue) element.innerHTML = cleanMarkup(value)
}
