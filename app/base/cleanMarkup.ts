import DOMPurify from 'dompurify'

/** Keeps the formatting and drops whatever could act: the page holds the way to every native service. */
export const cleanMarkup = (markup: string): string =>
  DOMPurify.sanitize(markup, { USE_PROFILES: { html: true }, FORBID_TAGS: ['style', 'form', 'input', 'button'] })
