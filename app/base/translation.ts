import { nameDatesIn } from './dates'
import type { LanguageCode } from './LocaleUtility'
import { escapeMarkup } from './markup'
import { door } from './redraw'

/** Texts that are filled in at the places that a translation names, as in "{{deviceName}}". */
export type FilledIn = Readonly<Record<string, string | number | null>>
type Table = Readonly<Record<string, string>>

const fallbackLanguage: LanguageCode = 'en'
const loaders = import.meta.glob<Table>('/resource/i18n/*/locale.json', { import: 'default' })
const tables = new Map<string, Table>()
let language: LanguageCode = fallbackLanguage

export const currentLanguage = (): LanguageCode => language

/** What stands between whole and part. */
export const decimalPoint = (): string => (language === 'fr-CA' ? ',' : '.')
export const writeDecimal = (value: number | string): string => String(value).replace('.', decimalPoint())

/** From now on texts come from that language's table, and from the English one where it lacks a key. */
export async function changeLanguage(code: LanguageCode): Promise<void> {
  language = code
  nameDatesIn(code)
  await Promise.all([fallbackLanguage, code].map(loadTable))
}

async function loadTable(code: string): Promise<void> {
  const load = loaders[`/resource/i18n/${code}/locale.json`]
  if (load && !tables.has(code)) await load().then(door((table) => tables.set(code, table)))
}

/** Null shows nothing; a text that is no key shows itself, so texts that are translated already may come here too. */
export function translate(key: string | null | undefined, values?: FilledIn): string {
  if (key === null || key === undefined) return ''
  return fill(find(key), values, String)
}

/** For places that show markup: what is filled in may come from a stranger's watch and never becomes markup. */
export function translateMarkup(key: string | null | undefined, values?: FilledIn): string {
  if (key === null || key === undefined) return ''
  return fill(find(key), values, escapeMarkup)
}

function find(key: string): string {
  const table = [tables.get(language), tables.get(fallbackLanguage)].find((held) => held && Object.hasOwn(held, key))
  return table ? table[key] : key
}

function fill(text: string, values: FilledIn | undefined, write: (value: string) => string): string {
  if (!values) return text
  return text.replace(/\{\{\s*(\w+)\s*\}\}/g, (place, name: string) => {
    if (!Object.hasOwn(values, name)) return place
    const value = values[name] ?? ''
    return write(typeof value === 'number' ? writeDecimal(value) : value)
  })
}
