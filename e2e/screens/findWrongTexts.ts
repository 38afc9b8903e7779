import { readTexts } from './readTexts'

/** Keys, and what is left of a text or value that was never filled in. */
const unfinished = /\{\{|\bundefined\b|\bNaN\b|\bnull\b|\[object |\b[A-Z]{2,}(_[A-Z\d]+)+\b|\b[A-Z]{3,}-\d{3}\b/
/** Three words of a sentence, or a single character, that readers of these languages don't expect. */
const foreign: Readonly<Record<string, RegExp>> = {
  en: /[\u3040-\u9fff]/,
  'fr-CA': /[\u3040-\u9fff]/,
  ja: /[a-z]{2,}[ ,]+[a-z]{2,}[ ,]+[a-z]{2,}/i,
  'zh-TW': /[\u3040-\u30ff]|[a-z]{2,}[ ,]+[a-z]{2,}[ ,]+[a-z]{2,}/i,
}

/** What somebody who reads that language should not have to read. */
export function findWrongTexts(seen: readonly string[], language: string): string[] {
  const [own, english] = [language, 'en'].map(readTexts)
  const [ownTexts, englishTexts] = [own, english].map((table) => new Set(Object.values(table)))
  const isForeign = (text: string): boolean =>
    /\p{L}/u.test(text) && !ownTexts.has(text) && (englishTexts.has(text) || foreign[language].test(text))
  return seen.flatMap((text) => {
    if (text in english || unfinished.test(text)) return `Unfinished: “${text}”`
    return isForeign(text) ? `Not translated: “${text.slice(0, 60)}”` : []
  })
}
