import DOMPurify from 'dompurify'

const formatting = ['b', 'strong', 'i', 'em', 'u', 'br', 'p', 'div', 'span', 'h2', 'ul', 'ol', 'li', 'img']

/**
 * Keeps the formatting and drops whatever could act, links too: the page holds the way to every native service, and where a
 * link leads there is no way back.
 */
export const cleanMarkup = (markup: string): string =>
  DOMPurify.sanitize(markup, { ALLOWED_TAGS: formatting, ALLOWED_ATTR: ['class', 'src', 'alt'] })
